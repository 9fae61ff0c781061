/*
 * Carries cases through their life: opened by a broker or an applicant, handed over, distributed
 * to those who handle them, put into the lead pool and claimed, binned, restored or deleted.
 * Routes for an existing case go through act, which finds the caller and the case and asks whether
 * this step is still allowed. They then change the shared case record directly and report it to
 * engine.moved, except after a deletion. Since nothing undoes a half-made change, whatever may
 * refuse the request belongs before the first assignment.
 */
import { Hono, type Context } from 'hono'
import { caller, officeRoles } from '../access.ts'
import type { Account } from '../records.ts'
import { fields, isMobile, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { leadBecomesCustomer } from '../marketing/leads.ts'
import { accounts } from '../seed/accounts.ts'
import { isOffered, productOf } from '../seed/products.ts'
import * as engine from './cases.ts'
import { filled, requireFilled, valueOf } from './forms.ts'
import { staffFor } from './lookups.ts'
import type { Case, HandlingRole, Holder } from './records.ts'
import * as rights from './rights.ts'
import { cases } from './seed.ts'
import { applicationForm, bankOf, handlingRoles, residents } from './templates.ts'
import { teamsOf } from './view.ts'

/** What moves a case from one list to another. */
export const actions = new Hono()

type Right = (work: Case, account: Account) => boolean

/** Lists may be older than the case: whether the action still fits is decided here and now. */
function act(c: Context, work_no: unknown, right: Right, message: string) {
  // Handlers read the request body before they call this, and don't wait for anything afterwards.
  // No other request can therefore change the case between the check and the change; an await in
  // between would break that.
  const account = caller(c, ...officeRoles)
  const work = engine.findCase(text(work_no))
  return right(work, account) ? { work, account } : refuse('4090000', message)
}

// New cases

actions.post('/finance/api/customer/add', async (c) => {
  const account = caller(c, ...officeRoles)
  // The account is passed twice, as the one who opens the case and as its follower, so a broker's
  // new customer is their own from the start.
  const { work_no } = engine.openCase(engine.customerOf(await fields(c)), account, 0, account)
  return ok({ work_no })
})

actions.get('/finance/api/identify_customer', (c) => {
  const known = engine.ownCustomer(caller(c, ...officeRoles).account_no, text(c.req.query('mobile')))
  return ok({ message: known ? '该手机号已是您的客户' : '该手机号为新客户' })
})

/** A marketing lead, known by number alone, becomes a customer. */
actions.post('/finance/api/add_customer', async (c) => {
  const account = caller(c, ...officeRoles)
  const { mobile, watch_id } = await fields(c)
  if (!isMobile(mobile)) refuse('4220000', '请填写正确的手机号')
  // A number has to be new only among the caller's own customers; the lookup is made with their
  // account_no.
  if (engine.ownCustomer(account.account_no, text(mobile))) refuse('4090000', '该手机号已是您的客户')
  const identity = { mobile: text(mobile) }
  const source = watch_id ? 2 : 0
  const { work_no } = engine.openCase({ info: identity, infomat: identity }, account, source, account)
  // Comes after openCase because the lead is given the number of the new case. An absent watch_id
  // turns into NaN here, which equals no id.
  leadBecomesCustomer(account, Number(watch_id), work_no)
  return ok({ work_no })
})

/** Whose link has brought the applicant: the page says so, or else the header that goes with every request. */
function sharerOf(c: Context, share: unknown): string {
  // The body wins over the header, so a share named by the page counts even if the header names
  // somebody else.
  if (isRecord(share) && share.share_account_no) return text(share.share_account_no)
  try {
    return text((JSON.parse(decodeURIComponent(c.req.header('x-share') ?? '')) as Fields).share_account_no)
  } catch {
    // A header that can't be decoded or parsed counts as no sharer, so that it doesn't stop the
    // application.
    return ''
  }
}

/** Who looks after an applicant: whoever shared the product, or knows them already. Without one it is a lead. */
function followerFor(account: Account, sharer: string): Account | undefined {
  // Staff who fill in an application look after it themselves, whoever shared the link.
  if (account.login_prefix !== 'member') return account
  // Takes the last matching case in the list, and skips those without a follower, such as pooled
  // ones.
  const adviser = cases.findLast((work) => work.member === account.account_no && work.follower)?.follower
  const find = (account_no = '') =>
    accounts.find((other) => other.account_no === account_no && other.login_prefix !== 'member')
  // A sharer who is a member, or unknown, isn't found, and the earlier adviser gets the case. If
  // neither is found the case stays without a follower.
  return find(sharer) ?? find(adviser)
}

actions.post('/finance/api/submit_work', async (c) => {
  const account = caller(c)
  const { form_data, product_no, share } = await fields(c)
  const sharer = sharerOf(c, share)
  const follower = followerFor(account, sharer)
  const product = productOf(text(product_no))
  // The product has to be on offer to whoever will look after the case; a lead has nobody yet, so
  // the applicant's own account is asked.
  if (!product || !isOffered(product, follower ?? account)) return refuse('4220000', '该产品不存在或已下架')
  const form = filled(applicationForm(product), form_data)
  requireFilled(form)
  // Reads the answers by the labels of the form, so these two labels have to match those in the
  // application template.
  const identity = { name: valueOf(form, '姓名'), mobile: valueOf(form, '手机号') }
  // Staff give 0. A member who comes by a broker's link gives 2, as the follower is the sharer;
  // one who is passed to an earlier adviser, or to nobody, gives 1.
  const source = account.login_prefix !== 'member' ? 0 : follower?.account_no === sharer ? 2 : 1
  const work = engine.openCase({ info: identity, infomat: identity }, account, source, follower)
  work.form = form
  engine.chooseProduct(work, product.product_no)
  // With product and form it needs nothing more from the broker, but a lead has to be claimed first.
  if (follower) Object.assign(work, { stage: 6, notes: { devolve: '客户已填写申请资料' } })
  else work.notes.sea = '客户自主申请，等待认领'
  return ok(null, { ext: { work_no: work.work_no, ...teamsOf(work) } })
})

// Hand-over and distribution

/** [category, product]; nothing, and the entry "全部" (-1), leave the product as it is. */
function takeProduct(work: Case, sent: unknown): void {
  const [category_no, product_no] = Array.isArray(sent) ? sent.map(text) : []
  if (!product_no || product_no === '-1') return
  // The category has to be the product's own. An unknown product fails the same comparison,
  // because its category is undefined.
  if (productOf(product_no)?.category_no !== category_no) refuse('4220000', '请重新选择产品')
  engine.chooseProduct(work, product_no)
}

actions.post('/finance/api/submit_devolve', async (c) => {
  const body = await fields(c)
  const { work, account } = act(c, body.work_no, rights.canDevolve, '该业务已移交或不属于您，请刷新后查看')
  if (!text(work.info.mobile)) refuse('4220000', '请先完善手机号')
  // Read before the product is taken: if the note is refused, the case still has its old product.
  const note = engine.remark(body.devolve_node)
  takeProduct(work, body.product)
  work.notes.devolve = note
  // The same stage that an applicant's own submission reaches when it has a follower.
  work.stage = 6
  engine.moved(work, account)
  return ok()
})

actions.post('/finance/api/work_change_product', async (c) => {
  const body = await fields(c)
  const { work, account } = act(c, body.work_no, rights.canChangeProduct, '该业务已移交，不能更换产品')
  engine.chooseProduct(work, text(body.product_no))
  engine.moved(work, account)
  return ok()
})

/** Names and numbers come from the service's own records, whatever was sent with the account. */
function holderOf(role: HandlingRole, sent: unknown, account: Account, bank: string): Holder[] {
  const account_no = isRecord(sent) ? text(sent.account_no) : ''
  // A main role has to be filled. Any other may stay empty, and its empty list vanishes in the
  // flatMap of the caller.
  if (!account_no) return role.is_main ? refuse('4220000', `请选择${role.name}`) : []
  const candidates = role.is_resident
    ? residents.filter((resident) => resident.bank === bank)
    : staffFor(account)
  // Looked up only among the candidates for this role, so a resident of another bank is refused
  // even if the account exists.
  const person =
    candidates.find((candidate) => candidate.account_no === account_no) ??
    refuse('4220000', `${role.name}的人选已不可用，请重新选择`)
  const { name, mobile } = person
  return [{ role_id: role.id, role_name: role.name, is_main: role.is_main, account_no, name, mobile }]
}

actions.post('/finance/api/distribute', async (c) => {
  const body = await fields(c)
  const { work, account } = act(c, body.work_no, rights.canDistribute, '该业务已分配或您没有分配权限')
  const product = productOf(text(body.product_no)) ?? refuse('4220000', '请选择产品')
  const roles: Fields = isRecord(body.role) ? body.role : {}
  // Runs through the known roles rather than those sent, so an unknown role id is ignored. All
  // holders are settled before the case changes, and one bad choice leaves it untouched.
  const holders = handlingRoles.flatMap((role) => holderOf(role, roles[role.id], account, bankOf(product)))
  // Asked for the case, not for the account that distributes it.
  if (!isOffered(product, work)) refuse('4220000', '该产品不存在或已下架')
  const note = engine.remark(body.distribute_node)
  engine.chooseProduct(work, product.product_no)
  work.notes.distribute = note
  engine.distribute(work, holders)
  engine.moved(work, account)
  return ok()
})

actions.get('/finance/api/:work_no/work_readd', (c) => {
  const { work, account } = act(c, c.req.param('work_no'), rights.canReopen, '该业务当前不能重新办理')
  engine.reopen(work)
  engine.moved(work, account)
  return ok()
})

// Lead pool

actions.post('/finance/api/submit_sea', async (c) => {
  const body = await fields(c)
  const { work, account } = act(c, body.work_no, rights.canPool, '该业务当前不能投放到线索池')
  work.notes.sea = engine.remark(body.sea_node)
  // An empty follower is what makes the case nobody's. The account is still handed to
  // engine.moved, as the case no longer names it.
  work.follower = ''
  engine.moved(work, account)
  return ok()
})

actions.get('/finance/api/:work_no/claim', (c) => {
  const { work, account } = act(c, c.req.param('work_no'), rights.canClaim, '该线索已被认领，请刷新后查看')
  const { account_no, ffp_no, store_no } = account
  // The case takes on the claimant's ffp_no and store_no along with the follower; left as they
  // were, it would still belong to the former store.
  Object.assign(work, { follower: account_no, ffp_no, store_no })
  engine.moved(work, account)
  return ok()
})

// Recycle bin. The service's words are the wrong way round: "unrecycle" puts a case in, "recycle" takes it out.

actions.get('/finance/api/:work_no/unrecycle_work', (c) => {
  const { work, account } = act(c, c.req.param('work_no'), rights.canTerminate, '您不能终止该业务')
  work.notes.recycle = engine.remark(c.req.query('recycle_node'))
  // A filled terminator marks the case as binned, and restoring empties it again. Stage and
  // follower aren't touched by either handler.
  work.terminator = account.account_no
  engine.moved(work, account)
  return ok()
})

actions.get('/finance/api/:work_no/recycle_work', (c) => {
  const { work, account } = act(c, c.req.param('work_no'), rights.canEmptyBin, '您不能恢复该业务')
  work.terminator = ''
  engine.moved(work, account)
  return ok()
})

actions.get('/finance/api/:work_no/workDel', (c) => {
  engine.deleteCase(act(c, c.req.param('work_no'), rights.canEmptyBin, '您不能删除该业务').work)
  return ok()
})

actions.post('/finance/api/work_del', async (c) => {
  // Wider than the route above: whoever may empty the bin can delete here, and so can those whom
  // canDelete admits.
  const right: Right = (work, account) => rights.canEmptyBin(work, account) || rights.canDelete(work, account)
  engine.deleteCase(act(c, (await fields(c)).work_no, right, '您不能删除该业务').work)
  return ok()
})
