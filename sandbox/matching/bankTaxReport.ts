/** The report of a company's invoices and taxes, and of the loans that fit, as the app reads it. */
import {
  amountOf,
  assets,
  change,
  grossProfit,
  liabilities,
  monthName,
  monthOf,
  netProfit,
  operatingProfit,
  percent,
  recent,
  revenue,
  round,
  sum,
  taxPaid,
} from '../companies/figures.ts'
import type { Invoice, Ledger } from '../companies/ledger.ts'
import { companyLoans } from './companyLoans.ts'

/**
 * In months. Lists mapped over it keep this order, so index 2 is the last twelve months.
 */
const periods = [3, 6, 12, 24]
/**
 * Places count months from January of the last year in the books: that January is 0, its December
 * 11, and -24 is January two years before. Place 12 is the first month after the books.
 */
const last36Months = Array.from({ length: 36 }, (_, place) => place - 24)
const in10000 = (amount: number) => round(amount / 10_000)

/**
 * The ten partners with the largest amounts. Proportions are taken from the total of all invoices
 * passed in, so the ten needn't add up to 100%.
 */
function partnersByAmount(invoices: Invoice[], { partners }: Ledger) {
  return partners
    .map(({ name, isRelated = false }) => {
      const amount = amountOf(invoices.filter(({ partner }) => partner === name))
      return {
        name,
        is_related_party: isRelated,
        amount,
        amt_proportion: percent(amount, amountOf(invoices)),
      }
    })
    .filter(({ amount }) => amount)
    .sort((one, other) => other.amount - one.amount)
    .slice(0, 10)
}

/**
 * The books end with the last year, and all figures of periods with them. Invoices are written since as they were a
 * year before, up to the day of the report.
 */
const sinceThen = (invoices: Invoice[], asof: string) =>
  invoices
    .map((invoice) => ({
      ...invoice,
      date: `${Number(invoice.date.slice(0, 4)) + 1}${invoice.date.slice(4)}`,
    }))
    .filter(({ date }) => monthOf(date) >= 12 && date <= asof)

/**
 * Splits the sales by state; purchases serve the supplier table alone. Figures of periods stop in
 * December of the last year, while the totals and the latest date come from ever and reach the day
 * of the report.
 */
function invoiceInfo(ledger: Ledger) {
  const sales = ledger.invoices.filter(({ direction }) => direction === 'sale')
  const inState = (state: Invoice['state']) => sales.filter((invoice) => invoice.state === state)
  const [valid, red, cancelled] = [inState('valid'), inState('red'), inState('void')]
  // The later invoices go behind the older ones, because fp_max_billdt takes the last entry; this
  // relies on a ledger sorted by date. In a report of 20 August, last year's invoice of 18 August
  // appears again this year, one of 25 August doesn't.
  const ever = [...valid, ...sinceThen(valid, ledger.asof)]
  // Where the books begin: -24 with three years in them, 0 with one.
  const first = monthOf(`${ledger.years[0]!.year}-01-01`)

  // Sets the last months against a span of the same length that ends some months before. For 3
  // months against the year before, the earlier span starts at 12 - 12 - 3 = -3, so books of a
  // single year, with first = 0, give an empty object. For 24 months the yearly comparison goes
  // back 24, or the two spans would overlap.
  const compared = (months: number, before: number) => {
    // Nothing can be said against months that the books don't have.
    if (12 - before - months < first) return {}
    return { rate: change(amountOf(recent(valid, months)), amountOf(recent(valid, months, before))) }
  }
  // Returns a function of the months, ready for periods.map. The rate is the part of one state in
  // the sales of all states.
  const share = (some: Invoice[]) => (months: number) => ({
    money_count: amountOf(recent(some, months)),
    money_count_rate: percent(amountOf(recent(some, months)), amountOf(recent(sales, months))),
  })
  // Counts the months without a valid sale, limited to months that the books cover: with one year
  // of books and sales in 10 months, a period of 24 gives min(24, 12) - 10 = 2.
  const monthsWithout = (months: number) => {
    const invoiced = new Set(recent(valid, months).map(({ date }) => monthOf(date)))
    return { stop_inv_months: Math.min(months, 12 - first) - invoiced.size }
  }

  return {
    fp_min_billdt: sales[0]?.date,
    fp_max_billdt: ever.at(-1)?.date,
    fp_tot_amt: amountOf(ever),
    fp_tot_fpqty: ever.length,
    fp_overview_info: periods.map((months) => ({
      money_count: amountOf(recent(valid, months)),
      quantity_count: recent(valid, months).length,
    })),
    fp_yoy_info: periods.map((months) => compared(months, Math.max(12, months))),
    fp_mom_info: periods.map((months) => compared(months, months)),
    fp_red_ink_info: periods.map(share(red)),
    fp_void_info: periods.map(share(cancelled)),
    // Begins with the last month alone.
    fp_stop_info: [1, ...periods].map(monthsWithout),
    near_3years_invoice: last36Months.map((place) => {
      // A month before the books goes out without amounts, which tells it from a month in the
      // books without sales.
      const month = monthName(place)
      if (place < first) return month
      const of = (some: Invoice[]) => some.filter(({ date }) => monthOf(date) === place)
      return {
        ...month,
        money_count: amountOf(of(valid)),
        quantity_count: of(valid).length,
        invldfp_amt: amountOf(of(cancelled)),
        hcfp_amt: amountOf(of(red)),
      }
    }),
    top10_customer_info: partnersByAmount(recent(valid, 12), ledger),
    top10_supplier_info: partnersByAmount(
      recent(
        ledger.invoices.filter(({ direction }) => direction === 'purchase'),
        12,
      ),
      ledger,
    ),
  }
}

function taxInfo(ledger: Ledger) {
  const { company, events, years } = ledger
  // Has a first month but no upper end: 3 months begin at place 9, October, and dates after
  // December count as well.
  const within = (list: { date: string }[], months: number) =>
    list.filter(({ date }) => monthOf(date) >= 12 - months).length
  // Decides which of the two 24-month counters below holds the number; the other is 0.
  const general = company.taxpayer === '一般纳税人'
  // The taxes are added up backwards from December, places 11, 10 and 9 for 3 months. The arrears
  // don't depend on the period and are the same in each entry.
  const paidIn = (months: number) => {
    const paid = Array.from({ length: months }, (_, place) => taxPaid(ledger, 11 - place))
    const [vat, income] = [round(sum(paid.map((one) => one.vat))), sum(paid.map((one) => one.income))]
    return {
      vat_cit_tax_paid: round(vat + income),
      vat_tax_paid: vat,
      cit_tax_paid: income,
      tax_arr_amt: events.arrears,
    }
  }
  const lateFees = (months: number) => within(events.lateFees, months)

  return {
    nsrlx: company.taxpayer,
    credit_level: company.creditLevels[0]?.level,
    nsrztmc: '正常',
    tax_cur_ta_amt: events.arrears,
    cnt_of_hist_taxarrearcase: events.pastArrears.length,
    overdue_fine: events.lateFees,
    cnt_ovytd_list_of_taxillegalcase: events.penalties.length,
    tax_overview: periods.map(paidIn),
    las_3m_late_fee_times: lateFees(3),
    las_6m_late_fee_times: lateFees(6),
    las_12m_late_fee_times: lateFees(12),
    las_24m_late_fee_times_general_scale: general ? lateFees(24) : 0,
    las_24m_late_fee_times_small_scale: general ? 0 : lateFees(24),
    cnt_of_prev12mths_taxillegalcase: within(events.penalties, 12),
    cnt_of_prev24mths_taxillegalcase: within(events.penalties, 24),
    tax_penalty: events.penalties.map(({ date, state, info, fact }) => ({
      lian_date: date,
      status: state,
      info,
      detail: fact,
    })),
    near_3years_tax_amount: last36Months.map((place) => {
      const month = monthName(place)
      if (month.year < years[0]!.year) return month
      const { vat, income } = taxPaid(ledger, place)
      return { ...month, money_count: round(vat + income) }
    }),
  }
}

/**
 * Joins register data, invoices, taxes, yearly accounts and loan verdicts. The accounts come
 * newest year first; slice makes a copy, so reverse leaves the ledger's own order alone. For other
 * taxpayers the condition is false, and spreading false adds no key.
 */
export function buildBankTaxReport(ledger: Ledger) {
  const { company, years, asof } = ledger
  // The legal person may hold no shares; the rate is undefined then.
  const legalPerson = company.shareholders.find(({ name }) => name === company.legalPerson)
  return {
    company_basic_info: {
      company_name: company.name,
      taxpayer_id: company.creditNo,
      asof,
      start_date: company.founded,
      register_capital: `${company.capital}万元人民币`,
      nsrztmc: company.state,
      organization_type: company.kind,
      legal_name: company.legalPerson,
      sharepct_of_legalpers: legalPerson?.rate,
      industry_type: company.industry,
      register_address: company.address,
      collegues_num: company.employees,
      shares_ratio_list: company.shareholders.map(({ name, rate }) => ({
        shareholder_name: name,
        shares_rate: rate,
      })),
      legal_person_gd_change: company.changes.map(({ date, item, before, after }) => ({
        change_date: date,
        project_name: item,
        before_info: before,
        after_info: after,
      })),
    },
    invoice_info: invoiceInfo(ledger),
    tax_info: taxInfo(ledger),
    // Small-scale taxpayers file no full statements.
    ...(company.taxpayer === '一般纳税人' && {
      near_3yr_financial_info: {
        near_3yr_financial_info: years
          .slice(-3)
          .reverse()
          .map((year) => ({
            year: year.year,
            zczj: in10000(assets(year.closing)),
            fzhj: in10000(liabilities(year.closing)),
            alr: percent(liabilities(year.closing), assets(year.closing)),
            yysr: in10000(revenue(year)),
            yylr: in10000(operatingProfit(year)),
            gpm: percent(grossProfit(year), revenue(year)),
            jlr: in10000(netProfit(year)),
            npm: percent(netProfit(year), revenue(year)),
          })),
      },
    }),
    product_match_info: { result: companyLoans(ledger) },
  }
}
