/*
 * Answers the list pages of cases and registers the counters that go with them. A `List` joins the
 * slug that an account needs with a test for each case, and that test works from `placeOf`, so a
 * case changes lists as soon as its steps, follower or terminator change. `show` checks the slug,
 * filters, sorts and pages, while `countUnread` applies the same slug and test, which keeps badges
 * and rows in step. Loading this module fills the shared `unreadCounters` and `figureCounters`.
 */
import { Hono } from 'hono'
import { caller, maySee, officeRoles } from '../access.ts'
import { figureCounters, unreadCounters } from '../counters.ts'
import { fits, mentions, within } from '../filters.ts'
import type { Account } from '../records.ts'
import { entryOf, ok, paged, pageOf, refuse, type Fields } from '../reply.ts'
import { placeOf, standing, type Place } from './progress.ts'
import type { Case } from './records.ts'
import { isFollower, isHolder, reaches, seesLead, seesWaiting } from './rights.ts'
import { cases } from './seed.ts'
import { listRecord, memberRecord, sources, unreadOf } from './view.ts'

export const lists = new Hono()

interface List {
  slug: string
  /** Whether the list holds the case for this account, its own or those that it may see besides. */
  holds: (work: Case, account: Account, all: boolean) => boolean
}

/** An ended case is still its broker's, who finds there why it has ended. */
const hasEnded = ({ terminator, follower }: Case, { account_no }: Account) =>
  !!terminator && [terminator, follower].includes(account_no)

const handled = (place: Place, slug: string): List => ({
  slug,
  // A terminated case is always placed in "recycle", so `hasEnded` adds rows to that list alone. A
  // follower who isn't a holder finds a running case in the customer lists, not here, unless `all`
  // brings it in.
  holds: (work, account, all) =>
    placeOf(work) === place &&
    (isHolder(work, account) || hasEnded(work, account) || (all && reaches(work, account))),
})

const customers = (...places: Place[]): List => ({
  slug: 'finance_customer',
  holds: (work, account, all) =>
    places.includes(placeOf(work)) && (isFollower(work, account) || (all && reaches(work, account))),
})

const workLists = {
  undistributed: {
    slug: 'finance_work_distribute:view',
    // Leaves out `all`: waiting cases are shared at the store, so the requested scope makes no
    // difference.
    holds: (work, account) => placeOf(work) === 'undistributed' && seesWaiting(work, account),
  },
  work: handled('new', 'finance_work:view'),
  over: handled('over', 'finance_work_over:view'),
  back: handled('back', 'finance_work_back:view'),
  recycle: handled('recycle', 'finance_work_recycle:view'),
} satisfies Record<string, List>

/** The stages of business handling; a case not yet handed over waits in the first. */
const customerLists: Record<string, List> = {
  customer_undistributed: customers('own', 'undistributed'),
  customer_new: customers('new'),
  customer_over: customers('over'),
  customer_back: customers('back'),
}
/**
 * Covers each place except "recycle" and "sea", and serves as the fallback when the requested type
 * is unknown.
 */
const allCustomers = customers('own', 'undistributed', 'new', 'over', 'back')
const handedOver = customers('undistributed', 'new', 'over', 'back')

/**
 * Ignores `all` as well, since `seesLead` alone decides who sees a lead.
 */
const pool: List = {
  slug: 'finance_customer',
  holds: (work, account) => placeOf(work) === 'sea' && seesLead(work, account),
}

/**
 * All conditions have to hold. `name` is a search over name, mobile, case number, source and pool
 * note together, while `tag` is compared with the first tag only.
 */
function passes(work: Case, query: Fields): boolean {
  const { info, work_no, source, notes, product_no, tag, create_time } = work
  return (
    mentions(query.name, info.name, info.mobile, work_no, sources[source], notes.sea) &&
    fits(query.product_no, product_no, ['-1']) &&
    fits(query.tag, tag[0]) &&
    fits(query.comtype, source) &&
    within(create_time, query.start_time, query.end_time)
  )
}

/** Newest first; ids break ties, so that no page repeats or misses a row. */
const newestFirst = (a: Case, b: Case) => b.create_time.localeCompare(a.create_time) || b.id - a.id

/**
 * `data_scope=all` is merely a request: `reaches` still limits the added cases to what the
 * account's own scope allows.
 */
function show({ slug, holds }: List, account: Account, query: Fields): Response {
  if (!maySee(account, slug)) refuse('4030000', '您没有权限查看该列表')
  const found = cases.filter(
    (work) => holds(work, account, query.data_scope === 'all') && passes(work, query),
  )
  // Sorting has to come before paging. It works in place, but on the array that `filter` has just
  // made, so `cases` keeps its order.
  const { rows, meta } = pageOf(found.sort(newestFirst), query)
  return ok(
    rows.map((work) => listRecord(work, account)),
    { meta },
  )
}

lists.get('/finance/api/my_customer_list', (c) => {
  const query = c.req.query()
  return show(entryOf(customerLists, query.type) ?? allCustomers, caller(c, ...officeRoles), query)
})

lists.get('/finance/api/common_customer_list', (c) => show(pool, caller(c, ...officeRoles), c.req.query()))

/** Members ask the same address for the cases that they have applied for. */
lists.get('/finance/api/work_list', (c) => {
  const query = c.req.query()
  // The list type is looked at before the caller, because it decides which roles are let in.
  if (query.listtype !== 'member_my') return show(workLists.work, caller(c, ...officeRoles), query)
  const member = caller(c, 'member')
  // Goes by `member` alone, without a slug or a place, so an applicant still sees a case that lies
  // in the pool or the recycle bin.
  const own = cases.filter((work) => work.member === member.account_no)
  return paged(
    own.sort(newestFirst).map((work) => memberRecord(listRecord(work, member))),
    query,
  )
})

const addresses = {
  '/finance/api/undistributed': workLists.undistributed,
  '/finance/api/work_list_over': workLists.over,
  '/finance/api/work_list_back': workLists.back,
  '/finance/api/work_list_recycle': workLists.recycle,
}
for (const [path, list] of Object.entries(addresses))
  lists.get(path, (c) => show(list, caller(c, ...officeRoles), c.req.query()))

/** A badge counts the rows that carry a dot in the list it stands on. */
const countUnread =
  (list: List, all = false) =>
  (account: Account) =>
    account.login_prefix !== 'member' && maySee(account, list.slug)
      ? cases.filter((work) => list.holds(work, account, all) && unreadOf(work, account) > 0).length
      : 0

/**
 * `new` is a second name for the `work` counter; both give the same number.
 */
const counted: Record<string, List> = {
  ...workLists,
  new: workLists.work,
  ...customerLists,
  sea_customer: pool,
}
for (const [name, list] of Object.entries(counted)) unreadCounters[name] = countUnread(list)
// Gives four counters: "my" or "all", each for cases not yet handed over (0) and handed over (1).
// "all" counts as the list does with `data_scope=all`.
for (const [prefix, all] of [
  ['my', false],
  ['all', true],
] as const) {
  unreadCounters[`${prefix}_customer_0`] = countUnread(customers('own'), all)
  unreadCounters[`${prefix}_customer_1`] = countUnread(handedOver, all)
}
// Sums `workLists` rather than `counted`, where the alias would count twice. A case has one place,
// so it adds to at most one of these lists.
unreadCounters.all = (account) =>
  Object.values(workLists).reduce((sum, list) => sum + countUnread(list)(account), 0)

// What the site has achieved

const atSite = ({ ffp_no, store_no }: Account) =>
  cases.filter((work) => work.ffp_no === ffp_no && work.store_no === store_no)

/**
 * Amounts are texts in units of ten thousand. An empty one becomes 0, so "12.5", "" and "30" add
 * up to 42.5.
 */
const amountOf = (result: 'examine' | 'loan') => (account: Account) =>
  atSite(account).reduce((sum, work) => sum + Number(standing(work)[result].amount), 0)

// Counts the site's cases in any place, pool and recycle bin included, whatever the account's data
// scope.
figureCounters.work_num = (account) => atSite(account).length
figureCounters.examine_amount = amountOf('examine')
figureCounters.loan_amount = amountOf('loan')
