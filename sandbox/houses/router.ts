import { Hono } from 'hono'
import { caller, forVisitors, maySee, officeRoles } from '../access.ts'
import type { Account } from '../records.ts'
import { fields, ok, pagedOrNone, refuse, text } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { records, timeText } from '../store.ts'
import { askingOf } from './asking.ts'
import { customersOf } from './customers.ts'
import { followUpsOf } from './followUps.ts'
import { listingsOf, passed, underReview } from './listings.ts'
import { publicPages } from './publicPages.ts'
import { publicSearch } from './publicSearch.ts'
import { requestsOf } from './requests.ts'
import { trades, type Trade } from './trades.ts'

function workOf(trade: Trade): Hono {
  const router = new Hono()
  // The log's addresses lie among those of the customers.
  for (const part of [followUpsOf, customersOf, requestsOf, listingsOf]) router.route('/', part(trade))
  return router
}

/** The brokers' work: the same in three trades, each with its module and its own records. */
export const houseTrades = trades.map((trade): [Hono, string] => [workOf(trade), trade.module])

/** What belongs to no module: the public side, and what the trades share. */
export const houses = new Hono()
houses.route('/', publicSearch)
houses.route('/', publicPages)
for (const trade of trades) houses.route('/', askingOf(trade))

const worksInHouses = (known: Account) =>
  known.role_id === 3 &&
  !!known.button &&
  !known.is_disabled &&
  trades.some(({ module }) => maySee(known, module))

const counted = records<{ base: string; field: string; first_id: string; time: string }>()

for (const { base } of trades) {
  houses.post(`${base}/tracking`, forVisitors, async (c) => {
    const { field, first_id } = await fields(c)
    counted.push({ base, field: text(field), first_id: text(first_id), time: timeText() })
    return ok()
  })
}

houses.get('/account/api/broker/source', (c) => {
  const { ffp_no, store_no } = caller(c, ...officeRoles)
  const brokers = accounts.filter(
    (known) =>
      worksInHouses(known) &&
      (!ffp_no || known.ffp_no === ffp_no) &&
      (!store_no || known.store_no === store_no),
  )
  return pagedOrNone(
    brokers.map(({ id, name, mobile }) => ({ id, name, mobile })),
    {},
    accounts.length,
  )
})

/** {base, id}: passes a listing that is under review. The office does that with a tool of its own. */
houses.post('/sandbox/approve', forVisitors, async (c) => {
  const { base, id } = await fields(c)
  const listing = trades
    .find((trade) => trade.base === base)
    ?.listings.find((known) => String(known.id) === text(id))
  if (listing?.status !== underReview) refuse('4090000', '没有待审核的房源')
  listing.status = passed
  return ok()
})
