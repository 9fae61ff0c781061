/** Figures of different sources beside each other, and taxes that the company owes. */
import { check, laws, type Column, type Section } from '../blocks'
import type { ChartName } from '../charts'

/**
 * The charts 6.1 to 6.3 spell out this path again on their own side. A change here moves only the
 * tables, grades and laws, so both places must change together.
 */
const combined = 'comprehensive_risk_assessment_of_fiscal_and_tax_invoices'

/**
 * The number is part of the title, so check gets none and adds no heading of its own. It yields
 * the reason, the grade if the report has one, the chart if named, then the table. The chart isn't
 * tied to the item: it finds its list by its name, which therefore has to belong to the same item.
 */
const compared = (
  title: string,
  item: string,
  why: string,
  columns: readonly Column[],
  chart?: ChartName,
): Section => ({
  title,
  icon: 'balance-list-o',
  blocks: check(`${combined}/${item}`, { why, chart, columns }),
})

/**
 * The first column of every comparison except 6.2, whose rows name their period in yr_qt_text.
 */
const year: Column = ['时间', 'year_text']

/**
 * The third entry of a column is added to the value as text: 5000 with "元" reads "5000元". The
 * order of columns is independent of the chart; 6.3 lists the VAT first but draws the gross profit
 * first.
 */
export const combinedSections: Section[] = [
  compared(
    '6.1 企业所得税、增值税申报收入与财务报表营业收入、销项发票金额对比分析',
    'analysis_of_tax_revenue_and_financial_invoice_revenue_for_4y',
    '本条判断依据各口径收入与开票额，企业开票金额一般与增值税应税收入保持一致，若增值税应税收入小于开票金额，可能存在少申报应税收入风险；企业所得税的收入总额一般按照利润表的营业收入填报，若两者不一致，需核实不一致的原因，存在所得税纳税申报少记收入的风险。',
    [
      year,
      ['利润表营业收入(元)', 'operation_revenue', '元'],
      ['企业所得税申报收入(元)', 'corporate_income_tax_declaration_income', '元'],
      ['增值税申报收入(元)', 'vat_declaration_income', '元'],
      ['开票收入(元)', 'make_out_invoice_income', '元'],
    ],
    '6.1',
  ),
  compared(
    '6.2 企业所得税利润总额与财务报表利润总额对比分析',
    'tot_prof_cit_dec_for_4y',
    '本条判断依据预缴申报表利润总额与利润表，若两者不一致，需核实不一致的原因，存在所得税少申报利润总额风险。',
    [
      ['时间', 'yr_qt_text'],
      ['利润表利润总额(元)', 'fet_tot', '元'],
      ['企业所得税申报利润总额(元)', 'fet_cit_tot', '元'],
      ['差异金额(元)', 'diff_amt', '元'],
    ],
    '6.2',
  ),
  compared(
    '6.3 增值税应纳税额与毛利比值分析（只适用一般纳税人）',
    'analysis_vat_payable_to_gross_profit_ratio_for_4y',
    '本条判断依据增值税应纳税额与毛利，若增值税应纳税额对毛利的比值下降幅度较大，可能存在企业少缴增值税的风险。',
    [
      year,
      ['增值税应纳税额(元)', 'amount_of_vat_payable', '元'],
      ['毛利额(元)', 'annual_gross_profit', '元'],
      ['增值税应纳税额与毛利额比值', 'ratio'],
    ],
    '6.3',
  ),
  compared(
    '6.4 耗用电费与总产值对比分析（适用于制造业企业）',
    'analysis_electricity_consumption_and_total_output_value_for_4y',
    '本条判断依据企业缴纳电费对全年产值的占比是否大幅上升，若单位成本的电费占比大幅上升，则企业可能存在账外经营销售的嫌疑。',
    [
      year,
      ['电费金额(元)', 'electricity_amt', '元'],
      ['测算企业总产值(元)', 'estimation_total_amt', '元'],
      ['电费对企业总产值的占比(%)', 'electricity_amt_ratio', '%'],
      ['电费对企业总产值的占比变动率(%)', 'electricity_amt_change_ratio', '%'],
    ],
  ),
  compared(
    '6.5 暂估(无票)成本费用分析',
    'analysis_of_estimated_costs_and_expenses_for_4y',
    '本条判断依据企业增加的资产或发生的成本费用是否有足够的发票支撑，若发票金额小于当年增加的资产以及成本费用，则企业可能存在暂估大额成本费用或者资产入账的情况。',
    [
      year,
      ['测算对外成本费用总额', 'calculate_total_external_cost', '元'],
      ['采购资产变动额', 'changes_in_purchased_assets', '元'],
      ['进项票含税总金额', 'input_invoice_including_tax', '元'],
      ['进项税抵扣金额', 'input_tax_deduction', '元'],
      ['测算暂估(无票)金额', 'estimation_tentative_estimate', '元'],
    ],
  ),
  compared(
    '6.6 增值税销售与进项发票对比分析',
    'comparative_analysis_of_procurement_and_sales_for_4y',
    '本条判断依据增值税全部销售额与进项发票金额，若销售采购比出现大幅波动，可能存在少申报销售收入或虚增采购的风险。',
    [
      year,
      ['增值税全部销售额(元)', 'sales_amount', '元'],
      ['进项发票金额(专票+普票)(元)', 'input_invoice_amount', '元'],
      ['销售采购比', 'ratio', '%'],
    ],
  ),
]

/**
 * Both tables of arrears start with these four columns and add their own behind them, three for
 * current debts and two for past ones.
 */
const owed: Column[] = [
  ['所属时期起', 'begin_date'],
  ['所属时期止', 'end_date'],
  ['征收项目', 'project_name'],
  ['税目', 'collection_items'],
]

/**
 * Neither section gives a reason or a chart, so check leaves a grade, where there is one, and the
 * table. The laws are read beside the items, not inside them, so both sections show the same
 * provisions, or none when that list is empty.
 */
export const arrearsSections: Section[] = [
  {
    title: '7.1 企业当前欠税信息',
    icon: 'warning-o',
    blocks: [
      ...check(`${combined}/tax_debt_info`, {
        columns: [
          ...owed,
          ['应补税额', 'supplement_tax_amount', '元'],
          ['缴款期限', 'payment_limit_date'],
          ['逾期天数', 'overdue_days'],
        ],
      }),
      laws(combined),
    ],
  },
  {
    title: '7.2 历史欠税信息',
    icon: 'clock-o',
    blocks: [
      ...check(`${combined}/historical_tax_arrears_information`, {
        columns: [...owed, ['滞纳金金额', 'amount', '元'], ['滞纳金缴纳时间', 'payment_date']],
      }),
      laws(combined),
    ],
  },
]
