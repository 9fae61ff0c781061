import { isMissing } from '@/text/missing'

/** What a select shows and does for a bound value: one option value, or a list of them. */
export type OptionRecord = Record<string, unknown>
export type OptionValue = number | string
export type Bound = OptionValue | OptionValue[] | undefined

interface OptionKeys {
  valueKey: string
  labelKey: string
}

/** The records of the bound values, in their order; values without a record are left out. */
export function chosenRecords(bound: Bound, list: OptionRecord[], { valueKey }: OptionKeys) {
  const values = Array.isArray(bound) ? bound : [bound]
  return values.flatMap<OptionRecord>((value) => list.find((option) => option[valueKey] === value) ?? [])
}

export function shownText(bound: Bound, list: OptionRecord[], keys: OptionKeys) {
  if (isMissing(bound)) return ''
  const labels = chosenRecords(bound, list, keys).map((option) => String(option[keys.labelKey] ?? ''))
  return labels.length || Array.isArray(bound) ? labels.join(',') : String(bound)
}

/** The bound value after a tap on an option: chosen when it wasn't, and the other way round. */
export function toggled(bound: Bound, value: OptionValue, multiple: boolean): Bound {
  if (!multiple) return bound === value ? '' : value
  const values = Array.isArray(bound) ? bound : []
  return values.includes(value) ? values.filter((other) => other !== value) : [...values, value]
}
