/*
 * Checks matching from the arithmetic of the report to the way of a match through the HTTP
 * interface. The first group builds the report directly from the first company's ledger; the other
 * tests call the sandbox's routes, with or without a token, and mostly read the outcome back
 * through list and detail. These two use different status numbers: an unpaid match is 3 in the
 * list and 1 in the detail. Several expected figures are tied to the seeded books and change with
 * them.
 */
import { describe, expect, it, vi } from 'vitest'
import { crypt } from '../../src/session/crypt.ts'
import { sum } from '../companies/figures.ts'
import { directory, ledgerOf } from '../companies/companies.ts'
import { lastYear } from '../companies/ledger.ts'
import { useSandbox } from '../testClient.ts'
import { buildBankTaxReport } from './bankTaxReport.ts'

const { address, call, signIn, tokenOf } = useSandbox()
const [machines] = directory
const company = { company_name: machines!.name, taxpayerId: machines!.creditNo }

interface Row {
  id: string
  name: string
  status: number
  match_finance_num: number
}
/**
 * Asks for 50 a page, so that a test finds its matches without paging.
 */
const list = async (token: string, query = '') =>
  (await call<Row[]>('GET', `/tax/api/list?per_page=50&${query}`, undefined, token)).data
/**
 * Without a token it takes the route for visitors.
 */
const detail = (id: string, token = '') => {
  const path = token ? 'match' : 'match_nologin'
  type Detail = {
    match_info: { status: number; report_link: string; content_json: object | null; infomat: string }
  }
  return call<Detail>('GET', `/tax/api/${path}/info/${id}`, undefined, token)
}
const answer = (url: string, agreed: 0 | 1) =>
  fetch(url, { method: 'POST', body: new URLSearchParams({ agreed: String(agreed) }) })

describe('the bank-tax report', () => {
  const report = buildBankTaxReport(ledgerOf(machines!.creditNo)!)

  it('says the same in its monthly and yearly tables', () => {
    const { fp_overview_info, near_3years_invoice } = report.invoice_info
    // Drops the first 24 of 36 months. What is left is the year that index 2 of the overview sums
    // up.
    const months = near_3years_invoice.slice(24) as { money_count: number }[]
    expect(sum(months.map(({ money_count }) => money_count))).toBe(fp_overview_info[2]!.money_count)
    expect(fp_overview_info[2]!.money_count).toBe(12_600_000)

    const { near_3years_tax_amount, tax_overview } = report.tax_info
    const taxes = near_3years_tax_amount.slice(24) as { money_count: number }[]
    // Close, not equal: the monthly figures are rounded one by one, the total after adding up.
    expect(sum(taxes.map(({ money_count }) => money_count))).toBeCloseTo(tax_overview[2]!.vat_cit_tax_paid)
    expect(tax_overview[2]).toMatchObject({ vat_tax_paid: 520_000, cit_tax_paid: 62_341 })
    expect(report.near_3yr_financial_info!.near_3yr_financial_info[0]).toMatchObject({ yysr: 1200, gpm: 25 })
  })

  it('knows invoices up to its own day', () => {
    // The ledger's invoice of 18 August is repeated a year later; those after the 20th aren't
    // there yet on this day.
    const [year, asof] = [lastYear + 1, `${lastYear + 1}-08-20`]
    const { invoice_info } = buildBankTaxReport({ ...ledgerOf(machines!.creditNo)!, asof })
    expect(invoice_info.fp_max_billdt).toBe(`${year}-08-18`)
    expect(invoice_info.fp_tot_amt).toBeGreaterThan(report.invoice_info.fp_tot_amt)
  })

  it('judges products by the books', () => {
    const verdicts = new Set(report.product_match_info.result.map(({ judge_state }) => judge_state))
    // Without a comparer, sort() goes by text, which puts -1 before -2.
    expect([...verdicts].sort()).toEqual([-1, -2, 1])
  })
})

it('leads a company from its consent over the payment to the report', async () => {
  const token = await tokenOf('broker')
  const { url } = (await call<{ url: string }>('POST', '/tax/api/match/tax', company, token)).data
  // The list is newest first, so the match just made stands before the seeded ones.
  const newest = async () => (await list(token, 'type=2'))[0]!
  const { id, status } = await newest()
  expect(status).toBe(0)
  expect(await (await fetch(url)).text()).toContain(machines!.name)

  // Only Date is faked, so the requests keep running on real timers. The clock stands still
  // meanwhile, which holds the match at 1 until the test moves it by 1000 ms, the very moment from
  // which a match settles.
  vi.useFakeTimers({ toFake: ['Date'] })
  await answer(url, 1)
  expect((await newest()).status).toBe(1)
  vi.setSystemTime(Date.now() + 1000)
  expect((await newest()).status).toBe(3)
  vi.useRealTimers()
  expect((await detail(id)).data.match_info).toMatchObject({
    status: 1,
    content_json: null,
    report_link: null,
  })
  // An answer counts once.
  await answer(url, 0)

  const pay = () => call<{ code_url: string }>('POST', `/pay/api/tax/${id}/qrcode_pay`, undefined, token)
  await fetch((await pay()).data.code_url)
  // Status 5 also shows that the refusal sent after the consent changed nothing. The 4 are the
  // loans with judge_state 1.
  expect(await newest()).toMatchObject({ status: 5, match_finance_num: 4 })
  expect((await pay()).code).toBe('1000000')

  const { match_info } = (await detail(id)).data
  expect(match_info.status).toBe(2)
  const pdf = await fetch(match_info.report_link)
  expect(pdf.headers.get('content-type')).toBe('application/pdf')
  // The file's title. Letters after the first are written in another way at times.
  const named = Buffer.from(machines!.name.slice(0, 4), 'utf16le').swap16()
  // The title is looked for as big-endian UTF-16, hence the swapped bytes; four characters make
  // eight of them.
  expect(Buffer.from(await pdf.arrayBuffer()).includes(named)).toBe(true)
})

it("puts a visitor's match into the adviser's list alone", async () => {
  const { account_no, token } = (await signIn('broker')).data
  const colleague = await tokenOf('broker2')
  const path = '/tax/api/match_nologin/business/'
  // Without an adviser to belong to, a visitor's match is turned down.
  expect((await call('POST', path, company)).code).toBe('4220000')
  const { match_id } = (await call('POST', path, { ...company, share_account_no: account_no })).data
  const holds = async (token: string) => (await list(token)).some(({ id }) => id === match_id)
  expect([await holds(token), await holds(colleague)]).toEqual([true, false])

  const open = async (token: string) => (await detail(String(match_id), token)).code
  // In this order: the adviser, the colleague, a visitor without a token.
  expect([await open(token), await open(colleague), await open('')]).toEqual([
    '2000000',
    '4030000',
    '0000000',
  ])

  // A link from somebody else opens nothing; the adviser's own does.
  const share = (token: string) => {
    // params is a JSON string within the JSON, so the id is stringified twice before it is
    // encrypted.
    const context = crypt.encrypt(JSON.stringify({ params: JSON.stringify({ id: match_id }) }))
    return call('POST', '/finance/api/set_url_token', { token: context }, token)
  }
  await share(colleague)
  expect(await open(colleague)).toBe('4030000')
  await share(token)
  expect(await open(colleague)).toBe('2000000')
})

it('makes a new record of a person with the answers that were missing', async () => {
  const token = await tokenOf('member')
  const person = { name: '', mobile: '13800000007' }
  const first = await call('POST', '/tax/api/match/personal', { info: person, infomat: person }, token)
  const id = String(first.data.match_id)
  expect(JSON.parse((await detail(id, token)).data.match_info.infomat)).toMatchObject({ credit: -1 })

  // Codes go in and texts come out: 158 is read back as 1年-2年（含）, 205 as 有车，无贷款. credit is -1 in
  // the first record and empty in the second.
  const given = { social_security: 158, accumulation_fund: '', car: 205, house: 0, credit: 124 }
  const second = await call('POST', `/tax/api/personal/append/${id}`, given, token)
  const { infomat } = (await detail(String(second.data.match_id), token)).data.match_info
  expect(JSON.parse(infomat)).toMatchObject({
    ...person,
    social_security: '1年-2年（含）',
    car: '有车，无贷款',
    house: '无房',
    white_account: '否',
    credit: '',
  })
  // The first record stays, and appending adds a second one.
  expect(await list(token)).toHaveLength(2)
})

it('answers for companies of the register only', async () => {
  const token = await tokenOf('broker')
  const unknown = { company_name: '不存在的公司', taxpayerId: '1' }
  expect((await call('POST', '/tax/api/match/tax', unknown, token)).message).toBe('查无此公司')
  expect((await fetch(address('/static/reports/unknown.pdf'))).status).toBe(404)
})

it('never runs what a visitor has entered as a name', async () => {
  const name = '<img src=x onerror="alert(1)">'
  const person = { info: { name, mobile: '13900000001' }, infomat: {}, share_account_no: 'A10001' }
  const { match_id } = (await call<{ match_id: string }>('POST', '/tax/api/match_nologin/personal', person))
    .data
  // Both pages print the name, and it has to arrive as text. The last check also means that
  // neither page can have an img element of its own.
  for (const page of ['tax-authorisation', 'tax-payment']) {
    const html = await (await fetch(address(`/website/${page}/${match_id}`))).text()
    expect(html).toContain('&lt;img src=x')
    expect(html).not.toContain('<img')
  }
})
