/*
 * Holds the listings of one trade and the routes that take them from draft through review to the
 * open pool and into the bin. Each list route picks records with its own test and leaves filters,
 * order and pages to `show` and `listed`. `listingRow` works out which steps are allowed, and the
 * step routes obey the same flags that the client is shown. Leads live in the same array as owned
 * listings and are told apart by `lead`, which `claim` clears.
 */
import { Hono } from 'hono'
import { caller } from '../access.ts'
import { fits, mentions } from '../filters.ts'
import type { Account } from '../records.ts'
import { fields, isMobile, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { siteOf } from '../seed/sites.ts'
import { add, timeText } from '../store.ts'
import {
  accountOf,
  brokerOf,
  claim,
  inTab,
  listed,
  optionName,
  passes,
  passOn,
  sees,
  seesLead,
  sourceTexts,
} from './lists.ts'
import { recordNo } from './numbers.ts'
import type { Attribute, Listing, ListingBody } from './records.ts'
import type { Trade } from './trades.ts'

/**
 * The routes below set only `draft` and `underReview`; publishing waits for `passed`, and a
 * refused listing may be applied for again. Being on sale is kept apart, in `is_publish`.
 */
const draft = 1
export const underReview = 2
export const passed = 3
const refused = 4

/**
 * Turns a list of slugs and values into an object, so `[{ slug: 'amount', value: 120 }]` becomes
 * `{ amount: 120 }`. If a slug comes twice, the later value wins.
 */
export const attributesOf = (list: Attribute[]): Fields =>
  Object.fromEntries(list.map(({ slug, value }) => [slug, value]))

/** Yuan for a square metre, of a price in units of 10,000. */
export function unitPrice({ attr }: Pick<Listing, 'attr'>): number | '' {
  const { amount, square } = attributesOf(attr)
  // An amount of 120 and a square of 100 give 1,200,000 / 100 = 12,000. A square that is missing,
  // zero or not a number gives an empty string instead of a division by it.
  return Number(square) ? Math.round((Number(amount) * 10_000) / Number(square)) : ''
}

/**
 * Whoever entered a listing may still edit it after it has passed to another holder.
 */
const mayEdit = (listing: Listing, { account_no }: Account) =>
  [listing.holder, listing.creator].includes(account_no)

/**
 * Without an account all four `allow_` flags are false. The last three also need `sees`, so a
 * creator who can no longer see the listing may edit it but not apply, publish or close.
 */
export function listingRow(listing: Listing, account?: Account) {
  const { status, is_publish } = listing
  const own = !!account && sees(listing, account)
  return {
    id: listing.id,
    hourse_no: listing.hourse_no,
    status,
    status_text: optionName('second_status', status),
    online: { status: is_publish ? '已上架' : '已下架' },
    is_publish,
    img: listing.img,
    title: listing.title,
    attr: listing.attr,
    area_name: listing.area_name,
    area_code: listing.area_code,
    zonule: listing.zonule,
    ...sourceTexts(listing),
    create_time: listing.create_time,
    name: listing.name,
    mobile: listing.mobile,
    amount: attributesOf(listing.attr).amount,
    price: unitPrice(listing),
    broker: brokerOf(listing),
    allow_follow: !!account && mayEdit(listing, account),
    allow_apply: own && [draft, refused].includes(status),
    allow_online: own && status === passed && !is_publish,
    allow_close: own && !!is_publish,
  }
}

/** A listing as the editor reads it: the groups come by slug, not as lists. */
function detail(listing: Listing) {
  // The three groups are taken out of the record so that the answer can carry them keyed by slug
  // under the same names.
  const { attr, follow, ec, ...record } = listing
  const holder = accountOf(listing.holder)
  const store = holder && siteOf(holder.ffp_no, holder.store_no)
  return ok({
    ...record,
    ...sourceTexts(listing),
    attr: attributesOf(attr),
    follow: attributesOf(follow),
    ec: attributesOf(ec),
    broker: holder && { ...brokerOf(listing), store_name: store?.name, store_address: holder.card.area_name },
  })
}

// prettier-ignore
const texts = [
  'title', 'area_name', 'zonule', 'address', 'img', 'name', 'mobile', 'idcard',
  'remark', 'light_remark', 'mean_remark',
] as const

/** What was sent, as far as it makes a listing. */
function checkedBody(sent: Fields): ListingBody {
  const required = ['title', 'area_name', 'zonule', 'address', 'lng', 'lat', 'name', 'channel_style']
  // Every `refuse` here ends the request, so the object at the end is built only from input that
  // passed all checks.
  if (required.some((key) => !text(sent[key]))) refuse('4220000', '请完善房源信息')
  if (!isMobile(sent.mobile)) refuse('4220000', '业主手机号不正确')
  // Anything but an array counts as an empty group, and entries that aren't objects are dropped.
  const group = (key: string) => (Array.isArray(sent[key]) ? (sent[key] as Attribute[]).filter(isRecord) : [])
  const attr = group('attr')
  const { amount, floor } = attributesOf(attr)
  // Written as a negation so that NaN, which a missing amount gives, is refused as well.
  if (!(Number(amount) > 0)) refuse('4220000', '价格不正确')
  const { first, second } = (isRecord(floor) ? floor : {}) as Fields
  /** "第6层" and "共18层" come as labels. */
  const count = (label: unknown) => Number(text(label).replace(/\D/g, ''))
  // "第6层" and "共3层" become 6 and 3 and are refused. Without a floor both sides are 0, which
  // passes; a floor without a total is compared with 0 and refused.
  if (count(first) > count(second)) refuse('4220000', '楼层不能高于总楼层')
  const flag = (key: string) => (Number(sent[key]) === 1 ? 1 : 0)
  const codes = (key: string) => (Array.isArray(sent[key]) ? sent[key].map(text) : [])
  // Holds only what the editor may set. Number, channel, status, holder and creator are absent, so
  // assigning this to a stored listing leaves them alone.
  return {
    ...(Object.fromEntries(texts.map((key) => [key, text(sent[key])])) as Pick<
      ListingBody,
      (typeof texts)[number]
    >),
    channel_style: Number(sent.channel_style),
    area_code: codes('area_code'),
    lng: Number(sent.lng),
    lat: Number(sent.lat),
    imgs: (group('imgs') as unknown as ListingBody['imgs']).filter(({ url }) => text(url)),
    attr,
    follow: group('follow'),
    ec: group('ec'),
    is_light: flag('is_light'),
    is_mean: flag('is_mean'),
    is_broker_help: flag('is_broker_help'),
    cbd_code: codes('cbd_code'),
  }
}

export function listingsOf(trade: Trade): Hono {
  const router = new Hono()
  const { base, listings } = trade

  // Checks only that the listing exists; what the account may do with it is up to each route.
  const find = (id: string) =>
    listings.find((listing) => String(listing.id) === id) ?? refuse('4040000', '房源不存在')

  /** A listing that the account may do something with. */
  function own(account: Account, id: string) {
    const listing = find(id)
    // Reaching it through one tab is enough: seeing it, having given it away or having entered it.
    // Steps that need more check that themselves.
    const reaches = [0, 1, 2].some((tab) => inTab(listing, account, tab))
    return reaches ? listing : refuse('4030000', '您没有权限操作该房源')
  }

  // `holds` decides which listings the account may get at all; the query can only narrow them
  // further.
  function show(account: Account, query: Fields, holds: (listing: Listing) => boolean) {
    const found = listings.filter(
      (listing) =>
        holds(listing) &&
        passes(listing, query) &&
        mentions(query.keyword, listing.hourse_no, listing.title, listing.zonule) &&
        mentions(query.customer, listing.name, listing.mobile) &&
        fits(query.is_publish, listing.is_publish) &&
        fits(query.status, listing.status) &&
        fits(query.struct, attributesOf(listing.attr).struct),
    )
    return listed(found, query, (listing) => listingRow(listing, account))
  }

  router.post(`${base}/sale`, async (c) => {
    const [account, query] = [caller(c), await fields(c)]
    trade.mustSee(account, 'hourse:view')
    // The bin asks the same address, but for no tab.
    const holds = text(query.query_type)
      ? (listing: Listing) => inTab(listing, account, query.query_type)
      : (listing: Listing) => listing.withdrawn && sees(listing, account)
    return show(account, query, holds)
  })

  router.post(`${base}/open`, async (c) => {
    const account = caller(c)
    trade.mustSee(account, 'hourse_open:view', 'custom:view')
    // `inPool` is declared at the end of the module. It is read only when a request comes in, by
    // which time it is initialised.
    return show(account, await fields(c), inPool)
  })

  router.post(`${base}/plat/sale`, async (c) => {
    const account = caller(c)
    trade.mustSee(account, 'hourse_plat:view')
    return show(account, await fields(c), (listing) => seesLead(listing, account, 'area'))
  })

  router.get(`${base}/plat/sale/task`, (c) => {
    const account = caller(c)
    trade.mustSee(account, 'hourse_plat:view')
    return show(account, c.req.query(), (listing) => seesLead(listing, account, 'store'))
  })

  router.post(`${base}/plat/sale/:id/claim`, (c) => {
    const account = caller(c)
    trade.mustPress(account, 'hourse_plat:cliam')
    const listing = find(c.req.param('id'))
    // Nothing is awaited between the look-up and the claim, so two claims can't interleave: the
    // second finds `lead` already cleared and is refused.
    claim(listing, account)
    return ok()
  })

  router.get(`${base}/sale/:id/detail`, (c) => detail(own(caller(c), c.req.param('id'))))

  router.get(`${base}/open/detail/byno`, (c) => {
    const account = caller(c)
    const { hourse_no } = c.req.query()
    const listing = listings.find((known) => known.hourse_no === hourse_no && !known.lead)
    // A request to see this house opens its details to those who see the request, even when it
    // isn't in the pool.
    const asked = trade.requests.see.some((see) => see.hourse_no === hourse_no && sees(see, account))
    if (!listing || !(asked || inPool(listing) || sees(listing, account))) refuse('0000000', '房源不存在')
    return detail(listing)
  })

  router.get(`${base}/open/:id/detail`, (c) => {
    caller(c)
    const listing = find(c.req.param('id'))
    return inPool(listing) ? detail(listing) : refuse('0000000', '房源已下架')
  })

  router.get(`${base}/plat/sale/:id/detail`, (c) => {
    const account = caller(c)
    const listing = find(c.req.param('id'))
    const known = (['area', 'store'] as const).some((kind) => seesLead(listing, account, kind))
    return known ? detail(listing) : refuse('0000000', '线索不存在')
  })

  router.post(`${base}/sale/add`, async (c) => {
    const account = caller(c)
    trade.mustSee(account, 'hourse:view')
    const body = checkedBody(await fields(c))
    const { account_no, ffp_no, store_no } = account
    // The number is built from the id that `add` gives, so the record is stored with a blank one
    // that is filled in right after.
    const listing = add(listings, {
      ...body,
      hourse_no: '',
      channel: 1,
      status: draft,
      is_publish: 0,
      withdrawn: false,
      holder: account_no,
      creator: account_no,
      assigner: '',
      ffp_no,
      store_no,
      create_time: timeText(),
    })
    listing.hourse_no = recordNo(trade.letter, 'F', listing.id)
    return ok({ id: listing.id })
  })

  router.put(`${base}/sale/:id/all`, async (c) => {
    const account = caller(c)
    trade.mustPress(account, 'hourse_sale:update')
    const listing = own(account, c.req.param('id'))
    // `own` also lets in whoever gave the listing away, and they may not edit it.
    if (!mayEdit(listing, account)) refuse('4030000', '您没有权限编辑该房源')
    const body = checkedBody(await fields(c))
    // Pictures of other origin are shown by the editor but not sent back.
    const sent = body.imgs.map(({ url }) => url)
    // With a stored picture `/a` of type 9 and only `/b` sent, the listing ends up with `/b` and
    // `/a`. If `/a` was sent too, it isn't added twice.
    const kept = listing.imgs.filter(({ type, url }) => type === 9 && !sent.includes(url))
    Object.assign(listing, body, { imgs: [...body.imgs, ...kept] })
    return ok()
  })

  // The keys are also the last part of the route's address, so renaming one changes the API. Each
  // step gets the flags worked out just before it runs.
  const steps: Record<string, (listing: Listing, allowed: ReturnType<typeof listingRow>) => void> = {
    apply(listing, { allow_apply }) {
      if (!allow_apply) refuse('4090000', '该房源已提交过申请')
      listing.status = underReview
    },
    publish(listing, { allow_online }) {
      if (!allow_online) refuse('4090000', '该房源暂不能上架')
      // Clearing `withdrawn` takes a listing that goes back on sale out of the bin.
      Object.assign(listing, { is_publish: 1, withdrawn: false })
    },
    close(listing, { allow_close }) {
      if (!allow_close) refuse('4090000', '该房源已下架')
      // The status stays `passed`, so a closed listing can be published again without a new
      // review.
      Object.assign(listing, { is_publish: 0, withdrawn: true })
    },
  }
  for (const [step, take] of Object.entries(steps)) {
    router.post(`${base}/sale/:id/${step}`, (c) => {
      const account = caller(c)
      // Publishing and closing share one permission.
      trade.mustPress(account, step === 'apply' ? 'hourse_sale:apply' : 'hourse_sale:online')
      const listing = own(account, c.req.param('id'))
      take(listing, listingRow(listing, account))
      return ok()
    })
  }

  for (const how of ['gave', 'first']) {
    router.put(`${base}/sale/:id/${how}`, async (c) => {
      const account = caller(c)
      trade.mustPress(account, `hourse_sale:${how}`)
      const listing = find(c.req.param('id'))
      // `sees` is asked here instead of `own`: having entered a listing or given it away doesn't
      // allow passing it on.
      if (!sees(listing, account)) refuse('4030000', '您没有权限操作该房源')
      if (how === 'first' && listing.holder !== account.account_no)
        refuse('4030000', '只有当前负责人可以移交')
      // `passOn` refuses a taker who is disabled, from another store or already the holder. After
      // `gave` it notes this account as assigner; after `first`, which only the holder gets this
      // far with, it clears the assigner.
      passOn(listing, account, how, (await fields(c)).first_admin_id)
      return ok()
    })
  }

  return router
}

/** All brokers may offer what is on sale. */
export const inPool = (listing: Listing) => listing.is_publish === 1
