/*
 * Condenses the tax report into a PDF with three tables: company facts, main figures by year and a
 * list of risks. The facts and risks come from buildTaxReport, while the figures are computed
 * straight from the ledger's years. The risks are gathered by walking the whole report, so a new
 * graded section shows up without a change here.
 */
import {
  expenses,
  grossProfit,
  netProfit,
  operatingProfit,
  revenue,
  round,
  vat,
  type Figure,
} from '../companies/figures.ts'
import type { Ledger } from '../companies/ledger.ts'
import { writePdf } from '../pdf.ts'
import type { Judged } from './grades.ts'
import { buildTaxReport } from './taxReport.ts'

/**
 * Pairs each row label with a function of one year; the order here is the order of the printed
 * rows.
 */
const figures: [string, Figure][] = [
  ['营业收入', revenue],
  ['毛利', grossProfit],
  ['期间费用', expenses],
  ['营业利润', operatingProfit],
  ['净利润', netProfit],
  ['增值税应纳税额', vat],
  ['企业所得税应纳税额', ({ incomeTax }) => incomeTax.tax],
]

/** All that the report holds against the company. */
function risksIn(part: unknown): string[][] {
  // Ends the recursion at null, text and numbers; arrays go on, since Object.values walks their
  // items too.
  if (!part || typeof part !== 'object') return []
  const { risk_assess, hint } = part as Partial<Judged>
  const isRisk = hint && ['高风险', '中风险'].includes(risk_assess?.grade ?? '')
  // A part's own risk comes before those nested in it, and low or ungraded parts are still
  // searched. A 高风险 section yields one row, its grade and hint, followed by whatever its children
  // yield.
  return [...(isRisk ? [[risk_assess!.grade, hint]] : []), ...Object.values(part).flatMap(risksIn)]
}

/** The report's main figures on paper, and its risks. */
export function taxReportPdf(ledger: Ledger) {
  const report = buildTaxReport(ledger)
  const { company_name, taxpayer_id, report_generate_time, ...company } = report.business_info
  return writePdf(company_name, `税务检测报告 ${taxpayer_id}　报告生成时间 ${report_generate_time}`, [
    {
      title: '基本信息',
      rows: [
        ['所属行业', company.industry_type],
        ['成立日期', company.registered_date],
        ['法定代表人', company.legal_person_name],
        ['纳税信用等级', company.tax_credit_rating],
      ],
    },
    {
      title: '主要数据（元）',
      rows: [
        ['', ...ledger.years.map(({ year }) => `${year}年`)],
        ...figures.map(([name, figure]) => [name, ...ledger.years.map((year) => round(figure(year)))]),
      ],
    },
    { title: '风险提示', rows: [['风险等级', '说明'], ...risksIn(report)] },
  ])
}
