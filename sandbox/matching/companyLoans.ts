/*
 * Judges the catalogue's company loans against a company's books. A product's category picks its
 * terms, which give the reasons against the loan and, for some, the sum that the amount is based
 * on. companyLoans turns both into a verdict and a range capped by the product's maximum, while
 * loansByRegister looks at the company's age alone. Products whose category has no entry in terms
 * are left out of both lists.
 */
import { amountOf, percent, recent, revenue, round, sum, taxPaid } from '../companies/figures.ts'
import { lastYear, type Company, type Ledger } from '../companies/ledger.ts'
import type { Product } from '../records.ts'
import { categoryNameOf, products } from '../seed/products.ts'

interface Terms {
  repayment: string[]
  /** What speaks against the loan. Undefined: the books alone can't tell. */
  refusals(ledger: Ledger): string[] | undefined
  /** What the amount follows from: this part of it, up to twice as much. */
  basis?(ledger: Ledger): number
}

/**
 * Counts calendar years, not days: a company founded in any month of lastYear is 1, one of the
 * year before is 2.
 */
const yearsOld = ({ founded }: Company) => lastYear + 1 - Number(founded.slice(0, 4))
const sales = ({ invoices }: Ledger, state = 'valid') =>
  recent(
    invoices.filter((invoice) => invoice.direction === 'sale' && invoice.state === state),
    12,
  )
const yearsTax = (ledger: Ledger) =>
  sum(Array.from({ length: 12 }, (_, month) => taxPaid(ledger, month)).map(({ vat, income }) => vat + income))
/**
 * Keeps every reason that applies, in the order given; an empty list means that nothing speaks
 * against the loan.
 */
const reasons = (...rules: [applies: boolean, reason: string][]) =>
  rules.filter(([applies]) => applies).map(([, reason]) => reason)

/** The kinds of loans that companies take, by the catalogue's categories. */
const terms: Record<string, Terms> = {
  税票贷款: {
    repayment: ['随借随还', '先息后本'],
    refusals: (ledger) =>
      reasons(
        [yearsOld(ledger.company) < 2, '企业成立未满2年'],
        [!['A', 'B', 'M'].includes(ledger.company.creditLevels[0]?.level ?? ''), '纳税信用等级需为A、B或M级'],
        [yearsTax(ledger) < 10_000, '近12个月纳税总额低于1万元'],
        [ledger.events.arrears > 0, '当前存在欠税'],
      ),
    basis: (ledger) => yearsTax(ledger) * 1.5,
  },
  发票贷款: {
    repayment: ['等额本息', '先息后本'],
    refusals: (ledger) =>
      reasons(
        [amountOf(sales(ledger)) < 1_000_000, '近12个月有效开票金额低于100万元'],
        [amountOf(sales(ledger, 'void')) > amountOf(sales(ledger)) * 0.1, '近12个月废票占比超过10%'],
      ),
    basis: (ledger) => amountOf(sales(ledger)) * 0.05,
  },
  经营贷款: {
    repayment: ['等额本息', '无还本续贷'],
    refusals(ledger) {
      const declared = revenue(ledger.years.at(-1)!)
      // 12,600,000 invoiced against 12,000,000 declared is a gap of 5, which refuses the loan. If
      // no percentage comes back, the gap counts as 0.
      const gap = percent(amountOf(sales(ledger)) - declared, declared) ?? 0
      return reasons(
        [yearsOld(ledger.company) < 3, '企业成立未满3年'],
        [gap > 3, `近12个月开票金额比申报收入高${gap}%，超过3%`],
      )
    },
    basis: (ledger) => revenue(ledger.years.at(-1)!) * 0.08,
  },
  房屋抵押: { repayment: ['先息后本'], refusals: () => undefined },
}

const termsOf = (product: Product): Terms | undefined => terms[categoryNameOf(product)]
/**
 * Reads the number at the start of the text and drops the unit behind it. A missing term gives
 * NaN.
 */
const termOf = ({ introduction }: Product, name: string) =>
  parseFloat(introduction.find((term) => term.name === name)?.value ?? '')

/** Every loan for companies, with what the books say about it. */
export const companyLoans = (ledger: Ledger) =>
  products.flatMap((product) => {
    const terms = termsOf(product)
    if (!terms) return []
    const refusals = terms.refusals(ledger)
    const most = termOf(product, '最高额度')
    // From yuan to units of 10,000, as the maximum is compared in. Taxes of 582,341 give a basis
    // of 873,511.5 and so 87; with a maximum of 100 the range is 87 to 100, since twice 87 goes
    // over it.
    const least = round((terms.basis?.(ledger) ?? 0) / 10_000, 0)
    // Undefined refusals give state -2 and a hint, reasons give -1, and an empty list gives 1. The
    // last case alone gets a range.
    return {
      product_no: product.product_no,
      product_logo: product.bank_logo,
      product_name: product.name,
      repay_method: terms.repayment,
      max_loan: most,
      repay_period: termOf(product, '贷款期限') * 12,
      interest_rate_type_name: '年化利率',
      interest_rate: termOf(product, '年化利率'),
      evaluate: refusals?.length === 0 ? [Math.min(least, most), Math.min(least * 2, most)] : [],
      hint_words: refusals ?? ['需补充抵押物资料后判断'],
      judge_state: !refusals ? -2 : refusals.length ? -1 : 1,
    }
  })

/** The register alone tells how long a company is there, no more. */
export const loansByRegister = (company: Company | undefined) =>
  products.filter((product) => !!termsOf(product) && (!company || yearsOld(company) >= 2))
