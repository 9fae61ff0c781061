import { isMissing } from './missing'

/** Grouped thousands and at most three decimals, in the device's own number format. */
export const formatNumber = (value: unknown) => (Number(value) || 0).toLocaleString()

/** The text of an unread badge; no text, no badge. */
export function badgeText(count: number | null | undefined) {
  if (!count) return ''
  return count > 99 ? '99+' : String(count)
}

export type MoneyUnit = '万' | '元' | '元/月' | '/㎡'

type Amount = string | number | null | undefined
/** Texts of amounts and areas; an unknown one has no text, and no unit either. */
export const withUnit = (value: Amount, unit = '') => (isMissing(value) ? '' : `${value}${unit}`)
export const money = (value: Amount, unit: MoneyUnit) => withUnit(value, unit)
export const area = (squareMetres: Amount) => withUnit(squareMetres, '㎡')
