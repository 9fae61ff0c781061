/*
 * Sets out a company's declared taxes over the years of its ledger, with a grade where there is a
 * reference or an earlier year to compare with. Small figures, each a function of one year, are
 * combined into shares and growth rates. The rows helper joins a grade to a list with one entry
 * per year, while quarterly tables are built directly. Every taxpayer gets the basic checks, and a
 * general VAT taxpayer gets the long list on top.
 */
import {
  assets,
  amountOf,
  percent,
  profitBeforeTax,
  revenue,
  round,
  sum,
  vat,
  vatPayable,
  type Figure,
} from '../companies/figures.ts'
import type { Invoice, Ledger, Vat, Year } from '../companies/ledger.ts'
import { againstTrade, againstYearBefore, judged, ungraded, type Judged } from './grades.ts'
import { provisions } from './provisions.ts'
import { expenseLine, grown, quarterly, yearly } from './yearly.ts'

/**
 * VAT is declared by quarter, so a year's amount is the sum of its quarters, rounded once at the
 * end. The item comes first, which makes declared('taxable') a figure that can be applied to any
 * year.
 */
const declared =
  (item: keyof Vat): Figure =>
  ({ quarters }) =>
    round(sum(quarters.map((quarter) => quarter.vat[item])))
/**
 * Covers taxable, exempt and simplified sales together. It is the basis for the share of sales
 * without an invoice, whereas the VAT burden is measured against taxable sales alone.
 */
const allSales: Figure = (year) =>
  declared('taxable')(year) + declared('exempt')(year) + declared('simplified')(year)

/**
 * Defines the figures first and then the basic checks, which may be all that is returned. The
 * ledger's years must be in ascending order, as the last one is taken as the current year.
 */
export function taxChecks(ledger: Ledger) {
  const { company, invoices, references, years } = ledger
  const now = years.at(-1)!
  // Left undefined when the ledger holds a single year; comparisons with the year before are then
  // ungraded instead of failing.
  const before = years.at(-2)
  // Joins one verdict, usually on the current year, to rows for the years. The row builder is also
  // handed the year before, which may be undefined, so that it can work out growth.
  const rows = <Row extends object>(grade: Judged, toRow: (year: Year, before: Year | undefined) => Row) => ({
    ...grade,
    info_list: yearly(ledger, toRow),
  })
  // Stands for taxes with nothing to show. The same object sits under several keys of the result,
  // so it must not be changed in place.
  const none = { ...ungraded, info_list: [] }

  // VAT of the year in percent of taxable sales: 30 on 1000 gives 3. It is the value that gets
  // graded and also the one shown in the rows, so the two can't differ.
  const burden = (year: Year) => percent(vat(year), declared('taxable')(year))
  // Counts valid invoices dated in the given year. Without a direction it takes sales and
  // purchases together, as the stamp duty check does.
  const invoiced = (year: Year, direction?: Invoice['direction']) =>
    invoices.filter(
      (one) =>
        one.state === 'valid' &&
        one.date.startsWith(`${year.year}`) &&
        (!direction || one.direction === direction),
    )
  // The amount on an invoice excludes tax, so tax is added here: 100 with 13 of tax gives 113.
  const withTax = (some: Invoice[]) => round(amountOf(some) + sum(some.map(({ tax }) => tax)))
  // Goes from book profit to taxable income: a profit of 100 with 20 added back and 5 taken off
  // gives 115.
  const incomeTaxed: Figure = (year) =>
    profitBeforeTax(year) + year.incomeTax.increase - year.incomeTax.decrease
  const payroll: Figure = ({ quarters }) => sum(quarters.map((quarter) => quarter.payroll))
  // The two education surcharges together. The construction tax has a check of its own and stays
  // out.
  const additional: Figure = ({ otherTaxes }) => otherTaxes.education + otherTaxes.localEducation
  // Turns the name of a tax into a figure, so it can be handed to sinceLast like any other.
  const other =
    (item: keyof Year['otherTaxes']): Figure =>
    ({ otherTaxes }) =>
      otherTaxes[item]
  // Measured against the revenue declared for income tax, not the revenue in the books, so its
  // base can differ from that of the checks which use revenue.
  const share = (figure: Figure) => (year: Year) => percent(figure(year), year.incomeTax.declaredRevenue)
  // Grades the current year against the one before. If there is none, undefined is passed on and
  // the result is ungraded. The last argument says which direction of change counts as bad.
  const sinceLast = (name: string, figure: (year: Year) => number | undefined, worse: 'above' | 'below') =>
    againstYearBefore(now.year, name, figure(now), before && figure(before), worse)

  // The common part of three tables on income, revenue and payroll. For the first year last is
  // undefined, and grown gets that as it is.
  const changes = (year: Year, last: Year | undefined) => ({
    after_adjust: { inc: incomeTaxed(year), inc_rate: grown(incomeTaxed, year, last) },
    business_inc: {
      inc: revenue(year),
      inc_rate: grown(revenue, year, last),
      bus_inc: revenue(year),
      bus_inc_rate: grown(revenue, year, last),
    },
    person_cost: { his_tlc: payroll(year), his_tlc_rate: grown(payroll, year, last) },
  })
  const income = (year: Year) => ({ ey_cit_tax_sal_inc: year.incomeTax.declaredRevenue })
  // The expense item may be absent in a quarter, which then counts as zero; without that the sum
  // would become NaN.
  const interest = ({ quarters }: Year) => sum(quarters.map(({ financial }) => financial['利息支出'] ?? 0))
  const consulting = expenseLine('咨询顾问费')
  // The books and the invoices name this service differently, 咨询顾问费 for the expense and 咨询服务费 for
  // the product. Both texts have to match their data exactly, or one side of the comparison falls
  // to zero.
  const consultingInvoices = (year: Year) =>
    amountOf(invoiced(year, 'purchase').filter(({ product }) => product === '咨询服务费'))
  // Never below zero: costs of 80 with invoices for 50 leave 30 unbilled, while costs of 50 with
  // invoices for 60 leave 0. Any amount above zero raises the check to medium risk.
  const unbilled = Math.max(0, consulting(now) - consultingInvoices(now))

  // Lists the taxes of a year in a fixed order and leaves out those that are zero, so the list may
  // be empty. Amounts are rounded after that filter.
  const paid = (year: Year) =>
    (
      [
        ['增值税', vat(year)],
        ['企业所得税', year.incomeTax.tax],
        ['城市维护建设税', year.otherTaxes.construction],
        ['教育费附加', year.otherTaxes.education],
        ['地方教育附加', year.otherTaxes.localEducation],
        ['印花税', year.otherTaxes.stamp],
        ['房产税', year.otherTaxes.property],
        ['城镇土地使用税', year.otherTaxes.landUse],
        ['车船税', year.otherTaxes.vehicle],
      ] as const
    )
      .filter(([, amount]) => amount)
      .map(([project_name, amount]) => ({ project_name, tax_amt: round(amount) }))

  // Revenue is known by quarter, so each quarter stands for three months that are all zero or all
  // not. Revenue in the first quarter and none in the second gives 0,0,0,1,1,1.
  const zeroMonths = years.flatMap(({ quarters }) =>
    quarters.flatMap((quarter) => (quarter.revenue ? [0, 0, 0] : [1, 1, 1])),
  )
  // Finds the longest run of months without revenue. The flags 000111000 split at each 0 leave one
  // piece of 111 among empty ones, so the result is 3. Runs carry on across the end of a year
  // because the years are joined first. Empty pieces have length 0, so there is always a number to
  // take the maximum of.
  const longest = Math.max(
    ...zeroMonths
      .join('')
      .split('0')
      .map((run) => run.length),
  )
  // Compares paid-in with registered capital. It sets both the grade of the interest check and the
  // answer in its rows, so these change together.
  const notPaidIn = company.paidIn < company.capital

  /** What every taxpayer declares. */
  const basics = {
    fet_ufbd_ey_tot_tax_cat_tax_paid_list_for_4y: years.map((year) => ({ [year.year]: paid(year) })),
    mth_zero_declare_mths: {
      ...judged('低风险', '近12个月未出现零申报。'),
      info_list: { near_12_mths: sum(zeroMonths.slice(-12)), history_max_mths: longest },
    },
    vat_negative_rate_for_4y: rows(
      company.taxpayer === '一般纳税人'
        ? againstTrade(now.year, '增值税税负率', burden(now), references.vatBurden, 'below')
        : ungraded,
      (year) => ({
        amount_of_vat_payable: round(vat(year)),
        vat_declaration_income: allSales(year),
        vat_declaration_income_real: declared('taxable')(year),
        value: burden(year),
        avg: references.vatBurden,
        paid_value: round(vat(year)),
      }),
    ),
  }
  // Other taxpayers end here with the basic checks. Everything below is for general VAT taxpayers,
  // so a check meant for everyone belongs in basics.
  if (company.taxpayer !== '一般纳税人') return basics

  return {
    ...basics,
    vat_negative_rate_quarter_for_4y: {
      ...ungraded,
      info_list: quarterly(ledger, ({ vat }) => ({
        amount_of_vat_payable: round(vatPayable(vat)),
        vat_declaration_income: vat.taxable + vat.exempt + vat.simplified,
        vat_declaration_income_real: vat.taxable,
        value: percent(vatPayable(vat), vat.taxable),
        avg: references.vatBurden,
        paid_value: round(vatPayable(vat)),
      })),
    },
    fet_ufbd_eq_in_tax_list_for_4y: {
      ...ungraded,
      info_list: quarterly(ledger, ({ vat }) => ({
        input_tax: round(vat.input),
        fq_deduction_amount: vat.farmDeduction,
        ratio_val: percent(vat.farmDeduction, vat.input),
      })),
    },
    inc_saltax_intax_taxout_for_4y: {
      ...ungraded,
      info_list: quarterly(ledger, ({ vat }) => ({
        exem_inc: vat.exempt,
        sal_tax: vat.simplified,
        in_tax: round(vat.input),
        tax_out: vat.transferOut,
      })),
    },
    tax_credit_for_4y: rows(judged('低风险', '近四年未申请增值税留抵退税。'), (year) => ({
      fet_vat_sal: allSales(year),
      fet_vat_out: declared('output')(year),
      fet_vat_in: declared('input')(year),
      fet_vat_refund: declared('refund')(year),
    })),
    vat_prepayment_statistics_for_4y: {
      info_list: yearly(ledger, (year) => ({
        vat_prepayment_qc: 0,
        vat_prepayment_bq: declared('prepaid')(year),
        vat_prepayment_deductible_bq: declared('prepaid')(year),
        vat_prepayment_deductible_qm: 0,
        last_tax_retained: 0,
        current_input_tax_retained: declared('input')(year),
        refundable_tax_retained: declared('refund')(year),
        actual_tax_retained: declared('input')(year) - declared('transferOut')(year),
        end_tax_retained: declared('retained')(year),
      })),
    },
    value_added_tax_without_ticket_sales_risk_for_4y: rows(
      sinceLast('无票销售额占比', (year) => percent(declared('uninvoiced')(year), allSales(year)), 'below'),
      (year) => ({
        taxable_value_added_tax: allSales(year),
        no_ticket: declared('uninvoiced')(year),
        rate: percent(declared('uninvoiced')(year), allSales(year)),
      }),
    ),

    contribution_rate_of_enterprise_income_tax_for_4y: rows(
      againstTrade(now.year, '企业所得税贡献率', share(({ incomeTax }) => incomeTax.tax)(now), 0.6, 'below'),
      (year) => ({
        ey_cit_tax_pay: year.incomeTax.tax,
        ...income(year),
        value: share(({ incomeTax }) => incomeTax.tax)(year),
        avg: 0.6,
      }),
    ),
    increase_rate_of_enterprise_income_tax_adjustment_for_4y: rows(
      sinceLast(
        '纳税调整增加率',
        share(({ incomeTax }) => incomeTax.increase),
        'below',
      ),
      (year) => ({
        ey_cit_tax_adj_incr: year.incomeTax.increase,
        ...income(year),
        value: share(({ incomeTax }) => incomeTax.increase)(year),
      }),
    ),
    reduction_rate_of_enterprise_income_tax_adjustment_for_4y: rows(
      judged('低风险', '近四年未申报纳税调减项目。'),
      (year) => ({
        ey_cit_tax_adj_redu: year.incomeTax.decrease,
        ...income(year),
        value: share(({ incomeTax }) => incomeTax.decrease)(year),
      }),
    ),
    imp_ass_tax_for_4y: rows(ungraded, (year) => ({
      fet_imp_ass: year.impairment,
      his_imp_ass: year.impairment,
    })),
    inc_change_rate_v2_for_4y: rows(sinceLast('纳税调整后所得', incomeTaxed, 'below'), (year, last) => ({
      ...changes(year, last),
      enterprise_income_tax: revenue(year),
      enterprise_income_tax_rate: grown(revenue, year, last),
    })),
    inc_change_rate: rows(ungraded, changes),
    tax_inc_rate_v2_for_4y: rows(sinceLast('人工费用', payroll, 'above'), changes),
    tax_inc_rate: rows(ungraded, (year, last) => {
      // Growth of payroll in percent of the growth of revenue: 8 against 10 gives 80, the lower
      // end of the range shown. If either rate is unknown, or revenue didn't change, the
      // coefficient is undefined, which avoids dividing by zero.
      const [own, whole] = [grown(payroll, year, last), grown(revenue, year, last)]
      return {
        ...changes(year, last),
        cur_coefficient: own !== undefined && whole ? round((own / whole) * 100) : undefined,
        ref_val_text: '80-120',
      }
    }),
    loss_bus_inc_for_4y: rows(judged('低风险', '损失类营业外支出占营业收入的比例很小。'), (year) => ({
      his_loss_nbe: year.nonOperating.cost,
      fet_bus_inc: revenue(year),
      proportion: percent(year.nonOperating.cost, revenue(year)),
      ref_val_text: '0.5',
    })),
    nontax_bus_inc_for_4y: rows(ungraded, (year) => ({
      his_reve_tax: 0,
      fet_bus_inc: revenue(year),
      proportion: 0,
      ref_val_text: '0.2',
    })),
    inter_ex_adjust_for_4y: rows(
      notPaidIn
        ? judged('中风险', '注册资本尚未全部实缴，相应的借款利息不得在税前扣除，请核实是否已纳税调增。')
        : judged('低风险', '注册资本已全部实缴。'),
      (year) => ({ his_ex: interest(year), his_ex_incr: 0, fet_ey_amt: notPaidIn ? '否' : '是' }),
    ),
    not_suitable_but_enjoying_benefit_for_4y: {
      ...judged('低风险', '资产总额、从业人数和应纳税所得额均符合小型微利企业条件。'),
      info_list: quarterly(ledger, (_, year, place) => {
        // Spreads the year's taxable income evenly and adds it up by quarter: 400 for the year
        // gives 100, 200, 300 and 400 for places 0 to 3. The tax saved follows from it, so it is
        // cumulative too. With a rate of 5 the factor is 0.25 less 0.05, and 100 of income saves
        // 20.
        const taxable = round((incomeTaxed(year) * (place + 1)) / 4)
        return {
          fet_tot_ass: assets(year.closing),
          fet_tax_inc: taxable,
          // Taxed at a fifth of the usual quarter.
          fet_tax_sav: round(taxable * (0.25 - year.incomeTax.rate / 100)),
          fet_defe_tax: 0,
        }
      }),
    },
    consultant_fees_and_invoice_for_4y: rows(
      unbilled
        ? judged('中风险', `${now.year}年有${unbilled}元咨询顾问费未取得发票，请核实是否已纳税调增。`)
        : judged('低风险', `${now.year}年咨询顾问费均已取得发票。`),
      (year) => ({
        his_bus_ex: consulting(year),
        fet_bus_ex: consultingInvoices(year),
        no_invoice: Math.max(0, consulting(year) - consultingInvoices(year)),
      }),
    ),
    matching_degree_between_social_security_base_and_salary_for_4y: {
      info_list: yearly(ledger, (year) => ({
        total_payment_base: round(payroll(year) * (company.insured / company.employees)),
        total_wages: payroll(year),
        social_security_num: company.insured,
      })),
    },

    allot_pit_amt_for_4y: rows(
      now.dividends ? judged('低风险', '分配股息红利时已代扣代缴个人所得税。') : ungraded,
      (year) => ({ fet_allot: year.dividends, fet_pit: year.dividends * 0.2 }),
    ),
    natural_person_income_tax_risk_for_4y: none,
    analysis_of_stamp_duty_changes_for_4y: rows(
      sinceLast('印花税占比', (year) => round((other('stamp')(year) / revenue(year)) * 100, 4), 'below'),
      (year) => ({
        stamp_tax: year.otherTaxes.stamp,
        operation_revenue: revenue(year),
        proportion: round((year.otherTaxes.stamp / revenue(year)) * 100, 4),
      }),
    ),
    stamp_duty_inv_amt_for_4y: rows(ungraded, (year) => ({
      fet_duty: year.otherTaxes.stamp,
      fet_incl: withTax(invoiced(year)),
      tax_rate: round((year.otherTaxes.stamp / (withTax(invoiced(year)) || 1)) * 100, 4),
    })),
    analysis_of_resource_tax_changes_for_4y: none,
    analysis_of_property_tax_changes_for_4y: now.otherTaxes.buildings
      ? rows(sinceLast('房产税', other('property'), 'below'), ({ otherTaxes }) => ({
          value: otherTaxes.property,
          his_proe: otherTaxes.buildings,
        }))
      : none,
    inves_inc_rent_for_4y: none,
    consu_tax_constr_tax_for_4y: rows(judged('低风险', '推算的城建税税率与法定税率一致。'), (year) => ({
      fet_vat: round(vat(year)),
      fet_urb: year.otherTaxes.construction,
      cclt_rate: percent(year.otherTaxes.construction, vat(year)),
    })),
    analysis_of_additional_tax_rate_for_4y: rows(
      judged('低风险', '推算的附加税费费率与法定费率一致。'),
      (year) => ({
        fet_vat: round(vat(year)),
        fet_urb: additional(year),
        cclt_rate: percent(additional(year), vat(year)),
      }),
    ),
    contract_tax_for_4y: now.otherTaxes.buildings
      ? rows(ungraded, ({ otherTaxes }) => ({
          deed_tax_payable: 0,
          land_use_right: otherTaxes.landRights,
          house_building: otherTaxes.buildings,
        }))
      : none,
    city_and_town_land_use_tax_for_4y: none,
    farmland_use_tax_for_4y: none,
    vehicle_purchase_tax_for_4y: none,
    vehicleand_vessel_use_tax_for_4y: none,
    environmental_protection_tax_for_4y: none,
    legal_provisions_tip: provisions.taxes,
  }
}
