/*
 * Makes the starting customers, requests and follow-ups of one trade. `common` derives the shared
 * fields from the id by remainders, so the data comes out varied yet the same in each run, apart
 * from the dates. The seeding functions list only what differs between records, mostly the holder,
 * and lay that over the shared fields last. Numbers come from `recordNo`, which is how the records
 * refer to one another.
 */
import { recordNo } from '../numbers.ts'
import type { Customer, FollowUp, HouseRequest } from '../records.ts'
import type { TradeId } from '../trades.ts'
import { areaOf, communities } from './communities.ts'
import { dayFromNow } from '../../store.ts'
import { projects } from '../projects.ts'
import { agent, agent2, director, entryDay, seedListings } from './listings.ts'

const people = '冯志强 韩雪 曹阳 邓丽华 彭宇 曾慧 萧然 田甜 董浩 袁梦 潘越 于洋 蒋欣 蔡明 余芳'.split(' ')
const budgets = { second: '150-200万', rent: '2000-3000元', new: '200-300万' }
const structs = ['二室', '三室', '四室']

/**
 * Keep ids small: the mobile needs 2000 + id × 53 to stay at four digits, and the minute 10 + id
 * has to stay below 60. With 15 names, id 16 has the name of id 1 but another mobile.
 */
function common(id: number) {
  const community = communities[id % communities.length]!
  return {
    id,
    name: people[id % people.length]!,
    mobile: `1370912${String(2000 + id * 53)}`,
    channel: 1 + (id % 5),
    channel_style: 1 + (id % 2),
    ...areaOf(community),
    create_time: `${entryDay(id)} 09:${10 + id}:00`,
    ffp_no: 'F1',
    store_no: 'S1',
    holder: '',
    assigner: '',
    status: id % 4,
    remark: id % 3 ? '' : '希望周末看房，可以接受按揭。',
  }
}

const heldBy = (holder: string, count: number) => Array.from({ length: count }, () => ({ holder }))

export function seedCustomers(trade: TradeId, letter: string): Customer[] {
  // The order fixes the ids: 1 to 12 and 13 to 14 belong to the two agents, 15 to the director,
  // and 16 is a deleted customer.
  const states: Partial<Customer>[] = [
    ...heldBy(agent, 12),
    ...heldBy(agent2, 2),
    { holder: director },
    { holder: agent, deleted: true },
  ]
  return states.map((state, index) => {
    const id = index + 1
    return {
      ...common(id),
      custom_no: recordNo(letter, 'K', id),
      hourse_no: '',
      type: 0,
      attr: {
        budget: [budgets[trade]],
        struct: [structs[id % 3]],
        title: trade === 'new' ? '曲江云境' : '',
        zonule: '',
        see_cycle_date: '',
      },
      deleted: false,
      ...state,
    }
  })
}

/** Leads wait for a broker. */
const untouched = (['area', 'area', 'store'] as const).map((lead) => ({ lead, status: 0 }))

export function seedRequests(trade: TradeId, letter: string, kind: 'find' | 'see'): HouseRequest[] {
  const finds = kind === 'find'
  // This makes 18 requests to find a house, the last three of them leads, and nine to see one.
  const states: Partial<HouseRequest>[] = [
    ...heldBy(agent, finds ? 12 : 6),
    ...heldBy(agent2, 1),
    ...heldBy(director, 2),
    ...(finds ? untouched : []),
  ]
  const houses = trade === 'new' ? projects : seedListings(trade, letter)
  // `state` is spread last so that it wins: request 17 would get status 17 % 4 = 1, but as a lead
  // it is set to 0.
  return states.map((state, index) => {
    const id = index + 1
    // Who asks to see a house is somebody else than who asks for one under the same number.
    const { name, mobile } = common(finds ? id : id + 6)
    // Projects are fewer than requests and are reused in turn, while listings are taken one by
    // one, so there must be at least nine for the viewings. The house's number is rebuilt from
    // letter and id and must match the one the house itself carries.
    const house = houses[trade === 'new' ? id % houses.length : index]!
    return {
      ...common(id),
      name,
      mobile,
      no: recordNo(letter, finds ? 'X' : 'Y', id),
      budget: finds ? [budgets[trade]] : [],
      struct: finds ? [structs[id % 3]!, structs[(id + 1) % 3]!] : [],
      hourse_no: '',
      see_cycle_date: '',
      ...(!finds && {
        hourse_no: recordNo(letter, 'F', house.id),
        area_name: house.area_name,
        area_code: house.area_code,
        see_cycle_date: dayFromNow(id),
      }),
      custom_no: '',
      ...state,
    }
  })
}

/**
 * Both notes belong to customer 1, whose number `seedCustomers` builds the same way. They were
 * written two days ago and yesterday, with the next contact in three and four days.
 */
export const seedFollowUps = (letter: string): FollowUp[] =>
  [
    ['电话', '强烈', '跟进中', '已电话沟通，想看南向三室，周六上午有空。'],
    ['微信', '一般', '待跟进', '发了两套房源的资料，等客户和家人商量。'],
  ].map(([style, level, status, remark], index) => ({
    id: index + 1,
    custom_no: recordNo(letter, 'K', 1),
    biz_type: '0',
    style: style!,
    level: level!,
    status: status!,
    remark: remark!,
    next_date: `${dayFromNow(3 + index)} 00:00:00`,
    imgs: index ? ['/static/house/3.svg', '/static/house/5.svg'] : [],
    create_time: `${dayFromNow(index - 2)} 10:30:00`,
    writer: agent,
  }))
