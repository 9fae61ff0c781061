import type { HouseCustomer } from '@/areas/houses/customerForm'
import type { HouseReply } from '@/areas/publicListings/houseRecord'
import { reply, type Methods } from '../row'

export const tradeBases = { second: '/secondhourse/api', rent: '/renthourse/api', new: '/newhourse/api' }

/** A broker's work in one trade. The paths lie below the trade's base, so that no trade reaches another's records. */
// prettier-ignore
export const brokerTradeMethods = {
  // Listings, and the public pool
  sale: ['post', '/sale', 'body'],
  hourse_add: ['post', '/sale/add', 'body'],
  hourse_update: ['put', '/sale/{id}/all', 'id', 'body'],
  hourse_detail: ['get', '/sale/{id}/detail', 'id', reply<Record<string, unknown> | null>()],
  hourse_detail_sea: ['get', '/open/{id}/detail', 'id', reply<Record<string, unknown> | null>()],
  hourse_detail_see: ['get', '/open/detail/byno?hourse_no={hourse_no}', 'hourse_no', reply<Record<string, unknown> | null>()],
  apply: ['post', '/sale/{id}/apply', 'record'],
  publish: ['post', '/sale/{id}/publish', 'record'],
  close: ['post', '/sale/{id}/close', 'record'],
  hourse_open: ['post', '/open', 'body'],

  // Handing over to a colleague (移交他人) and distributing (分配)
  sale_first: ['put', '/sale/{id}/first', 'body', 'id'],
  sale_gave: ['put', '/sale/{id}/gave', 'body', 'id'],
  find_first: ['put', '/find/{id}/first', 'body', 'id'],
  find_gave: ['put', '/find/{id}/gave', 'body', 'id'],
  see_first: ['put', '/see/{id}/first', 'body', 'id'],
  see_gave: ['put', '/see/{id}/gave', 'body', 'id'],

  // Leads: listings and customers that the platform offers, and those given to the store as tasks
  hourse_salelist: ['post', '/plat/sale', 'body'],
  hourse_detail_clue: ['get', '/plat/sale/{id}/detail', 'id', reply<Record<string, unknown> | null>()],
  hourse_saleclaim: ['post', '/plat/sale/{id}/claim', 'recordBody'],
  find: ['get', '/plat/find', 'query'],
  claim: ['post', '/plat/find/{id}/claim', 'recordBody'],
  sale_task: ['get', '/plat/sale/task', 'query'],
  find_task: ['get', '/plat/find/task', 'query'],

  // Customers and their recycle bin
  custom: ['post', '/custom', 'body'],
  custom_post: ['post', '/custom/add', 'body'],
  custom_put: ['put', '/custom/{id}', 'recordBody'],
  custom_del: ['del', '/custom/{id}', 'record'],
  custom_det: ['get', '/custom/{id}/detail', 'id', reply<HouseCustomer>()],
  recycle_get: ['get', '/custom/recycle', 'query'],
  recycle_put: ['put', '/custom/recycle/{id}', 'record'],
  recycle_det: ['get', '/custom/recycle/{id}/detail', 'id'],

  // Find-house requests
  find_get: ['get', '/find', 'query'],
  status_post: ['post', '/find/{id}/status', 'id', 'body'],
  turn_post: ['post', '/find/{id}/turn', 'id', 'body'],
  find_gets: ['get', '/find/{id}', 'id', 'query'],

  // Viewing appointments
  see: ['get', '/see', 'query'],
  see_post: ['post', '/see/{id}/status', 'body', 'id'],
  turn_see_post: ['post', '/see/{id}/turn', 'id'],
  see_get: ['get', '/see/{id}', 'id'],

  // Follow-up log, and the counters of what has been achieved
  custom_follow: ['get', '/custom/follow', 'query'],
  follow_add: ['post', '/custom/follow/add', 'body'],
  tracking: ['post', '/tracking', 'body'],
} as const satisfies Methods

/** What visitors see and do of second-hand and rental listings, below the trade's base. */
// prettier-ignore
export const publicTradeMethods = {
  addHous: ['post', '/my/sale', 'body'],
  getSale: ['get', '/my/sale', 'query'],
  gitList: ['post', '', 'body'],
  Houseinfo: ['gets', '/home/{id}/detail', 'id', 'query', reply<HouseReply>()],
  Houseinfoshow: ['gets', '/home/{id}/show', 'id', 'query', reply<HouseReply>()],
  tuck: ['postTos', '/my/tuck/{id}', 'id', 'empty'],
  qtuck: ['del', '/my/tuck/{id}', 'id', 'empty'],
  visit: ['post', '/my/visit/{id}', 'id', 'empty'],
  near: ['get', '/home/{id}/near', 'id', 'query', reply<unknown[]>()],
  zonule: ['get', '/home/{id}/zonule', 'id', 'query', reply<unknown[]>()],
  mytuck: ['get', '/my/tuck', 'query'],
  myvisit: ['get', '/my/visit', 'query'],
  Ysee: ['post', '/my/see/{id}', 'id', 'body', reply<null, { first_id: unknown }>()],
  mysee: ['get', '/my/see', 'query'],
  gitfind: ['post', '/my/find', 'body'],
  findlist: ['get', '/my/find', 'query'],
  ZFdetil: ['get', '/my/find/{id}/info', 'id', 'empty'],
  KFdetil: ['get', '/my/see/{id}/info', 'id', 'empty'],
  MFdetil: ['get', '/my/sale/{id}/info', 'id', 'empty'],
  tracking: ['post', '/tracking', 'body'],
  online: ['get', '/home/online', 'query'],
} as const satisfies Methods
