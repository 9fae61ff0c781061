import { directory, ledgerOf } from '../companies/companies.ts'
import type { Ledger } from '../companies/ledger.ts'
import type { Account, Product } from '../records.ts'
import type { Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { randomKey, records, timeText } from '../store.ts'
import { buildTaxReport } from '../taxReport/taxReport.ts'
import { buildBankTaxReport } from './bankTaxReport.ts'
import { loansByRegister } from './companyLoans.ts'
import { personalLoans } from './personalLoans.ts'

/** Persons, companies by the public register, companies by their invoices and taxes, companies' tax risks. */
export const kinds = { personal: 0, register: 1, bankTax: 2, taxRisk: 3 } as const
type Kind = (typeof kinds)[keyof typeof kinds]

const states = { unauthorised: 0, matching: 1, refused: 2, unpaid: 3, done: 5 } as const

export interface Match {
  /** Long and random: whoever has it may read a tax report. */
  id: string
  type: Kind
  name: string
  creditNo: string
  /** Who asked; a visitor's match belongs to the adviser alone. */
  account_no: string
  share_account_no: string
  customer_name: string
  mobile: string
  create_time: string
  status: (typeof states)[keyof typeof states]
  need_pay: number
  /** What was said about a person: raw answers, and the same as texts. */
  info: Fields
  infomat: Fields
  /** The tax office's data hasn't come. */
  isWaiting?: boolean
  authorised?: number
}

/** Reports by kind of match. */
const reports: { [kind in Kind]?: (ledger: Ledger) => object } = {
  [kinds.bankTax]: buildBankTaxReport,
  [kinds.taxRisk]: buildTaxReport,
}
export function ledgerFor({ creditNo, create_time }: Match): Ledger | undefined {
  const ledger = ledgerOf(creditNo)
  return ledger && { ...ledger, asof: create_time.slice(0, 10) }
}
export function reportOf(match: Match) {
  const ledger = match.status === states.done && !match.isWaiting ? ledgerFor(match) : undefined
  return ledger && reports[match.type]?.(ledger)
}

/** In yuan. */
const prices: Record<Kind, number> = { 0: 0, 1: 0, 2: 99, 3: 0 }
const matchingMs = 1000

type Start = Pick<Match, 'type' | 'name' | 'account_no' | 'share_account_no'> & Partial<Match>

const begin = (fields: Start): Match => ({
  id: randomKey(24),
  creditNo: '',
  customer_name: '',
  mobile: '',
  create_time: timeText(),
  need_pay: prices[fields.type],
  // Only the tax office has to be asked for its data.
  status: fields.type === kinds.bankTax || fields.type === kinds.taxRisk ? states.unauthorised : states.done,
  info: {},
  infomat: {},
  ...fields,
})

export const matches = records<Match>(() => {
  const [machines, flowers, electronics, grain] = directory
  const accountOf = (username: string) =>
    accounts.find((account) => account.username === username)?.account_no ?? ''
  const [broker, manager] = [accountOf('broker'), accountOf('manager')]
  const seed = (hours: number, company: { name: string; creditNo?: string }, fields: Partial<Match>) =>
    begin({
      type: kinds.bankTax,
      account_no: broker,
      share_account_no: broker,
      create_time: timeText(new Date(Date.now() - hours * 3600_000)),
      status: states.done,
      name: company.name,
      creditNo: company.creditNo ?? '',
      ...fields,
    })
  const person = { name: '贾明辉', age: '36岁', mobile: '13909210036' }
  return [
    seed(3, machines!, {}),
    seed(5, grain!, { status: states.unpaid }),
    seed(21, machines!, { type: kinds.taxRisk }),
    seed(26, person, {
      type: kinds.personal,
      mobile: person.mobile,
      info: { ...person, age: '36', education: 2, career: 0, social: 1, fund: 1, house: 2 },
      infomat: {
        ...person,
        city: ['陕西省', '西安市'],
        education: '本科',
        career: '上班族',
        annual_income: '20-50万',
        social: '有',
        fund: '有',
        house: '有房，有贷款',
        credit: -1,
      },
    }),
    seed(30, electronics!, { type: kinds.register }),
    seed(49, electronics!, { isWaiting: true }),
    seed(52, flowers!, {}),
    seed(53, flowers!, { type: kinds.taxRisk }),
    seed(55, electronics!, { type: kinds.taxRisk, isWaiting: true }),
    seed(74, flowers!, { status: states.refused }),
    seed(98, grain!, { type: kinds.taxRisk, status: states.unauthorised }),
    seed(8, electronics!, { account_no: manager, share_account_no: manager }),
  ]
})

export function start(fields: Start): Match {
  const match = begin(fields)
  matches.push(match)
  return match
}

/** A match takes a moment, and what costs something waits for the payment. */
function settle(match: Match) {
  if (match.status === states.matching && Date.now() - match.authorised! >= matchingMs)
    match.status = match.need_pay ? states.unpaid : states.done
  return match
}

export const matchOf = (id: string) => {
  const match = matches.find((one) => one.id === id)
  return match && settle(match)
}

/** Newest first. A customer's match is also the adviser's. */
export const matchesOf = ({ account_no }: Account) =>
  matches
    .filter((match) => belongsTo(match, account_no))
    .map(settle)
    .sort((one, other) => other.create_time.localeCompare(one.create_time))

export const belongsTo = (match: Match, account_no: string) =>
  match.account_no === account_no || match.share_account_no === account_no

/** The company's answer on the tax office's page. Refused or accepted, it counts once. */
export function authorise(match: Match, agreed: boolean) {
  if (match.status !== states.unauthorised) return
  match.status = agreed ? states.matching : states.refused
  match.authorised = Date.now()
}

export const isUnpaid = (match: Match) => settle(match).status === states.unpaid
export function pay(match: Match) {
  if (isUnpaid(match)) match.status = states.done
}

export function productsOf(match: Match): Product[] {
  const company = directory.find(({ creditNo }) => creditNo === match.creditNo)
  return match.type === kinds.personal ? personalLoans(match.info) : loansByRegister(company)
}

/** How many products the match admits; a report has its own verdicts. */
export function admittedOf(match: Match): number {
  if (match.status !== states.done) return 0
  if (match.type === kinds.personal || match.type === kinds.register) return productsOf(match).length
  const report = reportOf(match) as Partial<ReturnType<typeof buildBankTaxReport>> | undefined
  return report?.product_match_info?.result.filter(({ judge_state }) => judge_state === 1).length ?? 0
}
