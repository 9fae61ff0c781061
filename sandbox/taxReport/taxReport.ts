/** The report of a company's tax risks, as the app reads it. */
import {
  amountOf,
  cost,
  expenses,
  grossProfit,
  percent,
  profitBeforeTax,
  revenue,
  round,
  sum,
  vat,
} from '../companies/figures.ts'
import { lastYear, type Invoice, type Ledger, type Year } from '../companies/ledger.ts'
import { companyFacts, declarations } from './companyFacts.ts'
import { financeChecks } from './financeChecks.ts'
import { againstYearBefore, judged, ungraded } from './grades.ts'
import { invoiceChecks } from './invoiceChecks.ts'
import { provisions } from './provisions.ts'
import { statements } from './statements.ts'
import { taxChecks } from './taxChecks.ts'
import { grown, yearly } from './yearly.ts'

/** What is owed, and was once owed. */
function arrears({ events }: Ledger) {
  // Spread into the rows of both lists, so present and past arrears name the same tax.
  const vatOf = { project_name: '增值税', collection_items: '商业(13%)' }
  // Without present arrears the first section is ungraded with an empty list; otherwise its one
  // row covers the last quarter of lastYear, payable by 15 January after it. A past late fee is
  // placed in the third quarter of its own year: one dated in November 2023 gives 2023-07-01 to
  // 2023-09-30.
  return {
    tax_debt_info: events.arrears
      ? {
          ...judged('高风险', `企业当前欠税${events.arrears}元，请尽快缴纳。`),
          info_list: [
            {
              begin_date: `${lastYear}-10-01`,
              end_date: `${lastYear}-12-31`,
              ...vatOf,
              supplement_tax_amount: events.arrears,
              payment_limit_date: `${lastYear + 1}-01-15`,
              overdue_days: 1,
            },
          ],
        }
      : { ...ungraded, info_list: [] },
    historical_tax_arrears_information: {
      ...(events.lateFees.length
        ? judged('中风险', `企业历史上有${events.lateFees.length}次欠税，滞纳金已缴清。`)
        : ungraded),
      info_list: events.lateFees.map(({ date, amount }) => ({
        begin_date: `${date.slice(0, 4)}-07-01`,
        end_date: `${date.slice(0, 4)}-09-30`,
        ...vatOf,
        amount,
        payment_date: date,
      })),
    },
  }
}

/**
 * Sets invoices, tax returns and books beside one another. Grades look at the latest year alone or
 * against the one before, while the rows cover every year. The ledger needs at least one year,
 * ordered from oldest to newest.
 */
export function comparisons(ledger: Ledger) {
  const { invoices, years } = ledger
  const now = years.at(-1)!
  // Undefined when the ledger has a single year; the `before &&` guards below then hand undefined
  // on instead of computing a figure.
  const before = years.at(-2)
  // Only valid invoices count. The year is matched as a text prefix, so dates have to begin with
  // the four-digit year.
  const invoicesOf = (year: Year, direction: Invoice['direction']) =>
    invoices.filter(
      (one) => one.direction === direction && one.state === 'valid' && one.date.startsWith(`${year.year}`),
    )
  const invoiced = (year: Year) => amountOf(invoicesOf(year, 'sale'))
  // Sums the taxable sales of the quarterly returns, which may differ from both the book revenue
  // and the invoices.
  const declared = ({ quarters }: Year) => sum(quarters.map((quarter) => quarter.vat.taxable))
  // Positive when more was invoiced than declared: 1,000,000 invoiced and 900,000 declared leave
  // 100,000, graded 高风险. Zero or a negative result is graded 低风险.
  const undeclared = invoiced(now) - declared(now)
  // A ratio with four decimals, not a percentage: tax of 13,000 on a gross profit of 200,000 gives
  // 0.065.
  const burden = (year: Year) => round(vat(year) / grossProfit(year), 4)
  const power = ({ quarters }: Year) => sum(quarters.map(({ electricity }) => electricity))
  // Falls back to 0 where percent has no result, because grown and the year comparison work on
  // plain numbers.
  const powerRate = (year: Year) => percent(power(year), revenue(year)) ?? 0

  // Costs for which a supplier's invoice can be expected: wages and depreciation come off because
  // neither is bought from a supplier. Cost 800, expenses 200, payroll 150 and depreciation 50
  // leave 600 + 200 = 800.
  const outside = (year: Year) =>
    cost(year) + expenses(year) - sum(year.quarters.map(({ payroll }) => payroll)) - year.depreciation
  // Investing cash flow is negative when money is spent, so -300 counts as 300 bought; a net
  // inflow counts as 0.
  const bought = (year: Year) => Math.max(0, -year.cash.investing)
  // Net and tax stay apart because costs are compared without tax, while one row below shows the
  // total including it.
  const purchases = (year: Year) => {
    const own = invoicesOf(year, 'purchase')
    return { net: amountOf(own), tax: round(sum(own.map(({ tax }) => tax))) }
  }
  // With outside costs of 800, assets of 300 and purchase invoices of 1,000 net, 100 is unbilled,
  // which is graded 中风险. A surplus of invoices turns it negative; the row shows that as it is.
  const unbilled = (year: Year) => round(outside(year) + bought(year) - purchases(year).net)

  // Each section spreads its grade and hint first and adds its rows under info_list. That shared
  // shape lets the PDF collect risks without knowing the sections.
  return {
    analysis_of_tax_revenue_and_financial_invoice_revenue_for_4y: {
      ...(undeclared > 0
        ? judged(
            '高风险',
            `${now.year}年开票收入${invoiced(now)}元，增值税申报收入${declared(now)}元，少申报${undeclared}元，请核实并及时更正申报。`,
          )
        : judged('低风险', `${now.year}年各口径收入与开票金额相符。`)),
      info_list: yearly(ledger, (year) => ({
        operation_revenue: revenue(year),
        corporate_income_tax_declaration_income: year.incomeTax.declaredRevenue,
        vat_declaration_income: declared(year),
        make_out_invoice_income: invoiced(year),
      })),
    },
    tot_prof_cit_dec_for_4y: {
      ...judged('低风险', '申报的利润总额与利润表一致。'),
      info_list: years.map((year) => ({
        yr_qt_text: `${year.year}年`,
        fet_tot: profitBeforeTax(year),
        fet_cit_tot: profitBeforeTax(year),
        diff_amt: 0,
      })),
    },
    analysis_vat_payable_to_gross_profit_ratio_for_4y: {
      ...againstYearBefore(
        now.year,
        '增值税应纳税额与毛利的比值',
        burden(now),
        before && burden(before),
        'below',
      ),
      info_list: yearly(ledger, (year) => ({
        amount_of_vat_payable: round(vat(year)),
        annual_gross_profit: grossProfit(year),
        ratio: burden(year),
      })),
    },
    analysis_electricity_consumption_and_total_output_value_for_4y: {
      ...againstYearBefore(now.year, '电费占比', powerRate(now), before && powerRate(before), 'above'),
      info_list: yearly(ledger, (year, last) => ({
        electricity_amt: power(year),
        estimation_total_amt: revenue(year),
        electricity_amt_ratio: powerRate(year),
        electricity_amt_change_ratio: grown(powerRate, year, last),
      })),
    },
    analysis_of_estimated_costs_and_expenses_for_4y: {
      ...(unbilled(now) > 0
        ? judged('中风险', `${now.year}年测算有${unbilled(now)}元成本费用未取得发票，请及时补开。`)
        : judged('低风险', `${now.year}年成本费用均有发票支撑。`)),
      info_list: yearly(ledger, (year) => ({
        calculate_total_external_cost: outside(year),
        changes_in_purchased_assets: bought(year),
        input_invoice_including_tax: round(purchases(year).net + purchases(year).tax),
        input_tax_deduction: purchases(year).tax,
        estimation_tentative_estimate: unbilled(year),
      })),
    },
    comparative_analysis_of_procurement_and_sales_for_4y: {
      ...ungraded,
      info_list: yearly(ledger, (year) => ({
        sales_amount: declared(year),
        input_invoice_amount: purchases(year).net,
        ratio: percent(declared(year), purchases(year).net),
      })),
    },
  }
}

/**
 * Passes the same ledger to every builder and gives each result its own key. Only the sections
 * that need full statements depend on the kind of taxpayer.
 */
export function buildTaxReport(ledger: Ledger) {
  // Small-scale taxpayers file no full statements.
  const hasStatements = ledger.company.taxpayer === '一般纳税人'
  // Spreading false adds nothing, so for other taxpayers the comparisons, finance_analysis and
  // financial_statement are absent rather than empty. Code that reads them has to allow for that.
  return {
    business_info: companyFacts(ledger),
    declaration_of_main_data: declarations(ledger),
    fp_analysis: invoiceChecks(ledger),
    tax_risk_assessment: taxChecks(ledger),
    comprehensive_risk_assessment_of_fiscal_and_tax_invoices: {
      ...arrears(ledger),
      ...(hasStatements && comparisons(ledger)),
      legal_provisions_tip: provisions.arrears,
    },
    ...(hasStatements && {
      finance_analysis: financeChecks(ledger),
      financial_statement: statements(ledger),
    }),
  }
}
