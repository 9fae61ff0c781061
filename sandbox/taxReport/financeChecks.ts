/*
 * Grades a company's accounts for the tax report and shows the yearly figures behind the grades.
 * The latest year is measured against values usual in the trade, against the year before or by a
 * rule of its own; that verdict is spread into an entry, and `info_list` adds the rows by year.
 * Small functions built afresh from the ledger do the arithmetic, so a verdict and its rows share
 * one formula. The entries fall into four groups: basic indexes, hidden income, virtual cost and
 * virtual profit. Nothing is kept between calls.
 */
import {
  assets,
  change,
  expenses,
  expensesOf,
  grossProfit,
  netProfit,
  operatingProfit,
  percent,
  profitBeforeTax,
  revenue,
  round,
  sum,
  type Figure,
} from '../companies/figures.ts'
import type { Balance, Ledger } from '../companies/ledger.ts'
import { againstTrade, againstYearBefore, judged, ungraded } from './grades.ts'
import { provisions } from './provisions.ts'
import { expense, expenseLine, grown, linesOf, yearly } from './yearly.ts'

/** Percent of the revenue, as is usual in the trade. */
const usual = {
  financial: 1.2,
  administrative: 8,
  selling: 5.5,
  entertainment: 0.6,
  travel: 0.5,
  advertising: 1.1,
  consulting: 0.3,
  other: 1,
}

/**
 * Needs a ledger with at least one year, ordered from oldest to newest. Trade values come from two
 * places: gross margin, operating margin and the overall expense rate from the ledger's
 * `references`, the single kinds of expense from `usual`. Both are percentages, so they compare
 * directly with what `ofRevenue` returns.
 */
export function financeChecks(ledger: Ledger) {
  const { company, references, years } = ledger
  // The year being graded. With an empty list this is undefined despite the `!`, and the first use
  // of `now.year` throws. `before` may well be undefined: a company with a single year has nothing
  // to compare with, which is why its uses are guarded with `before &&`.
  const now = years.at(-1)!
  const before = years.at(-2)
  // Takes the figure first and the year later, so that one measure serves both the verdict on
  // `now` and the row of any other year. Revenue of 1200 and a gross profit of 300 give 25, not
  // 0.25.
  const ofRevenue = (figure: Figure) => (year: typeof now) => percent(figure(year), revenue(year))
  // Makes a figure out of the name of a closing balance, so that balances fit wherever a figure
  // computed from the year is expected, as in `ratio`, `grown` and `elasticity`.
  const held =
    (item: keyof Balance): Figure =>
    ({ closing }) =>
      closing[item]
  // A plain fraction, unlike the percentage from `ofRevenue`: stock of 150 against revenue of 1200
  // is 0.125. The year must have revenue, since it is the divisor. Don't swap the two measures:
  // the balance checks use this one both for the verdict and for the rows.
  const ratio = (figure: Figure) => (year: typeof now) => round(figure(year) / revenue(year), 4)

  /** An expense, measured by the revenue and by the trade. */
  const expenseShare = (name: string, kind: Parameters<typeof expense>[0], field: string, avg: number) => ({
    ...againstTrade(now.year, name, ofRevenue(expense(kind))(now), avg, 'above'),
    info_list: yearly(ledger, (year) => ({
      [field]: expense(kind)(year),
      operation_revenue: revenue(year),
      value: ofRevenue(expense(kind))(year),
      avg,
    })),
    detail: Object.fromEntries(years.map((year) => [year.year, linesOf(kind, year)])),
  })
  // `name` serves twice, as the label in the verdict and as the name of the expense line to look
  // up. Where the two differ, the caller passes its own figure: 其他费用 is the label, but the line is
  // called 其他. A rename must therefore match the names of the ledger's expense lines.
  const lineShare = (name: string, reference: number, figure = expenseLine(name)) => ({
    ...againstTrade(now.year, `${name}占比`, ofRevenue(figure)(now), reference, 'above'),
    info_list: yearly(ledger, (year) => ({
      cost: figure(year),
      bus_inc: revenue(year),
      ratio: ofRevenue(figure)(year),
      reference,
    })),
  })
  /** A balance, measured by the revenue and by the year before. */
  const balanceCheck = (
    name: string,
    item: keyof Balance,
    worse: 'above' | 'below',
    [amount, income, share, changed]: [string, string, string, string],
  ) => ({
    ...againstYearBefore(
      now.year,
      `${name}对营业收入的比值`,
      ratio(held(item))(now),
      before && ratio(held(item))(before),
      worse,
    ),
    info_list: yearly(ledger, (year, last) => ({
      [amount]: held(item)(year),
      [income]: revenue(year),
      [share]: ratio(held(item))(year),
      [changed]: grown(ratio(held(item)), year, last),
    })),
  })

  // Looked up by name like the lines above, but kept apart because the high-tech check needs it
  // for the verdict as well as for the rows.
  const research = expenseLine('研发费用')
  // A rate that can't be worked out counts as 0. For a high-tech company that means 高风险, since the
  // limit below is 5: a rate of 4.8 is 高风险, exactly 5 is 低风险. Other companies stay ungraded
  // whatever the rate, with an empty list.
  const researchRate = ofRevenue(research)(now) ?? 0
  // How strongly a figure moves when revenue moves: growth of the figure divided by growth of
  // revenue. If expenses grow by 6% and revenue by 5%, the result is 1.2; a result of 1 means that
  // both move in step.
  const elasticity = (figure: Figure, year: typeof now, last: typeof now | undefined) => {
    const [own, income] = [grown(figure, year, last), grown(revenue, year, last)]
    // `!income` covers both missing growth and growth of exactly 0, which would be a division by
    // zero. The figure's own growth is tested against undefined only, because 0 is a valid answer
    // there: expenses that stood still give a coefficient of 0.
    return own === undefined || !income ? undefined : round(own / income)
  }
  // Cost plus expenses for each quarter, in the ledger's order. The check on the fourth quarter
  // reads index 3 and divides the total by 4, so a year must hold four quarters in calendar order.
  // Quarters of 100, 100, 100 and 150 give 150 / 450, about 33.3%, which lies above the even share
  // of 25.
  const costsOf = (year: typeof now) => year.quarters.map((quarter) => quarter.cost + expensesOf(quarter))
  // Payables are subtracted because suppliers finance that part: 300 + 50 + 200 + 450 - 400 leaves
  // 600. Cash and other receivables stay out.
  const operatingAssets: Figure = ({ closing }) =>
    closing.receivables + closing.prepayments + closing.stock + closing.fixedAssets - closing.payables
  // The mean of opening and closing stock, where last year's closing stock stands for the opening
  // one: 180 and 220 give 200, so an impairment of 3 is 1.5%. The first year has no predecessor
  // and uses its closing stock alone.
  const stockMean = (year: typeof now, last: typeof now | undefined) =>
    last ? (year.closing.stock + last.closing.stock) / 2 : year.closing.stock
  // Closing fixed assets are the net value, reported as `netval`, so the year's depreciation is
  // added back to get the base it was charged on. A net value of 90 after depreciation of 10 gives
  // 10 / 100, or 10%.
  const depreciation = (year: typeof now) =>
    percent(year.depreciation, year.closing.fixedAssets + year.depreciation)

  // Four verdicts are fixed texts, so new figures change only their rows: expense elasticity,
  // undistributed profit, stock with advances, and taxes payable. The elasticity rows leave out
  // the first year; after `slice(1)` the index `place` points at the year before in the full list,
  // so for 2021 to 2024 the row of 2022 has `place` 0 and is compared with 2021. In the earnings
  // check only a net profit above 0 counts as a profit.
  return {
    basic_index_analysis: {
      gross_profit_margin_for_4y: {
        ...againstTrade(now.year, '销售毛利率', ofRevenue(grossProfit)(now), references.grossMargin, 'below'),
        info_list: yearly(ledger, (year) => ({
          annual_gross_profit: grossProfit(year),
          operation_revenue: revenue(year),
          value: ofRevenue(grossProfit)(year),
          avg: references.grossMargin,
        })),
      },
      operating_profit_ratio_for_4y: {
        ...againstTrade(
          now.year,
          '营业利润率',
          ofRevenue(operatingProfit)(now),
          references.operatingMargin,
          'below',
        ),
        info_list: yearly(ledger, (year) => ({
          ey_ope_prof: operatingProfit(year),
          operation_revenue: revenue(year),
          value: ofRevenue(operatingProfit)(year),
          avg: references.operatingMargin,
        })),
      },
      period_expense_rate_for_4y: {
        ...againstTrade(now.year, '期间费用率', ofRevenue(expenses)(now), references.expenseRate, 'above'),
        info_list: yearly(ledger, (year) => ({
          ey_periex: expenses(year),
          operation_revenue: revenue(year),
          ey_per_exp_rate: ofRevenue(expenses)(year),
          reference: references.expenseRate,
        })),
      },
      financial_expense_ratio_for_4y: expenseShare('财务费用率', 'financial', 'ey_fin_exp', usual.financial),
      administrative_rate_for_4y: expenseShare(
        '管理费用率',
        'administrative',
        'ey_adm_exp',
        usual.administrative,
      ),
      ratio_of_expenses_to_sales_for_4y: expenseShare('销售费用率', 'selling', 'ey_sel_exp', usual.selling),
      high_tech_rd_info_for_4y: {
        ...(!company.isHighTech
          ? ungraded
          : researchRate < 5
            ? judged('高风险', `${now.year}年研发费用率为${researchRate}%，低于高新技术企业认定标准。`)
            : judged('低风险', `${now.year}年研发费用率为${researchRate}%，符合高新技术企业认定标准。`)),
        info_list: company.isHighTech
          ? yearly(ledger, (year) => ({
              operation_revenue: revenue(year),
              rd_exp: research(year),
              rd_rate: ofRevenue(research)(year),
              abro_entr_rd_exp: 0,
              abro_entr_rd_exp_rate: 0,
            }))
          : [],
      },
      analysis_of_elasticity_coefficient_of_variability: {
        ...judged('低风险', '期间费用与营业收入的变动基本同步。'),
        info_list: years.slice(1).map((year, place) => ({
          date: `${year.year}`,
          periex_rate: grown(expenses, year, years[place]),
          inc_rate: grown(revenue, year, years[place]),
          coefficient: elasticity(expenses, year, years[place]),
          reference: 1.1,
        })),
      },
      analysis_of_ratio_of_ente_ex_to_bus_inc_for_4y: lineShare('业务招待费', usual.entertainment),
      analysis_of_ratio_of_trav_ex_to_bus_inc_for_4y: lineShare('差旅费', usual.travel),
      analysis_of_ratio_of_adve_ex_to_bus_inc_for_4y: lineShare('广告费和业务宣传费', usual.advertising),
      analysis_of_ratio_of_consul_ex_to_bus_inc_for_4y: lineShare('咨询顾问费', usual.consulting),
      analysis_of_ratio_of_oth_ex_to_bus_inc_for_4y: lineShare('其他费用', usual.other, expenseLine('其他')),
      ratio_of_imp_ass_to_stocks_mean_valu: {
        ...ungraded,
        info_list: yearly(ledger, (year, last) => ({
          imp_ass: year.impairment,
          stocks_mean: stockMean(year, last),
          ratio: percent(year.impairment, stockMean(year, last)),
          reference: 2,
        })),
      },
      fix_ass_for_4y: {
        ...againstYearBefore(
          now.year,
          '固定资产折旧率',
          depreciation(now),
          before && depreciation(before),
          'either',
        ),
        info_list: yearly(ledger, (year, last) => ({
          netval: year.closing.fixedAssets,
          deprec_rate: depreciation(year),
          change_rate: last && change(depreciation(year) ?? 0, depreciation(last) ?? 0),
        })),
      },
      donate_risk: { ...ungraded, adj_incr: 0, tot_prof: profitBeforeTax(now), rate: 0 },
      und_prof_financed_amt_for_4y: {
        ...judged('低风险', '未分配利润与实收资本的比例处于合理范围。'),
        info_list: yearly(ledger, ({ closing }) => ({
          other_prof: closing.otherReceivables,
          und_prof: closing.undistributed,
          financed_amt: closing.paidIn,
          rate: percent(closing.undistributed, closing.paidIn),
        })),
      },
      legal_provisions_tip: provisions.finance,
    },

    hidden_income_index_analysis: {
      analysis_of_changes_in_other_receivables_for_4y: balanceCheck(
        '其他应收款',
        'otherReceivables',
        'below',
        ['other_receivables', 'operation_revenue', 'ey_oth_rece_bus_inc_rate', 'other_receivables_rate'],
      ),
      analysis_of_other_payable_changes_for_4y: balanceCheck('其他应付款', 'otherPayables', 'above', [
        'other_payables',
        'operation_revenue',
        'ey_oth_pay_bus_inc_rat_year_rate',
        'other_payables_rate',
      ]),
      change_info_inventory_balance_and_prepaid_accounts_balance_for_4y: {
        ...judged('低风险', '存货与预收账款随营业收入同步变动。'),
        info_list: yearly(ledger, (year, last) => ({
          inventory: year.closing.stock,
          stocks_rem_year_rate: grown(held('stock'), year, last),
          unearned_revenue: year.closing.advances,
          adv_col_year_rate: grown(held('advances'), year, last),
          operation_revenue: revenue(year),
          operation_revenue_rate: grown(revenue, year, last),
        })),
      },
      analysis_of_changes_in_inventory_balances_for_4y: balanceCheck('存货', 'stock', 'above', [
        'inventory',
        'operating_revenue',
        'ratio',
        'change_rate',
      ]),
      analysis_of_changes_in_the_balance_of_prepaid_accounts_for_4y: balanceCheck(
        '预收账款',
        'advances',
        'above',
        ['deposit_received', 'operating_revenue', 'ratio', 'change_rate'],
      ),
    },

    virtual_cost_index_analysis: {
      analysis_of_changes_in_accounts_payable_v2_for_4y: balanceCheck('应付账款', 'payables', 'above', [
        'accounts_payable',
        'operation_revenue',
        'ey_acc_pay_bus_inc_rate',
        'ey_acc_pay_bus_inc_rat_year_rate',
      ]),
      // Judges small-scale taxpayers, who file no full statements.
      payable_taxes_small_scale_for_4y: { ...ungraded, info_list: [] },
      payable_taxes: {
        ...judged('低风险', '应交税费与营业收入的变动相匹配。'),
        info_list: yearly(ledger, (year, last) => ({
          taxes_payable: year.closing.taxesPayable,
          operation_revenue: revenue(year),
          elastic_coe: elasticity(held('taxesPayable'), year, last),
          reference: 1.2,
        })),
      },
      oper_ex_of_oper_ass_for_4y: {
        ...againstTrade(
          now.year,
          '四季度成本费用占比',
          percent(costsOf(now)[3]!, sum(costsOf(now))),
          25,
          'above',
        ),
        info_list: yearly(ledger, (year, last) => ({
          cost_amt: costsOf(year)[3],
          cost_avg: round(sum(costsOf(year)) / 4),
          operating_assets_amt: operatingAssets(year),
          rate: grown(operatingAssets, year, last),
        })),
      },
      abnormal_enterprise_earnings_for_4y: {
        ...(netProfit(now) > 0
          ? judged('低风险', `${now.year}年实现盈利，未发现亏损年度资产逆势增长的情况。`)
          : judged('中风险', `${now.year}年出现亏损，请关注亏损原因。`)),
        info_list: yearly(ledger, (year) => ({
          retained_profits: netProfit(year),
          total_assets: assets(year.closing),
          rate: percent(netProfit(year), assets(year.closing)),
        })),
      },
    },

    virtual_profit_index_analysis: {
      analysis_of_accounts_receivable_changes_for_4y: balanceCheck('应收账款', 'receivables', 'above', [
        'accounts_receivable',
        'taking',
        'rece_bus_inc_rate',
        'bus_inc_rate',
      ]),
      analysis_of_prepayment_change_for_4y: balanceCheck('预付账款', 'prepayments', 'above', [
        'adv_paym',
        'taking',
        'adv_bus_inc_rate',
        'paym_bus_inc_rate',
      ]),
    },
  }
}
