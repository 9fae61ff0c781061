/** The financial statements, and what they say of the company's strength. */
import { reportRows, reportValue, shown } from '@/ui/report/reportValue'
import { chart, hasGrade, heading, reason, risk, statement, told, type Block, type Section } from '../blocks'
import type { ChartName } from '../charts'

/**
 * Each pair is the text shown in the first column and the key under which that row's record is
 * found. The label is free text. The key has to match the report exactly, since the values are
 * looked up by it.
 */
type Rows = readonly (readonly [label: string, key: string])[]

/** Two periods beside each other. */
const twoPeriods = (at: string, rows: Rows) =>
  statement(
    `${at}/info_list`,
    ['项目', ...[1, 2].flatMap(() => ['金额(元)', '变动率(%)', '占总资产比重(%)'])],
    rows,
    ['/last_amount', '/last_change_rate', '/last_ratio', '/amount', '/change_rate', '/ratio'],
    (report) => ({
      groups: [
        { text: '', span: 1 },
        { text: reportValue(report, `${at}/date/last_base_date`), span: 3 },
        { text: reportValue(report, `${at}/date/fis_base_date`), span: 3 },
      ],
    }),
  )

/**
 * The three paths carry no slash at either end, because the uses below add their own, as in
 * `${income}/explain`. Under the balance sheet and the income statement, twoPeriods reads
 * info_list and two dates. Its column groups span 1 + 3 + 3 = 7, which must stay equal to the
 * seven column heads, with the earlier period before the later one in heads, keys and dates alike.
 */
const balance = 'financial_statement/analysis_balance_sheet'
const income = 'financial_statement/analysis_income_statement'
const cash = 'financial_statement/analysis_of_cash_flow_statement'
/**
 * The cash flow statement has a single value at `date`, where the other two have a record of two
 * base dates, so it gets a caption and no column groups. It is a function because the date can be
 * read only once a report is given.
 */
const cashPeriod = (report: object) => ({ caption: reportValue(report, `${cash}/date`) })

/**
 * Used twice with different endings: as the whole of the first cash table, where the key itself
 * leads to the amount (ending ''), and within the second, where the key leads to a record with
 * /amount and /change_rate. A row added here appears in both tables, so both records need its key.
 */
const netFlows: Rows = [
  ['经营活动产生的现金流量净额', 'business_activities'],
  ['投资活动产生的现金流量净额', 'investment_activities'],
  ['筹资活动产生的现金流量净额', 'fund_raising_activities'],
  ['现金净增加额', 'net_increase_in_cash'],
]

/**
 * Nothing is read from a report while this list is built; the blocks are functions that get the
 * report when a tab is drawn. In each statement() call the list of endings is one shorter than the
 * list of heads, since the first head belongs to the label: three heads and two endings for the
 * detailed cash table.
 */
export const statementSections: Section[] = [
  {
    title: '8.1 资产负债表分析',
    icon: 'bar-chart-o',
    blocks: [
      reason(
        '资产负债表反映了某一特定日期的财务状况、企业所掌握的经济资源、企业的偿债能力、以及企业所承担的债务和投资者所持有的权益。',
      ),
      twoPeriods(balance, [
        ['货币资金', 'hbzj'],
        ['应收账款', 'yszk'],
        ['预付账款', 'yfkx'],
        ['存货', 'ch'],
        ['长期股权投资', 'cqgqtz'],
        ['固定资产', 'gdzc'],
        ['在建工程', 'zjgc'],
        ['其他应收款', 'qtysk'],
        ['总资产', 'zczj'],
        ['短期借款', 'dqjk'],
        ['应交税费', 'yjsf'],
        ['其他应付款', 'qtyfk'],
        ['预收账款', 'yskx'],
        ['流动负债', 'ldfzhj'],
        ['长期借款', 'cqjk'],
        ['总负债', 'fzhj'],
      ]),
    ],
  },
  {
    title: '8.2 利润表分析',
    icon: 'bar-chart-o',
    blocks: [
      reason(
        '利润表反映企业在一定会计期间的经营成果。利润包括收入减去费用后的净额、直接计入当期利润的利得和损失等。利润按其构成的不同层次可划分为：营业利润、利润总额和净利润。利润是衡量企业优劣的一种重要标志，往往是评价企业管理层业绩的一项重要指标，也是投资者等财务报告使用者进行决策时的重要参考。',
      ),
      told(`${income}/explain`, 'heading'),
      twoPeriods(income, [
        ['营业收入', 'yysr'],
        ['营业成本', 'yycb'],
        ['毛利', 'ml'],
        ['管理费用', 'glfy'],
        ['销售费用', 'xsfy'],
        ['财务费用', 'cwfy'],
        ['营业利润', 'yylr'],
        ['营业外收入', 'yywsr'],
        ['营业外支出', 'yywzc'],
        ['净利润', 'jlr'],
      ]),
    ],
  },
  {
    title: '8.3 现金流量表分析',
    icon: 'bar-chart-o',
    blocks: [
      reason(
        '现金流量表反映一定时期内(如月度、季度或年度)企业经营活动、投资活动和筹资活动对其现金及现金等价物所产生影响的财务报表。',
      ),
      told(`${cash}/explain`, 'heading'),
      statement(`${cash}/cash_flow_info`, ['项目', '金额(元)'], netFlows, [''], cashPeriod),
      statement(
        `${cash}/cash_info`,
        ['项目', '金额(元)', '变动率(%)'],
        [
          ['销售商品、提供劳务收到的现金', 'sell_goods_and_provide'],
          ['收到其他与经营活动有关的现金', 'receive_other_business_activities'],
          ['购买商品、接受劳务支付的现金', 'payment_for_goods_and_services_purchase'],
          ['支付的职工薪酬', 'employee_compensation'],
          ['支付的税费', 'taxes_and_fees'],
          ['支付其他与经营活动有关的现金', 'payment_other_business_activities'],
          ...netFlows,
          ['加：期初现金余额', 'opening_cash_balance'],
          ['期末现金余额', 'closing_cash_balance'],
        ],
        ['/amount', '/change_rate'],
        cashPeriod,
      ),
    ],
  },
]

/**
 * Gives no part at all without a grade at the same path. The part has the kind 'risk' like a
 * verdict, so dropping this condition would make a report without data show a risk part, which the
 * tests rule out.
 */
const period =
  (at: string): Block =>
  (report) =>
    hasGrade(report, at)
      ? [
          {
            kind: 'risk',
            tone: 'period',
            title: '本次报告分析周期为',
            lines: [reportValue(report, `${at}/analysis_period`)],
          },
        ]
      : []

const advice =
  (at: string): Block =>
  (report) => {
    // Inside this callback `advice` is the field of the row and hides the outer function of the
    // same name.
    const cards = reportRows(report, `${at}/hint_list`).map(({ title, hint, advice }) => ({
      title: shown(title),
      hint: shown(hint),
      advice: shown(advice),
    }))
    // An empty hint_list gives no part, so the section ends after its tables and not with an empty
    // group of cards.
    return cards.length ? [{ kind: 'advice', cards }] : []
  }

/**
 * The tables of one section all read the same info_list and differ just in the rows they pick from
 * it. The keys of `tables` become headings, in the order written, which holds as long as no
 * caption looks like a whole number: JavaScript puts such keys first.
 */
function capability(title: string, name: ChartName, key: string, tables: Record<string, Rows>): Section {
  const at = `financial_statement/${key}`
  return {
    title,
    icon: 'chart-trending-o',
    blocks: [
      risk(at, ['risk_assess/first_risk', 'risk_assess/second_risk']),
      period(at),
      chart(name),
      ...Object.entries(tables).flatMap(([caption, rows]) => [
        heading(caption),
        statement(`${at}/info_list`, ['项目', '分析值(%)', '行业参考值(%)', '风险评价'], rows, [
          '/value',
          '/reference',
          '/hint',
        ]),
      ]),
      advice(at),
    ],
  }
}

/**
 * Each caption adds a heading and a table between the three leading blocks and the closing advice:
 * 9.1 has three captions and so 3 + 3 × 2 + 1 = 10 blocks, 9.2 and 9.3 have two and so 8. The
 * slash in a caption is plain text and no path. The chart name is passed apart from the title, so
 * renumbering a section means changing both.
 */
export const capabilitySections: Section[] = [
  capability('9.1 盈利能力分析', '9.1', 'analysis_profitability', {
    以销售收入为基础的利润率: [
      ['销售毛利率', 'gross_margin_of_sales'],
      ['营业利润率', 'business_profit_margin'],
      ['销售净利率', 'net_profit_rate_of_sales'],
    ],
    成本费用对盈利能力的影响分析: [['成本费用利润率', 'cost_profit_margin']],
    '以资产/股东权益为基础的获利能力分析': [
      ['资产净利率', 'net_asset_interest_rate'],
      ['资本金利润率', 'net_income_to_equity_ratio'],
      ['净资产净利率', 'net_asset_net_interest_rate'],
    ],
  }),
  capability('9.2 偿债能力分析', '9.2', 'analysis_solvency', {
    短期偿债能力: [
      ['流动比率', 'current_ratio'],
      ['速动比率', 'quick_ratio'],
      ['现金比率', 'cash_ratio'],
      ['现金流量比率', 'cash_flow_ratio'],
    ],
    长期偿债能力: [
      ['资产负债率', 'asset_liability_ratio'],
      ['产权比率', 'equity_ratio'],
      ['现金流量利息保障倍数', 'cash_flow_interest_coverage'],
      ['经营现金流量债务比', 'operating_cash_flow_debt_ratio'],
      ['净营运资本', 'net_working_capital'],
    ],
  }),
  capability('9.3 营运能力分析', '9.3', 'analysis_operation_capacity', {
    资产使用效率分析: [
      ['总资产周转率', 'total_assets_turnover_ratio'],
      ['流动资产周转率', 'current_assets_turnover_ratio'],
      ['固定资产周转率', 'fixed_asset_turnover_ratio'],
      ['非流动资产周转率', 'not_current_assets_turnover_ratio'],
    ],
    '存货、应收账款使用效率分析': [
      ['应收账款周转率', 'accounts_receivable_turnover_ratio'],
      ['存货周转率', 'inventory_turnover_ratio'],
    ],
  }),
]
