/*
 * Pins the date helpers to fixed moments. Wherever a result depends on today, the test hands in
 * its own `now`, so the outcome doesn't change with the day it runs on. The cases sit on the
 * edges: month ends, a leap February, the turn of the year, midnight, and the last day that still
 * gets a weekday name.
 */
import { expect, test } from 'vitest'
import {
  currentMonthFirst,
  moDate,
  previousMonthFirst,
  previousMonthLast,
  setTimeWeChat,
  transTimestampToTime,
  yearsSince,
} from './dates'

test.each([
  ['2025-03-31T23:59', '2025-03-31', '2025-03-01', '2025-02-01', '2025-02-28'],
  ['2024-03-01T00:00', '2024-03-01', '2024-03-01', '2024-02-01', '2024-02-29'],
  ['2025-01-15T12:00', '2025-01-15', '2025-01-01', '2024-12-01', '2024-12-31'],
])('dates on %s', (now, today, first, previousFirst, previousLast) => {
  expect([moDate(now), currentMonthFirst(now), previousMonthFirst(now), previousMonthLast(now)]).toEqual([
    today,
    first,
    previousFirst,
    previousLast,
  ])
})

// Zero parts vanish: 90,001 seconds are 25 hours, 0 minutes and 1 second, and hours don't roll
// over into days.
test.each([
  [0, '0秒'],
  [999, '0秒'],
  [1500, '1秒'],
  [59_999, '59秒'],
  [60_000, '1分'],
  [3_600_000, '1时'],
  [3_661_000, '1时1分1秒'],
  [90_001_000, '25时1秒'],
])('%i ms lasts %s', (duration, text) => {
  expect(transTimestampToTime(duration)).toBe(text)
})

// 2025-01-15 is a Wednesday.
test.each([
  ['2025-01-15T00:00:00', '00:00', '00:00'],
  ['2025-01-15T23:59:59', '23:59', '23:59'],
  ['2025-01-14T23:00:00', '昨天 23:00', '昨天'],
  ['2025-01-13T23:59:59', '周一 23:59', '周一'],
  ['2025-01-12T08:05:00', '周日 08:05', '周日'],
  ['2025-01-08T00:00:00', '周三 00:00', '周三'],
  ['2025-01-07T23:59:59', '01-07 23:59', '01-07'],
  ['2024-12-31T09:00:00', '2024-12-31 09:00', '2024-12-31'],
  ['2025-01-16T00:00:00', '01-16 00:00', '01-16'],
])('a message of %s reads %s', (time, full, short) => {
  // Without an offset the text is read as local time, as dayjs reads `now`, so the labels hold in
  // every time zone.
  const at = new Date(time).getTime()
  expect(setTimeWeChat(at, false, '2025-01-15T10:30:00')).toBe(full)
  expect(setTimeWeChat(at, true, '2025-01-15T10:30:00')).toBe(short)
})

// 0 counts as no time, not as the start of 1970.
test('no time, no label', () => {
  expect([setTimeWeChat(0), setTimeWeChat(undefined)]).toEqual(['', ''])
})

// Only the years are subtracted: one day in 2024 counts as 1, and an unreadable day also gives 1.
test.each([
  ['2025-01-15', 1],
  ['2024-12-31', 1],
  ['2023-12-31', 2],
  ['', 0],
  ['不详', 1],
])('somebody who began on "%s" has %i years of experience in 2025', (day, years) => {
  expect(yearsSince(day, '2025-01-15')).toBe(years)
})
