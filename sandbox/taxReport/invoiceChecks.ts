/*
 * Turns the ledger's invoices into the invoice sections of the report. Invoices are split by
 * direction, narrowed to valid ones and to recent windows, and the small helpers then sum, group
 * and rank those lists. The ten largest partners on each side are resolved to their ledger
 * records, whose run-ins with the authorities become graded lists. Everything is computed afresh
 * from the ledger on each call and nothing in it is changed. Partners are matched to invoices by
 * name, so a name must be spelled alike in both places.
 */
import { amountOf, monthName, monthOf, percent, recent, round, sum } from '../companies/figures.ts'
import { lastYear, type Invoice, type Ledger, type Partner } from '../companies/ledger.ts'
import { judged, ungraded } from './grades.ts'
import { provisions } from './provisions.ts'

/**
 * Sums first and rounds once at the end, so small rounding errors don't pile up over many
 * invoices.
 */
const taxOf = (invoices: Invoice[]) => round(sum(invoices.map(({ tax }) => tax)))
/**
 * Takes the running month index used throughout, not a calendar month. The month is padded to two
 * digits, so March of 2024 reads 2024-03 and the texts sort in date order.
 */
const monthText = (month: number) => {
  const { year, month: inYear } = monthName(month)
  return `${year}-${String(inYear).padStart(2, '0')}`
}
/**
 * The month is an index on the scale of monthOf, which runs on across years. A calendar month from
 * 1 to 12 must not be passed here.
 */
const inMonth = (invoices: Invoice[], month: number) => invoices.filter(({ date }) => monthOf(date) === month)

/** How much falls on each value, the largest first. */
function shares(invoices: Invoice[], of: (invoice: Invoice) => string) {
  // The whole is taken over the list as given, before a caller cuts it to the top five or ten. The
  // rates of a shortened list therefore need not add up to 100.
  const whole = amountOf(invoices)
  // The set leaves one row for each distinct value, however many invoices carry it. An empty list
  // gives no rows.
  return [...new Set(invoices.map(of))]
    .map((name) => {
      // Goes through the full list again for each distinct value. The amount is kept beside the
      // rate because the sort and several callers need it.
      const amount = amountOf(invoices.filter((invoice) => of(invoice) === name))
      return { name, amount, rate: percent(amount, whole) }
    })
    .sort((one, other) => other.amount - one.amount)
}

/** The ten largest of each year, by their rank. */
const ranking = (invoices: Invoice[], of: (invoice: Invoice) => string) =>
  Object.fromEntries(
    [lastYear - 2, lastYear - 1, lastYear].map((year) => {
      // Filtering by year before taking shares makes each rate a share of that year's total, not
      // of all three years. It relies on dates being text that begins with the four-digit year.
      const top = shares(
        invoices.filter(({ date }) => date.startsWith(`${year}`)),
        of,
      )
      // Ranks start at 1, so the entry at place 0 gets the key 1. A year without invoices keeps
      // its key with an empty object. The value is put under product even when the grouping is by
      // category.
      return [
        year,
        Object.fromEntries(
          top.slice(0, 10).map(({ name, rate }, place) => [place + 1, { rate, product: name }]),
        ),
      ]
    }),
  )

/**
 * Takes the side first and returns the row builder, so that detail('销项') can be handed straight to
 * map. The invoice number is one string cut after its eighth character: one of 20 characters gives
 * a code of 8 and a number of 12.
 */
const detail = (side: string) => (invoice: Invoice) => ({
  seller_or_purchaser: side,
  invoice_type: '增值税专用发票',
  company_name: invoice.partner,
  invoice_code: invoice.number.slice(0, 8),
  invoice_number: invoice.number.slice(8),
  tax_amount: invoice.tax,
  amount: invoice.amount,
  billing_date: invoice.date,
})

/**
 * Gives both the partner records and the finished rows of the ten largest. The records function
 * needs the first, since the rows don't carry penalties or arrears.
 */
function partnersOf(invoices: Invoice[], { partners }: Ledger) {
  // Cuts to ten before looking names up, so the search runs at most ten times. Every name on an
  // invoice that ranks here must exist among the ledger's partners, otherwise reading partner.name
  // below throws.
  const top = shares(invoices, ({ partner }) => partner)
    .slice(0, 10)
    .map(({ name, amount, rate }) => ({ partner: partners.find((one) => one.name === name)!, amount, rate }))
  // Age counts calendar years up to the one after lastYear: with lastYear 2024, a partner founded
  // in 2015 shows 10年. The founding date must begin with its year. A partner with no word on being
  // related counts as unrelated.
  const rows = top.map(({ partner, amount, rate }) => ({
    fp_clntnm: partner.name,
    fp_vldfp_amt_sum: amount,
    rate,
    is_related_party: partner.isRelated ?? false,
    is_tax_depression: partner.inLowTaxArea ? '是' : '否',
    duration_of_establish: `${lastYear + 1 - Number(partner.founded.slice(0, 4))}年`,
    social_security_num: partner.insured,
    econ_kind: partner.kind,
    status: partner.state,
    product_top1: partner.category,
  }))
  // One sign is enough: a related party, nobody insured (zero or unknown alike), or any state
  // other than 存续. A low-tax area is shown in the row but doesn't make it risky.
  const isRisky = (row: (typeof rows)[number]) =>
    row.is_related_party || !row.social_security_num || row.status !== '存续'
  // The risk list is a subset of the same row objects, in the same order by amount.
  return {
    partners: top.map(({ partner }) => partner),
    lists: { info_list: rows, risk_info_list: rows.filter(isRisky) },
  }
}

/** What the ten largest partners have had to do with the authorities. */
function records(partners: Partner[], word: string) {
  // The grade passed in applies once there is at least one row. With no rows the section stays
  // ungraded with an empty hint, but info_list is still there as an empty array. The count in the
  // hint is the number of rows.
  const found = <Row>(rows: Row[], what: string, grade: '高风险' | '中风险') => ({
    ...(rows.length
      ? judged(grade, `前十大${word}中发现${rows.length}条${what}记录，请关注与其交易的真实性。`)
      : ungraded),
    info_list: rows,
  })
  // Flattens a list held by each partner into one row per entry, passing the partner's name along.
  // A partner without that list adds nothing. The cast means the compiler can't check that the key
  // and the annotated entry type belong together, so change both at once.
  const each = <Entry, Row>(key: keyof Partner, toRow: (entry: Entry, name: string) => Row) =>
    partners.flatMap((partner) =>
      ((partner[key] ?? []) as Entry[]).map((entry) => toRow(entry, partner.name)),
    )
  // Tax penalties are graded high, the other three medium. Rows differ in shape: penalties nest
  // under their partner and arrears give one row per partner, while tax penalties and
  // abnormalities are flat, one row per entry.
  return {
    penalties: found(
      partners
        .filter(({ penalties }) => penalties)
        .map(({ name, penalties }) => ({
          fp_clntnm: name,
          penalty_list: penalties!.map(({ date, document, reason, result }) => ({
            doc_no: document,
            punish_date: date,
            punish_result: result,
            punish_reason: reason,
          })),
        })),
      '行政处罚',
      '中风险',
    ),
    taxPenalties: found(
      each('taxPenalties', (one: NonNullable<Partner['taxPenalties']>[number], company_name) => ({
        company_name,
        property: one.nature,
        illegal_fact: one.fact,
        result: one.result,
        publish_time: one.date,
      })),
      '税务处罚',
      '高风险',
    ),
    abnormalities: found(
      each('abnormalities', (one: NonNullable<Partner['abnormalities']>[number], company_name) => ({
        company_name,
        ...one,
      })),
      '经营异常',
      '中风险',
    ),
    arrears: found(
      partners
        .filter(({ arrears }) => arrears)
        .map(({ name, arrears }) => ({ company_name: name, amount: arrears })),
      '欠税',
      '中风险',
    ),
  }
}

/**
 * Prepares all shared lists and rates first, then lays them out in the nested shape of the report.
 * The same prepared values feed both hints and tables, which keeps the two in agreement.
 */
export function invoiceChecks(ledger: Ledger) {
  const { company, invoices, partners, years } = ledger
  // Keeps two lists for a direction. The full one is needed for the red and void invoices, which
  // the valid one leaves out.
  const side = (direction: Invoice['direction']) => {
    const all = invoices.filter((invoice) => invoice.direction === direction)
    return { all, valid: all.filter(({ state }) => state === 'valid') }
  }
  // Sales and purchases here reach over the whole ledger; the windows of 12 or 36 months are cut
  // from them later.
  const [sales, purchases] = [side('sale'), side('purchase')]
  // The basis of most sums below: valid invoices of the last 12 months. Red and void ones never
  // enter these two lists.
  const [sold, bought] = [recent(sales.valid, 12), recent(purchases.valid, 12)]
  // Counts back from index 11, the last month: 12 gives 0 to 11, and 36 gives -24 to 11. Months
  // before the ledger's first year are dropped, so a young ledger gives a shorter list instead of
  // rows of zeros.
  const months = (count: number) =>
    Array.from({ length: count }, (_, place) => 12 - count + place).filter(
      (month) => monthName(month).year >= years[0]!.year,
    )
  // Ranked over the same 12 months as sold and bought, so a partner who traded heavily earlier may
  // not appear.
  const [customers, suppliers] = [partnersOf(sold, ledger), partnersOf(bought, ledger)]
  // Takes the partners just ranked, so this has to come after them. The word is put into the hints
  // to say which side is meant.
  const [ofCustomers, ofSuppliers] = [
    records(customers.partners, '客户'),
    records(suppliers.partners, '供应商'),
  ]

  // Throws when an invoice names a partner that the ledger doesn't hold. Both province tables and
  // the shares outside the province go through here.
  const provinceOf = ({ partner }: Invoice) => partners.find(({ name }) => name === partner)!.province
  const byProvince = (some: Invoice[]) =>
    shares(some, provinceOf).map(({ name, amount, rate }) => ({
      sf_chinese: name,
      fp_vldfp_amt_rate: rate,
      fp_vldfp_amt: amount,
    }))
  // Measured by amount, not by number of invoices: 300 of 1000 sold to other provinces gives 30.
  // An undefined share becomes 0, so that the hint shows a number.
  const outside = (some: Invoice[]) =>
    percent(amountOf(some.filter((one) => provinceOf(one) !== company.province)), amountOf(some)) ?? 0

  // Compares output tax with input tax month by month. With output tax of 300 and input tax of 200
  // the ratio is 1.5 and normal; 500 to 200 gives 2.5, too high; 100 to 200 gives 0.5, too low.
  // Exactly 1 and exactly 2 are still normal.
  const ratios = months(12).flatMap((month) => {
    const [output, input] = [taxOf(inMonth(sold, month)), taxOf(inMonth(bought, month))]
    // A month without input tax has no ratio. Returning an empty array makes flatMap leave the
    // month out and avoids dividing by zero.
    if (!input) return []
    const ratio = round(output / input)
    // Judged on the rounded ratio, so the verdict agrees with the number shown beside it.
    const estimate = ratio > 2 ? '偏高' : ratio < 1 ? '偏低' : '正常'
    return [{ date_str: monthText(month), rate_value: ratio, estimate, reference: '1-2' }]
  })
  // Decides the hint below. With no ratios at all the hint is an empty list, which is kept apart
  // from the case where ratios exist and all are normal.
  const unusual = ratios.filter(({ estimate }) => estimate !== '正常')

  const marked = (some: Invoice[], mark: Invoice['mark']) => some.filter((one) => one.mark === mark)
  const inState = (some: Invoice[], state: Invoice['state']) => some.filter((one) => one.state === state)
  // These two look back 36 months, unlike the 12 of bought, so they are cut from the full list of
  // valid purchases.
  const [sensitive, cards] = [
    marked(recent(purchases.valid, 36), 'sensitive'),
    marked(recent(purchases.valid, 36), 'prepaid card'),
  ]
  // Picks purchases whose tax is zero, whatever rate they state.
  const untaxed = bought.filter(({ tax }) => !tax)
  const agency = marked(bought, 'agency')
  // Used in the hint and again in the totals, so both show the same rate.
  const agencyRate = percent(amountOf(agency), amountOf(bought))

  const product = (one: Invoice) => one.product
  const category = (one: Invoice) => one.category
  // Works on all valid invoices, since ranking picks its own three years. A side without invoices
  // has length 0, and spreading 0 adds no key, so cus or sup is then absent.
  const rankings = (of: (invoice: Invoice) => string) => ({
    ...(sales.valid.length && { cus: ranking(sales.valid, of) }),
    ...(purchases.valid.length && { sup: ranking(purchases.valid, of) }),
  })
  // Sorted by amount, so the first entry is the best-selling product. The list is empty when
  // nothing was sold, hence the optional access to its name below.
  const main = shares(sold, product)
  // Lists the five largest products, each beside the same best seller. Whether a product matches
  // is decided by isOwn alone, not by comparing the two names.
  const matched = (some: Invoice[], isOwn: (name: string) => boolean) => [
    {
      year_text: `${lastYear}`,
      product_info_list: shares(some, product)
        .slice(0, 5)
        .map(({ name, amount }) => ({
          product_name: name,
          amount,
          else_product_name: main[0]?.name,
          is_match: isOwn(name),
        })),
    },
  ]
  // What a manufacturer buys without working it.
  const unrelated = new Set(['咨询服务费', '预付卡'])
  // For other industries this is false, and spreading false leaves the section on mismatched goods
  // out of the report altogether.
  const makesGoods = company.industry.endsWith('制造业')

  const hint36 = `近36个月销项发票金额合计${amountOf(recent(sales.valid, 36))}元，进项发票金额合计${amountOf(recent(purchases.valid, 36))}元。`
  return {
    compare_of_import_and_sales: {
      base_info: {
        hint36,
        hint: `近12个月销项发票金额合计${amountOf(sold)}元，进项发票金额合计${amountOf(bought)}元。`,
        las_36m_inv_tax_amt_list: months(36).map((month) => {
          // Starts from all valid invoices because sold and bought reach back 12 months, while
          // this table covers up to 36.
          const [out, into] = [inMonth(sales.valid, month), inMonth(purchases.valid, month)]
          // The row's values are read by position: sales, purchases, output tax, input tax, and
          // the margin in percent. Sales of 200 against purchases of 150 give a margin of 25. An
          // undefined margin is written as 0.
          const [output, input] = [amountOf(out), amountOf(into)]
          return {
            date_str: monthText(month),
            value: [output, input, taxOf(out), taxOf(into), percent(output - input, output) ?? 0],
          }
        }),
      },
      rec_12m_sales_purchase: {
        info_list: [...new Set([...sold, ...bought].map(({ rate }) => rate))]
          .sort((one, other) => one - other)
          .map((tax_rate) => ({
            tax_rate,
            cus: { amt: amountOf(sold.filter(({ rate }) => rate === tax_rate)) },
            sup: { amt: amountOf(bought.filter(({ rate }) => rate === tax_rate)) },
          })),
      },
      compare_of_ups_and_dwn_fp_in_last_12mnths: {
        hint: unusual.length
          ? [
              `近12个月中有${unusual.length}个月的销项税与进项税比值超出参考范围。`,
              '比值偏高的月份应核实是否存在延迟取得进项发票的情况。',
            ]
          : ratios.length
            ? ['近12个月的销项税与进项税比值均在参考范围内。']
            : [],
        compare_infos: ratios,
      },
      mutual_invoicing_risk: {
        hint: '近12个月未发现与客户、供应商互开发票的情况。',
        all_consumer_amount_list: [],
      },
      purchase_and_sale_two_outside_risk: {
        hint: `近12个月省外采购占比${outside(bought)}%，省外销售占比${outside(sold)}%。`,
        las_12m_sup_val_inv_amt_exc_tax_prov_amt_rat_list: byProvince(bought),
        las_12m_cus_val_inv_amt_exc_tax_prov_amt_rat_list: byProvince(sold),
      },
      invoice_company_risk: {
        remark: '本条判断依据进项发票上的税号与企业名称，若两者不一致，取得的发票可能无法抵扣。',
        hint: '近12个月未发现税号与企业名称不匹配的进项发票。',
        info_list: [],
      },
      sales_and_procurement_product_details: rankings(product),
      sales_and_procurement_product_categories: rankings(category),
      las_36m_sup_sens_inv_top10_name_amt_list: {
        info: shares(sensitive, ({ partner }) => partner).map(({ name, amount }) => ({
          fp_clntnm: name,
          amount,
        })),
      },
      last_36_months_sensitive_business_invoices: {
        remind_info: '咨询费、服务费等发票是税务机关关注的重点，请保留合同、付款凭证和服务成果。',
        fp_info: sensitive.map((one) => ({
          invoice_date: one.date,
          invoice_no: one.number,
          sell_name: one.partner,
          product_name: one.product,
        })),
      },
      ...(makesGoods && {
        risk_of_mismatch_between_purchased_and_sold_goods: {
          sup: {
            ...judged('低风险', '主要采购商品与自产主营产品相符。'),
            info_list: matched(bought, (name) => !unrelated.has(name)),
          },
          cus: { ...ungraded, info_list: matched(sold, () => true) },
        },
      }),
      last_36m_prepaid_card_invoice: {
        remind_info: '预付卡发票不得抵扣进项税额，实际消费前不得在税前扣除。',
        info_list: cards.map((one) => ({
          seller_company_name: one.partner,
          billing_date: one.date,
          invoice_number: one.number,
          goods_name: one.product,
          amount: one.amount,
        })),
      },
    },

    risk_of_false_invoicing: {
      fp_company_scale_analysis_info: {
        info: {
          company_name: company.name,
          year: lastYear + 1 - Number(company.founded.slice(0, 4)),
          l2m_fp_amt: amountOf(sold),
          total_assets: amountOf(sales.valid),
          amt_scale: years.at(-1)!.closing.fixedAssets,
        },
      },
      fp_analysis_info: {
        info_list: months(12).map((month) => {
          // Needs the full sales list, because red and void invoices have been filtered out of the
          // valid one. Those at the ceiling count when valid, so their amount is also part of the
          // valid sum.
          const own = inMonth(sales.all, month)
          return {
            date_str: monthText(month),
            red_ink_inv_amt_exc_tax: amountOf(inState(own, 'red')),
            inv_amt_exc_tax: amountOf(inState(own, 'valid')),
            top_inv_amt_exc_tax: amountOf(marked(inState(own, 'valid'), 'ceiling')),
            void_inv_amt_exc_tax: amountOf(inState(own, 'void')),
          }
        }),
        hc_fp_list: recent(inState(sales.all, 'red'), 12).map(detail('销项')),
        void_fp_list: recent(inState(sales.all, 'void'), 12).map(detail('销项')),
        top_amt_fp_list: marked(sold, 'ceiling').map(detail('销项')),
      },
      top10customers_last_12mnths_info: customers.lists,
      rec_12m_top10_penalty: ofCustomers.penalties,
      rec_12m_top10_downstream_tax_penalties: ofCustomers.taxPenalties,
      rec_12m_top10_downstream_exception_infos: ofCustomers.abnormalities,
      rec_12m_top10_downstream_historical_tax_arrears: ofCustomers.arrears,
      legal_provisions_tip: provisions.sales,
    },

    // Nothing bought with an invoice, nothing to look at.
    ...(purchases.valid.length && {
      risk_of_purchasing_false_invoice: {
        zero_tax_top_invoice_analysis: {
          ...judged('低风险', `近12个月零税额进项发票金额${amountOf(untaxed)}元，未发现顶额进项发票。`),
          info_list: months(12).map((month) => ({
            date_str: monthText(month),
            inv_amt: amountOf(inMonth(bought, month)),
            zero_tax_amt: amountOf(inMonth(untaxed, month)),
            top_inv_amt: amountOf(marked(inMonth(bought, month), 'ceiling')),
          })),
          zero_tax_amt_fp_list: untaxed.map(detail('进项')),
          top_amt_fp_list: marked(bought, 'ceiling').map(detail('进项')),
        },
        issued_invoice_analysis: {
          ...judged('低风险', `近12个月代开发票占有效进项金额的${agencyRate}%。`),
          info_list: months(12).map((month) => ({
            date_str: monthText(month),
            issued_amt: amountOf(inMonth(agency, month)),
            effective_amt: amountOf(inMonth(bought, month)),
          })),
          amt_sum: {
            effective_sum_rate: agencyRate,
            issued_sum: amountOf(agency),
            effective_sum: amountOf(bought),
          },
        },
        top10suppliers_last_12mnths_info: suppliers.lists,
        rec_12m_top10_sup_penalty: ofSuppliers.penalties,
        rec_12m_top10_upstream_tax_penalties: ofSuppliers.taxPenalties,
        rec_12m_top10_upstream_exception_infos: ofSuppliers.abnormalities,
        rec_12m_top10_upstream_historical_tax_arrears: ofSuppliers.arrears,
        legal_provisions_tip: provisions.purchases,
      },
    }),
  }
}
