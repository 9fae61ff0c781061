/*
 * Serves the marketing side of the sandbox: content to share, the shares made from it, the visits
 * they bring and the poster templates. Saving a share copies a source under a new number; a
 * reported visit to it, or to a broker's shop, then becomes a lead of the share's or shop's owner.
 * The figures of a share are counted from the leads, while those of a source are counters raised
 * as things happen. Handlers work on the shared arrays in place, so a change shows in later
 * requests. Routes marked `forVisitors` serve people outside; the others start from the caller's
 * account.
 */
import { Hono, type Context } from 'hono'
import { caller, forVisitors, maySee, visitor } from '../access.ts'
import { fits, mentions } from '../filters.ts'
import { entryOf, fields, isMobile, isRecord, ok, paged, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { add, nextId, randomKey, records, remove, timeText } from '../store.ts'
import { figuresOf, leadRecord, shareOf } from './leads.ts'
import type { Content, Lead, Share } from './records.ts'
import { posterGround, sticker } from './posterPages.ts'
import { copyOf, leads, marketingSources, shares, sourceTypes } from './seed.ts'

/** Content to share, what brokers have shared, and who has looked at it. */
export const marketing = new Hono()

// Lists

type Order<T> = (a: T, b: T) => number
/**
 * Puts the largest value first; callers negate the value to get the smallest first.
 */
const most =
  <T>(value: (row: T) => number): Order<T> =>
  (a, b) =>
    value(b) - value(a)
/**
 * Compares the times as text, which is right as long as they are written year first with padded
 * digits.
 */
const latest: Order<{ create_time: string }> = (a, b) => b.create_time.localeCompare(a.create_time)

/**
 * Sources count how often they were shared; shares have no such figure, so it is optional and
 * sorts as 0.
 */
interface Figures {
  create_time: string
  share_num?: number
  watch_num: number
  get_num: number
}
/**
 * `time_desc` has no entry here or in `leadOrders`: a key that isn't found falls through to
 * `latest`, which is that order.
 */
const contentOrders: Record<string, Order<Figures>> = {
  time_asc: (a, b) => latest(b, a),
  share_desc: most(({ share_num }) => share_num ?? 0),
  watch_desc: most(({ watch_num }) => watch_num),
  get_desc: most(({ get_num }) => get_num),
}
const leadOrders: Record<string, Order<Lead>> = {
  time_asc: (a, b) => latest(b, a),
  stay_desc: most(({ timeused }) => timeused),
  stay_asc: most(({ timeused }) => -timeused),
  read_asc: most(({ is_read }) => -is_read),
  read_desc: most(({ is_read }) => is_read),
}
/** Rows that are equal in one order come with the latest first. */
const sorted = <T extends { create_time: string }>(
  rows: T[],
  orders: Record<string, Order<T>>,
  key: unknown,
) => rows.toSorted((a, b) => entryOf(orders, key)?.(a, b) || latest(a, b))

const contentFilters = ['type', 'category', 'source_type_id'] as const
function contentList<T extends Figures & Record<(typeof contentFilters)[number] | 'title', unknown>>(
  rows: T[],
  query: Fields,
) {
  const found = rows.filter(
    (row) => mentions(query.title, row.title) && contentFilters.every((key) => fits(query[key], row[key])),
  )
  // Paging comes last, so that filters and order apply to the whole list and not to one page.
  return paged(sorted(found, contentOrders, query.sort_type), query)
}

marketing.get('/marketing/api/source/type', (c) => {
  caller(c)
  // Any type but 1, a missing one included, gets the finance list.
  return ok(sourceTypes[c.req.query('type') === '1' ? 1 : 0])
})
marketing.get('/marketing/api/client/source/list', (c) => {
  caller(c)
  return contentList(marketingSources, c.req.query())
})

const withType = <T extends Content>(content: T) => ({
  ...content,
  source_type: sourceTypes[content.type].find(({ id }) => id === content.source_type_id)?.name,
})
/**
 * The figures are counted from the leads anew for each answer, so they can't drift from them.
 */
const shareRecord = (share: Share) => ({ ...withType(share), ...figuresOf(share) })
const sharesOf = (account_no: string) =>
  shares.filter((share) => share.account_no === account_no).map(shareRecord)

marketing.get('/marketing/api/share/list', (c) => contentList(sharesOf(caller(c).account_no), c.req.query()))
/** What a shop shows its visitors. */
marketing.get('/marketing/api/share/:account_no/list', forVisitors, (c) =>
  contentList(sharesOf(c.req.param('account_no')), c.req.query()),
)

// Content and shares

const sourceOf = (source_no: unknown) =>
  marketingSources.find((source) => source.source_no === text(source_no))

marketing.get('/marketing/api/source/:source_no/info', forVisitors, (c) =>
  ok(withType(sourceOf(c.req.param('source_no')) ?? refuse('4040000', '内容不存在或已下架'))),
)
marketing.get('/marketing/api/share/:share_no/info', forVisitors, (c) =>
  ok(shareRecord(shareOf(c.req.param('share_no')) ?? refuse('4040000', '分享不存在或已删除'))),
)

const isList = (value: unknown): value is unknown[] => Array.isArray(value)

/**
 * Takes JSON text as well as a value that has been parsed already. Malformed text ends the
 * request.
 */
function parsed(value: unknown): unknown {
  try {
    return typeof value === 'string' ? JSON.parse(value) : value
  } catch {
    return refuse('4220000', '分享内容格式不正确')
  }
}

/** The part of a share that its owner may write. Only what was sent changes. */
function written(sent: Fields): Partial<Share> {
  const changes: Partial<Share> = {}
  for (const key of ['title', 'desc_title', 'cover'] as const)
    if (sent[key] !== undefined) changes[key] = text(sent[key])
  for (const key of ['share_info', 'content_json'] as const) {
    if (sent[key] === undefined) continue
    const value = parsed(sent[key])
    // Five products pass, six are refused. The check covers both fields, as either may carry a
    // `product` list.
    if (isRecord(value) && isList(value.product) && value.product.length > 5)
      refuse('4220000', '推荐产品不能超过五个')
    // Stored as text whichever way it was sent, since readers parse these fields.
    changes[key] = JSON.stringify(value)
  }
  if (sent.topic_json !== undefined) {
    const topics = parsed(sent.topic_json)
    // Anything but a list empties the topics.
    changes.topic_json = isList(topics) ? topics.map(text) : []
  }
  return changes
}

// Makes a share or changes one, depending on whether a `share_no` was sent.
marketing.post('/marketing/api/share/save', async (c) => {
  const { account_no } = caller(c)
  const sent = await fields(c)
  // Comes before any lookup or change, so content that is refused leaves nothing half done.
  const changes = written(sent)
  const known = text(sent.share_no)
  if (known) {
    const share = shareOf(known) ?? refuse('4040000', '分享不存在或已删除')
    // Must stay ahead of the assignment, which changes the stored share directly.
    if (share.account_no !== account_no) refuse('4030000', '不能修改他人的分享')
    Object.assign(share, changes)
    return ok(null, { ext: { share_no: known } })
  }
  const source = sourceOf(sent.source_no) ?? refuse('4040000', '内容不存在或已下架')
  // If the next id is 12, the number is S7012. It has to be worked out before the share is added.
  const share_no = `S${7000 + nextId(shares)}`
  // The order of the spreads decides: the source's copy comes first, then the defaults, and what
  // the sharer wrote wins over both.
  add<Share>(shares, {
    share_no,
    account_no,
    ...copyOf(source),
    share_info: '{}',
    create_time: timeText(),
    ...changes,
  })
  source.share_num++
  return ok(null, { ext: { share_no } })
})

// Visits and leads

/** Visitors report each time they leave, and may come back: the same visit then has lasted longer. */
marketing.post('/marketing/api/share/watch', forVisitors, async (c) => {
  const sent = await fields(c)
  const share = text(sent.share_no) ? shareOf(text(sent.share_no)) : undefined
  // A known share decides who owns the visit; the `account_no` that was sent counts only without
  // one.
  const owner =
    accounts.find((account) => account.account_no === (share?.account_no ?? text(sent.account_no))) ??
    refuse('4040000', '分享不存在或已删除')
  const [starttime, endtime] = [Number(sent.starttime), Number(sent.endtime)]
  // Written as negations so that a missing or unreadable time, which becomes NaN, is refused too.
  // A visit of no length passes.
  if (!(starttime > 0) || !(endtime >= starttime)) refuse('4220000', '访问时间不正确')
  // An invalid number doesn't stop the report; the visit is kept without one.
  const mobile = isMobile(sent.mobile) ? text(sent.mobile) : ''
  // At most one day, in milliseconds.
  const timeused = Math.min(endtime - starttime, 24 * 3600_000)
  const share_no = share?.share_no ?? ''

  // Visits match on owner, share and start. Two different phone numbers keep them apart, but a
  // missing number on either side doesn't, so a visitor may give theirs later.
  const sameVisit = leads.find(
    (lead) =>
      lead.account_no === owner.account_no &&
      lead.share_no === share_no &&
      lead.starttime === starttime &&
      (!lead.mobile || !mobile || lead.mobile === mobile),
  )
  if (sameVisit) {
    // `timeused` already runs from the start of the visit, so it replaces the old value. A report
    // without a number keeps the one known.
    Object.assign(sameVisit, { timeused, mobile: mobile || sameVisit.mobile })
    return ok()
  }
  const known = accounts.find((account) => account.mobile === mobile)
  // A visit to the shop has no share to take the side from, so it counts as finance if the owner
  // may see that module and as real estate otherwise.
  add<Lead>(leads, {
    account_no: owner.account_no,
    type: share?.type ?? (maySee(owner, 'module_finance') ? 0 : 1),
    watch_type: 0,
    is_read: 0,
    slug: share ? 'share' : 'homepage',
    share_no,
    name: known?.name ?? '',
    mobile,
    head_portrait: known?.head_portrait ?? '',
    starttime,
    timeused,
    create_time: timeText(),
    work_no: '',
  })
  const source = share && sourceOf(share.source_no)
  // Reached only for a new lead, so repeated reports of one visit raise the counter once. Shop
  // visits have no source to count for.
  if (source) source.watch_num++
  return ok()
})

/** Lead counts by side (finance, real estate), then by kind (has looked, is a customer). */
marketing.get('/marketing/api/share/main', (c) => {
  const { account_no } = caller(c)
  const own = leads.filter((lead) => lead.account_no === account_no)
  const watch_data = [0, 1].map((type) =>
    [0, 1].map((watch_type) => {
      const cell = own.filter((lead) => lead.type === type && lead.watch_type === watch_type)
      return { all: cell.length, no_read: cell.filter((lead) => !lead.is_read).length }
    }),
  )
  const get_num = own.filter((lead) => lead.watch_type === 1).length
  const share_num = shares.filter((share) => share.account_no === account_no).length
  return ok(null, { ext: { share_num, get_num, watch_num: own.length, watch_data } })
})

/** `title` is part of a phone number. */
marketing.get('/marketing/api/share/customer', (c) => {
  const { account_no } = caller(c)
  const query = c.req.query()
  const found = leads.filter(
    (lead) =>
      lead.account_no === account_no &&
      mentions(query.title, lead.mobile) &&
      fits(query.type, lead.type) &&
      fits(query.watch_type, lead.watch_type) &&
      fits(query.slug, lead.slug, ['all']),
  )
  // Filter and order use the stored `watch_type`. `leadRecord` comes afterwards and may show 1 for
  // a lead that was found as 0.
  return paged(sorted(found, leadOrders, query.sort_type).map(leadRecord), query)
})

marketing.get('/marketing/api/share/:id/customer_read', (c) => {
  const { account_no } = caller(c)
  const id = Number(c.req.param('id'))
  // Somebody else's lead is answered like one that doesn't exist, and so is an id that is no
  // number.
  const lead = leads.find((one) => one.id === id && one.account_no === account_no)
  ;(lead ?? refuse('4040000', '线索不存在')).is_read = 1
  return ok()
})

// Phone numbers of visitors

/** Stands for WeChat, which hands out a code for the number that a visitor agrees to release. */
const releases = records<{ code: string; mobile: string }>()

marketing.post('/website/wechat/phone', forVisitors, async (c) => {
  const { mobile } = await fields(c)
  if (!isMobile(mobile)) refuse('4220000', '手机号码格式不正确')
  const code = randomKey(32)
  releases.push({ code, mobile: text(mobile) })
  return ok({ code })
})

marketing.post('/account/api/third/mobile', forVisitors, async (c) => {
  visitor(c)
  const { access_js_code } = await fields(c)
  const release =
    releases.find(({ code }) => code === access_js_code) ?? refuse('4220000', '授权已失效，请重试')
  // Removed on first use, so a code gives its number once and is refused after that.
  remove(releases, (one) => one === release)
  return ok({ mobile: release.mobile })
})

// Posters

const drawing = (c: Context, svg: string) => c.body(svg, 200, { 'content-type': 'image/svg+xml' })
// The pattern admits 1 to 22 only; other names never reach the file read. `parseInt` stops at the
// dot, so 12.svg gives 12.
marketing.get('/static/poster/page/:file{(?:[1-9]|1\\d|2[0-2])\\.svg}', forVisitors, (c) =>
  drawing(c, posterGround(parseInt(c.req.param('file')))),
)
/** The first one has no number. */
marketing.get('/static/poster/avatar/:file', forVisitors, (c) => {
  const [, number] = /@2x(\d*)\.png$/.exec(c.req.param('file')) ?? []
  return number === undefined ? c.text('Not Found', 404) : drawing(c, sticker(Number(number)))
})

/** A template is what everybody's posters start from: its content is that of the poster in the list. */
const templateOf = (id: string) =>
  marketingSources.find(({ category, content_json }) => {
    // The category is tested first, so only posters are parsed. The id is the one inside the
    // content, not the `source_no`.
    return category === 1 && (JSON.parse(content_json) as { id: number }).id === Number(id)
  }) ?? refuse('4040000', '海报模板不存在')

marketing.get('/marketing/api/poster/:id/info', (c) => {
  caller(c)
  return ok({ id: Number(c.req.param('id')), content: templateOf(c.req.param('id')).content_json })
})
marketing.put('/marketing/api/poster/:id/set', async (c) => {
  caller(c, 'saas')
  const template = templateOf(c.req.param('id'))
  // The page may come as JSON text or as an object, but needs a `content` list.
  const page = parsed((await fields(c)).content)
  if (!isRecord(page) || !isList(page.content)) refuse('4220000', '海报内容格式不正确')
  // The id from the path goes last and overrides the one sent; with another id `templateOf` would
  // no longer find this template.
  template.content_json = JSON.stringify({ ...(page as Fields), id: Number(c.req.param('id')) })
  return ok()
})
