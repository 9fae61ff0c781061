import { text } from './reply.ts'

/** What most lists are searched by. An empty condition lets every record through. */

/** "2024-3-4", "2024-03-04" and "2024-03-04 00:00:00" are the same day. */
function day(value: unknown): string {
  const [, year, month, date] = /^(\d{4})-(\d{1,2})-(\d{1,2})/.exec(text(value)) ?? []
  return year && month && date ? [year, month.padStart(2, '0'), date.padStart(2, '0')].join('-') : ''
}

/** Both days belong to the range. */
export function within(time: string, from: unknown, until: unknown): boolean {
  const [at, first, last] = [day(time), day(from), day(until)]
  return (!first || at >= first) && (!last || at <= last)
}

export const mentions = (word: unknown, ...values: unknown[]): boolean =>
  values.some((value) => text(value).includes(text(word)))

/** `all` are the values by which this list asks for everything, besides the empty one. */
export const fits = (wanted: unknown, value: unknown, all: string[] = []): boolean =>
  ['', ...all].includes(text(wanted)) || text(wanted) === text(value)
