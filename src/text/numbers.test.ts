/*
 * Pins how numbers are grouped and rounded, and where unread counts are capped.
 */
import { expect, test } from 'vitest'
import { badgeText, formatNumber } from './numbers'

// The expected texts need a default locale that groups with commas.
test.each([
  [12345, '12,345'],
  ['1234567.5', '1,234,567.5'],
  [0.12345, '0.123'],
  [undefined, '0'],
  ['暂无', '0'],
])('formats %j as %s', (value, text) => {
  expect(formatNumber(value)).toBe(text)
})

test.each([
  [undefined, ''],
  [0, ''],
  [99, '99'],
  [100, '99+'],
])('a counter of %j has the badge "%s"', (count, text) => {
  expect(badgeText(count)).toBe(text)
})
