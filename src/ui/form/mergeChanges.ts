/**
 * Records are saved whole, and somebody else may have saved the same one since it was loaded. What the user
 * hasn't touched keeps the other's value.
 */
import type { FormField, Picture } from './fields'
import { isSame, type State } from './knownStates'

type Values = Record<string, unknown>

const isRecord = (value: unknown): value is Values =>
  !!value && typeof value === 'object' && !Array.isArray(value)

const addressOf = (entry: unknown) => (isRecord(entry) ? (entry as Partial<Picture>).url : entry)
const isAlbum = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.every((entry) => /^(https?:|\/)/.test(String(addressOf(entry))))
const has = (album: unknown, picture: unknown) =>
  isAlbum(album) && album.some((one) => addressOf(one) === addressOf(picture))

/** Several people may add pictures to one album, or take some away. */
const mergeAlbums = (latest: unknown[], states: unknown[], mine: unknown[]) => [
  ...mine.filter((picture) => has(latest, picture) || !has(states[0], picture)),
  ...latest.filter((picture) => ![...states, mine].some((album) => has(album, picture))),
]

/** What an unanswered try has changed is the user's own, also when they have taken it back. */
const choose = (latest: unknown, states: unknown[], mine: unknown) =>
  states.every((state) => isSame(state, mine)) ? latest : mine

function merge(latest: unknown, states: unknown[], mine: unknown): unknown {
  if (isRecord(latest) && isRecord(mine)) return mergeRecords(latest, states as Values[], mine)
  if (isAlbum(latest) && isAlbum(mine)) return mergeAlbums(latest, states, mine)
  return choose(latest, states, mine)
}

function mergeRecords(latest: Values, states: (Values | undefined)[], mine: Values): Values {
  const keys = Object.keys({ ...latest, ...mine })
  const before = (key: string) => states.map((state) => state?.[key])
  return Object.fromEntries(keys.map((key) => [key, merge(latest[key], before(key), mine[key])]))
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
