import dayjs, { type ConfigType } from 'dayjs'

const DAY = 'YYYY-MM-DD'
const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

export const moDate = (now?: ConfigType) => dayjs(now).format(DAY)
export const currentTime = moDate
export const currentMonthFirst = (now?: ConfigType) => dayjs(now).startOf('month').format(DAY)
export const previousMonthFirst = (now?: ConfigType) =>
  dayjs(now).subtract(1, 'month').startOf('month').format(DAY)
export const previousMonthLast = (now?: ConfigType) =>
  dayjs(now).subtract(1, 'month').endOf('month').format(DAY)
export const getCurrentTimeMillis = () => Date.now()

/** A duration in milliseconds as "1时1分1秒", without the parts that are zero. */
export function transTimestampToTime(duration: number) {
  const seconds = Math.floor(duration / 1000)
  if (!(seconds > 0)) return '0秒'
  const parts = [
    [Math.floor(seconds / 3600), '时'],
    [Math.floor(seconds / 60) % 60, '分'],
    [seconds % 60, '秒'],
  ] as const
  return parts.map(([count, unit]) => (count ? `${count}${unit}` : '')).join('')
}

/** The time label of chats and conversation lists; `short` leaves the clock out for all days but today. */
export function setTimeWeChat(time: number | null | undefined, short = false, now?: ConfigType) {
  if (!time) return ''
  const at = dayjs(time)
  const today = dayjs(now).startOf('day')
  const clock = at.format('HH:mm')
  const daysAgo = today.diff(at.startOf('day'), 'day')
  if (daysAgo === 0) return clock

  let day = at.format(at.year() === today.year() ? 'MM-DD' : DAY)
  if (daysAgo === 1) day = '昨天'
  else if (daysAgo > 1 && daysAgo <= 7) day = weekdays[at.day()]!
  return short ? day : `${day} ${clock}`
}

/** The same, short, for a time as the service writes it. Some browsers read such a text as no date at all. */
export const timeLabel = (text: string | undefined) =>
  text ? setTimeWeChat(dayjs(text).valueOf(), true) : ''

/** Calendar years since the day; whoever began this year counts as one. Nothing without a day. */
export function yearsSince(day: string | undefined, now?: ConfigType) {
  if (!day) return 0
  const begun = dayjs(day)
  return begun.isValid() ? dayjs(now).year() - begun.year() || 1 : 1
}
