/*
 * Turns a match into a PDF. Tax risk matches go to the tax report's own writer, other types to the
 * bank report that is laid out here. That one is built from the match's ledger and handed to
 * writePdf as a title, a subtitle and sections of rows.
 */
import type { Ledger } from '../companies/ledger.ts'
import { writePdf } from '../pdf.ts'
import { taxReportPdf } from '../taxReport/taxReportPdf.ts'
import { buildBankTaxReport } from './bankTaxReport.ts'
import { kinds, ledgerFor, type Match } from './matches.ts'

/** The report's main figures on paper. */
export const reportPdf = (match: Match) =>
  (match.type === kinds.taxRisk ? taxReportPdf : bankTaxPdf)(ledgerFor(match)!)

/**
 * In the sections with a heading row, the first cell of a row is its label and the values after it
 * line up with the headings by position.
 */
function bankTaxPdf(ledger: Ledger) {
  const {
    company_basic_info: company,
    invoice_info: invoices,
    tax_info: taxes,
    near_3yr_financial_info: statements,
    product_match_info: products,
  } = buildBankTaxReport(ledger)
  // Nothing ties these headings to the figures but their order, so both overviews must list their
  // periods from the shortest to the longest.
  const periods = ['近3个月', '近6个月', '近12个月', '近24个月']
  // Without statements this is empty, and the financial section is dropped altogether instead of
  // showing labels without years.
  const financial = statements?.near_3yr_financial_info ?? []

  return writePdf(company.company_name, `企业分析详情 ${company.taxpayer_id}　报告生成时间 ${company.asof}`, [
    {
      title: '工商基本信息',
      rows: [
        ['成立日期', company.start_date],
        ['注册资本', company.register_capital],
        ['法定代表人', company.legal_name],
        ['行业', company.industry_type],
        ['注册地', company.register_address],
      ],
    },
    {
      title: '开票与纳税（元）',
      rows: [
        ['', ...periods],
        ['有效开票金额', ...invoices.fp_overview_info.map((period) => period.money_count)],
        ['有效开票张数', ...invoices.fp_overview_info.map((period) => period.quantity_count)],
        ['纳税金额', ...taxes.tax_overview.map((period) => period.vat_cit_tax_paid)],
      ],
    },
    ...(financial.length
      ? [
          {
            title: '财务报表（万元）',
            rows: [
              ['', ...financial.map(({ year }) => `${year}年`)],
              ['营业收入', ...financial.map(({ yysr }) => yysr)],
              ['净利润', ...financial.map(({ jlr }) => jlr)],
              ['资产合计', ...financial.map(({ zczj }) => zczj)],
              ['负债合计', ...financial.map(({ fzhj }) => fzhj)],
            ],
          },
        ]
      : []),
    {
      title: '产品匹配',
      rows: products.result.map(({ product_name, max_loan, judge_state, hint_words }) => [
        product_name,
        `最高${max_loan}万`,
        { 1: '符合', [-1]: '不符合' }[judge_state] ?? '未判断',
        hint_words.join('；'),
      ]),
    },
  ])
}
