/** What the financial statements say about the company's taxes. */
import { rowsOf, shown, valueAt } from '@/ui/report/reportValue'
import { check, head, laws, oneRow, risk, type Block, type Column, type Section } from '../blocks'

/**
 * Lays out the analysis of the financial statements as four sections, each reading below one of
 * the four path prefixes here. Most entries are a call of check with a path, a number, a title and
 * columns; it yields several blocks, which is why each call is spread into the flat list. The
 * share helper wraps check for expenses that have the same five columns, and details adds tables
 * whose number and names are known only once the report is there. Sections and paths are fixed at
 * load, but the function returned by details does its work on each call with a report.
 */
const basics = 'finance_analysis/basic_index_analysis'
/**
 * Prefix of the five checks in 4.2. Their labels already carry 元 or % besides the unit in the
 * third place, so they spell out 营业收入(元) and do not use the shared revenue column. The key differs
 * within the section too: 4.2.1 to 4.2.3 read operation_revenue, while 4.2.4 and 4.2.5 read
 * operating_revenue. Copying a column from one check to another can therefore leave it reading a
 * key that the other rows do not use.
 */
const income = 'finance_analysis/hidden_income_index_analysis'
/**
 * Prefix of the five checks in 4.3. Two of them deal with 应交税费 and differ in what they compare:
 * 4.3.2, for small-scale taxpayers, sets the two rates of change side by side, while 4.3.3 shows
 * one elasticity coefficient next to its reference value. Columns that divide one amount by
 * another, such as 应付账款/营业收入, have no unit, whereas rates of change have %. All these figures are
 * read from the report; none is calculated here.
 */
const costs = 'finance_analysis/virtual_cost_index_analysis'
/**
 * Prefix of the two checks in 4.4. Both leave out why and chart, which check accepts as optional,
 * and both read revenue from the key taking, so the shared revenue column would look up a
 * different key here.
 */
const profit = 'finance_analysis/virtual_profit_index_analysis'

/**
 * First column of every check except 4.1.8, whose rows are labelled by date instead. One and the
 * same array sits in all those column lists, so a new label or key shows up in each table, and
 * changing the array in place would do so as well.
 */
const year: Column = ['年度', 'year_text']
/**
 * Used by 4.1.1 to 4.1.7 and 4.3.1 to 4.3.3. Other tables show the same label over another key:
 * share reads bus_inc, the checks of 4.4 read taking. Before putting this column in place of a
 * written-out one, compare the keys and not the labels, or the cell will be looked up under the
 * wrong name.
 */
const revenue: Column = ['营业收入', 'operation_revenue', '元']

/** What an expense consists of: a table for each list of its details. */
const details =
  (item: string): Block =>
  (report) => {
    // The item is given when the sections are built, the report only later, hence the two arrows.
    // For 4.1.4 the path ends in financial_expense_ratio_for_4y/detail. Object.entries throws on
    // null and undefined, so a missing detail is replaced by an empty object, which leads to an
    // empty list of blocks and leaves no trace in the section.
    const lists = valueAt(report, `${basics}/${item}/detail`) ?? {}
    // Each key of the detail object names a list and becomes part of its table's heading.
    // Returning an empty array from flatMap drops a list without rows, so no bare heading appears.
    // With 利息 holding two rows and 手续费 none, the result is one table headed 利息项目 and 金额(元) with
    // two rows. Tables follow the order of Object.entries: keys as they were inserted, but
    // whole-number keys first, in ascending order. The as const keeps kind a literal, as the block
    // type needs, since flatMap would otherwise widen it to string.
    return Object.entries(lists).flatMap(([name, list]) => {
      const rows = rowsOf(list)
      if (!rows.length) return []
      return [
        {
          kind: 'table' as const,
          head: [`${name}项目`, '金额(元)'],
          rows: rows.map((line) => [shown(line.name), shown(line.value)]),
        },
      ]
    })
  }

/** One kind of expense, measured by the revenue. */
const share = (no: string, title: string, item: string, name: string, why: string) =>
  check(`${basics}/${item}`, {
    no,
    title,
    why,
    columns: [
      year,
      [name, 'cost', '元'],
      ['营业收入', 'bus_inc', '元'],
      [`${name}对营业收入的占比`, 'ratio', '%'],
      ['行业参考值', 'reference'],
    ],
  })

/**
 * Order matters, because the list is flat. Each details call comes right after the check that
 * reads the same item (4.1.4, 4.1.5, 4.1.6), so its tables sit below the rate they break down. In
 * share the name is used twice: 差旅费 heads the cost column and also gives 差旅费对营业收入的占比 over ratio.
 * 4.1.16 is put together by hand from head, risk and oneRow, the last two on the same path, as it
 * shows a single set of figures and not a list of years. Where a chart is given, it repeats the
 * number of its check, so renumbering must change both.
 */
export const financeSections: Section[] = [
  {
    title: '4.1 基础财务指标分析',
    icon: 'chart-trending-o',
    blocks: [
      ...check(`${basics}/gross_profit_margin_for_4y`, {
        no: '4.1.1',
        title: '销售毛利率',
        why: '本条判断依据销售毛利率，销售毛利率=（营业收入-营业成本）/营业收入（根据企业利润表计算）；若毛利率出现大幅下降或低于行业平均毛利率水平较大，说明收入成本不匹配，存在调节利润的嫌疑，可能存在隐匿收入、虚增成本风险，可能构成逃税罪。',
        chart: '4.1.1',
        columns: [
          year,
          ['毛利金额', 'annual_gross_profit', '元'],
          revenue,
          ['销售毛利率', 'value', '%'],
          ['行业参考值', 'avg'],
        ],
      }),
      ...check(`${basics}/operating_profit_ratio_for_4y`, {
        no: '4.1.2',
        title: '营业利润率',
        why: '本条判断依据营业利润率，营业利润率=营业利润/营业收入（根据企业利润表计算）；若营业利润率出现大幅下降或低于同行业平均毛利率水平较大，说明收入、成本、费用不匹配，存在调节利润的嫌疑，可能存在隐匿收入、虚增成本费用风险，可能构成逃税罪。',
        chart: '4.1.2',
        columns: [
          year,
          ['营业利润', 'ey_ope_prof', '元'],
          revenue,
          ['营业利润率', 'value', '%'],
          ['行业参考值', 'avg'],
        ],
      }),
      ...check(`${basics}/period_expense_rate_for_4y`, {
        no: '4.1.3',
        title: '期间费用率',
        why: '销售、管理、财务、研发费用变动受收入变动的敏感程度，若弹性 系数高于行业参考值较多，可能存在通过费用调节企业利润的嫌疑。',
        chart: '4.1.3',
        columns: [
          year,
          ['期间费用', 'ey_periex', '元'],
          revenue,
          ['期间费用率', 'ey_per_exp_rate', '%'],
          ['行业参考值', 'reference'],
        ],
      }),
      ...check(`${basics}/financial_expense_ratio_for_4y`, {
        no: '4.1.4',
        title: '财务费用率',
        why: '本条判断依据财务费用率，财务费用率=财务费用/营业收入*100 （根据企业利润表计算）；若企业财务费用率大于行业平均值较多， 或环比上升幅度较大，则存在虚增财务费用风险。',
        chart: '4.1.4',
        columns: [
          year,
          ['财务费用', 'ey_fin_exp', '元'],
          revenue,
          ['财务费用率', 'value', '%'],
          ['行业参考值', 'avg'],
        ],
      }),
      details('financial_expense_ratio_for_4y'),
      ...check(`${basics}/administrative_rate_for_4y`, {
        no: '4.1.5',
        title: '管理费用明细',
        why: '本条判断依据管理费用率，管理费用率=管理费用/营业收入*100（根据企业利润表计算）；若企业管理费用率大于行业平均值较多，或环比上升幅度较大，可能存在虚增管理费用风险。',
        chart: '4.1.5',
        columns: [
          year,
          ['管理费用', 'ey_adm_exp', '元'],
          revenue,
          ['管理费用率', 'value', '%'],
          ['行业参考值', 'avg'],
        ],
      }),
      details('administrative_rate_for_4y'),
      ...check(`${basics}/ratio_of_expenses_to_sales_for_4y`, {
        no: '4.1.6',
        title: '销售费用明细',
        why: '本条判断依据销售费用率，销售费用率=销售费用/营业收入*100（根据企业利润表计算）；若企业销售费用率大于行业平均值较多，或环比上升幅度较大，可能存在虚增销售费用风险。',
        chart: '4.1.6',
        columns: [
          year,
          ['销售费用', 'ey_sel_exp', '元'],
          revenue,
          ['销售费用率', 'value', '%'],
          ['行业参考值', 'avg'],
        ],
      }),
      details('ratio_of_expenses_to_sales_for_4y'),
      ...check(`${basics}/high_tech_rd_info_for_4y`, {
        no: '4.1.7',
        title: '研发费用率、委托境外研发',
        why: '本条判断依据高新技术企业认定标准：当营业收入小于等于 5000万时，研发费用率不低于 5%；当营业收入大于 5000 万、小于等于 2 亿时，研发费用率不低于 4%，当营业收入大于 2 亿时，研发费用率不低于 3%。境内研发费用占比不低于 60%。',
        columns: [
          year,
          revenue,
          ['研发费用', 'rd_exp', '元'],
          ['研发费用率', 'rd_rate', '%'],
          ['委托境外研发费用', 'abro_entr_rd_exp', '元'],
          ['委托境外研发费用率', 'abro_entr_rd_exp_rate', '%'],
        ],
      }),
      ...check(`${basics}/analysis_of_elasticity_coefficient_of_variability`, {
        no: '4.1.8',
        title: '期间费用变动率与营业收入变动率弹性系数分析',
        why: '本条判断依据销售、管理、财务、研发费用变动受收入变动的敏感程度，若弹性系数高于行业参考值较多，可能存在通过费用调节企业利润的嫌疑。',
        columns: [
          ['时间', 'date'],
          ['期间费用变动率', 'periex_rate', '%'],
          ['营业收入变动率', 'inc_rate', '%'],
          ['期间费用变动率对营业收入变动率弹性系数', 'coefficient'],
          ['行业参考弹性系数', 'reference'],
        ],
      }),
      ...share(
        '4.1.9',
        '业务招待费对营业收入占比分析',
        'analysis_of_ratio_of_ente_ex_to_bus_inc_for_4y',
        '业务招待费',
        '本条判断依据业务招待费对营业收入的占比，若高于行业参考值较多，可能存在虚增业务招待费风险。',
      ),
      ...share(
        '4.1.10',
        '差旅费对营业收入占比分析',
        'analysis_of_ratio_of_trav_ex_to_bus_inc_for_4y',
        '差旅费',
        '本条判断依据差旅费对营业收入的占比，若高于行业参考值较多可能存在虚增差旅费的风险。',
      ),
      ...share(
        '4.1.11',
        '广告费和业务宣传费明细占比分析',
        'analysis_of_ratio_of_adve_ex_to_bus_inc_for_4y',
        '广告费和业务宣传费',
        '本条判断依据广告费和业务宣传费对营业收入的占比，若高于行业 参考值较多，可能存在虚增广告费和业务宣传费风险。',
      ),
      ...share(
        '4.1.12',
        '咨询顾问费明细占比分析',
        'analysis_of_ratio_of_consul_ex_to_bus_inc_for_4y',
        '咨询顾问费',
        '本条判断依据咨询顾问费对营业收入的占比，若高于行业参考值较多，可能存在虚增咨询顾问费风险。',
      ),
      ...share(
        '4.1.13',
        '其他费用明细占比分析',
        'analysis_of_ratio_of_oth_ex_to_bus_inc_for_4y',
        '其他费用',
        '本条判断依据其他费用对营业收入的占比，若高于行业参考值较多，可能存在虚增其他费用风险。',
      ),
      ...check(`${basics}/ratio_of_imp_ass_to_stocks_mean_valu`, {
        no: '4.1.14',
        title: '减值准备对存货占比分析',
        columns: [
          year,
          ['资产减值准备', 'imp_ass', '元'],
          ['存货平均值', 'stocks_mean', '元'],
          ['减值准备占存货平均值的比值', 'ratio', '%'],
          ['行业参考比值', 'reference'],
        ],
      }),
      ...check(`${basics}/fix_ass_for_4y`, {
        no: '4.1.15',
        title: '固定资产综合折旧率变动异常分析',
        columns: [
          year,
          ['固定资产净值', 'netval', '元'],
          ['折旧率', 'deprec_rate', '%'],
          ['变动率', 'change_rate', '%'],
        ],
      }),
      head('4.1.16', '超额税前扣除公益性捐赠支出的风险'),
      risk(`${basics}/donate_risk`),
      oneRow(`${basics}/donate_risk`, [
        ['去年捐赠支出', 'adj_incr', '元'],
        ['去年利润总额', 'tot_prof', '元'],
        ['占比', 'rate', '%'],
      ]),
      ...check(`${basics}/und_prof_financed_amt_for_4y`, {
        no: '4.1.17',
        title: '未分配利润对实收资本占比分析',
        chart: '4.1.17',
        columns: [
          year,
          ['其他应收款期末余额', 'other_prof', '元'],
          ['未分配利润期末余额', 'und_prof', '元'],
          ['实收资本期末余额', 'financed_amt', '元'],
          ['未分配利润对实收资本的占比', 'rate', '%'],
        ],
      }),
      laws(basics),
    ],
  },
  {
    title: '4.2 隐匿收入指标综合分析',
    icon: 'chart-trending-o',
    blocks: [
      ...check(`${income}/analysis_of_changes_in_other_receivables_for_4y`, {
        no: '4.2.1',
        title: '其他应收款变动分析',
        why: '本条判断依据其他应收款期末余额或对收入比值，若其他应收款期末余额小于 0 或对收入比值大幅下降时，说明其他应收款贷方发生额可能存在异常，可能存在隐匿收入的风险；若期末余额过大可能是股东借款长期未还，有抽逃资金的行为，年底终了前应对其他应收款认真清理，核实余额构成情况，及时催收结清。',
        chart: '4.2.1',
        columns: [
          year,
          ['其他应收款(元)', 'other_receivables', '元'],
          ['营业收入(元)', 'operation_revenue', '元'],
          ['其他应收款/营业收入', 'ey_oth_rece_bus_inc_rate'],
          ['其他应收款收入比变动率(%)', 'other_receivables_rate', '%'],
        ],
      }),
      ...check(`${income}/analysis_of_other_payable_changes_for_4y`, {
        no: '4.2.2',
        title: '其他应付款变动分析',
        why: '本条判断依据其他应付款对收入比值，若比值大幅上升时，说明其他应付款贷方发生额可能存在异常，可能存在隐匿收入的风险；若期末余额过大，注意关联方资金占用是否有非法资金拆借行为。',
        chart: '4.2.2',
        columns: [
          year,
          ['其他应付款(元)', 'other_payables', '元'],
          ['营业收入(元)', 'operation_revenue', '元'],
          ['其他应付款/营业收入', 'ey_oth_pay_bus_inc_rat_year_rate'],
          ['其他应付款收入比变动率(%)', 'other_payables_rate', '%'],
        ],
      }),
      ...check(`${income}/change_info_inventory_balance_and_prepaid_accounts_balance_for_4y`, {
        no: '4.2.3',
        title: '存货余额、预收账款余额变动分析',
        why: '本条判断依据存货、预收账款余额及收入，若企业销售收入增长幅度不高，且期末存货余额与预收账款余额同时大幅增加，可能存在延迟确认收入，虚挂存货等风险。',
        chart: '4.2.3',
        columns: [
          year,
          ['存货(元)', 'inventory', '元'],
          ['存货变动率(%)', 'stocks_rem_year_rate', '%'],
          ['预收账款(元)', 'unearned_revenue', '元'],
          ['预收账款变动率(%)', 'adv_col_year_rate', '%'],
          ['营业收入(元)', 'operation_revenue', '元'],
          ['营业收入变动率(%)', 'operation_revenue_rate', '%'],
        ],
      }),
      ...check(`${income}/analysis_of_changes_in_inventory_balances_for_4y`, {
        no: '4.2.4',
        title: '存货余额变动分析',
        why: '本条判断依据存货对收入比值，若比值大幅上升时，说明存货余额 可能存在异常，可能存在隐匿收入的风险。',
        columns: [
          year,
          ['存货(元)', 'inventory', '元'],
          ['营业收入(元)', 'operating_revenue', '元'],
          ['存货/营业收入', 'ratio'],
          ['存货收入比变动率(%)', 'change_rate', '%'],
        ],
      }),
      ...check(`${income}/analysis_of_changes_in_the_balance_of_prepaid_accounts_for_4y`, {
        no: '4.2.5',
        title: '预收账款余额变动分析',
        why: '本条判断依据预收账款对收入比值，若比值大幅上升时，说明预收账款余额可能存在异常，可能存在隐匿收入的风险。',
        columns: [
          year,
          ['预收账款(元)', 'deposit_received', '元'],
          ['营业收入(元)', 'operating_revenue', '元'],
          ['预收账款/营业收入', 'ratio'],
          ['预收账款收入比变动率(%)', 'change_rate', '%'],
        ],
      }),
    ],
  },
  {
    title: '4.3 虚增成本指标综合分析',
    icon: 'chart-trending-o',
    blocks: [
      ...check(`${costs}/analysis_of_changes_in_accounts_payable_v2_for_4y`, {
        no: '4.3.1',
        title: '应付账款变动分析',
        why: '本条判断依据应付账款余额对收入的比值，若比值大幅增长，可能存在虚构的应付账款，存在虚增成本费用，可能存在减少应纳税所得额风险。',
        columns: [
          year,
          ['应付账款', 'accounts_payable', '元'],
          revenue,
          ['应付账款/营业收入', 'ey_acc_pay_bus_inc_rate'],
          ['应付账款收入比变动率', 'ey_acc_pay_bus_inc_rat_year_rate', '%'],
        ],
      }),
      ...check(`${costs}/payable_taxes_small_scale_for_4y`, {
        no: '4.3.2',
        title: '应交税费变动分析（只适用小规模纳税人）',
        why: '本条判断依据应交税费期末余额变动率与营业收入变动率是否相匹配，若应交税费大幅下降而营业收入保持稳定甚至上升，则可能存在虚增成本费用，少计提所得税风险。',
        columns: [
          year,
          ['应交税费', 'taxes_payable', '元'],
          ['应交税费变动率', 'taxes_payable_rate', '%'],
          revenue,
          ['营业收入变动率', 'operation_revenue_rate', '%'],
        ],
      }),
      ...check(`${costs}/payable_taxes`, {
        no: '4.3.3',
        title: '应交税费变动分析',
        why: '本条判断依据应交税费期末余额变动率与营业收入变动率弹性系数，若弹性系数过大，可能存在虚增成本费用，少计提所得税风险。',
        columns: [
          year,
          ['应交税费', 'taxes_payable', '元'],
          revenue,
          ['应交税费变动率对营业收入变动率弹性系数', 'elastic_coe'],
          ['弹性系数行业参考值', 'reference'],
        ],
      }),
      ...check(`${costs}/oper_ex_of_oper_ass_for_4y`, {
        no: '4.3.4',
        title: '成本费用、净经营资产异常变动分析',
        why: '本条判断依据成本费用与净经营资产，若企业在四季度成本费用激增，同时四季度的净经营资产规模下降，可能存在虚构费用挂账情况。',
        chart: '4.3.4',
        columns: [
          year,
          ['成本费用四季度金额', 'cost_amt', '元'],
          ['成本费用季度平均值', 'cost_avg', '元'],
          ['净经营资产净额四季度金额', 'operating_assets_amt', '元'],
          ['净经营资产净额环比变动率', 'rate', '%'],
        ],
      }),
      ...check(`${costs}/abnormal_enterprise_earnings_for_4y`, {
        no: '4.3.5',
        title: '企业盈利异常',
        why: '本条判断依据利润与总资产情况，当企业处于传统行业，其连续多年亏损却还正常经营，或者在亏损年度资产总额却逆势增长时，可能存在账外经营，账内多记成本费用的情况。',
        columns: [
          year,
          ['净利润', 'retained_profits', '元'],
          ['资产总计', 'total_assets', '元'],
          ['总资产利润率', 'rate', '%'],
        ],
      }),
    ],
  },
  {
    title: '4.4 虚增利润指标综合分析',
    icon: 'chart-trending-o',
    blocks: [
      ...check(`${profit}/analysis_of_accounts_receivable_changes_for_4y`, {
        no: '4.4.1',
        title: '应收账款变动分析',
        columns: [
          year,
          ['应收账款', 'accounts_receivable', '元'],
          ['营业收入', 'taking', '元'],
          ['应收账款/营业收入', 'rece_bus_inc_rate'],
          ['应收账款收入比变动率', 'bus_inc_rate', '%'],
        ],
      }),
      ...check(`${profit}/analysis_of_prepayment_change_for_4y`, {
        no: '4.4.2',
        title: '预付账款变动分析',
        columns: [
          year,
          ['预付账款', 'adv_paym', '元'],
          ['营业收入', 'taking', '元'],
          ['预付账款/营业收入', 'adv_bus_inc_rate'],
          ['预付账款收入比变动率', 'paym_bus_inc_rate', '%'],
        ],
      }),
    ],
  },
]
