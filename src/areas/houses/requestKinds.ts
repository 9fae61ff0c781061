/** What brokers are asked for: to find a house, or to show one. The work is the same on different addresses. */
import type { Response } from '@/service/api'
import type { PassingOn } from './components/BrokerSheet.vue'
import type { Seeker } from './seekerRecord'
import type { Permission, Trade } from './trades'

type Api = Trade['api']
type Id = Seeker['id']

interface RequestKind {
  may: Record<'handle' | 'turn' | 'log' | PassingOn, Permission>
  searchKey: 'customer' | 'keyword'
  list: (api: Api, query: { area_name: string }) => Promise<Response>
  read: (api: Api, id: Id) => Promise<Response>
  setStatus: (api: Api, id: Id, body: object) => Promise<Response>
  turn: (api: Api, id: Id) => Promise<Response>
  passOn: (api: Api, how: PassingOn, id: Id, body: object) => Promise<Response>
  /** Query of its follow-up log. */
  log: (request: Seeker) => string
}

export const requestKinds: Record<'find' | 'see', RequestKind> = {
  find: {
    may: {
      handle: 'handleFind',
      turn: 'turnFind',
      log: 'readFindLog',
      gave: 'distributeFind',
      first: 'handOverFind',
    },
    searchKey: 'customer',
    list: (api, query) => api.find_get(query),
    read: (api, id) => api.find_gets(id),
    setStatus: (api, id, body) => api.status_post(id, body),
    turn: (api, id) => api.turn_post(id),
    passOn: (api, how, id, body) => api[`find_${how}`](body, id),
    log: ({ no, id }) => `type=edit&request_no=${no}&id=${id}&act=21&biz_type=1`,
  },
  see: {
    may: {
      handle: 'handleSee',
      turn: 'turnSee',
      log: 'readSeeLog',
      gave: 'distributeSee',
      first: 'handOverSee',
    },
    searchKey: 'keyword',
    // Appointments are found by the district alone.
    list: (api, { area_name, ...query }) =>
      api.see({ ...query, allow_type: 1, area_name: area_name.split(' ')[2] ?? '' }),
    read: (api, id) => api.see_get(id),
    setStatus: (api, id, body) => api.see_post(body, id),
    turn: (api, id) => api.turn_see_post(id),
    passOn: (api, how, id, body) => api[`see_${how}`](body, id),
    log: ({ no, id }) => `id=${id}&request_nos=${no}&act=1&biz_type=2`,
  },
}
