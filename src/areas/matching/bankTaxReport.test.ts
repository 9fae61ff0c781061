/*
 * Checks the ages and the monthly table of the report against a fixed moment, so that no result
 * depends on the clock.
 */
import { expect, it } from 'vitest'
import { ageText, monthlyTable } from './bankTaxReport'

const now = Date.parse('2025-06-01T12:00:00Z')
const ago = (days: number) => new Date(now - days * 86_400_000).toISOString()

// 400 days are 365 + 30 + 5; less than a whole day leaves nothing to tell.
it.each([
  [ago(400), '1年1个月5天'],
  [ago(365), '1年'],
  [ago(31), '1个月1天'],
  [ago(0.2), ''],
  [ago(-40), ''],
  ['unknown', ''],
  ['-', '-'],
])('tells the age of %s as "%s"', (date, text) => expect(ageText(date, now)).toBe(text))

it('shows what there is of a short series, and sums it', () => {
  // Only the oldest twelve months exist, so the two newer columns show dashes; 11 × 10.04 = 110.44
  // becomes 110.4.
  const months = Array.from({ length: 12 }, (_, place) => ({ year: 2022, money_count: place ? 10.04 : 0 }))
  const { head, rows } = monthlyTable({ months }, 'months')
  expect(head).toEqual(['', '-年', '-年', '2022年'])
  expect(rows[0]).toEqual(['1月', '-元', '-元', '0元'])
  expect(rows[12]).toEqual(['合计', '0.0元', '0.0元', '110.4元'])
})
