/** The company's risks, tax by tax. */
import { reportRows, rowsOf } from '@/ui/report/reportValue'
import {
  check,
  head,
  heading,
  laws,
  oneRow,
  risk,
  table,
  type Block,
  type Column,
  type Section,
} from '../blocks'

/**
 * Root of the paths in these sections. Checks add their own item to it, while the laws at the end
 * of 5.8 are looked up at the root itself.
 */
const taxes = 'tax_risk_assessment'

/**
 * First column of the yearly checks. A column is a head, a key and, where given, a unit that is
 * written after the value.
 */
const year: Column = ['时间', 'year_text']
/**
 * Has the same head as `year` but another key, so a mix-up would not show in the heading. The
 * item's name does not help to choose: paths ending in _for_4y are used for yearly and quarterly
 * rows alike, and 5.3.12 is quarterly among yearly neighbours.
 */
const quarter: Column = ['时间', 'yr_qt_text']

/** What was paid, a table for each year that has payments. */
const paidByYear: Block = (report) =>
  reportRows(report, `${taxes}/fet_ufbd_ey_tot_tax_cat_tax_paid_list_for_4y`).flatMap((years) =>
    Object.entries(years)
      .filter(([, payments]) => rowsOf(payments).length)
      .flatMap(([name, payments]) => [
        ...heading(`${name} 年实缴税额信息`)(report),
        ...table(
          () => rowsOf(payments),
          [
            ['缴税项', 'project_name'],
            ['缴税金额', 'tax_amt', '元'],
          ],
        )(report),
      ]),
  )

/**
 * Shared by the yearly check 5.2.2 and the quarterly 5.2.3, each of which puts its own period
 * column in front. The rate is not worked out here but read from `value`. By the explanation below
 * it is the tax payable over the taxable sales, so 30 payable on 1000 of taxable sales stands for
 * 3%; the total sales in the second column are not the divisor. The industry average has no unit
 * entry, so none is added to it.
 */
const vatBurden: Column[] = [
  ['增值税应纳税额(元)', 'amount_of_vat_payable', '元'],
  ['增值税全部销售额(元)', 'vat_declaration_income', '元'],
  ['增值税应税销售额(元)', 'vat_declaration_income_real', '元'],
  ['增值税税负率', 'value', '%'],
  ['行业参考值', 'avg'],
]
/**
 * One text serves both the yearly and the quarterly check, so it has to stay free of words that
 * fit just one of the two periods.
 */
const vatBurdenWhy =
  '本条判断依据增值税税负率，增值税税负率=增值税应纳税额/应税销售收入（取自增值税纳税申报表）；若企业增值税税负率与行业平均值偏离幅度较大或环比下降幅度过高时，可能存在采购虚假发票抵扣税款，或延迟开具发票的风险。'

/**
 * 5.2.1 is put together by hand from a heading, a verdict and oneRow, because its info_list is
 * read as a single record and not as a list of periods; a value missing there shows as a dash. The
 * other items spread the array of blocks that check() returns. `why` and `ungraded` are separate
 * choices: 5.2.6 has no explanation, yet is not marked as ungraded. The numbers in `no` are
 * written out and do not follow from the position, so moving or inserting a check means
 * renumbering by hand.
 */
const valueAddedTax: Section = {
  title: '5.2 增值税',
  icon: 'gold-coin-o',
  blocks: [
    head('5.2.1', '零申报月数'),
    risk(`${taxes}/mth_zero_declare_mths`),
    oneRow(`${taxes}/mth_zero_declare_mths/info_list`, [
      ['近 12 个月零申报月数', 'near_12_mths'],
      ['历史最长连续零申报月数', 'history_max_mths'],
    ]),
    ...check(`${taxes}/vat_negative_rate_for_4y`, {
      no: '5.2.2',
      title: '增值税税负率（年度）',
      why: vatBurdenWhy,
      chart: '5.2.2',
      columns: [['年度', 'year_text'], ...vatBurden],
    }),
    ...check(`${taxes}/vat_negative_rate_quarter_for_4y`, {
      no: '5.2.3',
      title: '增值税税负率（季度）',
      why: vatBurdenWhy,
      chart: '5.2.3',
      columns: [['季度', 'yr_qt_text'], ...vatBurden],
    }),
    ...check(`${taxes}/fet_ufbd_eq_in_tax_list_for_4y`, {
      no: '5.2.4',
      title: '增值税农产品收购发票抵扣金额异常（季度）',
      why: '本条判断依据农产品收购发票金额与进项税额，若农产品收购发票抵税金额过高，可能存在企业虚构农产品收购发票，抵扣增值税风险。',
      columns: [
        quarter,
        ['进项税额合计(元)', 'input_tax', '元'],
        ['农产品收购发票抵扣金额(元)', 'fq_deduction_amount', '元'],
        ['农产品收购发票抵扣金额对全部进项金额的占比', 'ratio_val', '%'],
      ],
    }),
    ...check(`${taxes}/inc_saltax_intax_taxout_for_4y`, {
      no: '5.2.5',
      title: '有免税收入、简易征税销售额且有进项税额但无进项税额转出（季度）',
      why: '本条判断依据免税收入、简易征税销售额、进项税额转出，若存在免税收入、简易征税销售额，应将对应采购发票的进项金额转出，若未转出，存在少缴增值税风险',
      columns: [
        quarter,
        ['增值税免税销售额(元)', 'exem_inc', '元'],
        ['简易征税销售额(元)', 'sal_tax', '元'],
        ['进项税额(元)', 'in_tax', '元'],
        ['进项税额转出(元)', 'tax_out', '元'],
      ],
    }),
    ...check(`${taxes}/tax_credit_for_4y`, {
      no: '5.2.6',
      title: '增值税留抵退税的风险',
      chart: '5.2.6',
      columns: [
        year,
        ['增值税全部销售额(元)', 'fet_vat_sal', '元'],
        ['销项税额(元)', 'fet_vat_out', '元'],
        ['进项税额(元)', 'fet_vat_in', '元'],
        ['进项留抵税退回金额(元)', 'fet_vat_refund', '元'],
      ],
    }),
    ...check(`${taxes}/vat_prepayment_statistics_for_4y`, {
      no: '5.2.7',
      title: '增值税预缴情况统计',
      ungraded: true,
      columns: [
        year,
        ['预缴税款期初余额', 'vat_prepayment_qc', '元'],
        ['预缴税款本期发生额', 'vat_prepayment_bq', '元'],
        ['预缴税款本期抵减额', 'vat_prepayment_deductible_bq', '元'],
        ['预缴税款期末余额', 'vat_prepayment_deductible_qm', '元'],
      ],
    }),
    // The same rows tell of prepayments and of deductions.
    ...check(`${taxes}/vat_prepayment_statistics_for_4y`, {
      no: '5.2.8',
      title: '增值税进项抵扣情况统计',
      ungraded: true,
      columns: [
        year,
        ['上期留抵税额', 'last_tax_retained', '元'],
        ['本期进项税额', 'current_input_tax_retained', '元'],
        ['免、抵、退应退税额', 'refundable_tax_retained', '元'],
        ['实际抵扣税额', 'actual_tax_retained', '元'],
        ['期末留抵税额', 'end_tax_retained', '元'],
      ],
    }),
    ...check(`${taxes}/value_added_tax_without_ticket_sales_risk_for_4y`, {
      no: '5.2.9',
      title: '增值税无票销售额风险（适用一般纳税人）',
      why: '本条判断依据平时存在无票销售额的企业每年无票销售额占比应保持相对稳定且金额大于0，如果出现无票销售额占比大幅下降或出现负数，可能存在通过无票销售额隐匿收入，存在少缴增值税风险',
      columns: [
        year,
        ['增值税全部销售额(元)', 'taxable_value_added_tax', '元'],
        ['无票销售额(元)', 'no_ticket', '元'],
        ['无票销售额占比(%)', 'rate', '%'],
      ],
    }),
  ],
}

/**
 * Stands between the tax amount and the rate in 5.3.1, 5.3.2 and 5.3.3. Later checks also show a
 * revenue column, but read it under other keys, such as fet_bus_inc in 5.3.9 or business_inc/inc
 * in 5.3.6, so this column cannot simply replace theirs.
 */
const declaredRevenue: Column = ['企业所得税申报营业收入(元)', 'ey_cit_tax_sal_inc', '元']
/**
 * A slash in a key steps into a nested record: after_adjust/inc is the field `inc` of the row's
 * `after_adjust`. 5.3.5 and 5.3.6 share just these two columns, because their revenue lies in
 * different places: flat under enterprise_income_tax in the first, nested under business_inc in
 * the second.
 */
const adjusted: Column[] = [
  ['纳税调整后所得(元)', 'after_adjust/inc', '元'],
  ['纳税调整后所得变动率(%)', 'after_adjust/inc_rate', '%'],
]
/**
 * Describes two cases: taxable income that grows more slowly than revenue, or falls faster.
 * Revenue up 20% with adjusted income up 5% is an example of the first. The text merely explains;
 * no code here compares the two rates, so rewording it changes no verdict.
 */
const adjustedWhy =
  '本条判断依据应纳税所得额与营业收入，若应纳税所得额增加幅度慢于营业收入增加幅度，或应纳税额减少幅度快于营业收入时，可能存在纳税调整不到位情况。'
/**
 * The whole table of 5.3.7 after the year, and the first part of 5.3.8, which adds the elasticity
 * and its industry reference. The revenue is read from business_inc/bus_inc, while 5.3.6 reads
 * business_inc/inc: the nested record has the same name but its fields do not, so the columns of
 * the two pairs of checks are not interchangeable.
 */
const labour: Column[] = [
  ['人工费用总额(元)', 'person_cost/his_tlc', '元'],
  ['人工费用变动率(%)', 'person_cost/his_tlc_rate', '%'],
  ['营业收入总额(元)', 'business_inc/bus_inc', '元'],
  ['营业收入变动率(%)', 'business_inc/bus_inc_rate', '%'],
]
/**
 * Covers a growing and a shrinking company in one text, for both 5.3.7 and 5.3.8. Labour cost up
 * 40% while revenue is up 5% is an example of the growing case. As with the other explanations,
 * the elasticity itself comes from the report.
 */
const labourWhy =
  '本条判断依据人工费用变动率与营业收入变动率，当企业规模增加时，若人工费用变动率远高于营业收入变动率；或企业规模下降时，人工费用变动率远小于营业收入变动率，则可能存在虚增人工费用风险。'
/**
 * The last three columns of 5.3.9 and 5.3.10. Each of these puts the year and its own amount in
 * front, which makes five columns. The proportion is read from the row and not computed from the
 * amount and the revenue beside it.
 */
const measured: Column[] = [
  ['营业收入(元)', 'fet_bus_inc', '元'],
  ['占比(%)', 'proportion', '%'],
  ['行业参考值(%)', 'ref_val_text', '%'],
]

/**
 * Two pairs of checks read items with nearly the same name: inc_change_rate_v2_for_4y and
 * inc_change_rate in 5.3.5 and 5.3.6, tax_inc_rate_v2_for_4y and tax_inc_rate in 5.3.7 and 5.3.8.
 * They are separate records with partly different fields, so the paths must not be unified. 5.3.14
 * is the one check here marked as ungraded, and it gives no explanation either.
 */
const incomeTax: Section = {
  title: '5.3 企业所得税',
  icon: 'gold-coin-o',
  blocks: [
    ...check(`${taxes}/contribution_rate_of_enterprise_income_tax_for_4y`, {
      no: '5.3.1',
      title: '企业所得税贡献率',
      why: '本条判断依据所得税贡献率，所得税贡献率=企业所得税应纳税额/收入总额（取自企业所得税纳税申报表）；若企业所得税贡献率与行业平均值偏离幅度较大或环比下降幅度过高时，可能存在虚构成本费用风险。',
      columns: [
        year,
        ['企业所得税应纳税额(元)', 'ey_cit_tax_pay', '元'],
        declaredRevenue,
        ['企业所得税贡献率(%)', 'value', '%'],
        ['行业参考值', 'avg'],
      ],
    }),
    ...check(`${taxes}/increase_rate_of_enterprise_income_tax_adjustment_for_4y`, {
      no: '5.3.2',
      title: '企业所得税纳税调整增加率',
      why: '本条判断依据企业所得税纳税调整增加率，企业所得税纳税调整增加率=企业所得税纳税调整增加额/收入总额（取自企业所得税纳税申报表）；若纳税调整增加率大幅下降，可能存在少调增项目，导致少缴企业所得税风险。',
      columns: [
        year,
        ['企业所得税纳税调整增加额(元)', 'ey_cit_tax_adj_incr', '元'],
        declaredRevenue,
        ['企业所得税纳税调整增加率(%)', 'value', '%'],
      ],
    }),
    ...check(`${taxes}/reduction_rate_of_enterprise_income_tax_adjustment_for_4y`, {
      no: '5.3.3',
      title: '企业所得税纳税调整减少率',
      why: '本条判断依据企业所得税纳税调整减少率，企业所得税纳税调整减少率=企业所得税纳税调整减少额/收入总额（取自企业所得税纳税申报表）；若纳税调整减少率大幅上升，可能存在多调减项目，导致少缴企业所得税风险。',
      columns: [
        year,
        ['企业所得税纳税调整减少额(元)', 'ey_cit_tax_adj_redu', '元'],
        declaredRevenue,
        ['企业所得税纳税调整减少率(%)', 'value', '%'],
      ],
    }),
    ...check(`${taxes}/imp_ass_tax_for_4y`, {
      no: '5.3.4',
      title: '利润表存在资产减值损失、信用减值损失；申报表不存在纳税调增项',
      why: '本条判断依据减值损失与纳税调增事项，减值损失在计算所得税时应纳税调增，若未调增将导致计算的应纳税额偏低，可能存在少缴企业所得税风险。',
      columns: [
        year,
        ['利润表减值金额(元)', 'fet_imp_ass', '元'],
        ['申报表纳税调增减值金额(元)', 'his_imp_ass', '元'],
      ],
    }),
    ...check(`${taxes}/inc_change_rate_v2_for_4y`, {
      no: '5.3.5',
      title: '纳税调整后所得变动率分析',
      why: adjustedWhy,
      columns: [
        year,
        ...adjusted,
        ['营业收入总额(元)', 'enterprise_income_tax', '元'],
        ['营业收入变动率(%)', 'enterprise_income_tax_rate', '%'],
      ],
    }),
    ...check(`${taxes}/inc_change_rate`, {
      no: '5.3.6',
      title: '纳税调整后所得变动率与营业收入变动率弹性系数',
      why: adjustedWhy,
      columns: [
        year,
        ...adjusted,
        ['营业收入总额(元)', 'business_inc/inc', '元'],
        ['营业收入变动率(%)', 'business_inc/inc_rate', '%'],
      ],
    }),
    ...check(`${taxes}/tax_inc_rate_v2_for_4y`, {
      no: '5.3.7',
      title: '人工费用变动率分析',
      why: labourWhy,
      columns: [year, ...labour],
    }),
    ...check(`${taxes}/tax_inc_rate`, {
      no: '5.3.8',
      title: '人工费用变动率与营业收入变动率弹性系数',
      why: labourWhy,
      columns: [
        year,
        ...labour,
        ['人工费用变动率对营业收入变动率弹性系数(%)', 'cur_coefficient', '%'],
        ['弹性系数行业参考值(%)', 'ref_val_text'],
      ],
    }),
    ...check(`${taxes}/loss_bus_inc_for_4y`, {
      no: '5.3.9',
      title: '企业所得税汇缴申报的损失类营业外支出金额',
      why: '本条判断依据企业所得税汇缴申报营业外支出金额，若损失类营业外支出金额过大，可能存在虚报风险。',
      columns: [year, ['损失类营业外支出(元)', 'his_loss_nbe', '元'], ...measured],
    }),
    ...check(`${taxes}/nontax_bus_inc_for_4y`, {
      no: '5.3.10',
      title: '企业所得税不征税收入调减金额分析',
      why: '本条判断依据企业所得税不征税收入调减金额，若企业所得税不征税收入调减金额过大，可能存在虚构不征税收入风险。',
      columns: [year, ['不征税收入调减金额(元)', 'his_reve_tax', '元'], ...measured],
    }),
    ...check(`${taxes}/inter_ex_adjust_for_4y`, {
      no: '5.3.11',
      title: '出资不到位时存在利息支出未纳税调整',
      why: '本条判断依据利息支出与出资情况，若企业出资不到位时，说明其借款利息支出不属于企业合理支出，不得在税前扣除，可能存在少缴企业所得税风险。',
      columns: [
        year,
        ['利息支出(元)', 'his_ex', '元'],
        ['利息支出调增金额(元)', 'his_ex_incr', '元'],
        ['出资是否到位', 'fet_ey_amt'],
      ],
    }),
    ...check(`${taxes}/not_suitable_but_enjoying_benefit_for_4y`, {
      no: '5.3.12',
      title: '是否符合享受小微企业税收优惠条件检查',
      why: '本条判断依据小微企业条件，若不满足小微企业条件，却进行小微企业优惠申报，存在虚假申报风险。',
      columns: [
        quarter,
        ['季度平均资产总额(元)', 'fet_tot_ass', '元'],
        ['当年累计应纳税所得额(元)', 'fet_tax_inc', '元'],
        ['小微企业减免税额(元)', 'fet_tax_sav', '元'],
        ['小微企业延缓缴纳税额(元)', 'fet_defe_tax', '元'],
      ],
    }),
    ...check(`${taxes}/consultant_fees_and_invoice_for_4y`, {
      no: '5.3.13',
      title: '咨询顾问费与发票差异',
      why: '本条判断依据咨询顾问费占营业收入比值，税法规定无票费用需要纳税调增，若所得税咨询顾问费金额远大于发票金额，可能存在无票费用未调增风险。',
      columns: [
        year,
        ['所得税咨询顾问费(元)', 'his_bus_ex', '元'],
        ['发票咨询顾问费(元)', 'fet_bus_ex', '元'],
        ['无票咨询顾问费(元)', 'no_invoice', '元'],
      ],
    }),
    ...check(`${taxes}/matching_degree_between_social_security_base_and_salary_for_4y`, {
      no: '5.3.14',
      title: '社保基数与工资的匹配度',
      ungraded: true,
      columns: [
        year,
        ['社保缴费基数总额(元)', 'total_payment_base', '元'],
        ['工资总额(元)', 'total_wages', '元'],
        ['参保人数', 'social_security_num'],
      ],
    }),
  ],
}

/** A tax with a single check. */
const single = (title: string, item: string, why: string, columns: Column[]): Section => ({
  title,
  icon: 'gold-coin-o',
  blocks: check(`${taxes}/${item}`, { why, columns: [year, ...columns] }),
})

/**
 * Shared by 5.8.1 and 5.9.1, whose rates are worked back from the tax and this base: a levy of 70
 * on a base of 1000 comes to 7%, to be held against the standard rate. The result is read from
 * cclt_rate. Both checks also read their amount from fet_urb, so it is the item in the path, not
 * the key, that tells the two levies apart.
 */
const taxBase: Column = ['计税依据(消费税、增值税应纳税额)(元)', 'fet_vat', '元']

/**
 * The same keys return with different meanings, so a column has to be read together with its path.
 * deed_tax_payable holds the tax payable in all six sections from 5.10 to 5.15, whatever the tax.
 * fet_duty and fet_incl are stamp duty and invoice total in 5.5.2, but resource tax and revenue in
 * 5.6.1. A section with one check takes the array from check() as its blocks, one with more
 * spreads them into a new array. The laws in 5.8 are called without their second argument, so they
 * add nothing when the report has no provisions.
 */
const otherTaxes: Section[] = [
  {
    title: '5.4 个人所得税',
    icon: 'gold-coin-o',
    blocks: [
      ...check(`${taxes}/allot_pit_amt_for_4y`, {
        no: '5.4.1',
        title: '分配股息红利未扣缴个人所得税风险预警',
        why: '本条判断依据股息红利的分配与个人所得税，若存在向自然人利润 分配，应及时扣缴个人所得税，不及时缴纳可能产生滞纳金和罚金。',
        columns: [
          year,
          ['测算分配股息红利金额(元)', 'fet_allot', '元'],
          ['股息红利个人所得税(元)', 'fet_pit', '元'],
        ],
      }),
      ...check(`${taxes}/natural_person_income_tax_risk_for_4y`, {
        no: '5.4.2',
        title: '支付自然人劳务报酬未扣缴个人所得税风险预警',
        why: '本条判断依据向个人支付劳务报酬，付款方需代扣代缴个人所得 税，若不按规定扣缴可能产生罚金。',
        columns: [
          year,
          ['支付自然人劳务费(元)', 'service_fee', '元'],
          ['代扣代缴个人所得税(元)', 'income_tax', '元'],
        ],
      }),
    ],
  },
  {
    title: '5.5 印花税',
    icon: 'gold-coin-o',
    blocks: [
      ...check(`${taxes}/analysis_of_stamp_duty_changes_for_4y`, {
        no: '5.5.1',
        title: '印花税变动分析',
        why: '本条判断依据印花税对营业收入的占比，若比值大幅下降，可能存 在少缴印花税风险。',
        chart: '5.5.1',
        columns: [
          year,
          ['印花税(元)', 'stamp_tax', '元'],
          ['营业收入(元)', 'operation_revenue', '元'],
          ['印花税对营业收入的占比(%)', 'proportion', '%'],
        ],
      }),
      ...check(`${taxes}/stamp_duty_inv_amt_for_4y`, {
        no: '5.5.2',
        title: '印花税税率推算',
        why: '本条判断依据购销金额和印花税实缴金额，根据购销金额和印花税实缴金额，计算的印花税实缴税率，若与规定税率偏差较大，可能存在开票金额不准确或少缴印花税风险。',
        columns: [
          year,
          ['印花税(元)', 'fet_duty', '元'],
          ['含税发票额(采购+销售)(元)', 'fet_incl', '元'],
          ['推算税率(%)', 'tax_rate', '%'],
        ],
      }),
    ],
  },
  {
    title: '5.6 资源税',
    icon: 'gold-coin-o',
    blocks: check(`${taxes}/analysis_of_resource_tax_changes_for_4y`, {
      no: '5.6.1',
      title: '资源税变动分析',
      why: '本条判断依据资源税对营业收入的占比，若比值大幅下降，则存在少缴资源税风险。',
      columns: [
        year,
        ['资源税(元)', 'fet_duty', '元'],
        ['营业收入(元)', 'fet_incl', '元'],
        ['资源税对营业收入的占比(%)', 'tax_rate', '%'],
      ],
    }),
  },
  {
    title: '5.7 房产税',
    icon: 'gold-coin-o',
    blocks: [
      ...check(`${taxes}/analysis_of_property_tax_changes_for_4y`, {
        no: '5.7.1',
        title: '房产税变动分析',
        why: '本条判断依据房产原值与房产税，当企业房产原值并未大幅减少，或者用途状态未发生大幅变化的情况下，企业环比期房产税额应保持相对稳定，若出现大幅下降，可能存在漏缴房产税。',
        chart: '5.7.1',
        columns: [year, ['房产税(元)', 'value', '元'], ['房产原值(元)', 'his_proe', '元']],
      }),
      ...check(`${taxes}/inves_inc_rent_for_4y`, {
        no: '5.7.2',
        title: '存在投资性房地产却无租金收入或未交房产税',
        why: '本条判断依据投资性房地产与租金收入，若存在投资性房地产，但是没有租金收入，可能存在隐瞒申报租金收入、少缴房产税风险。',
        columns: [
          year,
          ['投资性房地产金额(元)', 'fet_inves', '元'],
          ['租金收入(元)', 'his_rent_in', '元'],
          ['从租计征房产税(元)', 'fet_rent_tax', '元'],
        ],
      }),
    ],
  },
  {
    title: '5.8 城建税',
    icon: 'gold-coin-o',
    blocks: [
      ...check(`${taxes}/consu_tax_constr_tax_for_4y`, {
        no: '5.8.1',
        title: '城建税税率分析',
        why: '本条判断依据城建税应缴税款与计税依据，城建税计税依据为增 值税和消费税的实缴税额，若倒算出的城建税税率小于标准税率， 可能存在少缴城建税风险。',
        columns: [year, taxBase, ['城建税(元)', 'fet_urb', '元'], ['计算税率(%)', 'cclt_rate', '%']],
      }),
      laws(taxes),
    ],
  },
  {
    title: '5.9 附加税费',
    icon: 'gold-coin-o',
    blocks: check(`${taxes}/analysis_of_additional_tax_rate_for_4y`, {
      no: '5.9.1',
      title: '附加税费税(费)率分析',
      why: '本条判断依据附加税费应缴税款与计税依据，附加税费计税依据为增值税和消费税的实缴税额，若倒算出的附加税费税(费)率小于标准税(费)率，可能存在少缴附加税费的风险。',
      columns: [year, taxBase, ['附加税费(元)', 'fet_urb', '元'], ['计算税率(%)', 'cclt_rate', '%']],
    }),
  },
  single(
    '5.10 契税',
    'contract_tax_for_4y',
    '此风险判断依据公司存在新增土地使用权或房屋建筑物，却未缴纳契税的，说明存在少缴契税的风险。',
    [
      ['契税应纳税额(元)', 'deed_tax_payable', '元'],
      ['土地使用权资产原值(元)', 'land_use_right', '元'],
      ['房屋建筑物资产原值(元)', 'house_building', '元'],
    ],
  ),
  single(
    '5.11 城镇土地使用税',
    'city_and_town_land_use_tax_for_4y',
    '此风险判断依据公司存在土地使用权，且未出租相应土地，却未缴纳城镇土地使用税的，说明存在少缴城镇土地使用税的风险。',
    [
      ['城镇土地使用税应纳税额(元)', 'deed_tax_payable', '元'],
      ['土地使用权资产原值(元)', 'land_use_right', '元'],
      ['土地出租收入(元)', 'land_rental_income', '元'],
    ],
  ),
  single(
    '5.12 耕地占用税',
    'farmland_use_tax_for_4y',
    '此风险判断依据公司存在占用耕地从事非农业生产，却未缴纳耕地占用税，说明存在少缴耕地占用税的风险。',
    [['耕地占用税应纳税额(元)', 'deed_tax_payable', '元']],
  ),
  single(
    '5.13 车辆购置税',
    'vehicle_purchase_tax_for_4y',
    '此风险判断依据公司存在新增运输工具，却未缴纳车辆购置税或推算税率低于法定税率的，说明存在少缴车辆购置税的风险。',
    [
      ['车辆购置税应纳税额(元)', 'deed_tax_payable', '元'],
      ['机动车销售发票金额(元)', 'invoice_amount', '元'],
      ['车辆购置税推算税率(%)', 'tax_rate', '%'],
    ],
  ),
  single(
    '5.14 车船税',
    'vehicleand_vessel_use_tax_for_4y',
    '此风险判断依据公司存在运输工具，却未缴纳车船税的，说明存在少缴车船税的风险。',
    [
      ['车船税应纳税额(元)', 'deed_tax_payable', '元'],
      ['运输工具资产原值(元)', 'means_of_transport', '元'],
    ],
  ),
  single(
    '5.15 环境保护税',
    'environmental_protection_tax_for_4y',
    '此风险判断依据公司排放应税污染物，却未缴纳环境保护税或税额对营业收入的比值明显偏低的，说明存在少缴环境保护税的风险。',
    [
      ['环境保护税应纳税额(元)', 'deed_tax_payable', '元'],
      ['营业收入(元)', 'operating_income', '元'],
      ['环境保护税对营业收入的比值(%)', 'rate', '%'],
    ],
  ),
]

/**
 * Sections are drawn in this order, and the number in a title must be followed by a space: that
 * keeps a search for 5.1 from finding 5.10. 5.1 is a single block that grows with the data, giving
 * a heading and a table for each year with payments. The years are object keys that look like
 * whole numbers, so JavaScript lists them in ascending order however the service sends them;
 * {2023: …, 2021: …} comes out as 2021, then 2023. That block hands table() a function instead of
 * a path, because the rows of the year are already at hand.
 */
export const taxSections: Section[] = [
  { title: '5.1 近四年实缴税额信息', icon: 'gold-coin-o', blocks: [paidByYear] },
  valueAddedTax,
  incomeTax,
  ...otherTaxes,
]
