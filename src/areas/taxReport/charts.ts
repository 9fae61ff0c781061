/** The report's charts: what each draws, and how the charts of a kind look. */
import type { EChartsCoreOption } from 'echarts/core'
import { reportRows, shown, valueAt } from '@/ui/report/reportValue'

/** Series and segments take these in turn. */
const palette = [
  '#1890FF',
  '#91CB74',
  '#FAC858',
  '#EE6666',
  '#73C0DE',
  '#3CA272',
  '#FC8452',
  '#9A60B4',
  '#EA7CCC',
]
/**
 * Places beyond the palette start over: it has nine colours, so place 8 gives the last one, place
 * 9 the first again and place 10 the second. The ring chart uses the same palette in the order of
 * its rows, so a legend coloured by this function must keep that order too.
 */
export const colourOf = (place: number) => palette[place % palette.length]!

/**
 * Values are matched to categories by position alone, so each series must be as long as the
 * categories and in the same order.
 */
interface Figures {
  categories: unknown[]
  series: { name: string; values: unknown[] }[]
}

/**
 * How a chart is drawn, apart from its figures. Everything but the kind may be left out; optionOf
 * then passes undefined on or takes its plainer setting. An area is a line series with a fill
 * below it.
 */
interface Look {
  kind: 'column' | 'line' | 'area'
  height?: number
  /** Answers a touch with the figures at that place. */
  touch?: boolean
  unit?: string
  axis?: string
  /** Long names of categories. */
  turned?: boolean
  /** The figures stand beside their points. */
  labelled?: boolean
  /**
   * Fixed ends for the value axis. An end that isn't given is chosen by ECharts from the data.
   */
  scale?: { min?: number; max?: number }
  /**
   * Replaces the whole palette by one blue at a fifth of its strength, so it suits charts with a
   * single series.
   */
  faint?: boolean
}

/** What stands for a missing value: 0, 0 unless another empty value is there, or nothing. */
const fillings = {
  // An empty string shows the difference: "zero" turns it into 0, while "nothing" and "none" hand
  // it on. Null becomes 0 in the first two. Under "none" it stays null, and optionOf later writes
  // "-", which ECharts takes as no data, so a line has a gap there instead of dropping to 0.
  zero: (value: unknown) => value || 0,
  nothing: (value: unknown) => value ?? 0,
  none: (value: unknown) => value,
}

/**
 * Where the figures come from: a path to a list in the report, then the field for the axis and one
 * field per series, read from each entry of that list.
 */
interface Rows {
  rows: string
  category: string
  series: readonly (readonly [name: string, field: string])[]
  missing?: keyof typeof fillings
}

/**
 * The axis follows the order of the report's list; nothing is sorted or merged here, so two
 * entries of the same year give two places. An empty list gives empty categories and series that
 * keep their names but hold no values.
 */
function figuresOf(report: object, { rows, category, series, missing = 'zero' }: Rows): Figures {
  const found = reportRows(report, rows)
  return {
    categories: found.map((row) => row[category]),
    series: series.map(([name, field]) => ({
      name,
      values: found.map((row) => fillings[missing](row[field])),
    })),
  }
}

/**
 * The beginnings of paths from the root of the report. Each entry below adds its item and
 * "/info_list".
 */
const basics = 'finance_analysis/basic_index_analysis'
const income = 'finance_analysis/hidden_income_index_analysis'
const costs = 'finance_analysis/virtual_cost_index_analysis'
const taxes = 'tax_risk_assessment'
const combined = 'comprehensive_risk_assessment_of_fiscal_and_tax_invoices'

/**
 * These presets are spread first in an entry, so that whatever the entry states itself wins: 4.1.1
 * takes the height 300 from here and replaces it by 200. A key written before the spread would be
 * overwritten instead.
 */
const area = { kind: 'area', height: 300, touch: true } as const
/**
 * Labels need more room, so optionOf raises the gap under the unit from 12 to 22 and keeps space
 * at both ends of the axis for these charts.
 */
const rates = { ...area, unit: '(%)', labelled: true } as const
const amounts = { ...area, unit: '(元)' } as const
/**
 * There is no touch here, so charts built on this have silent series and no tooltip. 6.1 takes the
 * rest but turns the line into columns.
 */
const yearly = { kind: 'line', axis: '年度', unit: '金额(元)', scale: { min: 0 } } as const
/**
 * Shared by the yearly and the quarterly VAT chart, which differ in their list, their category
 * field, their height and the turned names.
 */
const vatSeries = [
  ['应纳税', 'amount_of_vat_payable'],
  ['全部销售', 'vat_declaration_income'],
  ['应税销售', 'vat_declaration_income_real'],
  ['已交税', 'paid_value'],
] as const

/**
 * The key is also what the user reads, as chartOf puts it into the label: "6.1" becomes "图表 6.1".
 * With "satisfies" each entry is checked against Look and Rows while the keys stay literal, and
 * ChartName is made from those keys.
 */
const charts = {
  '3.2.2': {
    kind: 'line',
    height: 400,
    touch: true,
    turned: true,
    rows: 'fp_analysis/risk_of_false_invoicing/fp_analysis_info/info_list',
    category: 'date_str',
    series: [
      ['有效金额', 'inv_amt_exc_tax'],
      ['红冲金额', 'red_ink_inv_amt_exc_tax'],
      ['作废金额', 'void_inv_amt_exc_tax'],
      ['顶额开票金额', 'top_inv_amt_exc_tax'],
    ],
    missing: 'none',
  },
  '4.1.1': {
    ...rates,
    height: 200,
    axis: '年',
    scale: { min: 0, max: 100 },
    rows: `${basics}/gross_profit_margin_for_4y/info_list`,
    category: 'year',
    series: [['毛利率', 'value']],
  },
  '4.1.2': {
    ...rates,
    rows: `${basics}/operating_profit_ratio_for_4y/info_list`,
    category: 'year',
    series: [['营业利润', 'value']],
  },
  '4.1.3': {
    ...rates,
    rows: `${basics}/period_expense_rate_for_4y/info_list`,
    category: 'year',
    series: [['期间费用率', 'ey_per_exp_rate']],
  },
  '4.1.4': {
    ...rates,
    rows: `${basics}/financial_expense_ratio_for_4y/info_list`,
    category: 'year',
    series: [['财务费用率', 'value']],
  },
  '4.1.5': {
    ...rates,
    rows: `${basics}/administrative_rate_for_4y/info_list`,
    category: 'year',
    series: [['管理费用率', 'value']],
  },
  '4.1.6': {
    ...rates,
    rows: `${basics}/ratio_of_expenses_to_sales_for_4y/info_list`,
    category: 'year',
    series: [['销售费用率', 'value']],
  },
  '4.1.17': {
    ...amounts,
    rows: `${basics}/und_prof_financed_amt_for_4y/info_list`,
    category: 'year',
    series: [['未分配利润期末余额', 'und_prof']],
  },
  '4.2.1': {
    ...amounts,
    rows: `${income}/analysis_of_changes_in_other_receivables_for_4y/info_list`,
    category: 'year',
    series: [['其他应收款', 'other_receivables']],
  },
  '4.2.2': {
    ...amounts,
    rows: `${income}/analysis_of_other_payable_changes_for_4y/info_list`,
    category: 'year',
    series: [['其他应付款', 'other_payables']],
  },
  '4.2.3': {
    ...amounts,
    rows: `${income}/change_info_inventory_balance_and_prepaid_accounts_balance_for_4y/info_list`,
    category: 'year',
    series: [
      ['存货', 'inventory'],
      ['预收账款', 'unearned_revenue'],
    ],
  },
  '4.3.4': {
    ...amounts,
    rows: `${costs}/oper_ex_of_oper_ass_for_4y/info_list`,
    category: 'year',
    series: [
      ['成本费用金额', 'cost_amt'],
      ['净经营资产净额', 'operating_assets_amt'],
      ['成本费用季度平均值', 'cost_avg'],
    ],
  },
  '5.2.2': {
    ...amounts,
    height: 200,
    rows: `${taxes}/vat_negative_rate_for_4y/info_list`,
    category: 'year',
    series: vatSeries,
  },
  '5.2.3': {
    ...amounts,
    height: 400,
    turned: true,
    rows: `${taxes}/vat_negative_rate_quarter_for_4y/info_list`,
    category: 'yr_qt_text',
    series: vatSeries,
  },
  '5.2.6': {
    ...area,
    height: 400,
    unit: '金额（元）',
    scale: { min: 0 },
    rows: `${taxes}/tax_credit_for_4y/info_list`,
    category: 'year_text',
    series: [
      ['应税销售收入', 'fet_vat_sal'],
      ['销项税额', 'fet_vat_out'],
      ['进项税额', 'fet_vat_in'],
      ['进项留抵税退回金额', 'fet_vat_refund'],
    ],
    missing: 'none',
  },
  '5.5.1': {
    ...amounts,
    height: 200,
    rows: `${taxes}/analysis_of_stamp_duty_changes_for_4y/info_list`,
    category: 'year',
    series: [
      ['印花税', 'stamp_tax'],
      ['营业收入', 'operation_revenue'],
    ],
  },
  '5.7.1': {
    ...amounts,
    height: 200,
    rows: `${taxes}/analysis_of_property_tax_changes_for_4y/info_list`,
    category: 'year',
    series: [
      ['房产税值', 'value'],
      ['房产原值', 'his_proe'],
    ],
  },
  '6.1': {
    ...yearly,
    kind: 'column',
    rows: `${combined}/analysis_of_tax_revenue_and_financial_invoice_revenue_for_4y/info_list`,
    category: 'year_text',
    series: [
      ['利润表营业收入', 'operation_revenue'],
      ['企业所得税申报收入', 'corporate_income_tax_declaration_income'],
      ['增值税申报收入', 'vat_declaration_income'],
      ['开票收入', 'make_out_invoice_income'],
    ],
    missing: 'none',
  },
  '6.2': {
    kind: 'line',
    turned: true,
    rows: `${combined}/tot_prof_cit_dec_for_4y/info_list`,
    category: 'yr_qt_text',
    series: [
      ['利润表利润总额', 'fet_tot'],
      ['企业所得税申报利润总额', 'fet_cit_tot'],
    ],
    missing: 'nothing',
  },
  '6.3': {
    ...yearly,
    rows: `${combined}/analysis_vat_payable_to_gross_profit_ratio_for_4y/info_list`,
    category: 'year_text',
    series: [
      ['毛利额', 'annual_gross_profit'],
      ['增值税应纳税额', 'amount_of_vat_payable'],
    ],
    missing: 'none',
  },
} satisfies Record<string, Look & Rows>

/** Ratios of one section, drawn beside each other in this order. */
const ratios = {
  '9.1': {
    at: 'financial_statement/analysis_profitability/info_list',
    columns: [
      ['销售毛利率', 'gross_margin_of_sales'],
      ['销售净利率', 'net_profit_rate_of_sales'],
      ['主营业务利润率', 'business_profit_margin'],
      ['成本费用利润率', 'cost_profit_margin'],
      ['资本金利润率', 'net_income_to_equity_ratio'],
      ['资产净利率', 'net_asset_interest_rate'],
      ['净资产净利率', 'net_asset_net_interest_rate'],
    ],
  },
  '9.2': {
    at: 'financial_statement/analysis_solvency/info_list',
    columns: [
      ['流动比率', 'current_ratio'],
      ['速动比率', 'quick_ratio'],
      ['现金比率', 'cash_ratio'],
      ['现金流量比率', 'cash_flow_ratio'],
      ['资产负债率', 'asset_liability_ratio'],
      ['产权比率', 'equity_ratio'],
      ['现金流量利息保障倍数', 'cash_flow_interest_coverage'],
      ['经营现金流量债务比', 'operating_cash_flow_debt_ratio'],
      ['净营运资本', 'net_working_capital'],
    ],
  },
  '9.3': {
    at: 'financial_statement/analysis_operation_capacity/info_list',
    columns: [
      ['总资产周转率', 'total_assets_turnover_ratio'],
      ['流动资产周转率', 'current_assets_turnover_ratio'],
      ['固定资产周转率', 'fixed_asset_turnover_ratio'],
      ['非流动资产周转率', 'not_current_assets_turnover_ratio'],
      ['应收账款周转率', 'accounts_receivable_turnover_ratio'],
      ['存货周转率', 'inventory_turnover_ratio'],
    ],
  },
} as const

/**
 * The last two names have no entry in either table, because chartOf builds them in branches of
 * their own. Another such name needs its branch as well, or the lookup at the end of chartOf no
 * longer compiles.
 */
export type ChartName = keyof typeof charts | keyof typeof ratios | '1.2' | '3.1.2'

/** From at least -100 to 100, and to whole hundreds beyond. */
export function ratioScale(values: unknown[]) {
  // Undefined and text that isn't a number turn into NaN and leave at the last filter. A single
  // NaN let through would make both ends of the scale NaN.
  const known = values
    .filter((value) => value !== null && value !== '')
    .map(Number)
    .filter(Number.isFinite)
  // With 250 and -130 the lower end is 100 * floor(-1.3) = -200 and the upper end 100 * ceil(2.5)
  // = 300. With no usable values the two constants alone give -100 to 100.
  return {
    min: 100 * Math.floor(Math.min(-100, ...known) / 100),
    max: 100 * Math.ceil(Math.max(100, ...known) / 100),
  }
}

/**
 * The scale is taken from all entries of the record, the bars only from the listed columns. So an
 * entry that isn't drawn can still widen the axis: one of 420 takes the upper end to 500.
 */
function ratioFigures(report: object, { at, columns }: (typeof ratios)[keyof typeof ratios]) {
  const entries = Object.values(valueAt(report, at) ?? {}) as ({ value?: unknown } | null)[]
  // The bars follow the order of the columns, not that of the record, and a ratio that is null or
  // absent stands at 0 so that its name keeps its place.
  const figures: Figures = {
    categories: columns.map(([label]) => label),
    series: [
      { name: '分析值', values: columns.map(([, key]) => valueAt(report, `${at}/${key}/value`) ?? 0) },
    ],
  }
  // An entry may itself be null; it is passed on as null and left out of the scale.
  return { figures, scale: ratioScale(entries.map((entry) => entry?.value ?? null)) }
}

/** The tax on sales and purchases at each rate, cut at two decimals. */
export function taxByRate(report: object): Figures {
  const rows = reportRows(report, 'fp_analysis/compare_of_import_and_sales/rec_12m_sales_purchase/info_list')
  // The rate is a percentage, so one division by 100 serves both the percent and the two decimals.
  // An amount of 1234.56 at 13 gives 16049.28, cut to 16049, then 160.49. Cutting goes towards
  // zero, so a negative amount gives -160.49. Dividing before the cut would leave whole units
  // only. A side without an amount counts as 0.
  const taxOf = (side: string) =>
    rows.map((row) => Math.trunc(Number(valueAt(row, `${side}/amt`) ?? 0) * Number(row.tax_rate)) / 100)
  // Both series run over the same rows, which keeps the two bars of a rate side by side.
  return {
    categories: rows.map(({ tax_rate }) => tax_rate),
    series: [
      { name: '销项', values: taxOf('cus') },
      { name: '进项', values: taxOf('sup') },
    ],
  }
}

/**
 * For the labels of the value axis only: 9999 stays "9999", 12500 becomes "1.25万" and -20000
 * becomes "-2万". The absolute value is compared so that large negative figures are shortened as
 * well.
 */
const short = (value: number) => (Math.abs(value) >= 10_000 ? `${value / 10_000}万` : `${value}`)
const text = { fontSize: 11, color: '#626b7f' }

/**
 * Turns figures and look into ECharts options for every chart but the ring. Null and undefined
 * values are replaced by "-" only here, after the fillings have had their turn, so a 0 from a
 * filling is drawn as a real point.
 */
function optionOf({ categories, series }: Figures, look: Look): EChartsCoreOption {
  // Touch governs two things that belong together: without it the series are silent and the
  // tooltip is left out. The scale is spread last into the value axis, and an undefined one adds
  // nothing.
  const { kind, touch = false, unit, axis, turned, labelled, scale, faint } = look
  return {
    animation: false,
    color: faint ? ['#1890FF33'] : palette,
    grid: {
      top: series.length > 2 ? 48 : 28,
      right: axis ? 4 : 12,
      bottom: 4,
      left: 4,
      // The names of the axes as well.
      outerBoundsMode: 'same',
      outerBoundsContain: 'all',
    },
    legend: { top: 0, left: 0, right: 0, itemWidth: 12, itemHeight: 8, itemGap: 12, textStyle: text },
    tooltip: touch ? { trigger: 'axis', confine: true, textStyle: { fontSize: 12 } } : undefined,
    xAxis: {
      type: 'category',
      name: axis,
      nameTextStyle: text,
      data: categories.map(shown),
      // Figures beside the first and the last point need the room.
      boundaryGap: kind === 'column' || labelled,
      axisTick: { show: false },
      axisLabel: { ...text, ...(turned && { rotate: 60, margin: 10 }) },
      axisLine: { onZero: true, lineStyle: { color: '#999' } },
    },
    yAxis: {
      type: 'value',
      name: unit,
      nameTextStyle: { ...text, align: 'left' },
      nameGap: labelled ? 22 : 12,
      axisLabel: { ...text, formatter: short },
      splitLine: { lineStyle: { type: [2, 2], color: '#dfe3ec' } },
      ...scale,
    },
    series: series.map(({ name, values }) => ({
      name,
      type: kind === 'column' ? 'bar' : 'line',
      data: values.map((value) => value ?? '-'),
      silent: !touch,
      barMaxWidth: 30,
      symbolSize: 6,
      areaStyle: kind === 'area' ? { opacity: 0.2 } : undefined,
      label: { show: labelled, position: 'top', fontSize: 11 },
    })),
  }
}

/**
 * The shareholders as a ring, with the name and share of each written at its segment. It takes its
 * rows straight from the report because it has no axes and so no use for Figures.
 */
function ringOption(report: object): EChartsCoreOption {
  // ECharts sizes segments by their part of the sum, while the label states the share as reported.
  // Two holders of 30 each fill half the ring and still read 30%.
  const segments = reportRows(report, 'business_info/shareholder_info').map((holder) => ({
    name: shown(holder.shareholder_name),
    value: holder.shares_rate,
    label: `${shown(holder.shareholder_name)}:${shown(holder.shares_rate)}%`,
  }))
  // The media rule at the end changes the radii alone: in a chart at most 300 wide the ring runs
  // from 28 to 54 instead of 42 to 80, and the rest of the options stays.
  return {
    animation: false,
    color: palette,
    series: [
      {
        type: 'pie',
        radius: [42, 80],
        startAngle: 0,
        silent: true,
        itemStyle: { borderColor: '#fff', borderWidth: 3 },
        labelLine: { length: 8, length2: 8 },
        data: segments.map(({ name, value, label }) => ({
          name,
          value,
          label: {
            // A function returns the text as it stands. A string would be read as a template, and
            // a name containing something like {b} would come out changed.
            formatter: () => label,
            fontSize: 11,
            width: 80,
            overflow: 'break',
            alignTo: 'edge',
            edgeDistance: 0,
          },
        })),
      },
    ],
    // On the narrowest phones the names would lie on the ring.
    media: [{ query: { maxWidth: 300 }, option: { series: [{ radius: [28, 54] }] } }],
  }
}

/**
 * Narrows the name for the compiler, so that chartOf can look it up in ratios here and in charts
 * afterwards.
 */
const isRatio = (name: string): name is keyof typeof ratios => name in ratios

/** A chart of the report, ready to be drawn. Without data it has its axes alone. */
export function chartOf(name: ChartName, report: object) {
  const label = `图表 ${name}`
  // The special names must be dealt with first: each return takes names out of the type, until
  // only keys of charts are left for the lookup below.
  if (name === '1.2') return { label, height: 220, option: ringOption(report) }
  if (name === '3.1.2') {
    const look: Look = { kind: 'column', axis: '税率(%)', unit: '开票额(元)', scale: { min: 0 } }
    // No height is given, so whoever draws the chart decides it; the same goes for entries of
    // charts without one, such as 6.2.
    return { label, option: optionOf(taxByRate(report), look) }
  }
  if (isRatio(name)) {
    const { figures, scale } = ratioFigures(report, ratios[name])
    // The names are turned because up to nine long ones stand side by side. The scale comes from
    // the report's own ratios, unlike the fixed ones in the table above.
    const look: Look = { kind: 'column', axis: '项目', unit: '分析值', turned: true, faint: true, scale }
    return { label, height: 300, option: optionOf(figures, look) }
  }
  // The wider type lets optional settings be read from any entry; one that lacks them, such as the
  // height of 6.2, gives undefined.
  const chart: Look & Rows = charts[name]
  // The same entry serves twice, first to find the figures and then as their look.
  return { label, height: chart.height, option: optionOf(figuresOf(report, chart), chart) }
}
