/*
 * Answers for tenant sites, adviser cards, members' own profiles and short keys for share links.
 * Loading it also adds two counters to the shared figureCounters. Members' entries go into
 * memberProfiles, from which both the profile route and the company counter read. Share tokens go
 * into contexts, where a key leads back to its token and the maker's number shows who shared a
 * record.
 */
import { Hono } from 'hono'
import { crypt } from '../../src/session/crypt.ts'
import { caller, forVisitors, visitor } from '../access.ts'
import { figureCounters, figuresOf, unreadOf } from '../counters.ts'
import type { Account } from '../records.ts'
import { fields, ok, refuse, text, type Fields } from '../reply.ts'
import { accounts, memberProfiles } from '../seed/accounts.ts'
import { isOffered, notices, products } from '../seed/products.ts'
import { siteOf } from '../seed/sites.ts'
import { randomKey, records, remove } from '../store.ts'

/** The finance side around the loan cases: site, notices, member profile, short links. */
export const finance = new Hono()

finance.post('/finance/api/subinfo', forVisitors, async (c) => {
  const { prefix, ffp_no, store_no } = await fields(c)
  if (!['member', 'broker', 'store', 'roc', 'saas'].includes(text(prefix))) refuse('1000000', '参数有误')
  const tenant = { ffp_no: text(ffp_no), store_no: text(store_no) }
  const site = siteOf(tenant.ffp_no, tenant.store_no)
  if (site) return ok(site)
  const known = accounts.some((a) => a.ffp_no === tenant.ffp_no && a.store_no === tenant.store_no)
  // The text is the same, but the code differs: 0000000 if some account belongs to this tenant, so
  // that only its site is lacking, and 1000000 if nobody does.
  return refuse(known ? '0000000' : '1000000', '站点不存在')
})

finance.get('/finance/api/get_index', forVisitors, (c) => {
  const account = visitor(c)
  // A visitor asks with two empty numbers. Should siteOf give undefined, ok turns it into null
  // data.
  return ok(siteOf(account?.ffp_no ?? '', account?.store_no ?? ''))
})

finance.get('/finance/api/get_roll', forVisitors, () => ok(notices))

/**
 * Only a save of type 1 stores a company_code, so a member who later saves with another type stops
 * counting as a company.
 */
const isCompany = (account: Account) =>
  memberProfiles.some((record) => record.account_no === account.account_no && !!record.info.company_code)

figureCounters.product_num = (account) => products.filter((product) => isOffered(product, account)).length
figureCounters.company_num = ({ ffp_no, store_no }) =>
  accounts.filter((a) => a.ffp_no === ffp_no && a.store_no === store_no && isCompany(a)).length

/** The card of an adviser, for the customers who came by the adviser's link. */
finance.get('/finance/api/:account_no/get_broker_info', forVisitors, (c) => {
  const account_no = c.req.param('account_no')
  // A member's number gets the same refusal as an unknown one, so the reply doesn't reveal that it
  // exists.
  const adviser = accounts.find((a) => a.account_no === account_no && a.login_prefix !== 'member')
  const { id, name, mobile, head_portrait, login_prefix, ffp_no, store_no } =
    adviser ?? refuse('0000000', '客户经理不存在')
  return ok({ account_no, ffp_no, head_portrait, id, mobile, name, prefix: login_prefix, store_no })
})

finance.get('/finance/api/get_subdata', (c) => ok(figuresOf(caller(c))))
finance.get('/finance/api/getunread', (c) => ok(unreadOf(caller(c))))

finance.get('/finance/api/get_my_cus', (c) => {
  const { account_no } = caller(c)
  const own = memberProfiles.find((record) => record.account_no === account_no)
  // A member who has saved nothing gets two empty records instead of null.
  return ok({ info: own?.info ?? {}, infomat: own?.infomat ?? {} })
})

finance.put('/finance/api/savecustomerinfo', async (c) => {
  const owner = caller(c, 'member')
  if (!owner.is_auth) refuse('4220006', '请先完成实名认证')
  const body = await fields(c)
  const form = (body.form ?? {}) as Fields
  // Name, mobile and ID number come from the authenticated account; values for them in the form
  // are ignored.
  const info: Fields = { name: owner.name, mobile: owner.mobile, idcard: owner.idcard }
  // A copy, because the two differ in company_area: info keeps the area code as it was sent,
  // infomat the area's name as text.
  const infomat = { ...info }
  if (Number(body.type) === 1) {
    const company = { company_name: text(form.company_name), company_code: text(form.code) }
    if (!company.company_name || !company.company_code) refuse('4220006', '请填写企业名称和统一社会信用代码')
    Object.assign(info, company, { company_area: form.area_code })
    Object.assign(infomat, company, { company_area: text(form.area_name) })
  }
  // The new record replaces the old one whole, so there is one for each member and earlier company
  // details don't carry over. The refusals come before this, and leave the old record in place.
  remove(memberProfiles, (record) => record.account_no === owner.account_no)
  memberProfiles.push({ account_no: owner.account_no, info, infomat })
  return ok()
})

/** Long share contexts travel as a 16-character key. */
const contexts = records<{ key: string; token: string; until: number; by?: string }>()
const secretMs = 5 * 60_000

/**
 * A token that can't be decoded counts as empty text. It is still stored and handed back, without
 * an expiry, but hasShared finds no id in it.
 */
const contentOf = (token: string) => {
  try {
    return crypt.decode(token)
  } catch {
    return ''
  }
}

/** Whoever has the key gets the context. One that signs in is only for the page that is being opened with it. */
const lifetime = (token: string) => (contentOf(token).includes('login_token') ? secretMs : Infinity)

/**
 * Without by, as for a visitor, the link is nobody's and hasShared can't attribute it. Expired
 * entries stay in the list, and hasShared still counts them as shared.
 */
export function keyOf(token: string, by?: string): string {
  const key = randomKey(16)
  contexts.push({ key, token, until: Date.now() + lifetime(token), by })
  return key
}

/** Whether the account has made a link to the record with this long id. */
export const hasShared = (account_no: string, id: string) =>
  contexts.some(({ token, by }) => by === account_no && contentOf(token).includes(id))

finance.post('/finance/api/set_url_token', forVisitors, async (c) => {
  const token = text((await fields(c)).token) || refuse('4220000', '参数有误')
  return ok(null, { ext: { key: keyOf(token, visitor(c)?.account_no) } })
})

finance.post('/finance/api/get_url_token', forVisitors, async (c) => {
  const key = text((await fields(c)).key)
  // Reading doesn't use up the key, so it works again until its time is over. Unknown and expired
  // keys get the same refusal.
  const context =
    contexts.find((known) => known.key === key && known.until > Date.now()) ?? refuse('1000000', '链接已失效')
  return ok(null, { ext: { token: context.token } })
})
