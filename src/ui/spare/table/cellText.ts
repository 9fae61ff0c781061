/** How a data table writes a value. */
import { isMissing } from '@/text/missing'
import type { Column, Row } from './tableOptions'

const units: Record<string, number> = { 万: 1e4, 亿: 1e8 }

/** The number that a value holds, or NaN. */
export const toNumber = (value: unknown) =>
  typeof value === 'number' || (typeof value === 'string' && value.trim()) ? Number(value) : NaN

/** Drops what binary fractions add: 0.07 × 100 is 7. */
export const clean = (value: number) => (Number.isInteger(value) ? value : Number(value.toPrecision(15)))

/** Fixed decimals; an exact half rounds away from zero. */
function fixed(value: number, decimals: number) {
  // The sign comes off first because Math.round takes negative halves towards zero. 1.005 × 100 is
  // 100.49999999999999 in binary; clean makes it 100.5, which rounds to 101 and gives 1.01.
  const scale = 10 ** decimals
  const rounded = Math.round(clean(Math.abs(value) * scale)) / scale
  // A negative value that rounds to zero loses its minus: -0.04 with one decimal reads 0.0.
  return (value < 0 && rounded ? '-' : '') + rounded.toFixed(decimals)
}

export function shorten(value: unknown) {
  const number = toNumber(value)
  const size = Math.abs(number)
  // Text that is no number gives NaN, which fails both comparisons and so comes back unchanged.
  const unit = size >= units.亿! ? '亿' : size >= units.万! ? '万' : ''
  return unit ? fixed(number / units[unit]!, 1).replace(/\.0$/, '') + unit : String(value)
}

/**
 * Groups only the digits before the point; text in another shape, such as 1e+21, passes through.
 */
const thousands = (text: string) =>
  /^-?\d+(\.\d+)?$/.test(text)
    ? text.replace(/^-?\d+/, (digits) => digits.replace(/\B(?=(\d{3})+$)/g, ','))
    : text

const rounded = (value: number, { columnNumberCount }: Column) =>
  columnNumberCount ? fixed(value, columnNumberCount) : String(clean(value))

function withUnit(value: number, column: Column) {
  const unit = column.columnUnit && column.columnUnit !== '无' ? column.columnUnit : ''
  // Division comes before rounding and grouping: 123456789 in 万 is 12345.6789, then 12345.68, then
  // 12,345.68.
  const text = rounded(value / (units[unit] ?? 1), column)
  return (column.useThousandth ? thousands(text) : text) + unit
}

function scientific(value: number): string {
  if (value < 0) return `-${scientific(-value)}`
  // toExponential writes 1.234e+3; passing the exponent through Number drops the plus.
  const [digits, exponent] = clean(value).toExponential().split('e')
  return `${digits}e${Number(exponent)}`
}

export function cellText(value: unknown, column: Column): string {
  if (isMissing(value)) return '-'
  const text = String(value)
  // valueEnum outranks formatNum, and both outrank columnFmt. A value without an entry shows as
  // its plain text.
  if (column.valueEnum) return column.valueEnum[text] ?? text
  if (column.formatNum) return shorten(value)

  const number = toNumber(value)
  const { columnFmt, prefix = '', suffix = '' } = column
  if (columnFmt === 'currency') {
    // Comes before the NaN check below, so that words in a currency column still get their prefix
    // and suffix.
    return prefix + (Number.isNaN(number) ? text : withUnit(number, column)) + suffix
  }
  if (Number.isNaN(number)) return text
  if (columnFmt === 'number') return withUnit(number, column)
  if (columnFmt === 'percentage') return `${rounded(number * 100, column)}%`
  if (columnFmt === 'scientific') return scientific(number)
  return text
}

export function signColour(value: unknown, column: Column) {
  // Zero and NaN have no sign to show, and numeric text gets no colour either.
  if (!column.autoColor || typeof value !== 'number' || !value) return undefined
  return value > 0 ? (column.positiveColor ?? 'red') : (column.minusColor ?? 'green')
}

/** The address that a link column opens for a row. */
export function linkAddress({ url, params = [] }: NonNullable<Column['isLink']>, row: Row) {
  const pairs = params.map((entry) => {
    const [name, field = name] = entry.split('|')
    return `&${name}=${encodeURIComponent(String(row[field!] ?? ''))}`
  })
  const address = url + pairs.join('')
  // Pairs start with "&", so without a "?" in the address the first one becomes it: /p&id=7 turns
  // into /p?id=7.
  return address.includes('?') ? address : address.replace('&', '?')
}
