/** Figures that follow from a company's ledger. Whatever shows one takes it from here. */
import {
  lastYear,
  type Balance,
  type Invoice,
  type Ledger,
  type Lines,
  type Quarter,
  type Vat,
  type Year,
} from './ledger.ts'

export const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)
export const round = (value: number, digits = 2) => Math.round(value * 10 ** digits) / 10 ** digits
/** Percent with two decimals. There is none of nothing. */
export const percent = (part: number, whole: number) => (whole ? round((part / whole) * 100) : undefined)
/** How much a figure has changed, in percent. */
export const change = (now: number, before: number) => percent(now - before, Math.abs(before))

export const linesTotal = (lines: Lines) => sum(Object.values(lines))
/** What a year's books come to. */
export type Figure = (year: Year) => number

const overQuarters =
  (of: (quarter: Quarter) => number): Figure =>
  ({ quarters }) =>
    sum(quarters.map(of))

export const expensesOf = ({ selling, administrative, financial }: Quarter) =>
  linesTotal(selling) + linesTotal(administrative) + linesTotal(financial)

/** What the return comes to; more input than output is carried on, not paid. */
export const vatPayable = ({ output, input, transferOut }: Vat) => Math.max(0, output - input + transferOut)

export const revenue = overQuarters((quarter) => quarter.revenue)
export const cost = overQuarters((quarter) => quarter.cost)
export const expenses = overQuarters(expensesOf)
export const vat = overQuarters((quarter) => vatPayable(quarter.vat))
export const grossProfit = (year: Year) => revenue(year) - cost(year)

/** Taxes that count as expenses: all but value-added and income tax. */
export function surcharges({ otherTaxes: taxes }: Year) {
  return sum([
    taxes.construction,
    taxes.education,
    taxes.localEducation,
    taxes.stamp,
    taxes.property,
    taxes.landUse,
    taxes.vehicle,
  ])
}

export const operatingProfit = (year: Year) =>
  grossProfit(year) - expenses(year) - surcharges(year) - year.impairment
export const profitBeforeTax = (year: Year) =>
  operatingProfit(year) + year.nonOperating.income - year.nonOperating.cost
export const netProfit = (year: Year) => profitBeforeTax(year) - year.incomeTax.tax

export const currentLiabilities = (b: Balance) =>
  b.shortLoans + b.payables + b.advances + b.taxesPayable + b.otherPayables
export const liabilities = (b: Balance) => currentLiabilities(b) + b.longLoans
export const equity = (b: Balance) => b.paidIn + b.undistributed
export const assets = (b: Balance) =>
  sum([
    b.cash,
    b.receivables,
    b.prepayments,
    b.stock,
    b.otherReceivables,
    b.longInvestments,
    b.fixedAssets,
    b.construction,
  ])

export const operatingCash = ({ cash }: Year) =>
  cash.sales + cash.otherReceived - cash.purchases - cash.payroll - cash.taxes - cash.otherPaid
export const cashIncrease = (year: Year) => operatingCash(year) + year.cash.investing + year.cash.financing

/** Months are counted from the beginning of the books' last year: January is 0, the December before is -1. */
export const monthOf = (date: string) =>
  (Number(date.slice(0, 4)) - lastYear) * 12 + Number(date.slice(5, 7)) - 1
export const monthName = (month: number) => ({
  year: lastYear + Math.floor(month / 12),
  month: (((month % 12) + 12) % 12) + 1,
})

/** The invoices of some months, counted back from the end of the books. */
export function recent(invoices: Invoice[], months: number, before = 0) {
  const end = 12 - before
  return invoices.filter(({ date }) => monthOf(date) >= end - months && monthOf(date) < end)
}
export const amountOf = (invoices: Invoice[]) => sum(invoices.map(({ amount }) => amount))

/** What was paid in a month: value-added tax monthly, income tax with the first month of each quarter. */
export function taxPaid({ years }: Ledger, month: number) {
  const { year, month: inYear } = monthName(month)
  const books = years.find((one) => one.year === year)
  if (!books) return { vat: 0, income: 0 }
  const quarter = books.quarters[Math.floor((inYear - 1) / 3)]!
  const place = (inYear - 1) % 3
  return {
    vat: split(vatPayable(quarter.vat), [1, 1, 1], 1)[place]!,
    income: place ? 0 : split(books.incomeTax.tax, [1, 1, 1, 1], 1)[(inYear - 1) / 3]!,
  }
}

/** Parts of an amount by weight, which add up to it again. */
export function split(amount: number, weights: readonly number[], unit = 100): number[] {
  const whole = sum(weights)
  let [weight, given] = [0, 0]
  return weights.map((part, place) => {
    weight += part
    const upTo = place === weights.length - 1 ? amount : Math.round((amount * weight) / whole / unit) * unit
    const own = upTo - given
    given = upTo
    return own
  })
}
