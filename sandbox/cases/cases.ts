import type { Account } from '../records.ts'
import { isMobile, isRecord, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { nextId, remove, timeText } from '../store.ts'
import { isOffered, productOf } from '../seed/products.ts'
import { isFollower } from './rights.ts'
import type { Case, CustomerFile, Holder } from './records.ts'
import { assetEntries, cases, files, followUps } from './seed.ts'
import { caseForm, stepsOf } from './templates.ts'

interface Customer {
  info: Fields
  infomat: Fields
}

export const findCase = (work_no: string): Case =>
  cases.find((work) => work.work_no === work_no) ?? refuse('4040000', '该业务不存在或已被删除')

/** The case by which somebody is a broker's customer already. */
export const ownCustomer = (broker: string, mobile: string) =>
  cases.find((work) => work.follower === broker && work.info.mobile === mobile)

/** Everybody else who looks at the case finds it marked as unread. */
export function touched(work: Case, by: Account): void {
  work.moves.push(by.account_no)
}

/** Lists show this time as that of the loan or of the end, which no later note may change. */
export function moved(work: Case, by: Account): void {
  work.update_time = timeText()
  touched(work, by)
}

export function markRead(work: Case, { account_no }: Account): void {
  work.seen[account_no] = work.moves.length
}

/** The note that every move from list to list asks for. */
export function remark(sent: unknown): string {
  const content = text(sent) || refuse('4220000', '请填写备注')
  return content.length > 100 ? refuse('4220000', '备注最多100个字') : content
}

export function customerOf(sent: Fields): Customer {
  const { info, infomat } = sent
  if (!isRecord(info) || !isRecord(infomat)) return refuse('4220000', '客户信息不正确')
  if (text(info.mobile) && !isMobile(info.mobile)) refuse('4220000', '请填写正确的手机号')
  return { info, infomat }
}

const memberBy = (mobile: string) =>
  (mobile && accounts.find((a) => a.login_prefix === 'member' && a.mobile === mobile)?.account_no) || ''

/** Whoever has proved a number finds what brokers have begun for it. */
export function welcomeMember({ account_no, mobile }: Account): void {
  for (const work of cases) if (work.info.mobile === mobile) work.member ||= account_no
}

/**
 * Cases of one customer share a file, by mobile number. Knowing a number opens nobody's file: it must be the
 * follower's customer already.
 */
function fileFor(customer: Customer, by: Account, follower?: Account): CustomerFile {
  const { ffp_no, store_no } = follower ?? by
  const mobile = text(customer.info.mobile)
  const known = files.find(
    (file) =>
      !!mobile &&
      file.info.mobile === mobile &&
      cases.some((work) => work.customer_no === file.customer_no && !!follower && isFollower(work, follower)),
  )
  if (known) return known
  const id = nextId(files)
  const file = { id, customer_no: String(100000 + id), ffp_no, store_no, ...structuredClone(customer) }
  files.push(file)
  return file
}

/** A new case: the follower's own, or a lead in the pool when there is no follower. */
export function openCase(customer: Customer, by: Account, source: Case['source'], follower?: Account): Case {
  const { ffp_no, store_no } = follower ?? by
  const id = nextId(cases)
  const work: Case = {
    id,
    work_no: String(100000 + id),
    customer_no: fileFor(customer, by, follower).customer_no,
    ffp_no,
    store_no,
    ...structuredClone(customer),
    member: by.login_prefix === 'member' ? by.account_no : memberBy(text(customer.info.mobile)),
    creator: by.account_no,
    follower: follower?.account_no ?? '',
    stage: 0,
    product_no: '',
    flow_at: 0,
    flow: [],
    form: [],
    holders: [],
    tag: [],
    source,
    notes: {},
    terminator: '',
    create_time: timeText(),
    update_time: '',
    moves: [],
    seen: {},
  }
  moved(work, by)
  cases.push(work)
  return work
}

/** Steps and form belong to the product; what was entered under the same names, or is known of the customer, is kept. */
export function chooseProduct(work: Case, product_no: string): void {
  if (work.product_no === product_no) return
  const product = productOf(product_no)
  if (!product || !isOffered(product, work)) return refuse('4220000', '该产品不存在或已下架')
  const { name: 姓名, mobile: 手机号 } = work.info
  const known: Record<string, unknown> = { 姓名, 手机号 }
  const former = work.form
  work.product_no = product_no
  work.flow = stepsOf(product)
  work.flow_at = 0
  work.form = caseForm(product).map((field) => {
    const entered = former.find(({ name, type }) => name === field.name && type === field.type)
    return entered
      ? { ...field, val: entered.val, qual_form: entered.qual_form }
      : { ...field, val: text(known[field.name]) || field.val }
  })
}

export function saveCustomer(work: Case, customer: Customer): void {
  if (customer.info.mobile !== work.info.mobile) work.member = memberBy(text(customer.info.mobile))
  Object.assign(work, customer)
}

export function distribute(work: Case, holders: Holder[]): void {
  work.stage = 1
  work.flow_at = 0
  work.holders = holders
}

/** Back to the follower, as if never handed over. */
export function reopen(work: Case): void {
  const product_no = work.product_no
  Object.assign(work, { stage: 0, holders: [], notes: {}, product_no: '' })
  chooseProduct(work, product_no)
}

export function deleteCase({ work_no }: Case): void {
  for (const rows of [cases, assetEntries, followUps] as { work_no: string }[][])
    remove(rows, (row) => row.work_no === work_no)
}
