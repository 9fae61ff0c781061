/*
 * Builds the report's tables of balance sheet, income and cash flow, and the graded ratio sections
 * beside them. Each line of a table is a function from a year to a number, so one set of lines can
 * be worked out for different years and compared. The ratio sections go another way: named values
 * with a reference each are judged against the trade and then summed up under their gravest grade.
 * The ledger needs at least two years, in ascending order; a third serves the growth of the
 * earlier one.
 */
import {
  assets,
  cashIncrease,
  change,
  cost,
  currentLiabilities,
  equity,
  expenses,
  grossProfit,
  liabilities,
  netProfit,
  operatingCash,
  operatingProfit,
  percent,
  profitBeforeTax,
  revenue,
  round,
  sum,
  type Figure,
} from '../companies/figures.ts'
import type { Ledger, Year } from '../companies/ledger.ts'
import { againstTrade } from './grades.ts'
import { expense, grown } from './yearly.ts'

/**
 * The keys become field names of the report, in this order, so renaming one changes the output.
 * Each function takes the whole year, though it reads just the closing balance, so that it fits
 * the same type as the income and cash lines.
 */
const balanceLines: Record<string, Figure> = {
  hbzj: ({ closing }) => closing.cash,
  yszk: ({ closing }) => closing.receivables,
  yfkx: ({ closing }) => closing.prepayments,
  ch: ({ closing }) => closing.stock,
  cqgqtz: ({ closing }) => closing.longInvestments,
  gdzc: ({ closing }) => closing.fixedAssets,
  zjgc: ({ closing }) => closing.construction,
  qtysk: ({ closing }) => closing.otherReceivables,
  // Totals are worked out from the closing balance by shared functions, which the ratios below
  // also use, so table and ratios agree.
  zczj: ({ closing }) => assets(closing),
  dqjk: ({ closing }) => closing.shortLoans,
  yjsf: ({ closing }) => closing.taxesPayable,
  qtyfk: ({ closing }) => closing.otherPayables,
  yskx: ({ closing }) => closing.advances,
  ldfzhj: ({ closing }) => currentLiabilities(closing),
  cqjk: ({ closing }) => closing.longLoans,
  fzhj: ({ closing }) => liabilities(closing),
}
/**
 * Functions that already take a year are listed as they are. For the expense lines, expense is
 * called with a group and gives back such a function.
 */
const incomeLines: Record<string, Figure> = {
  yysr: revenue,
  yycb: cost,
  ml: grossProfit,
  glfy: expense('administrative'),
  xsfy: expense('selling'),
  cwfy: expense('financial'),
  yylr: operatingProfit,
  yywsr: ({ nonOperating }) => nonOperating.income,
  yywzc: ({ nonOperating }) => nonOperating.cost,
  jlr: netProfit,
}
/**
 * Kept apart from the other cash lines because it is used twice: by itself as cash_flow_info and
 * spread into the full list. A line added here appears in both.
 */
const netFlows: Record<string, Figure> = {
  business_activities: operatingCash,
  investment_activities: ({ cash }) => cash.investing,
  fund_raising_activities: ({ cash }) => cash.financing,
  net_increase_in_cash: cashIncrease,
}
/**
 * Outgoing payments are listed as the ledger holds them; no sign is turned here.
 */
const cashLines: Record<string, Figure> = {
  sell_goods_and_provide: ({ cash }) => cash.sales,
  receive_other_business_activities: ({ cash }) => cash.otherReceived,
  payment_for_goods_and_services_purchase: ({ cash }) => cash.purchases,
  employee_compensation: ({ cash }) => cash.payroll,
  taxes_and_fees: ({ cash }) => cash.taxes,
  payment_other_business_activities: ({ cash }) => cash.otherPaid,
  ...netFlows,
  // The opening balance comes from the cash flow data, the closing one from the balance sheet,
  // where the same closing.cash also fills the line for cash.
  opening_cash_balance: ({ cash }) => cash.opening,
  closing_cash_balance: ({ closing }) => closing.cash,
}

/**
 * Keeps the keys and swaps each function for whatever toValue makes of it, be it a plain number or
 * a whole row.
 */
const each = <Value>(lines: Record<string, Figure>, toValue: (figure: Figure) => Value) =>
  Object.fromEntries(Object.entries(lines).map(([key, figure]) => [key, toValue(figure)]))

/** The last two years beside each other. */
function twoYears({ years }: Ledger, lines: Record<string, Figure>, dateOf: (year: Year) => string) {
  // The year before last may not exist, so it carries no assertion and grown has to take
  // undefined. The other two are asserted, and a ledger with a single year would fail here.
  const [beforeLast, last, now] = [years.at(-3), years.at(-2)!, years.at(-1)!]
  // Each figure is set against the closing assets of its own year, so the ratios of the two years
  // have different bases.
  const share = (figure: Figure, year: Year) => percent(figure(year), assets(year.closing))
  return {
    date: { last_base_date: dateOf(last), fis_base_date: dateOf(now) },
    info_list: each(lines, (figure) => ({
      last_amount: round(figure(last)),
      last_change_rate: grown(figure, last, beforeLast),
      last_ratio: share(figure, last),
      amount: round(figure(now)),
      change_rate: grown(figure, now, last),
      ratio: share(figure, now),
    })),
  }
}

/**
 * The last item tells which side of the reference is bad. A ratio has one bad side here, so being
 * far off on the other side is graded as low risk.
 */
type Ratio = [name: string, value: number | undefined, reference: number, worse: 'above' | 'below']

/** A section's ratios, the gravest of them as its grade, and advice on each that stands out. */
function capability(year: number, subject: string, ratios: Record<string, Ratio>) {
  // Takes the tuple apart and puts the verdict beside it. For a current ratio against 150 with
  // below as the worse side, 120 is 20 percent off and still low, 110 is about 27 off and medium,
  // and 70 is about 53 off and high. An undefined value gets an empty grade.
  const checked = Object.entries(ratios).map(([key, [name, value, reference, worse]]) => {
    const { risk_assess, hint } = againstTrade(year, name, value, reference, worse)
    return { key, name, value, reference, hint, grade: risk_assess.grade }
  })
  // The order of this list is what makes the gravest grade win, as find stops at the first one
  // that some ratio has. If no ratio could be graded the result is undefined, and the section gets
  // an empty grade.
  const grade = (['高风险', '中风险', '低风险'] as const).find((one) =>
    checked.some((ratio) => ratio.grade === one),
  )
  // Names the two grades instead of excluding the low one, so that ratios with an empty grade
  // don't count as standing out.
  const unusual = checked.filter((ratio) => ratio.grade === '高风险' || ratio.grade === '中风险')
  return {
    risk_assess: {
      grade: grade ?? '',
      first_risk: unusual.length
        ? `${subject}的${checked.length}项指标中有${unusual.length}项偏离行业参考值。`
        : `${subject}的${checked.length}项指标均处于合理范围。`,
      second_risk: unusual.length
        ? `请重点关注：${unusual.map(({ name }) => name).join('、')}。`
        : '请继续保持。',
    },
    analysis_period: `${year}年1月至${year}年12月`,
    info_list: Object.fromEntries(
      checked.map(({ key, value, reference, grade }) => [
        key,
        { value, reference, hint: grade === '低风险' ? '正常' : grade },
      ]),
    ),
    hint_list: unusual.map(({ name, hint }) => ({
      title: name,
      hint,
      advice: `建议结合合同、账簿和同行业情况分析${name}的变动原因，并留存说明材料。`,
    })),
  }
}

/**
 * Works out the sums that several ratios share, then fills the tables and the three sections. All
 * ratios are taken from the last year alone.
 */
export function statements(ledger: Ledger) {
  const now = ledger.years.at(-1)!
  const before = ledger.years.at(-2)!
  const { closing } = now
  // Adds up the assets counted as current. It is the basis of the liquidity ratios and of one
  // turnover ratio, and it also settles what counts as not current.
  const currentAssets = sum([
    closing.cash,
    closing.receivables,
    closing.prepayments,
    closing.stock,
    closing.otherReceivables,
  ])
  const current = currentLiabilities(closing)
  // Whatever the total holds beyond the list above: with assets of 1000 and 600 of them current,
  // 400 remain. A new kind of asset lands here unless it is added to that list.
  const otherAssets = assets(closing) - currentAssets
  // Gives a plain multiple, not a percentage: 600 against 200 is 3. When the divisor is zero the
  // result is undefined, which leaves the ratio ungraded instead of infinite.
  const times = (whole: number, part: number) => (part ? round(whole / part) : undefined)
  // Three ratios take their reference from the ledger; the others carry a fixed number in their
  // tuple. A reference must be in the unit of its value, which is percent everywhere but for the
  // interest coverage.
  const { references } = ledger
  // A balance sheet holds for a day, so its columns carry the last day of the year. Income and
  // cash flow cover a period and use the year's label instead.
  const dayOf = ({ year }: Year) => `${year}-12-31`
  const yearOf = ({ year }: Year) => `${year}年度`

  // Turnover is written in percent as well: revenue of 900 on assets of 1000 gives 90, just at its
  // reference. To change a threshold, keep to that scale.
  return {
    analysis_balance_sheet: twoYears(ledger, balanceLines, dayOf),
    analysis_income_statement: {
      explain: `${now.year}年营业收入${revenue(now)}元，较上年变动${change(revenue(now), revenue(before))}%；净利润${netProfit(now)}元。`,
      ...twoYears(ledger, incomeLines, yearOf),
    },
    analysis_of_cash_flow_statement: {
      explain: `${now.year}年经营活动产生的现金流量净额为${round(operatingCash(now))}元，期末现金余额为${closing.cash}元。`,
      date: yearOf(now),
      cash_flow_info: each(netFlows, (figure) => round(figure(now))),
      cash_info: each(cashLines, (figure) => ({
        amount: round(figure(now)),
        change_rate: grown(figure, now, before),
      })),
    },
    analysis_profitability: capability(now.year, '盈利能力', {
      gross_margin_of_sales: [
        '销售毛利率',
        percent(grossProfit(now), revenue(now)),
        references.grossMargin,
        'below',
      ],
      business_profit_margin: [
        '营业利润率',
        percent(operatingProfit(now), revenue(now)),
        references.operatingMargin,
        'below',
      ],
      net_profit_rate_of_sales: ['销售净利率', percent(netProfit(now), revenue(now)), 8, 'below'],
      cost_profit_margin: [
        '成本费用利润率',
        percent(profitBeforeTax(now), cost(now) + expenses(now)),
        10,
        'below',
      ],
      net_asset_interest_rate: ['资产净利率', percent(netProfit(now), assets(closing)), 7, 'below'],
      net_income_to_equity_ratio: ['资本金利润率', percent(netProfit(now), closing.paidIn), 15, 'below'],
      net_asset_net_interest_rate: ['净资产净利率', percent(netProfit(now), equity(closing)), 12, 'below'],
    }),
    analysis_solvency: capability(now.year, '偿债能力', {
      current_ratio: ['流动比率', percent(currentAssets, current), 150, 'below'],
      quick_ratio: ['速动比率', percent(currentAssets - closing.stock, current), 100, 'below'],
      cash_ratio: ['现金比率', percent(closing.cash, current), 30, 'below'],
      cash_flow_ratio: ['现金流量比率', percent(operatingCash(now), current), 25, 'below'],
      asset_liability_ratio: [
        '资产负债率',
        percent(liabilities(closing), assets(closing)),
        references.debtRatio,
        'above',
      ],
      equity_ratio: ['产权比率', percent(liabilities(closing), equity(closing)), 120, 'above'],
      cash_flow_interest_coverage: [
        '现金流量利息保障倍数',
        times(operatingCash(now), expense('financial')(now)),
        3,
        'below',
      ],
      operating_cash_flow_debt_ratio: [
        '经营现金流量债务比',
        percent(operatingCash(now), liabilities(closing)),
        20,
        'below',
      ],
      // As a share of all assets: in yuan it would dwarf the others.
      net_working_capital: ['净营运资本', percent(currentAssets - current, assets(closing)), 15, 'below'],
    }),
    analysis_operation_capacity: capability(now.year, '营运能力', {
      total_assets_turnover_ratio: ['总资产周转率', percent(revenue(now), assets(closing)), 90, 'below'],
      current_assets_turnover_ratio: ['流动资产周转率', percent(revenue(now), currentAssets), 180, 'below'],
      fixed_asset_turnover_ratio: [
        '固定资产周转率',
        percent(revenue(now), closing.fixedAssets),
        200,
        'below',
      ],
      not_current_assets_turnover_ratio: [
        '非流动资产周转率',
        percent(revenue(now), otherAssets),
        170,
        'below',
      ],
      accounts_receivable_turnover_ratio: [
        '应收账款周转率',
        percent(revenue(now), closing.receivables),
        800,
        'below',
      ],
      inventory_turnover_ratio: ['存货周转率', percent(cost(now), closing.stock), 500, 'below'],
    }),
  }
}
