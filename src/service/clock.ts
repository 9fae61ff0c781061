/** The service's clock. A phone's own may be wrong, or stand in another time zone. */
let ahead = 0

/** Every reply tells the time, a little late. */
export function setClock(headers: Headers) {
  const time = Date.parse(headers.get('date') ?? '')
  if (time) ahead = time - Date.now()
}

/** "2025-03-01 09:30:00", as the service writes its times. */
const timeText = (time: number) => new Date(time + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')

export const serviceTime = () => timeText(Date.now() + ahead)

/** The service's today, or some days later. */
export const serviceDay = (later = 0) => timeText(Date.now() + ahead + later * 24 * 3600_000).slice(0, 10)

/** A record of the service: when it was made, as a text of any precision or in seconds. */
export interface Dated {
  create_time?: string | number | null
}

/** Whether a record was made at that time of the service or later. One that doesn't say may have been. */
export function isMadeSince({ create_time }: Dated, time: string) {
  const made = typeof create_time === 'number' ? timeText(create_time * 1000) : create_time
  return !made || made >= time.slice(0, made.length)
}
