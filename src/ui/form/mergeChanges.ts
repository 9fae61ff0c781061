/**
 * Records are saved whole, and somebody else may have saved the same one since it was loaded. What the user
 * hasn't touched keeps the other's value.
 */
import type { FormField, Picture } from './fields'
import { isSame, type State } from './knownStates'

type Values = Record<string, unknown>

const isRecord = (value: unknown): value is Values =>
  !!value && typeof value === 'object' && !Array.isArray(value)

/** Lists that make sense only as a whole: a region's levels, and tags, of which there may be few. */
const wholes = ['area', 'area_code', 'city', 'tag', 'tags']

const idOf = (entry: unknown) => (isRecord(entry) ? ((entry as Partial<Picture>).url ?? entry) : entry)
const has = (list: unknown, entry: unknown) =>
  Array.isArray(list) && list.some((one) => isSame(idOf(one), idOf(entry)))

/** Several people may add pictures or choices to one list, or take some away. */
const mergeLists = (latest: unknown[], states: unknown[], mine: unknown[]) => [
  ...mine.filter((entry) => has(latest, entry) || !states.every((state) => has(state, entry))),
  ...latest.filter((entry) => ![...states, mine].some((list) => has(list, entry))),
]

/** What an unanswered try has changed is the user's own, also when they have taken it back. */
const choose = (latest: unknown, states: unknown[], mine: unknown) =>
  states.every((state) => isSame(state, mine)) ? latest : mine

function merge(latest: unknown, states: unknown[], mine: unknown, key?: string): unknown {
  if (isRecord(latest) && isRecord(mine)) return mergeRecords(latest, states as Values[], mine)
  const isWhole = !Array.isArray(latest) || !Array.isArray(mine) || wholes.includes(key!)
  return isWhole ? choose(latest, states, mine) : mergeLists(latest as unknown[], states, mine as unknown[])
}

function mergeRecords(latest: Values, states: (Values | undefined)[], mine: Values): Values {
  const keys = Object.keys({ ...latest, ...mine })
  const before = (key: string) => states.map((state) => state?.[key])
  return Object.fromEntries(keys.map((key) => [key, merge(latest[key], before(key), mine[key], key)]))
}

function mergeForms(latest: FormField[], states: FormField[][], mine: FormField[]) {
  return mine.map((field) => {
    const valueIn = (form: FormField[]) => form.find(({ id }) => id === field.id)?.val
    // One picture takes the place of another.
    const mergeValue = field.type === 'image' ? choose : merge
    return { ...field, val: mergeValue(valueIn(latest) ?? field.val, states.map(valueIn), field.val) }
  })
}

/**
 * The latest record, or form of the service, with the changes that the user has made to it since the first of the
 * `states`. Fields that make sense only `together` are taken all from one side.
 */
export function mergeChanges<T extends object>(
  latest: T,
  states: State<T>[],
  mine: T,
  together: readonly (readonly (keyof T)[])[] = [],
): T {
  const before = states.map(({ values }) => values)
  if (Array.isArray(mine)) return mergeForms(latest as FormField[], before as FormField[][], mine) as T
  const merged = mergeRecords(latest as Values, before as Values[], mine as Values) as T
  for (const keys of together) {
    const group = (record: T) => keys.map((key) => record[key])
    const side = before.every((state) => isSame(group(state), group(mine))) ? latest : mine
    for (const key of keys) merged[key] = side[key]
  }
  return merged
}
