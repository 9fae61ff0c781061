/*
 * Cross-checks the sections that separate builders derive from one ledger: revenue, value-added
 * tax, invoice totals and closing cash must agree wherever they appear. The suite runs once for
 * each directory company whose taxpayer status is 一般纳税人. Every section is built once per company
 * in the describe callback, and the tests then only read those shared results. Nearly all
 * expectations compare one section with another, so the ledgers can change without new expected
 * numbers.
 */
import { describe, expect, test } from 'vitest'
import { directory, ledgerOf } from '../companies/companies.ts'
import { sum } from '../companies/figures.ts'
import { lastYear } from '../companies/ledger.ts'
import { buildBankTaxReport } from '../matching/bankTaxReport.ts'
import { financeChecks } from './financeChecks.ts'
import { statements } from './statements.ts'
import { taxChecks } from './taxChecks.ts'
import { buildTaxReport, comparisons } from './taxReport.ts'

/**
 * Keeps the order of the rows, so toEqual on two columns compares them year by year.
 */
const column = <Row extends object, Field extends keyof Row>(rows: Row[], field: Field) =>
  rows.map((row) => row[field])
/**
 * buildTaxReport leaves comparisons, finance and statements out for other taxpayers, and these
 * tests read all three.
 */
const general = directory.filter(({ taxpayer }) => taxpayer === '一般纳税人')

describe.each(general.map(({ name, creditNo }) => [name, creditNo]))(
  'the tax report of %s',
  (_, creditNo) => {
    // A describe body runs while tests are collected, so a builder that throws here stops the
    // company's whole suite, not one test.
    const ledger = ledgerOf(creditNo)!
    const finance = financeChecks(ledger).basic_index_analysis
    const taxes = taxChecks(ledger)
    const combined = comparisons(ledger)
    const report = buildTaxReport(ledger)
    const { analysis_balance_sheet: balance, analysis_income_statement: income, ...rest } = statements(ledger)

    // Lists over several years are compared whole; statements with a single amount are held
    // against the last row, the latest year. toBe allows no rounding difference.
    test('has one revenue, gross profit and expense, wherever they stand', () => {
      const margins = finance.gross_profit_margin_for_4y.info_list
      const declared = combined.analysis_of_tax_revenue_and_financial_invoice_revenue_for_4y.info_list
      expect(column(declared, 'operation_revenue')).toEqual(column(margins, 'operation_revenue'))
      expect(income.info_list.yysr!.amount).toBe(margins.at(-1)!.operation_revenue)
      expect(income.info_list.ml!.amount).toBe(margins.at(-1)!.annual_gross_profit)
      expect(rest.analysis_profitability.info_list.gross_margin_of_sales!.value).toBe(margins.at(-1)!.value)
      const vatRows = combined.analysis_vat_payable_to_gross_profit_ratio_for_4y.info_list
      expect(column(vatRows, 'annual_gross_profit')).toEqual(column(margins, 'annual_gross_profit'))

      const { glfy, xsfy, cwfy } = income.info_list
      expect(finance.period_expense_rate_for_4y.info_list.at(-1)!.ey_periex).toBe(
        glfy!.amount + xsfy!.amount + cwfy!.amount,
      )
      // The last value is taken as the latest period. Object.values puts integer-like keys in
      // ascending order and other keys in the order of insertion.
      const { detail } = finance.administrative_rate_for_4y
      expect(sum(column(Object.values(detail).at(-1)!, 'value'))).toBe(glfy!.amount)
    })

    test('has one value-added tax', () => {
      const years = taxes.vat_negative_rate_for_4y.info_list
      // This column is the reference that the other tax sections are held against.
      const payable = column(years, 'amount_of_vat_payable')
      // Narrows the union that taxChecks returns, and makes a ledger without these sections fail
      // instead of passing unchecked.
      if (!('consu_tax_constr_tax_for_4y' in taxes)) throw new Error('no full returns')
      expect(column(taxes.consu_tax_constr_tax_for_4y.info_list, 'fet_vat')).toEqual(payable)
      expect(column(taxes.analysis_of_additional_tax_rate_for_4y.info_list, 'fet_vat')).toEqual(payable)
      const gross = combined.analysis_vat_payable_to_gross_profit_ratio_for_4y.info_list
      expect(column(gross, 'amount_of_vat_payable')).toEqual(payable)
      const quarters = taxes.vat_negative_rate_quarter_for_4y.info_list
      // The last four quarters make up the latest year. One digit of precision tolerates a
      // difference below 0.05, which rounding each quarter may leave.
      expect(sum(column(quarters, 'amount_of_vat_payable').slice(-4))).toBeCloseTo(payable.at(-1)!, 1)
      const paid = Object.values(taxes.fet_ufbd_ey_tot_tax_cat_tax_paid_list_for_4y.at(-1)!)[0]!
      expect(paid.find(({ project_name }) => project_name === '增值税')!.tax_amt).toBe(payable.at(-1))
    })

    test('counts the same invoices everywhere', () => {
      const { base_info, rec_12m_sales_purchase, purchase_and_sale_two_outside_risk } =
        report.fp_analysis.compare_of_import_and_sales
      const invoiced = combined.analysis_of_tax_revenue_and_financial_invoice_revenue_for_4y.info_list.at(-1)!
      // The list spans more than one year, so only the months whose date starts with lastYear may
      // count towards that year's invoices.
      const months = base_info.las_36m_inv_tax_amt_list.filter(({ date_str }) =>
        date_str.startsWith(`${lastYear}`),
      )
      expect(sum(months.map(({ value }) => value[0]!))).toBe(invoiced.make_out_invoice_income)
      expect(sum(rec_12m_sales_purchase.info_list.map(({ cus }) => cus.amt))).toBe(
        invoiced.make_out_invoice_income,
      )
      const provinces = purchase_and_sale_two_outside_risk.las_12m_cus_val_inv_amt_exc_tax_prov_amt_rat_list
      expect(sum(column(provinces, 'fp_vldfp_amt'))).toBe(invoiced.make_out_invoice_income)
      // Rounded shares seldom add up to exactly 100; zero digits accept a sum less than 0.5 away.
      expect(sum(column(provinces, 'fp_vldfp_amt_rate') as number[])).toBeCloseTo(100, 0)
      const bank = buildBankTaxReport(ledger)
      expect(bank.invoice_info.fp_overview_info[2]!.money_count).toBe(invoiced.make_out_invoice_income)
      expect(bank.tax_info.tax_penalty).toEqual(report.business_info.tax_penalty)
    })

    test('has a balance sheet that balances, and the cash that it ends with', () => {
      for (const { situation } of report.declaration_of_main_data.balance_sheet_audit_for_4y)
        expect(situation).toBe('平衡')
      const cash = rest.analysis_of_cash_flow_statement.cash_info
      // Closing cash must equal hbzj on the balance sheet exactly, while opening cash plus the net
      // increase may miss it by less than 0.05.
      expect(cash.closing_cash_balance!.amount).toBe(balance.info_list.hbzj!.amount)
      expect(cash.opening_cash_balance!.amount + cash.net_increase_in_cash!.amount).toBeCloseTo(
        cash.closing_cash_balance!.amount,
        1,
      )
    })
  },
)
