/*
 * Serves the routes of a single case: reading it in full, and changing its customer data, tags,
 * follow-up notes, assets, progress steps and application form. Reads pass through `opened`, which
 * finds the case and checks that the caller may see it; writes pass through `editable`, which adds
 * the right that the route asks for. `refuse` doesn't return, so the code after a check can count
 * on it. Forms are built and checked as new values first and stored last, so a refused form leaves
 * the stored one as it was.
 */
import { Hono, type Context } from 'hono'
import { caller, officeRoles } from '../access.ts'
import type { Account } from '../records.ts'
import { fields, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { categoryNameOf, isOffered, productOf, products } from '../seed/products.ts'
import { add, timeText } from '../store.ts'
import { customerOf, findCase, markRead, moved, saveCustomer, touched } from './cases.ts'
import { filled, isPictureAddress, requireFilled, type FormField } from './forms.ts'
import { saveStep } from './progress.ts'
import type { AssetKind, Case } from './records.ts'
import * as rights from './rights.ts'
import { assetEntries, files, followUps } from './seed.ts'
import { assetKinds, loanTypeOf } from './templates.ts'
import { detailRecord, memberRecord } from './view.ts'

/** One case in full, and what is edited on its page. */
export const details = new Hono()

/**
 * Serves members and office accounts alike, because `canOpen` tells them apart: a member needs to
 * be the case's `member`, others are judged by place, role in the case and data scope.
 */
function opened(account: Account, work_no: unknown): Case {
  const work = findCase(text(work_no))
  return rights.canOpen(work, account) ? work : refuse('4030000', '您没有权限查看该业务')
}

type Right = (work: Case, account: Account) => boolean

/**
 * The right is asked for last, once the role and the view of the case are settled. Most rights
 * depend on `placeOf`, so call this before changing the case: a changed step or follower would be
 * judged by the new place.
 */
function editable(c: Context, work_no: unknown, right: Right): { work: Case; account: Account } {
  const account = caller(c, ...officeRoles)
  const work = opened(account, work_no)
  return right(work, account) ? { work, account } : refuse('4030000', '您没有权限修改该业务')
}

/** An empty answer that says why it is empty. */
const nothing = (message: string) => Response.json({ code: '2000000', message, data: { message } })

details.get('/finance/api/:work_no/work_details', (c) => {
  const account = caller(c)
  const work = opened(account, c.req.param('work_no'))
  // Reading has a side effect here. It comes before `detailRecord`, so the record is built from
  // the case as it is after marking.
  markRead(work, account)
  const record = detailRecord(work, account)
  return ok(
    account.login_prefix === 'member'
      ? { ...record, work_info: memberRecord(record.work_info as object) }
      : record,
  )
})

// Customer data

const fileOf = ({ customer_no }: Case) =>
  files.find((file) => file.customer_no === customer_no) ?? refuse('4040000', '客户档案不存在')

// Sends the case's own copy beside the one in the customer file, as the two may differ. A case
// whose customer has no file is refused by `fileOf`.
details.get('/finance/api/work_customer_info', (c) => {
  const work = opened(caller(c, ...officeRoles), c.req.query('work_no'))
  const { customer_no, info, infomat, tag } = work
  const file = fileOf(work)
  return ok({ customer_no, info, infomat, tag, customer_info: file.info, customer_infomat: file.infomat })
})

details.post('/finance/api/customer/save', async (c) => {
  const body = await fields(c)
  // The case number travels in the body, so the body has to be read before any right can be
  // checked.
  const { work, account } = editable(c, body.work_no, rights.canEdit)
  saveCustomer(work, customerOf(body))
  touched(work, account)
  return ok()
})

// Copies one item from the case to the customer file, never the other way round. Both the raw
// value and its text are copied, so that they stay a pair.
details.post('/finance/api/intoinfo', async (c) => {
  const body = await fields(c)
  const { work } = editable(c, body.work_no, rights.canUpdateFile)
  const slug = text(body.item)
  // `Object.hasOwn` keeps inherited names such as "constructor" from passing as items. An item
  // that only the file has is accepted: the case has no value for it, so the `?? ''` below blanks
  // it in the file.
  if (!Object.hasOwn(work.infomat, slug) && !Object.hasOwn(fileOf(work).infomat, slug))
    refuse('4220000', '没有这项客户信息')
  fileOf(work).info[slug] = work.info[slug] ?? ''
  fileOf(work).infomat[slug] = work.infomat[slug] ?? ''
  return ok()
})

details.post('/finance/api/work_change_tag', async (c) => {
  const body = await fields(c)
  const { work } = editable(c, body.work_no, rights.canTag)
  let tags: unknown
  try {
    tags = JSON.parse(text(body.tag))
  } catch {
    refuse('4220000', '标签格式不正确')
  }
  // An empty list passes, since `every` holds for it, and so removes all tags.
  if (!Array.isArray(tags) || !tags.every((tag) => typeof tag === 'string' && tag.length > 0))
    return refuse('4220000', '标签格式不正确')
  if (tags.length > 3) refuse('4220000', '标签最多三个')
  // `length` counts UTF-16 units, so four letters fill a tag just as four common Chinese
  // characters do.
  if (tags.some((tag: string) => tag.length > 4)) refuse('4220000', '标签最多四个汉字')
  work.tag = tags as string[]
  return ok()
})

// Follow-up notes

details.get('/finance/api/work_customer_log', (c) => {
  const { work_no } = opened(caller(c, ...officeRoles), c.req.query('work_no'))
  // `filter` returns a new array, so `reverse` doesn't disturb the order of the shared
  // `followUps`.
  const entries = followUps.filter((entry) => entry.work_no === work_no).reverse()
  return ok(
    entries.map(({ id, content, create_time, account_no }) => ({
      id,
      content,
      create_time,
      broker_info: { name: accounts.find((account) => account.account_no === account_no)?.name ?? '' },
    })),
  )
})

details.post('/finance/api/work_customer_log', async (c) => {
  const { info } = await fields(c)
  // The note and its case number are nested in `info`, unlike in the other writes, where `work_no`
  // is at the top of the body.
  const sent: Fields = isRecord(info) ? info : refuse('4220000', '跟进内容不正确')
  const { work, account } = editable(c, sent.work_no, rights.canEdit)
  const { log_node, log_img = [], color } = sent
  if (typeof log_node !== 'string' || !log_node) return refuse('4220000', '请填写跟进内容')
  if (log_node.length > 100) refuse('4220000', '跟进内容最多100个字')
  // The default above stands in only for a missing `log_img`; an explicit null is no array and is
  // refused.
  if (!Array.isArray(log_img) || log_img.length > 9 || !log_img.every(isPictureAddress))
    return refuse('4220000', '跟进图片不正确')
  // Needs all six hex digits: "#FFaa00" passes, "#fa0" doesn't.
  if (!/^#[\da-f]{6}$/i.test(text(color))) refuse('4220000', '记录颜色不正确')
  add(followUps, {
    work_no: work.work_no,
    account_no: account.account_no,
    content: { content: log_node, img: log_img, color: text(color) },
    create_time: timeText(),
  })
  touched(work, account)
  return ok()
})

// Assets and qualifications

const entriesOf = (work: Case, kind: AssetKind) =>
  assetEntries.filter((entry) => entry.work_no === work.work_no && entry.kind === kind.id)

/**
 * Keys the values by field id. Lists go out bare and single values wrapped: a text field 1 with
 * "A" and a checkbox 2 with ["B"] give { 1: { val: "A" }, 2: ["B"] }.
 */
const shownValues = (content: FormField[]) =>
  Object.fromEntries(content.map(({ id, val }) => [id, Array.isArray(val) ? val : { val }]))

// Entries are keyed from 1, the same number that `order` uses in the two routes below. A kind
// without entries has an empty `val`.
details.get('/finance/api/:work_no/work_customer_qual', (c) => {
  const work = opened(caller(c, ...officeRoles), c.req.param('work_no'))
  return ok(
    assetKinds.map((kind) => ({
      ...kind,
      val: Object.fromEntries(entriesOf(work, kind).map(({ content }, i) => [i + 1, shownValues(content)])),
    })),
  )
})

/** The entry that `order` means. Kinds with a single entry always mean that one; elsewhere 0 is a new entry. */
function entryAt(work: Case, sent: Fields) {
  const kind = assetKinds.find(({ id }) => id === Number(sent.qual)) ?? refuse('4220000', '请选择资产项')
  const stored = entriesOf(work, kind)
  // For single-entry kinds, `stored.length && 1` is 0 while nothing is stored and 1 afterwards,
  // whatever was sent. For type 1 with three entries, order 2 picks `stored[1]`, order 0 picks
  // nothing and means a new entry, and 4 is refused below, as is a text that gives NaN.
  const order = kind.type === 1 ? Number(sent.order ?? 0) : stored.length && 1
  const entry = stored[order - 1]
  if (order !== 0 && !entry) refuse('4040000', '该条资产信息不存在')
  return { kind, stored, entry }
}

details.get('/finance/api/work_qual_val', (c) => {
  const query = c.req.query()
  const work = opened(caller(c, ...officeRoles), query.work_no)
  const { kind, stored, entry } = entryAt(work, query)
  // `maxorder` is also the highest valid `order`. Without an entry the kind's own blank form is
  // sent.
  return ok({ data: { ...kind, maxorder: stored.length, content: entry?.content ?? kind.content } })
})

details.post('/finance/api/work_qual_submit', async (c) => {
  const body = await fields(c)
  const { work, account } = editable(c, body.work_no, rights.canEditAssets)
  const { kind, entry } = entryAt(work, body)
  // Starts from the kind's form, not from the stored entry, so a field left out of the request
  // becomes empty instead of keeping its old value.
  const content = filled(kind.content, body.form)
  requireFilled(content)
  // `entry` is the very object held in `assetEntries`, so assigning its content updates the store.
  if (entry) entry.content = content
  else add(assetEntries, { work_no: work.work_no, kind: kind.id, content })
  touched(work, account)
  return ok()
})

// Progress steps and application form

details.get('/finance/api/:work_no/work_flow_info', (c) => {
  const { flow, flow_at } = opened(caller(c), c.req.param('work_no'))
  return flow.length ? ok({ data: { flow_at, flow } }) : nothing('该业务还未选择产品，暂无业务流程')
})

details.put('/finance/api/:work_no/work_flow_info', async (c) => {
  const { work, account } = editable(c, c.req.param('work_no'), rights.canSetStep)
  const { flow_at, flow_data } = await fields(c)
  // The `flow_at` sent here counts from 0, while the one stored and read counts from 1: sending 2
  // saves `flow[2]` and leaves the case at 3. If `flow_data` is no object, the missing id can't
  // match the step and `saveStep` refuses.
  saveStep(work, Number(flow_at), isRecord(flow_data) ? flow_data : {})
  moved(work, account)
  return ok()
})

details.get('/finance/api/:work_no/work_form_info', (c) => {
  const { form } = opened(caller(c, ...officeRoles), c.req.param('work_no'))
  return form.length ? ok({ data: form }) : nothing('该业务还未选择产品，暂无申请表')
})

details.put('/finance/api/:work_no/work_form_info', async (c) => {
  const { work, account } = editable(c, c.req.param('work_no'), rights.canEditAssets)
  // The result replaces the whole form, so the app has to send each value that should remain.
  const form = filled(work.form, (await fields(c)).form)
  requireFilled(form)
  work.form = form
  touched(work, account)
  return ok()
})

// Product plan

/** An option's position; nothing chosen is no position. */
const chosen = (info: Fields, slug: string) => (text(info[slug]) === '' ? -1 : Number(info[slug]))

/**
 * A case can match several categories: career "1" with fund "2" gives both business categories and
 * the fund one. An unset career is -1 and matches none, and fund counts only above 0.
 */
function categoriesFor(info: Fields): string[] {
  const career = chosen(info, 'career')
  return [
    ...(career === 0 ? ['工薪贷款'] : []),
    ...(career === 1 || career === 2 ? ['经营贷款', '税票贷款'] : []),
    ...(chosen(info, 'fund') > 0 ? ['公积金贷'] : []),
  ]
}

details.get('/finance/api/work/:work_no/work_product_list', (c) => {
  const work = opened(caller(c), c.req.param('work_no'))
  const categories = categoriesFor(work.info)
  const matching = products.filter(
    (product) => isOffered(product, work) && categories.includes(categoryNameOf(product)),
  )
  // The case's own product comes first, even if it is no longer offered or doesn't match. The set
  // drops its second appearance when it is the same object, and the filter drops the undefined of
  // a case without a product.
  const plan = new Set([productOf(work.product_no), ...matching].filter((product) => !!product))
  return ok(null, {
    ext: [...plan].map((product) => ({
      product_no: product.product_no,
      name: product.name,
      bank_logo: product.bank_logo,
      loantype: loanTypeOf(product),
      introduction: product.introduction,
    })),
  })
})
