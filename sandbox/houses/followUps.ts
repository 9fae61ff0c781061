/*
 * Serves the follow-up log that brokers keep on a customer, a find request or a see request.
 * Entries of all three kinds sit in the trade's one `followUps` array and are tied to their
 * subject by `custom_no` alone. Both routes first resolve that number through `areaOf`, so nobody
 * reads or writes a log whose subject they can't reach.
 */
import { Hono } from 'hono'
import { caller } from '../access.ts'
import { fits, mentions, within } from '../filters.ts'
import type { Account } from '../records.ts'
import { fields, isRecord, ok, pagedOrNone, refuse, text } from '../reply.ts'
import { add, timeText } from '../store.ts'
import { accountOf, inTab } from './lists.ts'
import type { FollowUp } from './records.ts'
import type { Trade } from './trades.ts'

/** The log of a customer or a request, kept under its number. */
export function followUpsOf(trade: Trade): Hono {
  const router = new Hono()
  const { base, followUps, customers, requests } = trade

  /** The permission that lets its log be written; ends the request when the account may not know of it. */
  function areaOf(account: Account, no: string) {
    // The three kinds are put into one shape so that a single search by number finds the subject
    // together with its permission area.
    const subjects = [
      ...customers.map((record) => ({ record, no: record.custom_no, area: 'custom_follow' })),
      ...requests.find.map((record) => ({ record, no: record.no, area: 'find_follow' })),
      ...requests.see.map((record) => ({ record, no: record.no, area: 'see_follow' })),
    ]
    const subject = subjects.find((known) => known.no === no)
    // Tab 0 is what the account sees, tab 1 what it has given to others, so whoever handed a
    // record on can still follow its log.
    return subject && [0, 1].some((tab) => inTab(subject.record, account, tab))
      ? subject.area
      : refuse('4040000', '记录不存在')
  }

  // The writer's account number is taken out of the row and replaced by name and mobile, both
  // blank if no account has that number.
  const row = ({ writer, ...entry }: FollowUp) => {
    const { name, mobile } = accountOf(writer) ?? { name: '', mobile: '' }
    return { ...entry, create_admin: { name, mobile } }
  }

  router.get(`${base}/custom/follow`, (c) => {
    const query = c.req.query()
    // Called only for its refusal; the area it returns isn't needed for reading.
    areaOf(caller(c), text(query.custom_no))
    const found = followUps.filter(
      (entry) =>
        entry.custom_no === query.custom_no &&
        (['level', 'style', 'status'] as const).every((key) => fits(query[key], entry[key])) &&
        mentions(query.remark, entry.remark) &&
        within(entry.create_time, query.create_start_time, query.create_end_time),
    )
    return pagedOrNone(found.toSorted((a, b) => b.id - a.id).map(row), query)
  })

  router.post(`${base}/custom/follow/add`, async (c) => {
    const [account, sent] = [caller(c), await fields(c)]
    const custom_no = text(sent.custom_no)
    // The area becomes the permission, for example `custom_follow:add`. It is worked out first, so
    // an unknown number is refused before the permission is looked at.
    trade.mustPress(account, `${areaOf(account, custom_no)}:add`)
    const [level, style, status, remark] = [sent.level, sent.style, sent.status, sent.remark].map(text)
    if (!level || !style || !status || !remark) refuse('4220000', '请填写完整的跟进内容')
    const next_date = text(sent.next_date)
    // Only the days are compared, as text, so a time later today is refused too, and so is an
    // empty date.
    if (next_date.slice(0, 10) <= timeText().slice(0, 10)) refuse('4220000', '跟进时间必须大于当前时间')
    const pictures: unknown[] = Array.isArray(sent.imgs) ? sent.imgs : []
    add(followUps, {
      custom_no,
      biz_type: text(sent.biz_type),
      level,
      style,
      status,
      remark: remark.slice(0, 100),
      next_date,
      create_time: timeText(),
      writer: account.account_no,
      imgs: pictures.map((picture) => (isRecord(picture) ? text(picture.url) : '')).filter(Boolean),
    })
    return ok()
  })

  return router
}
