/*
 * Serves the matches over HTTP: lists, details, submissions, tax consent, payment and the PDF. A
 * submission goes through start; for the two kinds that need tax data the client then gets the
 * address of the consent page, whose form calls authorise and leads back to the app, while the
 * others get the match id at once. Routes for accounts take the user from caller and check access
 * with readable or ownMatches. The matches themselves are kept in matches.ts, and refuse ends a
 * request wherever it is called.
 */
import { Hono, type Context } from 'hono'
import { crypt } from '../../src/session/crypt.ts'
import { caller, forVisitors } from '../access.ts'
import { directory } from '../companies/companies.ts'
import type { Account } from '../records.ts'
import { fields, isMobile, isRecord, ok, paged, refuse, text, type Fields } from '../reply.ts'
import { hasShared, keyOf } from '../routers/finance.ts'
import { accounts } from '../seed/accounts.ts'
import {
  admittedOf,
  authorise,
  belongsTo,
  isUnpaid,
  kinds,
  matches,
  matchesOf,
  matchOf,
  pay,
  productsOf,
  reportOf,
  start,
  type Match,
} from './matches.ts'
import { answeredPage, consentPage, paidPage } from './pages.ts'
import { registrationOf } from './registration.ts'
import { reportPdf } from './reportPdf.ts'
import { supplemented, supplementFields } from './supplement.ts'

/** Which loans a company or a person gets. */
export const matching = new Hono()

/**
 * Since refuse doesn't return, whoever calls this has a match and needs no check for undefined.
 */
const found = (id: string) => matchOf(id) ?? refuse('0000000', '方案不存在')
const companyOf = (creditNo: string) => directory.find((company) => company.creditNo === creditNo)

/** An own record, or one whose owner has made a link to it. */
function readable(c: Context): Match {
  const { account_no } = caller(c)
  const match = found(c.req.param('id')!)
  // Either number can be the empty string that asker puts in for a missing party; these are
  // dropped so that hasShared is asked about real accounts.
  const owners = [match.account_no, match.share_account_no].filter(Boolean)
  // One of the two is enough: the match belongs to the caller, or one of its owners has shared
  // this very match.
  if (!belongsTo(match, account_no) && !owners.some((owner) => hasShared(owner, match.id)))
    refuse('4030000', '您没有权限查看该方案')
  return match
}

/** Lists are the caller's own, whichever account the request names. */
function ownMatches(c: Context): Match[] {
  const account = caller(c)
  const named = c.req.query('account_no')
  return named && named !== account.account_no ? refuse('4030000', '您没有权限查看') : matchesOf(account)
}

matching.get('/tax/api/type', (c) => {
  // The tabs count the whole list, so a filter chosen in the list route doesn't change their
  // numbers.
  const own = ownMatches(c)
  const tab = (name: string, type: number) => ({
    name,
    num: own.filter((match) => match.type === type).length,
  })
  return ok([
    { name: '全部', num: own.length },
    tab('银税互动', kinds.bankTax),
    tab('搜企业', kinds.register),
    tab('个人匹配', kinds.personal),
    tab('税务检测', kinds.taxRisk),
  ])
})

matching.get('/tax/api/list', (c) => {
  // Query values are strings, hence the comparison of type as a string; a missing or empty type
  // lets all kinds through.
  const query = c.req.query()
  const rows = ownMatches(c)
    .filter(
      ({ type, name }) => (!query.type || String(type) === query.type) && name.includes(text(query.name)),
    )
    .map((match) => {
      const { id, name, create_time, type, status, need_pay } = match
      // Rows are copied field by field, which keeps the bulky or personal info and infomat out of
      // the list.
      return { id, name, create_time, type, status, need_pay, match_finance_num: admittedOf(match) }
    })
  return paged(rows, query)
})

/**
 * Whether there is a report decides three things together: status 2 instead of 1, the content, and
 * the PDF links. In match_info the later entries win, so the status and the blank supplement
 * fields replace entries of the same name from the registration.
 */
function detail(match: Match) {
  const report = reportOf(match)
  const company = companyOf(match.creditNo)
  const pdf = report ? `/static/reports/${match.id}.pdf` : null
  // A register search may name a company that the directory lacks. There is no registration then,
  // and info falls back to what the match itself holds.
  const registration = match.type === kinds.register && company ? registrationOf(company) : undefined
  return ok({
    type: match.type,
    name: match.name,
    create_time: match.create_time,
    match_finance_num: admittedOf(match),
    match_info: {
      // The sample plan reads the register's fields here, the result page in `info`.
      ...(registration && { ...registration, industry: company!.industry, regCapital: company!.capital }),
      status: report ? 2 : 1,
      content_json: report ?? null,
      report_link: pdf,
      report_url: pdf,
      info: registration ? JSON.stringify(registration) : JSON.stringify(match.info),
      infomat: JSON.stringify(match.infomat),
      ...Object.fromEntries(supplementFields.map((field) => [field, ''])),
    },
  })
}

matching.get('/tax/api/match/info/:id', (c) => detail(readable(c)))
matching.get('/tax/api/match/product/:id', (c) => ok(productsOf(readable(c))))

/** Reports are for whoever was given the link; what persons say about themselves isn't. */
matching.get('/tax/api/match_nologin/info/:id', forVisitors, (c) => {
  // A match of another kind gets the same refusal as an unknown id, so the answer doesn't tell
  // that it exists.
  const match = found(c.req.param('id'))
  return match.type === kinds.bankTax || match.type === kinds.taxRisk
    ? detail(match)
    : refuse('0000000', '方案不存在')
})

matching.get('/tax/api/company/search/', forVisitors, (c) => {
  // The keyword is tested before the search because every name includes the empty string, and an
  // empty keyword would list the whole directory.
  const keyword = text(c.req.query('keyword'))
  return ok(
    directory
      .filter(({ name }) => keyword && name.includes(keyword))
      .map(({ name, creditNo }) => ({ name, creditNo })),
  )
})

/** The adviser whom a submission names; a visitor's belongs to nobody else. */
function adviser(body: Fields): Account | undefined {
  // An unknown number and that of a customer, whose prefix is member, both count as naming no
  // adviser.
  const account_no = text(body.share_account_no)
  return accounts.find((account) => account.account_no === account_no && account.login_prefix !== 'member')
}

/**
 * Every match needs an account or an adviser, or both. backTo relies on this when it looks up the
 * owner without a check. With an account, an unusable adviser is no error and is stored as ''.
 */
const asker = (body: Fields, account: Account | undefined) => {
  const share_account_no = adviser(body)?.account_no ?? ''
  if (!account && !share_account_no) refuse('4220000', '请通过客户经理分享的链接提交')
  return { account_no: account?.account_no ?? '', share_account_no }
}

/**
 * The directory's name goes before the typed one. A register search may go on with a typed name
 * alone and an empty creditNo; the other kinds need a known company. The mobile may be left out,
 * but must be valid if given.
 */
function companyMatch(type: Match['type'], body: Fields, account?: Account) {
  const company = companyOf(text(body.taxpayerId))
  const name = company?.name ?? text(body.company_name)
  if (type !== kinds.register && !company) refuse('4220000', '查无此公司')
  if (!name) refuse('4220000', '请输入企业名称')
  if (text(body.mobile) && !isMobile(body.mobile)) refuse('4220000', '请输入正确的手机号')
  return start({
    ...asker(body, account),
    type,
    name,
    creditNo: company?.creditNo ?? '',
    customer_name: text(body.customer_name),
    mobile: text(body.mobile),
  })
}

/**
 * The mobile inside info is required, and it also serves as the match's name when no name is
 * given. The credit of -1 lasts until supplemented replaces it with ''.
 */
function personalMatch(body: Fields, account?: Account) {
  const { info, infomat } = body
  if (!isRecord(info) || !isRecord(infomat) || !isMobile(info.mobile)) refuse('4220000', '请填写正确的手机号')
  return start({
    ...asker(body, account),
    type: kinds.personal,
    name: text(info.name) || text(info.mobile),
    mobile: text(info.mobile),
    info,
    // More can be said about the person later.
    infomat: { ...infomat, credit: -1 },
  })
}

const made = ({ id }: Match) => ok({ match_id: id })
/**
 * The address is absolute and takes its origin from the request, so it works on whichever host and
 * port the client used.
 */
const toAuthorise = (c: Context, { id }: Match) =>
  ok({ url: new URL(`/website/tax-authorisation/${id}`, c.req.url).href })

/** Everything can be asked for with and without an account. */
const submissions: [name: string, submit: (c: Context, body: Fields, account?: Account) => Response][] = [
  ['tax', (c, body, account) => toAuthorise(c, companyMatch(kinds.bankTax, body, account))],
  ['detection', (c, body, account) => toAuthorise(c, companyMatch(kinds.taxRisk, body, account))],
  ['business', (_, body, account) => made(companyMatch(kinds.register, body, account))],
  ['business/', (_, body, account) => made(companyMatch(kinds.register, body, account))],
  ['personal', (_, body, account) => made(personalMatch(body, account))],
]
// Each entry becomes two routes. The second passes no account, so asker then insists on an
// adviser.
for (const [name, submit] of submissions) {
  matching.post(`/tax/api/match/${name}`, async (c) => submit(c, await fields(c), caller(c)))
  matching.post(`/tax/api/match_nologin/${name}`, forVisitors, async (c) => submit(c, await fields(c)))
}

matching.post('/tax/api/personal/append/:id', async (c) => {
  const { account_no } = caller(c)
  const match = readable(c)
  // readable also admits those with a shared link; the second check keeps them from adding answers
  // to somebody else's match.
  if (match.type !== kinds.personal || !belongsTo(match, account_no)) refuse('1000000', '匹配失败')
  const { type, name, mobile, share_account_no } = match
  const answers = supplemented(match.info, match.infomat, await fields(c))
  // The old match isn't written to here. The merged answers go through start again with the same
  // adviser, and the client must go on with the id returned.
  return made(start({ type, name, mobile, account_no, share_account_no, ...answers }))
})

matching.post('/pay/api/tax/:id/qrcode_pay', (c) => {
  const match = readable(c)
  // Checked before an address is given out, so a match with nothing left to pay gets no code.
  if (!isUnpaid(match)) refuse('1000000', '该方案无需支付')
  return ok({ code_url: new URL(`/website/tax-payment/${match.id}`, c.req.url).href })
})

/** Stands for the payment service: whoever scans the code has paid. */
matching.get('/website/tax-payment/:id', forVisitors, (c) => {
  const match = found(c.req.param('id'))
  pay(match)
  return c.html(paidPage(match.need_pay, match.name))
})

matching.get('/website/tax-authorisation/:id', forVisitors, (c) =>
  c.html(consentPage(found(c.req.param('id')).name)),
)

matching.post('/website/tax-authorisation/:id', forVisitors, async (c) => {
  const match = found(c.req.param('id'))
  // Nothing but '1' is consent; '0' and a missing field are both a refusal. authorise is told in
  // either case.
  const agreed = (await c.req.parseBody()).agreed === '1'
  authorise(match, agreed)
  return c.html(answeredPage(agreed, backTo(match, agreed)))
})

/** Users find the match in their list; visitors are told on the page that they came from. */
function backTo(match: Match, agreed: boolean) {
  // The submitter comes first, the adviser stands in for a visitor. For example, account_no ''
  // with an adviser finds the adviser's account, whose prefix and store then go into the link.
  const owner = accounts.find(
    ({ account_no }) => account_no === (match.account_no || match.share_account_no),
  )!
  const { login_prefix: prefix, ffp_no, store_no } = owner
  // params is a JSON string inside the JSON, so it is encoded twice. A visitor's page gets
  // iscallback 1 after consent and an empty object after a refusal.
  const context = match.account_no
    ? { path: '/pages/match/index', params: '{}' }
    : { path: `/pages/match/tax?type=${match.type}`, params: JSON.stringify(agreed ? { iscallback: 1 } : {}) }
  return `/${keyOf(crypt.encrypt(JSON.stringify({ prefix, ffp_no, store_no, ...context })))}/`
}

matching.get('/static/reports/:file', forVisitors, async (c) => {
  // The name is compared with the known ids and never used as a path; the PDF is made anew for
  // each request. A match without a report gets the same 404 as an unknown name.
  const match = matches.find(({ id }) => `${id}.pdf` === c.req.param('file'))
  if (!match || !reportOf(match)) return c.text('Not Found', 404)
  return c.body(await reportPdf(match), 200, { 'content-type': 'application/pdf' })
})
