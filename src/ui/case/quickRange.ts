import dayjs, { type ConfigType } from 'dayjs'
import { currentMonthFirst, previousMonthFirst, previousMonthLast } from '@/text/dates'

export const quickRanges = ['本周', '上周', '本月', '上月'] as const
interface DayRange {
  create_time: string
  end_time: string
}

export interface Period extends DayRange {
  /** Position of the quick range that was tapped last; -1 for none. */
  time: number
}
export const noPeriod: Period = { time: -1, create_time: '', end_time: '' }

/** First and last day of a quick range, as the service is used to reading them. Weeks begin on Monday. */
export function quickRange(kind: number, today?: ConfigType): DayRange {
  const now = dayjs(today)
  const weekday = now.day() || 7
  const daysAgo = (days: number) => now.subtract(days, 'day').format('YYYY-M-D')
  const ranges = [
    [daysAgo(weekday - 1), daysAgo(0)],
    [daysAgo(weekday + 6), daysAgo(weekday)],
    [currentMonthFirst(now), daysAgo(0)],
    [previousMonthFirst(now), previousMonthLast(now)],
  ]
  const [create_time, end_time] = ranges[kind]!
  return { create_time: create_time!, end_time: end_time! }
}
