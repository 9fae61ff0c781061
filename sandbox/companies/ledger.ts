/**
 * What is known about a company: each fact once. Reports and their PDFs are derived from it, so that their
 * parts agree with one another. Amounts are whole yuan without tax unless a field says otherwise.
 */
import { timeText } from '../store.ts'

const day = 24 * 3600_000
/**
 * The books end with this year, so that "the last twelve months" is the last year. They are closed in the middle
 * of the following January.
 */
export const lastYear = Number(timeText(new Date(Date.now() - 16 * day)).slice(0, 4)) - 1
export const closedOn = `${lastYear + 1}-01-16`

/** The companies' stories were written down in the January after 2024; what they tell moves on with the books. */
export const retold = <T>(stories: T): T =>
  JSON.parse(
    JSON.stringify(stories).replace(
      /\b20[12]\d(?=-\d\d-\d\d|年|〕)/g,
      (year) => `${Number(year) - 2024 + lastYear}`,
    ),
  ) as T

export interface Ledger {
  /** The day of the report that is made of it. */
  asof: string
  company: Company
  /** Oldest first; up to four, fewer when the company is younger. */
  years: Year[]
  /** Of all these years, oldest first. */
  invoices: Invoice[]
  partners: Partner[]
  returns: TaxReturn[]
  events: TaxEvents
  /** What is usual in the trade. */
  references: Record<Reference, number>
}

export interface Company {
  name: string
  creditNo: string
  industry: string
  kind: string
  taxpayer: '一般纳税人' | '小规模纳税人'
  state: string
  founded: string
  registry: string
  /** Registered and paid in, in 万元. */
  capital: number
  paidIn: number
  province: string
  address: string
  scope: string
  legalPerson: string
  phone: string
  isSmall: boolean
  isListed: boolean
  isHighTech: boolean
  hasInvestments: boolean
  employees: number
  insured: number
  /** Shares in percent, amounts in 万元. */
  shareholders: { name: string; rate: number; amount: number }[]
  changes: { date: string; item: string; before: string[]; after: string[] }[]
  /** Newest first. */
  creditLevels: { year: number; level: string }[]
}

/** Named lines that add up to an expense. */
export type Lines = Record<string, number>

export interface Quarter {
  revenue: number
  cost: number
  selling: Lines
  administrative: Lines
  financial: Lines
  payroll: number
  electricity: number
  vat: Vat
}

/** The value-added tax return of a quarter: sales by kind, and the tax itself. */
export interface Vat {
  taxable: number
  exempt: number
  simplified: number
  /** Part of the taxable sales for which no invoice was made out. */
  uninvoiced: number
  output: number
  input: number
  transferOut: number
  farmDeduction: number
  prepaid: number
  retained: number
  refund: number
}

export interface Year {
  year: number
  quarters: [Quarter, Quarter, Quarter, Quarter]
  nonOperating: { income: number; cost: number }
  impairment: number
  depreciation: number
  dividends: number
  /** At the end of the year. */
  closing: Balance
  cash: CashFlow
  incomeTax: IncomeTaxReturn
  otherTaxes: OtherTaxes
}

export interface Balance {
  cash: number
  receivables: number
  prepayments: number
  stock: number
  otherReceivables: number
  longInvestments: number
  fixedAssets: number
  construction: number
  shortLoans: number
  payables: number
  advances: number
  taxesPayable: number
  otherPayables: number
  longLoans: number
  paidIn: number
  undistributed: number
}

export interface CashFlow {
  sales: number
  otherReceived: number
  purchases: number
  payroll: number
  taxes: number
  otherPaid: number
  investing: number
  financing: number
  opening: number
}

export interface IncomeTaxReturn {
  declaredRevenue: number
  increase: number
  decrease: number
  /** Percent. */
  rate: number
  tax: number
}

export interface OtherTaxes {
  construction: number
  education: number
  localEducation: number
  stamp: number
  /** On the original value of the buildings. */
  property: number
  buildings: number
  landUse: number
  landRights: number
  vehicle: number
  vehicles: number
}

export interface Invoice {
  direction: 'sale' | 'purchase'
  date: string
  number: string
  partner: string
  product: string
  category: string
  /** Percent. */
  rate: number
  amount: number
  tax: number
  state: 'valid' | 'red' | 'void'
  mark?: 'ceiling' | 'agency' | 'sensitive' | 'prepaid card'
}

export interface Partner {
  name: string
  creditNo: string
  province: string
  founded: string
  insured: number
  kind: string
  state: string
  product: string
  category: string
  isRelated?: boolean
  inLowTaxArea?: boolean
  penalties?: { date: string; document: string; reason: string; result: string }[]
  taxPenalties?: { date: string; nature: string; fact: string; result: string }[]
  abnormalities?: { date: string; type: string; reason: string }[]
  /** In 万元. */
  arrears?: number
}

export interface TaxReturn {
  kind: 'statements' | 'vat' | 'income'
  year: number
  begin: string
  end: string
  filed: string
  state: '按期申报' | '逾期申报'
}

export interface TaxEvents {
  penalties: { date: string; state: string; info: string; fact: string }[]
  officePenalties: { date: string; document: string; reason: string; result: string }[]
  arrears: number
  pastArrears: { date: string; amount: number }[]
  lateFees: { date: string; amount: number }[]
}

/** Percent, unless the name says otherwise. */
export type Reference = 'grossMargin' | 'operatingMargin' | 'expenseRate' | 'vatBurden' | 'debtRatio'
