/*
 * Pins the text shown for a bound value and the value left after a tap, both found by strict
 * comparison.
 */
import { expect, test } from 'vitest'
import { shownText, toggled } from './choice'

const keys = { valueKey: 'id', labelKey: 'name' }
const list = [
  { id: 0, name: '高新' },
  { id: 1, name: '高新一路' },
  { id: 'x', name: '小寨' },
]

test.each([
  [undefined, ''],
  ['', ''],
  [0, '高新'],
  ['0', '0'],
  ['x', '小寨'],
  [7, '7'],
  [[], ''],
  [['x', 7, 0], '小寨,高新'],
])('%j reads "%s"', (bound, text) => expect(shownText(bound, list, keys)).toBe(text))

// The number 1 and the text "1" stay two choices, so tapping one keeps the other.
test.each([
  [undefined, 0, true, [0]],
  [[1, 0], 0, true, [1]],
  [[1], '1', true, [1, '1']],
  [1, 1, false, ''],
  [1, 0, false, 0],
])('%j, tapped %j, multiple %s: %j', (bound, value, multiple, after) =>
  expect(toggled(bound, value, multiple)).toEqual(after),
)
