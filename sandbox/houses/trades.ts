import { mayPress, maySee } from '../access.ts'
import type { Account } from '../records.ts'
import { refuse } from '../reply.ts'
import { records } from '../store.ts'
import type { Customer, FollowUp, HouseRequest, Listing } from './records.ts'
import { seedCustomers, seedFollowUps, seedRequests } from './seed/customers.ts'
import { seedListings } from './seed/listings.ts'

export type TradeId = 'second' | 'rent' | 'new'

/** Permission slugs that don't follow from the trade's own prefix. */
const otherSlugs: Partial<Record<TradeId, Record<string, string>>> = {
  new: {
    'recycle:view': 'broker_new_custom_recycle:view',
    'recycle:update': 'broker_new_custom_recycle:update',
    'find:status': 'second_find:status',
    'find:turn': 'second_find:turn',
    'find:gave': 'second_find:gave',
    'find:first': 'second_find:first',
    'see_follow:list': 'broker_new_custom_follow:list',
  },
}

/** The same work in three trades, each with records of its own. Their ids overlap. */
function trade(id: TradeId, base: string, prefix: string, letter: string) {
  const slug = (action: string) => otherSlugs[id]?.[action] ?? `${prefix}_${action}`
  return {
    id,
    base,
    module: `module_${id}_hourse`,
    /** Begins the numbers of its records. */
    letter,
    listings: records<Listing>(() => seedListings(id, letter)),
    customers: records<Customer>(() => seedCustomers(id, letter)),
    requests: {
      find: records<HouseRequest>(() => seedRequests(id, letter, 'find')),
      see: records<HouseRequest>(() => seedRequests(id, letter, 'see')),
    },
    followUps: records<FollowUp>(() => seedFollowUps(letter)),
    /** Ends the request unless the account's menu has one of these. */
    mustSee(account: Account, ...areas: string[]) {
      if (!areas.some((area) => maySee(account, slug(area)))) refuse('4030000', '您没有权限查看该列表')
    },
    mustPress(account: Account, action: string) {
      if (!mayPress(account, slug(action))) refuse('4030000', '您没有权限进行此操作')
    },
  }
}
export type Trade = ReturnType<typeof trade>

export const second = trade('second', '/secondhourse/api', 'second', 'E')
export const rent = trade('rent', '/renthourse/api', 'rent', 'Z')
export const newHomes = trade('new', '/newhourse/api', 'broker_new', 'X')
export const trades = [second, rent, newHomes]
