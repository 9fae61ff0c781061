import { afterAll, expect, test, vi } from 'vitest'
import { isMadeSince, serviceDay, serviceTime, setClock } from './clock'

vi.useFakeTimers({ now: Date.parse('2025-01-05T00:00Z') })
afterAll(() => void vi.useRealTimers())

test.each([
  ['2025-03-31T15:59:00Z', '2025-03-31 23:59:00', '2025-04-01'],
  ['2025-03-31T16:00:00Z', '2025-04-01 00:00:00', '2025-04-02'],
])('a reply of %s sets any phone right', (date, time, tomorrow) => {
  setClock(new Headers({ date: new Date(date).toUTCString() }))
  expect([serviceTime(), serviceDay(1)]).toEqual([time, tomorrow])
})

test.each([
  ['2025-03-31 09:30:00', true],
  ['2025-03-31 09:29:59', false],
  ['2025-03-31 09:30', true],
  ['2025-03-31', true],
  ['2025-03-30', false],
  [Date.parse('2025-03-31T01:30:00Z') / 1000, true],
  [Date.parse('2025-03-31T01:29:59Z') / 1000, false],
  [undefined, true],
])('a record of %j is new: %s', (create_time, isNew) =>
  expect(isMadeSince({ create_time }, '2025-03-31 09:30:00')).toBe(isNew),
)
