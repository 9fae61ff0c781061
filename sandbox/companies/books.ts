/** Keeps four years of books from the few figures that tell one company from another. */
import {
  assets,
  equity,
  liabilities,
  linesTotal,
  monthName,
  netProfit,
  operatingCash,
  profitBeforeTax,
  revenue as revenueOf,
  split,
  sum,
  surcharges,
  vat,
} from './figures.ts'
import {
  closedOn,
  lastYear,
  type Balance,
  type Company,
  type Invoice,
  type Ledger,
  type Partner,
  type Quarter,
  type TaxEvents,
  type TaxReturn,
  type Year,
} from './ledger.ts'

/** One figure for each year, or the same for all. */
type Yearly = number | readonly number[]

/** Amounts are yuan, shares those of the year's revenue. */
export interface Plan {
  /**
   * Its paidIn is the exception to the unit: yearsOf multiplies it by 10,000 to get yuan.
   */
  company: Company
  /** Of the years up to the last one, oldest first. */
  revenue: readonly number[]
  /** Products sold, with their category. */
  sells: readonly (readonly [product: string, category: string])[]
  /**
   * Largest first, since invoicesOf gives the earlier partners the bigger shares. With an empty
   * list, no sales invoices are written.
   */
  customers: readonly Partner[]
  suppliers: readonly Partner[]
  /**
   * In percent, 13 when absent; the income tax rate below is in percent too, 5 when absent.
   */
  vatRate?: number
  incomeTaxRate?: number
  cost?: Yearly
  purchased?: Yearly
  /** Sales for which invoices were made out. More than all of them means undeclared income. */
  invoiced?: Yearly
  /** Original value. */
  buildings?: number
  /**
   * Unlike the shares above, dividends and taxIncrease are taken as amounts in yuan, 0 when
   * absent.
   */
  dividends?: Yearly
  taxIncrease?: Yearly
  nonOperating?: readonly { income: number; cost: number }[]
  /** Months of the last year, and before it, without any invoice. */
  idle?: readonly number[]
  events?: Partial<TaxEvents>
  /**
   * quarter runs from 1 to 4.
   */
  lateReturn?: { year: number; quarter: number }
}

const seasons = [0.22, 0.25, 0.24, 0.29] as const
/**
 * Weights from January to December that add up to 100; an idle month has its weight set to 0.
 */
const months = [9, 5, 8, 8, 9, 8, 7, 8, 9, 8, 10, 11] as const
/**
 * Keys and values of an object come in the same order, so the parts can be matched to their names
 * by position.
 */
const shareLines = (amount: number, names: Record<string, number>) => {
  const parts = split(amount, Object.values(names))
  return Object.fromEntries(Object.keys(names).map((name, place) => [name, parts[place]!]))
}

const selling = { 运输费: 35, 销售人员薪酬: 30, 广告费和业务宣传费: 25, 其他: 10 }
/**
 * Weights, not percentages: they add up to 100 here, but to 160 once a high-tech company's
 * research is added.
 */
const administrative = {
  管理人员薪酬: 46,
  折旧费: 14,
  办公费: 10,
  咨询顾问费: 9,
  业务招待费: 8,
  差旅费: 7,
  其他: 6,
}
/** High-tech companies have to develop something. */
const research = { 研发费用: 60 }
const financial = { 利息支出: 85, 手续费: 15 }

/** What a company of this size has and owes. Cash is what remains once all else is known. */
function balance(revenue: number, fixedAssets: number, paidIn: number, undistributed: number): Balance {
  // No balance keeps its share of the revenue from year to year.
  const share = (part: number) =>
    Math.round((revenue * part * (1 + 0.15 * Math.sin(revenue / 350_000 + part * 60))) / 100) * 100
  // share strays by up to 15% either way, but from a sine of its inputs, so the same plan gives
  // the same books each time.
  const closing = {
    cash: 0,
    receivables: share(0.18),
    prepayments: share(0.04),
    stock: share(0.12),
    otherReceivables: share(0.02),
    longInvestments: 0,
    fixedAssets,
    construction: 0,
    shortLoans: share(0.15),
    payables: share(0.1),
    advances: share(0.03),
    taxesPayable: share(0.01),
    otherPayables: share(0.025),
    longLoans: share(0.09),
    paidIn,
    undistributed,
  }
  // Cash has to be 0 in closing while this is worked out, or it would be counted among the assets
  // it is meant to complete.
  return { ...closing, cash: liabilities(closing) + equity(closing) - assets(closing) }
}

/**
 * Builds the years one after another, each opening with the balance the one before closed with.
 * That makes the order of the steps inside the loop binding: taxes before net profit, net profit
 * before the closing balance, and the balance before the cash flows.
 */
function yearsOf(plan: Plan): Year[] {
  const { company, revenue: revenues, vatRate = 13, incomeTaxRate = 5, buildings = 0 } = plan
  const small = company.taxpayer === '小规模纳税人'
  // A single number holds for all years and a list is read by position. The usual value steps in
  // only when nothing is given, so an explicit 0 stays 0.
  const at = (figure: Yearly | undefined, place: number, usual = 0) =>
    typeof figure === 'number' ? figure : (figure?.[place] ?? usual)

  const paidIn = company.paidIn * 10_000
  // Buildings stand at 77% of their original value and lose 3 points a year; equipment is put at
  // 8% of revenue. With buildings of 1,000,000, revenue of 5,000,000 and age 1, that is 740,000 +
  // 400,000 = 1,140,000.
  const property = (revenue: number, age: number) =>
    Math.round((buildings * (0.77 - 0.03 * age) + revenue * 0.08) / 100) * 100
  // An invented balance for the year before the first, at 90% of its revenue, because the first
  // year's cash flows need something to be compared with. revenue must therefore hold at least one
  // year.
  let before = balance(revenues[0]! * 0.9, property(revenues[0]! * 0.9, 0), paidIn, Math.round(paidIn * 0.24))

  return revenues.map((revenue, place) => {
    // Companies grow thriftier, and pay better.
    const age = revenues.length - 1 - place
    const purchased = Math.round((revenue * at(plan.purchased, place, 2 / 3)) / 100) * 100
    // With the usual 0.98, revenue of 5,000,000 leaves 100,000 without an invoice. A share above 1
    // would turn this negative, so it stops at 0 and the surplus shows only in the invoices.
    const uninvoiced = Math.max(0, Math.round((revenue * (1 - at(plan.invoiced, place, 0.98))) / 100) * 100)
    const seasonal = (share: number) => split(Math.round((revenue * share) / 100) * 100, seasons)
    // Here age is 0 in the last year and 3 in the first of four. Selling costs thus fall from 5.6%
    // of revenue to 5%, while administrative costs rise from 6.825% to 7.5%.
    const [sales, costs, sold, managed, financed] = [
      split(revenue, seasons),
      seasonal(at(plan.cost, place, 0.75)),
      seasonal(0.05 * (1 + 0.04 * age)),
      seasonal(0.075 * (1 - 0.03 * age)),
      seasonal(0.01 * (1 + 0.12 * age)),
    ]
    const [bought, unbilled, paid, power] = [
      split(purchased, seasons),
      split(uninvoiced, seasons),
      seasonal(0.12 * (1 - 0.02 * age)),
      seasonal(0.015 * (1 + 0.05 * age)),
    ]
    // Small-scale taxpayers can't deduct input VAT, so theirs is 0. The cast at the end is needed
    // because map returns a plain array type.
    const quarters = seasons.map<Quarter>((_, quarter) => ({
      revenue: sales[quarter]!,
      cost: costs[quarter]!,
      selling: shareLines(sold[quarter]!, selling),
      administrative: shareLines(managed[quarter]!, {
        ...administrative,
        ...(company.isHighTech && research),
      }),
      financial: shareLines(financed[quarter]!, financial),
      payroll: paid[quarter]!,
      electricity: power[quarter]!,
      vat: {
        taxable: sales[quarter]!,
        exempt: 0,
        simplified: 0,
        uninvoiced: unbilled[quarter]!,
        output: (sales[quarter]! * vatRate) / 100,
        input: small ? 0 : (bought[quarter]! * vatRate) / 100,
        transferOut: 0,
        farmDeduction: 0,
        prepaid: 0,
        retained: 0,
        refund: 0,
      },
    })) as Year['quarters']

    // The 3% on buildings is the same as their yearly loss in property, so the two cancel out in
    // the investing cash flow and only spending on equipment is left.
    const depreciation = Math.round((buildings * 0.03 + revenue * 0.01) / 100) * 100
    // The closing balance, the cash flows and several taxes are placeholders, because vat and
    // profitBeforeTax need a whole year to work from. The steps below replace them.
    const year: Year = {
      year: lastYear - revenues.length + 1 + place,
      quarters,
      nonOperating: plan.nonOperating?.[place] ?? { income: 0, cost: 0 },
      impairment: 0,
      depreciation,
      dividends: at(plan.dividends, place),
      closing: before,
      cash: {} as Year['cash'],
      incomeTax: {
        declaredRevenue: revenue,
        increase: at(plan.taxIncrease, place),
        decrease: 0,
        rate: 0,
        tax: 0,
      },
      otherTaxes: {
        construction: 0,
        education: 0,
        localEducation: 0,
        stamp: Math.round((revenue + purchased) * (1 + vatRate / 100) * 0.0003),
        property: Math.round(buildings * 0.7 * 0.012),
        buildings,
        landUse: 0,
        landRights: 0,
        vehicle: 0,
        vehicles: 0,
      },
    }
    // The three surcharges are 7%, 3% and 2% of the VAT due: 100,000 gives 7,000, 3,000 and 2,000.
    // They are written into the year before it goes to profitBeforeTax.
    const duty = vat(year)
    Object.assign(year.otherTaxes, {
      construction: Math.round(duty * 0.07),
      education: Math.round(duty * 0.03),
      localEducation: Math.round(duty * 0.02),
    })
    // A loss is taxed as 0. A profit of 400,000 with an increase of 20,000 is taxed at 5% on
    // 420,000, which is 21,000.
    const taxable = Math.max(0, profitBeforeTax(year) + year.incomeTax.increase)
    Object.assign(year.incomeTax, { rate: incomeTaxRate, tax: Math.round((taxable * incomeTaxRate) / 100) })

    // Profit that isn't paid out adds to what earlier years left. The age is place + 1 because the
    // invented opening balance used 0.
    const now = balance(
      revenue,
      property(revenue, place + 1),
      paidIn,
      before.undistributed + netProfit(year) - year.dividends,
    )
    // The change over the year, added up over the given items. It holds only as long as before is
    // still the previous balance.
    const grown = (...items: (keyof Balance)[]) => sum(items.map((item) => now[item] - before[item]))
    const interest = sum(quarters.map((quarter) => linesTotal(quarter.financial)))
    year.closing = now
    // Profit figures become cash by way of the balance: a rise in receivables is money not yet
    // received, a rise in payables money not yet paid. otherPaid has to start at 0, since
    // operatingCash is called with it below. With 900,000 from operations, 100,000 invested,
    // 200,000 paid out in financing and cash up by 150,000, it becomes 450,000.
    year.cash = {
      sales:
        revenue +
        sum(quarters.map((quarter) => quarter.vat.output)) -
        grown('receivables') +
        grown('advances'),
      otherReceived: year.nonOperating.income,
      purchases:
        purchased +
        sum(quarters.map((quarter) => quarter.vat.input)) -
        grown('payables') +
        grown('prepayments'),
      payroll: sum(quarters.map((quarter) => quarter.payroll)),
      taxes: duty + surcharges(year) + year.incomeTax.tax - grown('taxesPayable'),
      otherPaid: 0,
      investing: -(grown('fixedAssets') + depreciation),
      financing: grown('shortLoans', 'longLoans') - interest - year.dividends,
      opening: before.cash,
    }
    // All other payments are what the cash that is left doesn't account for.
    year.cash.otherPaid = operatingCash(year) + year.cash.investing + year.cash.financing - grown('cash')
    // Has to come last, as grown and the opening cash above still need the old balance.
    before = now
    return year
  })
}

/**
 * Looked up by product and for purchases only; a product not listed here gets no mark.
 */
const marks: Record<string, Invoice['mark']> = {
  咨询服务费: 'sensitive',
  预付卡: 'prepaid card',
  运输服务: 'agency',
}

function invoicesOf(plan: Plan, years: Year[]): Invoice[] {
  const { vatRate = 13, idle = [] } = plan
  const invoices: Invoice[] = []
  const write = (invoice: Omit<Invoice, 'number' | 'tax' | 'rate'>) => {
    // The counter is the length of the list, so numbers are unique and follow the order of
    // writing, not the dates.
    const number = `${invoice.date.slice(2, 4)}612000${String(invoices.length + 10_000_371).padStart(12, '0')}`
    // Prepaid cards are taxed when they are used.
    const rate = invoice.mark === 'prepaid card' ? 0 : vatRate
    // The rate is in percent, so rounding before the division by 100 leaves cents: 1,234.50 at 13
    // gives 16,048.5, then 16,049, then 160.49.
    invoices.push({ ...invoice, number, rate, tax: Math.round(invoice.amount * rate) / 100 })
  }
  // Months are counted from January of the last year, which is 0; the year before begins at -12.
  // The days passed in run from 3 to 23, so they exist in every month.
  const day = (month: number, of: number) => {
    const { year, month: inYear } = monthName(month)
    return `${year}-${String(inYear).padStart(2, '0')}-${String(of).padStart(2, '0')}`
  }

  for (const [place, year] of years.entries()) {
    // The fallbacks here and in the next line must equal those in yearsOf, or the invoices would
    // no longer agree with the books.
    const invoiced = typeof plan.invoiced === 'number' ? plan.invoiced : (plan.invoiced?.[place] ?? 0.98)
    const bought = typeof plan.purchased === 'number' ? plan.purchased : (plan.purchased?.[place] ?? 2 / 3)
    const amounts = {
      sale: Math.round((revenueOf(year) * invoiced) / 100) * 100,
      purchase: Math.round((revenueOf(year) * bought) / 100) * 100,
    }
    const first = (year.year - lastYear) * 12
    // An idle month is left out by its weight, while the amount to be split stays that of the
    // whole year. The other months carry it.
    const weights = months.map((weight, month) => (idle.includes(first + month) ? 0 : weight))
    for (const direction of ['sale', 'purchase'] as const) {
      const partners = direction === 'sale' ? plan.customers : plan.suppliers
      if (!partners.length) continue
      for (const [inYear, amount] of split(amounts[direction], weights).entries()) {
        const month = first + inYear
        if (!weights[inYear]) continue
        // The first partners are the largest. None buys the same each month, and the smaller ones not in all.
        const shares = partners.map((_, rank) =>
          rank > 3 && (month + 48 + rank * 5) % 7 < 2
            ? 0
            : (1 + 0.25 * Math.sin(month * 1.7 + rank * 2.3)) / (rank + 2.5),
        )
        for (const [rank, part] of split(amount, shares).entries()) {
          // Skips partners that buy nothing this month, which can happen from the fifth one on.
          if (!part) continue
          const partner = partners[rank]!
          // Sales go through the products in turn, whereas a supplier keeps to its own. Adding 48
          // keeps the index from turning negative, as months go down to -36 in four years of
          // books.
          const [product, category] =
            direction === 'sale'
              ? plan.sells[(month + 48 + rank) % plan.sells.length]!
              : [partner.product, partner.category]
          const invoice = {
            direction,
            date: day(month, 3 + ((rank * 5) % 25)),
            partner: partner.name,
            product,
            category,
          }
          // Sales to the second partner are marked in June and December. Without a mark the value
          // is false or undefined, and the spread below then adds no key.
          const mark = direction === 'purchase' ? marks[product] : rank === 1 && inYear % 6 === 5 && 'ceiling'
          // The red and void invoices that may follow come on top of this one and don't reduce it.
          // From a part of 80,000, the red one is 80,000 / 800 * 100 = 10,000, an eighth; the void
          // one is about a third.
          write({ ...invoice, amount: part, state: 'valid', ...(mark && { mark }) })
          if (direction === 'sale' && rank === 2 && inYear % 3 === 1)
            write({ ...invoice, amount: Math.round(part / 800) * 100, state: 'red' })
          if (direction === 'sale' && rank === 4 && inYear % 4 === 2)
            write({ ...invoice, amount: Math.round(part / 300) * 100, state: 'void' })
        }
      }
    }
  }
  // Dates are written year first with padded numbers, so comparing them as text puts them in order
  // of time.
  return invoices.sort((one, other) => one.date.localeCompare(other.date))
}

function returnsOf({ lateReturn }: Plan, years: Year[]): TaxReturn[] {
  return years.flatMap(({ year }) => {
    const whole = { year, begin: `${year}-01-01`, end: `${year}-12-31`, filed: `${year + 1}-01-14` }
    // The quarter gives its months by addition: for 2 they run from 04 to 06, and the return is
    // filed in 07, on the 12th or, when late, the 28th. The fourth quarter is handled apart, as
    // its filing month would come out as 13.
    const quarterly = [1, 2, 3, 4].map<TaxReturn>((quarter) => {
      const late = lateReturn?.year === year && lateReturn.quarter === quarter
      const month = (add: number) => String(quarter * 3 + add).padStart(2, '0')
      return {
        kind: 'vat',
        year,
        begin: `${year}-${month(-2)}-01`,
        end: `${year}-${month(0)}-${quarter === 1 || quarter === 4 ? 31 : 30}`,
        filed: quarter === 4 ? `${year + 1}-01-12` : `${year}-${month(1)}-${late ? 28 : 12}`,
        state: late ? '逾期申报' : '按期申报',
      }
    })
    return [
      { kind: 'statements', ...whole, state: '按期申报' },
      ...quarterly,
      { kind: 'income', ...whole, state: '按期申报' },
    ]
  })
}

/**
 * The years come first because invoices and returns are drawn from them. Events start out empty,
 * and those in the plan replace them key by key.
 */
export function keepBooks(plan: Plan): Ledger {
  const years = yearsOf(plan)
  return {
    asof: closedOn,
    company: plan.company,
    years,
    invoices: invoicesOf(plan, years),
    partners: [...plan.customers, ...plan.suppliers],
    returns: returnsOf(plan, years),
    events: { penalties: [], officePenalties: [], arrears: 0, pastArrears: [], lateFees: [], ...plan.events },
    references: { grossMargin: 24, operatingMargin: 9, expenseRate: 14, vatBurden: 3.5, debtRatio: 55 },
  }
}
