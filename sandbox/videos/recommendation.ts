/*
 * Lets brokers book, view and cancel time slots over four days, today included. Reading merges the
 * fixed grid of days and sections with the caller's own bookings; adding and deleting also need a
 * permission. New bookings start as pending, and nothing here approves or refuses them.
 */
import { Hono } from 'hono'
import { caller, mayPress } from '../access.ts'
import type { Account } from '../records.ts'
import { fields, ok, refuse, text } from '../reply.ts'
import { dayFromNow, records, remove } from '../store.ts'

/** Brokers book a time on the mini program's front page. Who gets it is decided by the office. */
export const recommendation = new Hono()
const path = '/video/api/douyin/room/top'

/**
 * The status is an index into statusTexts. Its fourth entry, 3, means no booking and is never
 * stored.
 */
interface Booking {
  day: string
  section: string
  account_no: string
  status: 0 | 1 | 2
  remark: string
}

/**
 * Only three names for four days; the last day is titled with its date, less the first five
 * characters.
 */
const names = ['今天', '明天', '后天']
const sections = ['09:00-11:00', '11:00-13:00', '13:00-15:00', '15:00-17:00', '17:00-19:00', '19:00-21:00']
const statusTexts = ['待审核', '已通过', '未通过', '可约']
const days = () =>
  [0, 1, 2, 3].map((ahead) => ({ day: dayFromNow(ahead), title: names[ahead] ?? dayFromNow(3).slice(5) }))

const bookings = records<Booking>(() => [
  { day: dayFromNow(0), section: sections[1]!, account_no: 'A10003', status: 2, remark: '直播间封面不清晰' },
  { day: dayFromNow(1), section: sections[0]!, account_no: 'A10003', status: 1, remark: '' },
  {
    day: dayFromNow(1),
    section: sections[2]!,
    account_no: 'A10003',
    status: 2,
    remark: '该时段已有同小区直播',
  },
])

/**
 * Strict comparison lets day and section come unchecked from a request: a value of another type
 * simply finds nothing.
 */
const ownAt = (account: Account, day: unknown, section: unknown) =>
  bookings.find(
    (known) => known.account_no === account.account_no && known.day === day && known.section === section,
  )

recommendation.get(path, (c) => {
  const account = caller(c)
  const schedule = days().map(({ day, title }, ahead) => ({
    day,
    title,
    sections: sections.map((name) => {
      const { status = 3, remark = '' } = ownAt(account, day, name) ?? {}
      // Today can no longer be booked, so a free slot today reads 已截止 while its status stays 3. An
      // existing booking today keeps its own text.
      const isOver = !ahead && status === 3
      return { name, status, status_text: isOver ? '已截止' : statusTexts[status], remark }
    }),
  }))
  return ok(schedule)
})

recommendation.post(`${path}/add`, async (c) => {
  const account = caller(c)
  if (!mayPress(account, 'video_room:add')) refuse('4030000', '您没有权限进行此操作')
  const sent = await fields(c)
  const [day, section] = [text(sent.day), text(sent.section)]
  // Drops today, in line with what the schedule shows as closed.
  const bookable = days().slice(1)
  if (!bookable.some((known) => known.day === day) || !sections.includes(section))
    refuse('4220000', '该时间段不可预约')
  // Refused bookings count here too, so a broker must delete one before asking for the same slot
  // again.
  if (ownAt(account, day, section)) refuse('4090000', '您已预约该时间段')
  // Refused bookings take up no place in the two limits below: five per section across all
  // brokers, and four per broker in a day. With three pending and one refused, a broker may still
  // add one.
  const thatDay = bookings.filter((known) => known.day === day && known.status !== 2)
  if (thatDay.filter((known) => known.section === section).length >= 5)
    refuse('4090000', '该时间段已约满，请选择其他时间段')
  if (thatDay.filter((known) => known.account_no === account.account_no).length >= 4)
    refuse('4090000', '每人每天只能预约四次')
  bookings.push({ day, section, account_no: account.account_no, status: 0, remark: '' })
  return ok()
})

recommendation.delete(path, async (c) => {
  const account = caller(c)
  if (!mayPress(account, 'video_room:delete')) refuse('4030000', '您没有权限进行此操作')
  const { day, section } = await fields(c)
  // Looks only among the caller's bookings, so another broker's slot is reported as not found. The
  // status plays no part: an approved booking can be deleted as well.
  const booking = ownAt(account, day, section) ?? refuse('4040000', '预约不存在')
  remove(bookings, (known) => known === booking)
  return ok()
})
