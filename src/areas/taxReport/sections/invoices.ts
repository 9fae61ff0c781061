/** What the company's invoices say: sales and purchases beside each other, then each side by itself. */
import { reportRows, shown, valueAt } from '@/ui/report/reportValue'
import {
  chart,
  counter,
  head,
  heading,
  laws,
  oneRow,
  reason,
  risk,
  table,
  tip,
  told,
  type Block,
  type Column,
  type Row,
  type Section,
} from '../blocks'

/**
 * Lays out the invoice analysis in three sections: both sides compared, then sales, then
 * purchases, each reading below its own path prefix. Most blocks come from shared builders that
 * take a path and columns; the local helpers cover lists that need numbering, rankings keyed by
 * period, tables per year and penalties nested in companies. A block is a function of the report,
 * so the sections are fixed at load and values are read when the block is called. Two blocks in
 * the sections also choose their layout at that moment, and mismatch runs a table on a part of the
 * report instead of the whole.
 */
const both = 'fp_analysis/compare_of_import_and_sales'
/**
 * Prefix of everything in 3.2. The bare prefix also goes to laws, which stands after 3.2.7 and not
 * at the end of the section.
 */
const sold = 'fp_analysis/risk_of_false_invoicing'
/**
 * Prefix of everything in 3.3, with its laws block between 3.3.5 and 3.3.6.
 */
const bought = 'fp_analysis/risk_of_purchasing_false_invoice'

/**
 * Lets a property be read from a value of unknown shape. The truth test is needed because typeof
 * null is 'object' as well. Text, numbers, null and undefined become an empty object, whose
 * properties are all undefined; an array passes through and is then read by index.
 */
const record = (value: unknown): Row => (value && typeof value === 'object' ? (value as Row) : {})

/**
 * Numbers the texts of a list from 1 and gives each its own heading line.
 */
const numbered =
  (path: string): Block =>
  (report) => {
    const texts = valueAt(report, path)
    // Covers a missing value as well as one that is not a list; either way the block adds nothing.
    if (!Array.isArray(texts)) return []
    // Two texts A and B become 1.A and 2.B. The number is the place in the list, so an entry
    // without text still uses one up.
    return texts.map((text, place) => ({
      kind: 'text',
      look: 'heading',
      text: `${place + 1}.${shown(text)}`,
    }))
  }

/**
 * Suppliers and customers share the row keys and differ in path and wording. The side goes into
 * the caption, so 供应商 gives 近12个月供应商有效开票…, and the amount is the label of the last column.
 */
const provinces = (path: string, side: string, amount: string) =>
  table(
    `${both}/purchase_and_sale_two_outside_risk/${path}`,
    [
      ['省份', 'sf_chinese'],
      ['占比', 'fp_vldfp_amt_rate', '%'],
      [amount, 'fp_vldfp_amt', '元'],
    ],
    { caption: `近12个月${side}有效开票不含税金额省份、金额、占比列表` },
  )

/** The ten largest of each period, beside each other. */
const ranking =
  (path: string, caption: string): Block =>
  (report) => {
    // An object with a key for each period, under which the entries are keyed by rank, starting at
    // 1.
    const ranks = valueAt(report, `${both}/${path}`)
    // Without this the ten fixed rows below would have no periods to read. An empty object still
    // passes and gives rows that hold only their label.
    if (!ranks) return []
    // Head and rows both walk this one array, which keeps each cell under its own period. Sorting
    // or filtering has to happen here, not in one of the two.
    const periods = Object.entries(ranks)
    // A rank that is not filled gives an empty cell instead of a lone %/ sign. A rate of 12.5 for
    // 钢材 reads 12.5%/钢材. Falsy parts, 0 included, are handed on as empty text.
    const cell = (entry: unknown) => {
      if (!entry) return ''
      const { rate, product } = record(entry)
      return `${shown(rate || '')}%/${shown(product || '')}`
    }
    // Ten rows are made however many goods there are. The place runs from 0 to 9 while ranks start
    // at 1, so place 0 is labelled top1 and reads entry 1, and place 9 reads entry 10. A period
    // whose value is no object gives empty cells down its column.
    return [
      {
        kind: 'table',
        caption,
        head: ['项目', ...periods.map(([period]) => `${period}/占比(%)`)],
        rows: Array.from({ length: 10 }, (_, place) => [
          `top${place + 1} 商品明细`,
          ...periods.map(([, top]) => cell(record(top)[place + 1])),
        ]),
      },
    ]
  }

/** Whether the goods bought or sold are those that the company makes, year by year. */
function mismatch(side: string, word: string): Block[] {
  // The side picks the branch of the report and the word names it in the labels: sup goes with 采购,
  // cus with 销售. Since several blocks come back, callers have to spread the result.
  const at = `${both}/risk_of_mismatch_between_purchased_and_sold_goods/${side}`
  // Built on each call because two labels contain the word. The third place of the last column is
  // filled so that 'yesNo' lands in the fourth.
  const columns: Column[] = [
    [`${word}商品名称`, 'product_name'],
    [`${word}金额`, 'amount', '元'],
    ['自产主营产品名称', 'else_product_name'],
    ['匹配', 'is_match', '', 'yesNo'],
  ]
  // The last block makes a table for each year and calls it at once with that year's row in place
  // of the report, so the path product_info_list starts at the year and not at the root. A full
  // path from the root would find nothing there. Rows for 2022 and 2023 give tables captioned
  // 2022年 and 2023年, and flatMap joins them into one list.
  return [
    heading(`${word}不匹配风险`),
    risk(at),
    (report) =>
      reportRows(report, `${at}/info_list`).flatMap((year) =>
        table('product_info_list', columns, { caption: `${shown(year.year_text)}年` })(year),
      ),
  ]
}

/**
 * Shared by four tables, two of customers in 3.2.6 and two of suppliers in 3.3.5, so any change of
 * label or key reaches both sides.
 */
const partners: Column[] = [
  ['客户', 'fp_clntnm'],
  ['销售金额', 'fp_vldfp_amt_sum', '元'],
  ['销售占比', 'rate', '%'],
  ['是否为关联方', 'is_related_party', '', 'yesNo'],
  ['是否在税收洼地', 'is_tax_depression'],
  ['企业成立时长', 'duration_of_establish'],
  ['社保参保人数', 'social_security_num'],
  ['企业类型', 'econ_kind'],
  ['经营状态', 'status'],
  ['Top1商品品类', 'product_top1'],
]

/** A row for each penalty, so that what belongs together stays on one line; the company is named once. */
const penalties = (path: string) =>
  table(
    (report) =>
      reportRows(report, path).flatMap((company) => {
        // The default makes a first row even when the company has no penalties, so its name still
        // appears, with nothing beside it.
        const [first = {}, ...others] = reportRows(company, 'penalty_list')
        // The name comes after the spread and so wins over a field of the same key in the penalty.
        // A company with two penalties gives two rows: the first with the name added, the second
        // as it stands in the report. The first is a new object, which leaves the report
        // unchanged.
        return [{ ...first, fp_clntnm: company.fp_clntnm }, ...others]
      }),
    [
      ['公司名称', 'fp_clntnm'],
      ['处罚决定文书', 'doc_no'],
      ['处罚日期', 'punish_date'],
      ['处罚结果', 'punish_result'],
      ['处罚事由', 'punish_reason'],
    ],
  )

/**
 * Shared by the red-ink, voided and top-amount lists in 3.2.3 to 3.2.5. Here company_name is the
 * customer.
 */
const soldInvoice: Column[] = [
  counter,
  ['发票类型', 'seller_or_purchaser'],
  ['发票种类', 'invoice_type'],
  ['客户名称', 'company_name'],
  ['发票代码', 'invoice_code'],
  ['发票号码', 'invoice_number'],
  ['税额', 'tax_amount', '元'],
  ['不含税金额', 'amount', '元'],
  ['开票日期', 'billing_date'],
]
/**
 * Used for the two lists in 3.3.2 and 3.3.3. Here company_name is the supplier, there is no
 * counter, and the amounts are given without a unit, so it is not interchangeable with
 * soldInvoice.
 */
const boughtInvoice: Column[] = [
  ['发票类型', 'seller_or_purchaser'],
  ['发票种类', 'invoice_type'],
  ['供应商名称', 'company_name'],
  ['发票代码', 'invoice_code'],
  ['发票号码', 'invoice_number'],
  ['开票日期', 'billing_date'],
  ['发票金额', 'amount'],
  ['发票税额', 'tax_amount'],
]
/**
 * Serves customers in 3.2.10 and suppliers in 3.3.9. The unit is 万, not the 元 of most other
 * amounts, and nothing is converted here.
 */
const arrears: Column[] = [
  ['公司名称', 'company_name'],
  ['欠税金额', 'amount', '万'],
]

/**
 * Each head opens a topic and the blocks up to the next head belong to it, so move them as a
 * group. A column key can be a path inside the row: in 3.1.1 value/0 to value/4 pick five figures
 * by position, in the order sales, purchases, output tax, input tax and margin, so the meaning of
 * each depends on that order.
 */
export const invoiceSections: Section[] = [
  {
    title: '3.1 购销发票情况',
    icon: 'bill-o',
    blocks: [
      head('3.1.1', '进销对比分析'),
      told(`${both}/base_info/hint36`),
      told(`${both}/base_info/hint`),
      table(`${both}/base_info/las_36m_inv_tax_amt_list`, [
        ['日期', 'date_str'],
        ['销项发票金额', 'value/0', '元'],
        ['进项发票金额', 'value/1', '元'],
        ['销项税金额', 'value/2', '元'],
        ['进项税金额', 'value/3', '元'],
        ['发票计算毛利率', 'value/4', '%'],
      ]),

      head('3.1.2', '最近 12 个月各税率销售、采购额'),
      tip(
        '由于部分普票无法采集商品明细，为保证数据完整性，本模块采用单张发票的平均税率作为汇总依据，若出现正常税率以外的其他税率，原因是单张发票上开具了多项不同税率的商品，一般金额影响较小。',
      ),
      chart('3.1.2'),

      head('3.1.3', '近 12 个月上下游发票税额对比分析'),
      tip(
        '本条判断依据每月进销项税额的比值，若比值偏高或偏低，说明企业销售采购规模不匹配，可能存在采购虚假发票、虚开发票、延迟开票等风险。',
      ),
      numbered(`${both}/compare_of_ups_and_dwn_fp_in_last_12mnths/hint`),
      table(
        `${both}/compare_of_ups_and_dwn_fp_in_last_12mnths/compare_infos`,
        [
          ['月份', 'date_str'],
          ['销项税/进项税比值', 'rate_value'],
          ['比值评价', 'estimate'],
          ['参考范围', 'reference'],
        ],
        { caption: '近 12 个月各月销项税/进项税比值' },
      ),

      head('3.1.4', '近 12 个月互开发票风险'),
      tip(
        '本条判断依据上下游互开销项发票，若上下游企业之间互开销项发票且金额较大，可能存在相互虚开发票、违反《发票管理办法》等风险。',
      ),
      told(`${both}/mutual_invoicing_risk/hint`),
      table(`${both}/mutual_invoicing_risk/all_consumer_amount_list`, [
        ['客户/供应商', 'fp_clntnm'],
        ['销售金额', 'dw_amount', '元'],
        ['采购金额', 'up_amount', '元'],
      ]),

      head('3.1.5', '近 12 个月购销两头在外风险'),
      tip(
        '本条判断依据销售和采购业务在外地的占比，若占比过高，会导致企业交易成本大幅上升，违反业务合理性，可能存在采购虚假发票或虚开发票风险。',
      ),
      told(`${both}/purchase_and_sale_two_outside_risk/hint`),
      provinces('las_12m_sup_val_inv_amt_exc_tax_prov_amt_rat_list', '供应商', '销售金额'),
      provinces('las_12m_cus_val_inv_amt_exc_tax_prov_amt_rat_list', '客户', '开票金额'),

      head('3.1.6', '近 12 个月发票税号与企业名称不匹配风险'),
      told(`${both}/invoice_company_risk/remark`, 'tip'),
      told(`${both}/invoice_company_risk/hint`),
      table(
        `${both}/invoice_company_risk/info_list`,
        [
          ['发票企业税号', 'taxpayerid'],
          ['发票企业名称', 'invoice_company_name'],
          ['发票商品名称', 'invoice_name'],
          ['采购金额', 'invoice_amt', '元'],
          ['核实发票的企业名称', 'third_company_name'],
        ],
        { caption: '近 12 个月进项发票中公司名称与税号不匹配情况列表' },
      ),

      head('3.1.7', '销售/采购商品明细'),
      ranking('sales_and_procurement_product_details/cus', '销售商品明细及占比'),
      ranking('sales_and_procurement_product_details/sup', '采购商品明细及占比'),

      head('3.1.8', '销售/采购商品品类'),
      ranking('sales_and_procurement_product_categories/cus', '销售商品品类及占比'),
      ranking('sales_and_procurement_product_categories/sup', '采购商品品类及占比'),

      head('3.1.9', '近 36 个月敏感进项发票前十供应商汇总统计表'),
      table(`${both}/las_36m_sup_sens_inv_top10_name_amt_list/info`, [
        counter,
        ['供应商名称', 'fp_clntnm'],
        ['发票金额', 'amount', '元'],
      ]),

      head('3.1.10', '近 36 个月进项发票中敏感业务发票'),
      told(`${both}/last_36_months_sensitive_business_invoices/remind_info`, 'tip'),
      table(`${both}/last_36_months_sensitive_business_invoices/fp_info`, [
        counter,
        ['开票日期', 'invoice_date'],
        ['发票号码', 'invoice_no'],
        ['供应商名称', 'sell_name'],
        ['商品名称', 'product_name'],
      ]),

      head('3.1.11', '购销商品不匹配风险（适用制造业企业）'),
      ...mismatch('sup', '采购'),
      ...mismatch('cus', '销售'),

      head('3.1.12', '近 36 个月进项发票中预付卡发票'),
      told(`${both}/last_36m_prepaid_card_invoice/remind_info`, 'tip'),
      table(`${both}/last_36m_prepaid_card_invoice/info_list`, [
        counter,
        ['供应商名称', 'seller_company_name'],
        ['发开票日期', 'billing_date'],
        ['发票号码', 'invoice_number'],
        ['货物及劳务名称', 'goods_name'],
        ['发票金额', 'amount', '元'],
      ]),
    ],
  },
  {
    title: '3.2 虚开发票风险',
    icon: 'bill-o',
    blocks: [
      head('3.2.1', '公司规模与开票额匹配分析'),
      tip(
        '本条判断依据固定资产规模或资产总额与开票额不匹配，若新办企业投资额很小，但销售规模很大，可能存在虚开发票风险。',
      ),
      (report) => {
        // Needed for the test as well as for both layouts, so it is kept in one place.
        const at = `${sold}/fp_company_scale_analysis_info`
        const columns: Column[] = [
          ['公司名称', 'company_name'],
          ['成立年限', 'year', '年'],
          ['近12个月开票金额(元)', 'l2m_fp_amt'],
          ['总开票金额(元)', 'total_assets'],
          ['固定资产规模(元)', 'amt_scale'],
        ]
        // The test looks at the parent, while the single row is read one level deeper, at info. If
        // the parent is missing, a table over the same columns takes its place. Both builders
        // return a block and not its output, hence the final call with the report.
        return (valueAt(report, at) ? oneRow(`${at}/info`, columns) : table(at, columns))(report)
      },

      head('3.2.2', '红冲、作废、顶额开票分析'),
      tip(
        '本条判断依据作废、红冲、顶额销项发票金额，若企业经常 出现此类发票，说明发票真实性较差，可能存在虚开发票风险。',
      ),
      table(`${sold}/fp_analysis_info/info_list`, [
        ['时间', 'date_str'],
        ['红冲金额', 'red_ink_inv_amt_exc_tax', '元'],
        ['有效金额', 'inv_amt_exc_tax', '元'],
        ['顶额金额', 'top_inv_amt_exc_tax', '元'],
        ['作废金额', 'void_inv_amt_exc_tax', '元'],
      ]),
      chart('3.2.2'),

      head('3.2.3', '近 12 个月红冲发票明细'),
      table(`${sold}/fp_analysis_info/hc_fp_list`, soldInvoice),
      head('3.2.4', '近 12 个月作废发票明细'),
      table(`${sold}/fp_analysis_info/void_fp_list`, soldInvoice),
      head('3.2.5', '近 12 个月顶额发票明细'),
      table(`${sold}/fp_analysis_info/top_amt_fp_list`, soldInvoice),

      head('3.2.6', '近 12 个月前十大客户分析'),
      reason(
        '本条判断依据公司客户销售情况，若向关联方企业大额销售，可能存在利润转移，构成虚开增值税专用发票罪、逃税罪等风险；若向新公司大额销售，向社保人数为 0 的公司大额销售，或者前期大额销售的客户后期出现注销或吊销等经营状态异常情况，可能存在虚开增值税专用发票、非法出售增值税专用发票的风险。',
      ),
      table(`${sold}/top10customers_last_12mnths_info/info_list`, partners),
      reason(
        '向关联方销售情况/向新公司集中销售情况/向社保人数为 0 的公司集中开票情况/向非正常客户销售情况：',
      ),
      table(`${sold}/top10customers_last_12mnths_info/risk_info_list`, partners),

      head('3.2.7', '近 12 个月前十大客户行政处罚信息'),
      risk(`${sold}/rec_12m_top10_penalty`),
      penalties(`${sold}/rec_12m_top10_penalty/info_list`),
      laws(sold, true),

      head('3.2.8', '近 12 个月前十大客户税务处罚信息'),
      risk(`${sold}/rec_12m_top10_downstream_tax_penalties`),
      table(`${sold}/rec_12m_top10_downstream_tax_penalties/info_list`, [
        ['公司名称', 'company_name'],
        ['案件性质', 'property'],
        ['处罚事由', 'illegal_fact'],
        ['处罚结果', 'result'],
        ['处罚日期', 'publish_time'],
      ]),

      head('3.2.9', '近 12 个月前十大客户经营异常信息'),
      risk(`${sold}/rec_12m_top10_downstream_exception_infos`),
      table(`${sold}/rec_12m_top10_downstream_exception_infos/info_list`, [
        ['公司名称', 'company_name'],
        ['类型', 'type'],
        ['原因', 'reason'],
        ['日期', 'date'],
      ]),

      head('3.2.10', '近 12 个月前十大客户历史欠税情况'),
      risk(`${sold}/rec_12m_top10_downstream_historical_tax_arrears`),
      table(`${sold}/rec_12m_top10_downstream_historical_tax_arrears/info_list`, arrears),
    ],
  },
  {
    title: '3.3 采购虚假发票风险',
    icon: 'bill-o',
    blocks: [
      head('3.3.1', '近 12 个月零税额、顶额发票分析'),
      tip(
        '本条判断依据公司采购发票情况，若存在大量零税额进项发票，可能存在采购虚假发票、虚开农产品收购发票等风险；若存在大量顶额进项发票，可能存在采购虚假发票等风险。',
      ),
      risk(`${bought}/zero_tax_top_invoice_analysis`),
      table(
        `${bought}/zero_tax_top_invoice_analysis/info_list`,
        [
          ['时间', 'date_str'],
          ['有效金额', 'inv_amt', '元'],
          ['零税额金额', 'zero_tax_amt', '元'],
          ['顶额开票金额', 'top_inv_amt', '元'],
        ],
        { caption: '近 12 个月采购情况' },
      ),

      head('3.3.2', '近 12 个月异常零税额发票明细'),
      table(`${bought}/zero_tax_top_invoice_analysis/zero_tax_amt_fp_list`, boughtInvoice),
      head('3.3.3', '近 12 个月异常顶额发票明细'),
      table(`${bought}/zero_tax_top_invoice_analysis/top_amt_fp_list`, boughtInvoice),

      head('3.3.4', '近 12 个月代开发票分析'),
      risk(`${bought}/issued_invoice_analysis`),
      table(`${bought}/issued_invoice_analysis/info_list`, [
        ['日期', 'date_str'],
        ['代开发票金额', 'issued_amt', '元'],
        ['有效金额', 'effective_amt', '元'],
      ]),
      (report) => {
        // Unlike in 3.2.1, the single row sits at this path itself, with no info level below it.
        const at = `${bought}/issued_invoice_analysis/amt_sum`
        const columns: Column[] = [
          ['对有效金额的占比', 'effective_sum_rate', '%'],
          ['代开发票金额合计', 'issued_sum', '元'],
          ['有效金额合计', 'effective_sum', '元'],
        ]
        // Passed to both layouts so that the caption stays the same whichever is chosen. The key
        // emptyText is present with the value undefined, which is not the same as leaving it out:
        // spread over defaults it replaces the default, whereas a default in destructuring would
        // still apply.
        const more = { caption: '合计数据', emptyText: undefined }
        // The choice is made on each call, since only the report tells whether the totals are
        // there.
        return (valueAt(report, at) ? oneRow(at, columns, more) : table(at, columns, more))(report)
      },

      head('3.3.5', '近 12 个月前十大供应商分析'),
      reason(
        '本条判断依据公司供应商采购情况，若向关联方企业大额采 购，可能存在利润转移，存在构成非法购买增值税专用发票 、逃税罪等风险；若向新公司大额采购、向社保人数为 0 的 公司大额采购以及前期大额采购的供应商后期出现注销或吊 销等经营状态异常情况，存在构成非法购买增值税专用发票、 逃税罪的风险。',
      ),
      table(`${bought}/top10suppliers_last_12mnths_info/info_list`, partners),
      reason(
        '向关联方采购情况/向新公司集中采购情况/向社保人数为 0 的公司集中采购情况/向非正常供应商采购情况：',
      ),
      table(`${bought}/top10suppliers_last_12mnths_info/risk_info_list`, partners),
      laws(bought, true),

      head('3.3.6', '近 12 个月前十大供应商行政处罚信息'),
      risk(`${bought}/rec_12m_top10_sup_penalty`),
      penalties(`${bought}/rec_12m_top10_sup_penalty/info_list`),

      head('3.3.7', '近 12 个月前十大供应商税务处罚信息'),
      risk(`${bought}/rec_12m_top10_upstream_tax_penalties`),
      table(`${bought}/rec_12m_top10_upstream_tax_penalties/info_list`, [
        ['公司名称', 'company_name'],
        ['案件性质', 'property'],
        ['处罚日期', 'publish_time'],
        ['处罚结果', 'result'],
        ['处罚事由', 'illegal_fact'],
      ]),

      head('3.3.8', '近 12 个月前十大供应商经营异常信息'),
      risk(`${bought}/rec_12m_top10_upstream_exception_infos`),
      table(`${bought}/rec_12m_top10_upstream_exception_infos/info_list`, [
        ['公司名称', 'company_name'],
        ['经营异常日期', 'date'],
        ['经营异常名录原因', 'reason'],
      ]),

      head('3.3.9', '近 12 个月前十大供应商历史欠税情况'),
      risk(`${bought}/rec_12m_top10_upstream_historical_tax_arrears`),
      table(`${bought}/rec_12m_top10_upstream_historical_tax_arrears/info_list`, arrears),
    ],
  },
]
