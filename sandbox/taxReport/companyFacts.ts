/*
 * Turns a company's ledger into the plain facts of a tax report: who the company is, what was
 * changed or penalised, and which returns were filed. Both functions read the ledger and mostly
 * just move its fields to the report's keys; the one judgement made here is whether a year's
 * balance sheet balances. They share no state and can be called in any order.
 */
import { assets, equity, liabilities } from '../companies/figures.ts'
import type { Ledger, TaxReturn } from '../companies/ledger.ts'

/**
 * Pairs of title and text that become the `hint` list beside the company's own ratings, in this
 * order. They only explain the levels; no score is turned into a level here.
 */
const creditLevels = [
  ['A级', '年度评价指标得分90分以上，可享受税务机关的激励措施。'],
  ['B级', '年度评价指标得分70分以上不满90分，实施正常管理。'],
  ['M级', '新设立企业，或评价年度内无生产经营业务收入且得分70分以上的企业。'],
  ['C级', '年度评价指标得分40分以上不满70分，依法从严管理。'],
  ['D级', '年度评价指标得分不满40分，或直接判级确定，实施重点监控。'],
]

/**
 * The first of `company.creditLevels` becomes `tax_credit_rating`, so the rating to show must lead
 * the list; an empty list leaves the field undefined. Capital is set before 万元 unconverted: 500
 * reads "500万元人民币". `info_list` is the ledger's own array and not a copy, so editing it in the
 * report changes the ledger.
 */
export function companyFacts({ company, events, asof }: Ledger) {
  return {
    company_name: company.name,
    taxpayer_id: company.creditNo,
    report_generate_time: asof,
    industry_type: company.industry,
    econ_kind: company.kind,
    type_of_taxpyer: company.taxpayer,
    registered_date: company.founded,
    belong_org: company.registry,
    enterprise_status: company.state,
    tax_credit_rating: company.creditLevels[0]?.level,
    legal_person_name: company.legalPerson,
    register_capital: `${company.capital}万元人民币`,
    rec_cap: `${company.paidIn}万元人民币`,
    is_small_enterprise: company.isSmall,
    is_ipo_enterprise: company.isListed,
    is_high_technology_enterprise: company.isHighTech,
    is_long_term_investments: company.hasInvestments,
    register_address: company.address,
    business_scope: company.scope,
    shareholder_info: company.shareholders.map(({ name, rate, amount }) => ({
      shareholder_name: name,
      shares_rate: rate,
      shares_amount: amount,
    })),
    las_3y_tcr_list: {
      hint: creditLevels.map(([title, content]) => ({ title, content })),
      info_list: company.creditLevels,
    },
    tax_penalty: events.penalties.map(({ date, state, info, fact }) => ({
      lian_date: date,
      status: state,
      info,
      detail: fact,
    })),
    administrative_penalty: events.officePenalties.map(({ date, document, reason, result }) => ({
      punish_date: date,
      doc_no: document,
      punish_reason: reason,
      punish_result: result,
    })),
    enterprise_change_info: company.changes.map(({ date, item, before, after }) => ({
      change_date: date,
      project_name_std: item,
      before_info: before,
      after_info: after,
    })),
  }
}

/**
 * Within the inner map `filed` is the date from the return and hides the function of the same
 * name.
 */
export function declarations({ returns, years }: Ledger) {
  const filed = (kind: TaxReturn['kind']) =>
    returns
      .filter((one) => one.kind === kind)
      .map(({ year, begin, end, filed, state }) => ({
        year_text: `${year}`,
        declaration_date: filed,
        begin_date: begin,
        end_date: end,
        status: state,
      }))
  // The keys speak of four years, but nothing is cut here: the ledger decides how many rows there
  // are. A kind without returns gives an empty list.
  return {
    declaration_of_financial_statements_for_4y: filed('statements'),
    declaration_of_value_added_tax_statements_for_4y: filed('vat'),
    declaration_of_enterprise_income_tax_statements_for_4y: filed('income'),
    balance_sheet_audit_for_4y: years.map(({ year, closing }) => {
      // Compared exactly, with no tolerance: 1000 against 600 + 400 is 平衡, while 1000 against 600
      // + 399.99 is 不平衡.
      const [left, right] = [assets(closing), liabilities(closing) + equity(closing)]
      return {
        year_text: `${year}`,
        begin_date: `${year}-01-01`,
        end_date: `${year}-12-31`,
        zczj_qm: left,
        fzhsyzqyzj_qm: right,
        situation: left === right ? '平衡' : '不平衡',
      }
    }),
  }
}
