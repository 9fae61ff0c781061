/**
 * The sandbox's memory: a record collection is a plain array that remembers how it was seeded.
 * Areas declare their own collections with `records()`; all of them start over together.
 */
const restarts: (() => void)[] = []
const lastIds = new WeakMap<object, number>()

export function records<T>(seed: () => T[] = () => []): T[] {
  const rows = seed()
  restarts.push(() => {
    rows.splice(0, rows.length, ...seed())
    lastIds.delete(rows)
  })
  return rows
}

/** For state that is not a list of records: delays, rules, caches. */
export function onReset(restart: () => void): void {
  restarts.push(restart)
}

export function reset(): void {
  for (const restart of restarts) restart()
}

export function remove<T>(rows: T[], unwanted: (row: T) => boolean): void {
  rows.splice(0, rows.length, ...rows.filter((row) => !unwanted(row)))
}

/** Ids are whole numbers that grow within their own kind. None is given twice, whatever was deleted since. */
export function nextId(rows: { id: number }[]): number {
  const id = rows.reduce((last, row) => Math.max(last, row.id), lastIds.get(rows) ?? 0) + 1
  lastIds.set(rows, id)
  return id
}

/** Stores a new record under the next id. */
export function add<T extends { id: number }>(rows: T[], fields: Omit<T, 'id'>): T {
  const row = { id: nextId(rows), ...fields } as T
  rows.push(row)
  return row
}

export function randomKey(length: number): string {
  const letters = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678'
  return Array.from(crypto.getRandomValues(new Uint32Array(length)), (n) => letters[n % letters.length]).join(
    '',
  )
}

/** The day so many days from now, as samples are dated: they look fresh whenever the sandbox starts. */
export const dayFromNow = (days: number): string =>
  timeText(new Date(Date.now() + days * 24 * 3600_000)).slice(0, 10)

/** "2025-03-01 09:30:00", in the time zone of the service's users. */
export function timeText(at: Date = new Date()): string {
  return new Date(at.getTime() + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
}
