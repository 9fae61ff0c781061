/**
 * A loan case as the app reads it. The service sends parts of it as objects in lists and as JSON text in the
 * detail reply, and codes as numbers or text; everything behind `toCase` sees one form.
 */
import { listIn, recordIn } from '@/text/json'

export interface Person {
  name: string
  mobile: string
}

export interface CaseProduct {
  /** Empty while no product is chosen. */
  id: string
  product_no: string
  category_no: string
  name: string
  bank: string
  icon: string
  bankicon: string
  introduction: { name: string; value: string }[]
}

export interface CaseRecord {
  work_no: string
  customer_no: string
  /** 0 not handed over, 6 handed over, 1 in handling, 2 approval result, 3 loan result */
  state: number
  state_tx: string
  flow_name: string
  /** At state 2: 1 passed, 2 rejected. */
  examine: number
  examine_note: string
  examine_amount: string
  /** At state 3: 1 lent, 2 failed. */
  loan: number
  loan_note: string
  loan_amount: string
  customer: Person
  product: CaseProduct
  /** The broker who follows the case, with the broker's organisation. */
  follower: Person & { subname: string }
  /** Who handles the case, by role. */
  holders: (Person & { role_name: string })[]
  /** The latest note of each kind. */
  notes: { follow: string; devolve: string; distribute: string; recycle: string; sea: string }
  tag: string[]
  cometype: string
  create_time: string
  update_time: string
  /** Chat teams: with the customer, and among those who handle the case. Empty when there is none. */
  customer_tid: string
  role_tid: string
  /** Who is in them, handed on to the chat page as it comes. */
  customer_tid_members_info: unknown
  customer_tid_members: unknown
  role_tid_members_info: unknown
  role_tid_members: unknown
  unread: number
  can_del: boolean
  can_sea: boolean
  can_devolve: boolean
  can_claim: boolean
}

/** What the viewer may do with a case, beside the case's own flags. */
export interface CasePower {
  is_broker: boolean
  is_main: boolean
  is_power: boolean
}

/** The list that a case was opened from; "message" stands for none. */
export type CaseListType = 'my' | 'sea' | 'undistributed' | 'new' | 'over' | 'back' | 'recycle' | 'message'

type Fields = Record<string, unknown>

const text = (value: unknown) => (value === undefined || value === null ? '' : String(value))
const flag = (value: unknown) => value === true || Number(value) > 0

const personOf = ({ name, mobile }: Fields): Person => ({ name: text(name), mobile: text(mobile) })
const noteOf = (value: unknown) => text(recordIn(value).content)

export function toCase(value: unknown): CaseRecord {
  const raw = recordIn(value)
  const customer = recordIn(raw.customer_info)
  const product = recordIn(raw.product_info)
  const follower = recordIn(raw.follow_broker_info)
  return {
    work_no: text(raw.work_no),
    customer_no: text(raw.customer_no),
    state: Number(raw.state ?? 0),
    state_tx: text(raw.state_tx),
    flow_name: text(raw.flow_name),
    examine: Number(raw.examine ?? 0),
    examine_note: text(raw.examine_note),
    examine_amount: text(raw.examine_amount),
    loan: Number(raw.loan ?? 0),
    loan_note: text(raw.loan_note),
    loan_amount: text(raw.loan_amount),
    customer: {
      name: text(customer.name ?? raw.customer_name),
      mobile: text(customer.mobile ?? raw.customer_mobile),
    },
    product: {
      id: text(product.id ?? product.product_no ?? raw.product_no),
      product_no: text(product.product_no ?? raw.product_no),
      category_no: text(product.category_no),
      name: text(product.name ?? raw.product_name),
      bank: text(raw.product_bank ?? product.bank),
      icon: text(product.icon ?? raw.product_icon),
      bankicon: text(product.bankicon),
      introduction: listIn(product.introduction).map((entry) => {
        const { name, value } = recordIn(entry)
        return { name: text(name), value: text(value) }
      }),
    },
    follower: { ...personOf(follower), subname: text(follower.subname) },
    holders: listIn(raw.follow_role_info).map((entry) => {
      const holder = recordIn(entry)
      return { ...personOf(holder), role_name: text(holder.role_name) }
    }),
    notes: {
      follow: noteOf(raw.node),
      devolve: noteOf(raw.devolve_node),
      distribute: noteOf(raw.distribute_node),
      recycle: noteOf(raw.recycle_node),
      sea: noteOf(raw.sea_node),
    },
    tag: listIn(raw.tag).map(text),
    cometype: text(raw.cometype),
    create_time: text(raw.create_time),
    update_time: text(raw.update_time),
    customer_tid: text(raw.customer_tid),
    role_tid: text(raw.role_tid),
    customer_tid_members_info: raw.customer_tid_members_info,
    customer_tid_members: raw.customer_tid_members,
    role_tid_members_info: raw.role_tid_members_info,
    role_tid_members: raw.role_tid_members,
    unread: Number(raw.unread ?? 0),
    can_del: flag(raw.can_del),
    can_sea: flag(raw.can_sea),
    can_devolve: flag(raw.can_devolve),
    can_claim: flag(raw.can_claim),
  }
}

/** Rejected, or approved and then not lent. */
export const hasFailed = ({ state, examine, loan }: Pick<CaseRecord, 'state' | 'examine' | 'loan'>) =>
  (state === 2 && examine === 2) || (state === 3 && loan === 2)

export function toPower(value: unknown): CasePower {
  const { is_broker, is_main, is_power } = recordIn(value)
  return { is_broker: flag(is_broker), is_main: flag(is_main), is_power: flag(is_power) }
}

export const nameOf = ({ customer }: Pick<CaseRecord, 'customer'>) => customer.name || '未知'
