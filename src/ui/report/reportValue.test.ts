import { expect, it } from 'vitest'
import { reportValue } from './reportValue'

const report = {
  zero: 0,
  no: false,
  yes: { deeper: true },
  empty: '',
  list: [{ name: '甲', rate: 12.5 }],
  nan: NaN,
}

it.each([
  ['zero', '0'],
  ['zero/deeper', '-'],
  ['no', '否'],
  ['yes/deeper/still', '是'],
  ['empty', '-'],
  ['nan', '-'],
  ['missing/deeper', '-'],
  ['list/0/name', '甲'],
  ['list/0/rate', '12.5'],
  ['list/1/name', '-'],
])('shows %s as %s', (path, text) => expect(reportValue(report, path)).toBe(text))

it('has nothing to show without a report', () => expect(reportValue(undefined, 'zero')).toBe('-'))
