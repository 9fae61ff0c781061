import type { FormField } from './forms.ts'

/** What the tenant knows about a customer, across all of the customer's cases. */
export interface CustomerFile {
  id: number
  customer_no: string
  ffp_no: string
  store_no: string
  /** As entered: option indexes and typed texts. */
  info: Record<string, unknown>
  /** The same as texts to show. */
  infomat: Record<string, unknown>
}

export interface Step {
  id: number
  name: string
  /** 1: the step carries a result that decides the case's state. */
  fixed: 0 | 1
  content: FormField[]
}

export interface Holder {
  role_id: number
  role_name: string
  is_main: 0 | 1
  account_no: string
  name: string
  mobile: string
}

export type NoteKind = 'devolve' | 'distribute' | 'recycle' | 'sea'

/** One loan application. It holds its own copy of the customer's data, which may drift from the file. */
export interface Case {
  id: number
  work_no: string
  customer_no: string
  ffp_no: string
  store_no: string
  info: Record<string, unknown>
  infomat: Record<string, unknown>
  /** The account that the customer applies with, if there is one. */
  member: string
  creator: string
  /** The broker whose customer this is; nobody's while the case lies in the lead pool. */
  follower: string
  /** 0 with the follower, 6 handed over, 1 distributed. What came of it is told by the steps. */
  stage: 0 | 6 | 1
  product_no: string
  /** The current step, counted from 1; 0 before the first. */
  flow_at: number
  flow: Step[]
  form: FormField[]
  holders: Holder[]
  tag: string[]
  /** 0 by hand, 1 own application, 2 marketing, 3 matching. */
  source: 0 | 1 | 2 | 3
  notes: Partial<Record<NoteKind, string>>
  /** Who terminated the case; it lies in the recycle bin until restored. */
  terminator: string
  create_time: string
  update_time: string
  /** Who moved the case, in order, and how many of these moves each account has seen. */
  moves: string[]
  seen: Record<string, number>
}

export interface FollowUp {
  id: number
  work_no: string
  account_no: string
  content: { content: string; img: string[]; color: string }
  create_time: string
}

/** A kind of asset or qualification; type 1 holds several entries for each case. */
export interface AssetKind {
  id: number
  name: string
  type: 0 | 1
  content: FormField[]
}

/** The n-th entry of its kind and case is the one that the app calls `order` n. */
export interface AssetEntry {
  id: number
  work_no: string
  kind: number
  content: FormField[]
}

export interface HandlingRole {
  id: number
  name: string
  /** 1: distribution needs a person for it. */
  is_main: 0 | 1
  /** 1: held by a bank's own staff. */
  is_resident: 0 | 1
}

export interface Resident {
  id: number
  account_no: string
  name: string
  mobile: string
  subname: string
  bank: string
}
