/** What is known of how the service has a record that somebody is editing. */
import { toRaw } from 'vue'
import { isMissing } from '@/text/missing'

export interface State<Values> {
  values: Values
  /** When it was sent, by the service's clock, if it may not have arrived. */
  time?: string
}

/** As the service keeps it: without spaces around texts. */
const bare = (_: string, part: unknown) => (typeof part === 'string' ? part.trim() : part)
/** What was emptied is as if it had never been filled. */
function filled(key: string, part: unknown) {
  const value = bare(key, part)
  return isMissing(value) || (Array.isArray(value) && !value.length) ? undefined : value
}
export const isSame = (one: unknown, other: unknown) =>
  JSON.stringify(one, filled) === JSON.stringify(other, filled)

const known = new WeakMap<object, State<object>[]>()

/** Notes how the service may have the record: as now, unless earlier states are given. Returns copies. */
export function settle<T extends object>(record: T, states: State<T>[] = [{ values: record }]) {
  const copies = JSON.parse(JSON.stringify(states, bare)) as State<T>[]
  known.set(toRaw(record), copies)
  return copies
}

/**
 * First the record as it was loaded, or when this was first asked, and then as each try has sent it whose answer got
 * lost.
 */
export const statesOf = <T extends object>(record: T) =>
  (known.get(toRaw(record)) as State<T>[] | undefined) ?? settle(record)

export const isUntouched = (record: object) => statesOf(record).every(({ values }) => isSame(values, record))
