/**
 * What the service answers, where no other module has the record: those that have code of their own are described
 * beside it. The API tables say which method answers what.
 */
import type { FlowData } from '@/ui/case/progress/steps'
import type { ProductItem } from '@/ui/product/products'
import type { CustomerMap } from '@/ui/case/customer/customerRecord'

/** Both parts come in several forms: `toCase` and `toPower` read them. */
export interface CaseReply {
  work_info?: unknown
  power_info?: unknown
}

/** The customer's data as the case has it, and in `customer_infomat` as the customer file does. */
export interface CaseCustomerReply {
  customer_no?: string
  info?: CustomerMap
  infomat?: CustomerMap
  customer_infomat?: CustomerMap
  tag?: string[] | null
}

/** A case without steps has a message in their place. */
export interface FlowReply {
  data?: FlowData
  message?: string
}

export interface RegisteredCompany {
  name: string
  creditNo: string
}

/** An account that can join a conversation. */
export interface FoundAccount {
  account_no: string
  name: string
  mobile: string
  head_portrait: string
}

/** An article, a poster or a video in full, as it is offered or as somebody has shared it. */
export interface ContentDetail {
  source_no: string
  title: string
  cover: string
  create_time?: string
  source_type?: string
  watch_num: number
  get_num?: number
  /** What the sharer writes above it. */
  desc_title?: string
  topic_json?: unknown
  /** JSON texts. An article's has its HTML as `content`, a video's the film's address. */
  content_json?: string
  share_info?: string
}

/** A product chosen for a case, with how it is lent. */
export type PlannedProduct = ProductItem & { loantype?: string }

/** Somebody who has looked at what a broker shares. */
export interface Visitor {
  id: number
  head_portrait?: string
}

/** A broker to whom a record can be passed on. */
export interface Colleague {
  id: number | string
  name: string
  mobile: string
}

/** A business district of a county. */
export interface District {
  id: number | string
  name: string
}

/** A residential community that can be valued. */
export interface Community {
  id: number | string
  name: string
  province_code: string
  city_code: string
  district_code: string
  province_name: string
  city_name: string
  district_name: string
}

/** Who makes valuations. */
export interface ValuingCompany {
  name: string
  store_no: string
}

/** What a broker's account has room for. */
export type BrokerCapacity = { [kind in 'is_private_capacity' | 'is_im_capacity']?: number }

/** A store, as its public page shows it. */
export interface StoreRecord {
  name: string
  logo?: string
  address?: string
  address_lng?: number | string
  address_lat?: number | string
}

/** The house side's own site. */
export interface SiteReply {
  config?: { name?: string; logo?: string }
  [more: string]: unknown
}

/** A place among the recommended videos: 0 asked for, 1 granted, 2 refused, 3 free. */
export interface Slot {
  name: string
  status: 0 | 1 | 2 | 3
  status_text: string
  remark?: string
}
export interface SlotDay {
  day: string
  title: string
  sections: Slot[]
}
