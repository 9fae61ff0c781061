/**
 * Forms are saved whole, and somebody else may have saved the same one since it was loaded. What the user
 * hasn't touched keeps the other's value.
 */
import type { FormField } from './fields'

type Values = Record<string, unknown>
export const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

export function mergeChanges(latest: Values, loaded: Values, mine: Values): Values {
  const changed = Object.entries(mine).filter(([key, value]) => !isSame(value, loaded[key]))
  return { ...latest, ...Object.fromEntries(changed) }
}

const valuesOf = (fields: FormField[]): Values => Object.fromEntries(fields.map(({ id, val }) => [id, val]))

export function mergeFields(latest: FormField[], loaded: FormField[], mine: FormField[]): FormField[] {
  const values = mergeChanges(valuesOf(latest), valuesOf(loaded), valuesOf(mine))
  return mine.map((field) => ({ ...field, val: values[field.id] }) as FormField)
}
