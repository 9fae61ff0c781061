import { isMissing } from './missing'

/** Grouped thousands and at most three decimals, in the device's own number format. */
export const formatNumber = (value: unknown) => (Number(value) || 0).toLocaleString()

const inGroups = (number: string) => {
  const [whole = '', decimals] = number.split('.')
  const digits = whole.replace(/\B(?=(\d{3})+$)/g, ',')
  return Number(decimals ?? 0) ? `${digits}.${decimals}` : digits
}

/**
 * A text with its amounts of money easy to read: digits in groups of three, no empty decimals. An amount has its
 * unit behind it, or is all of the text where the heading names the unit.
 */
export const readAmounts = (text: string, heading = '') =>
  /\(.*元\)/.test(heading) && /^-?\d+(\.\d+)?$/.test(text)
    ? text.replace(/[\d.]+/, inGroups)
    : text.replace(/\d+(\.\d+)?(?=\(?万?元)/g, inGroups)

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
