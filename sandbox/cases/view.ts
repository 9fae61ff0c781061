/*
 * Turns stored cases into the records that lists, detail pages and the customer's own pages
 * receive. listRecord does the main work: it joins the case with its product, people, latest
 * follow-up, unread count and the viewer's rights. detailRecord builds on that record and turns
 * its nested parts into text, while memberRecord cuts the office's keys out of it. The stored case
 * is only read here, and the result depends on who is viewing.
 */
import type { Account } from '../records.ts'
import { accounts } from '../seed/accounts.ts'
import { membership } from '../messaging/teams.ts'
import { siteOf } from '../seed/sites.ts'
import { productOf } from '../seed/products.ts'
import { valueOf } from './forms.ts'
import { placeOf, standing } from './progress.ts'
import type { Case, NoteKind } from './records.ts'
import * as rights from './rights.ts'
import { followUps } from './seed.ts'
import { bankOf, demand } from './templates.ts'

/**
 * The position is the number stored as a case's source, so new entries belong at the end.
 */
export const sources = ['手动添加', '自主进件', '营销获客', '智能匹配']

const stageTexts = { 0: '未开始', 6: '已移交', 1: '处理中' }

const accountOf = (account_no: string) => accounts.find((account) => account.account_no === account_no)

/**
 * A number that matches no account gives an empty object, not null, so its fields can still be
 * read.
 */
function brokerRecord(account_no: string) {
  const broker = accountOf(account_no)
  if (!broker) return {}
  const { name, mobile, ffp_no, store_no } = broker
  return { name, mobile, account_no, subname: siteOf(ffp_no, store_no)?.name ?? '' }
}

function productRecord(product_no: string) {
  const product = productOf(product_no)
  // Without a product the keys are still there, blank, because listRecord reads them without
  // checking.
  if (!product)
    return { id: '', product_no: '', category_no: '', name: '', icon: '', bank: '', introduction: [] }
  const { id, category_no, name, icon, introduction } = product
  return {
    id,
    product_no,
    category_no,
    name,
    icon,
    bankicon: product.bank_logo,
    bank: bankOf(product),
    introduction,
  }
}

/**
 * Outcomes go before step names. flow_at counts from 1, hence the minus one: with 2 the second
 * step is named, and with 0 the lookup finds nothing and the case counts as not taken up.
 */
const flowName = (work: Case): string => {
  const { state, examine, loan } = standing(work)
  if (state === 2) return examine.result === 1 ? '审批通过' : '审批驳回'
  if (state === 3) return loan.result === 1 ? '放款完成' : '放款失败'
  return work.flow[work.flow_at - 1]?.name ?? '未受理'
}

/** The teams that may talk about a case, or "" while there is nobody to talk to. */
export const teamsOf = (work: Case) => ({
  customer_tid: work.member && work.follower ? `C${work.work_no}` : '',
  role_tid: work.stage !== 0 ? `W${work.work_no}` : '',
})

/** What others have done with the case since the viewer last opened it, and what they have written about it. */
export function unreadOf(work: Case, viewer: Account): number {
  // seen holds how many moves the viewer had already met; a viewer without an entry starts from 0.
  // With moves by A, B and A, and a count of 1, viewer A is left with B and A, and only B's move
  // counts.
  const moves = work.moves.slice(work.seen[viewer.account_no] ?? 0).filter((by) => by !== viewer.account_no)
  const teams = Object.values(teamsOf(work)).filter((tid) => tid)
  // The sum starts from the number of moves, so messages and moves end up in one figure.
  return teams.reduce((sum, tid) => sum + membership(viewer, tid).unread, moves.length)
}

/** A case as lists carry it: all lists read the same record. */
export function listRecord(work: Case, viewer: Account) {
  const { state, examine, loan } = standing(work)
  const product = productRecord(work.product_no)
  const noteOf = (kind: NoteKind) => (work.notes[kind] ? { content: work.notes[kind] } : null)
  // Takes the follow-up added last for this case, so the order of the store matters, not
  // create_time.
  const followUp = followUps.findLast(({ work_no }) => work_no === work.work_no)
  const customer = { name: work.info.name ?? '', mobile: work.info.mobile ?? '' }
  return {
    id: work.id,
    work_no: work.work_no,
    customer_no: work.customer_no,
    state,
    state_tx: stageTexts[work.stage],
    flow_name: flowName(work),
    examine: examine.result,
    examine_note: examine.note,
    examine_amount: examine.amount,
    loan: loan.result,
    loan_note: loan.note,
    loan_amount: loan.amount,
    product_no: product.product_no,
    product_name: product.name,
    product_icon: product.icon,
    product_bank: product.bank,
    product_info: product,
    customer_info: customer,
    customer_name: customer.name,
    customer_mobile: customer.mobile,
    follow_broker_info: brokerRecord(work.follower),
    follow_role_info: work.holders.map(({ role_name, name, mobile }) => ({ role_name, name, mobile })),
    node: followUp ? { content: followUp.content.content } : null,
    devolve_node: noteOf('devolve'),
    distribute_node: noteOf('distribute'),
    recycle_node: noteOf('recycle'),
    sea_node: noteOf('sea'),
    tag: work.tag,
    cometype: sources[work.source],
    create_time: work.create_time,
    update_time: work.update_time,
    ...teamsOf(work),
    unread: unreadOf(work, viewer),
    rzje: valueOf(work.form, demand.amount),
    rzqx: valueOf(work.form, demand.term),
    rzyt: valueOf(work.form, demand.purpose),
    can_del: rights.canDelete(work, viewer),
    can_sea: rights.canPool(work, viewer),
    can_devolve: rights.canDevolve(work, viewer),
    can_product: rights.canChangeProduct(work, viewer),
    can_claim: rights.canClaim(work, viewer),
  }
}

/** The detail reply carries its nested records as JSON texts, the product's introduction twice over. */
export function detailRecord(work: Case, viewer: Account) {
  const row = listRecord(work, viewer)
  // The introduction is taken out to be turned into text by itself, and then once more as part of
  // the product. A reader has to parse twice to get at it.
  const { introduction, ...product } = row.product_info
  return {
    work_info: {
      ...row,
      customer_info: JSON.stringify(row.customer_info),
      product_info: work.product_no
        ? JSON.stringify({ ...product, introduction: JSON.stringify(introduction) })
        : '',
      create_broker: JSON.stringify(brokerRecord(work.creator)),
      follow_broker_info: JSON.stringify(row.follow_broker_info),
      follow_role_info: JSON.stringify(row.follow_role_info),
    },
    power_info: {
      is_broker: rights.isFollower(work, viewer),
      is_main: rights.isMain(work, viewer),
      is_power: placeOf(work) !== 'sea' && rights.isPower(work, viewer),
    },
    role_list: work.holders.map(({ role_id, role_name }) => ({ id: role_id, name: role_name })),
  }
}

/** The customer isn't shown what the office notes about them. */
export function memberRecord(row: Partial<ReturnType<typeof listRecord>>) {
  // Keys are removed by name and everything else passes, so a new key in listRecord that is meant
  // for the office has to be added here.
  const inside = ['tag', 'node', 'devolve_node', 'distribute_node', 'recycle_node', 'sea_node', 'role_tid']
  return Object.fromEntries(Object.entries(row).filter(([key]) => !inside.includes(key)))
}
