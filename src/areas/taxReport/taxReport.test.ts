/*
 * Checks the tax report from single blocks up to all tabs at once. Small hand-made reports fix how
 * values, grades, laws and chart figures come out, while reports built by the sandbox for two of
 * its companies are drawn whole. The block functions take a report and return parts, so everything
 * is compared as plain data and nothing is rendered. The later tests also draw an empty report and
 * reports with one record taken away.
 */
import { describe, expect, it } from 'vitest'
import { directory, ledgerOf } from '../../../sandbox/companies/companies'
import { buildTaxReport } from '../../../sandbox/taxReport/taxReport'
import { laws, oneRow, risk, table, type Part } from './blocks'
import { chartOf, ratioScale, taxByRate } from './charts'
import { taxReportTabs } from './tabs'

/**
 * Keeps one array of parts for each tab, so a result can be indexed by the tab's position.
 */
const draw = (report: object) =>
  taxReportTabs.map(({ sections }) =>
    sections.flatMap(({ blocks }) => blocks.flatMap((block) => block(report))),
  )
const tablesOf = (parts: Part[]) => parts.filter((part) => part.kind === 'table')
/**
 * The space after the number matters: without it '5.1' would also match the title of 5.10. An
 * unknown number makes the test throw.
 */
const section = (number: string, report: object) =>
  taxReportTabs
    .flatMap(({ sections }) => sections)
    .find(({ title }) => title.startsWith(`${number} `))!
    .blocks.flatMap((block) => block(report))

describe('the parts of a report', () => {
  const columns = [
    ['金额', 'amount', '元'],
    ['关联方', 'isRelated', '', 'yesNo'],
    ['次数', 'person/count'],
  ] as const

  // In a table a missing amount still leaves its unit, and a missing yes-or-no value reads as 否. A
  // null row is drawn like an empty record, and white space inside a text is kept.
  it.each([
    [{ amount: 0, isRelated: 1, person: { count: 0 } }, ['0元', '是', '0']],
    [{ amount: null, isRelated: 0 }, ['元', '否', '']],
    [{ amount: 12.5, isRelated: false, person: { count: ' 二\n三 ' } }, ['12.5元', '否', ' 二\n三 ']],
    [null, ['元', '否', '']],
  ])('show the row %j as %j', (row, cells) =>
    expect(tablesOf(table('rows', columns)({ rows: [row] }))[0]!.rows).toEqual([cells]),
  )

  // Zero counts as a value and keeps its unit; the dash is for what is absent. Here the missing
  // yes-or-no value is a dash too, unlike in table().
  it('tell a missing single value by a dash', () =>
    expect(tablesOf(oneRow('total', columns)({ total: { amount: 0 } }))[0]!.rows).toEqual([
      ['0元', '-', '-'],
    ]))

  // An unknown grade is still shown under its own name, just without a tone.
  it.each([
    ['高风险', 'high'],
    ['中风险', 'medium'],
    ['低风险', 'low'],
    ['待定', undefined],
  ])('grade %s', (grade, tone) =>
    expect(risk('item')({ item: { risk_assess: { grade } } })).toEqual([
      { kind: 'risk', tone, title: grade, lines: ['-'] },
    ]),
  )
  it.each([{}, { item: null }, { item: { hint: '说明' } }, { item: { risk_assess: { grade: '' } } }])(
    'show no grade for %j',
    (report) => expect(risk('item')(report)).toEqual([]),
  )

  it('cite the law with or without a heading of its own', () => {
    const report = { law: { legal_provisions_tip: [{ title: '第一条', case_details: '' }] } }
    const labels = (always: boolean) =>
      laws(
        'law',
        always,
      )(report).flatMap((part) =>
        part.kind === 'laws' ? part.laws.flatMap(({ facts }) => facts.map(({ label }) => label)) : [],
      )
    // With the flag set, an empty case text and a missing judgment keep their labels; without it
    // they are left out.
    expect(labels(true)).toEqual(['内容：', '案例详情：', '判决结果：'])
    expect(labels(false)).toEqual(['内容：'])
    expect([laws('law', true)({}).length, laws('law')({}).length]).toEqual([1, 0])
  })

  // 2022 has an empty list and disappears, while 2021 stays because its list has one row, even
  // though that row is empty. The null beside the record must not break the walk.
  it('put the years of an object in order, and leave out those without rows', () => {
    const years = { 2023: [{ project_name: '增值税', tax_amt: 3 }], 2022: [], 2021: [{}] }
    const parts = section('5.1', {
      tax_risk_assessment: { fet_ufbd_ey_tot_tax_cat_tax_paid_list_for_4y: [years, null] },
    })
    expect(parts.flatMap((part) => (part.kind === 'text' ? part.text : []))).toEqual([
      '2021 年实缴税额信息',
      '2023 年实缴税额信息',
    ])
  })

  // The slash in 差旅/交通 belongs to the name. Looking the details up by a path made from it would
  // split it and find nothing.
  it('list the details of an expense, whatever they are called', () => {
    const detail = { '差旅/交通': [{ name: '机票', value: 1200 }], 其他: [] }
    const tables = tablesOf(
      section('4.1', {
        finance_analysis: { basic_index_analysis: { administrative_rate_for_4y: { detail } } },
      }),
    )
    expect(tables.filter(({ head }) => head[1] === '金额(元)')).toMatchObject([
      { head: ['差旅/交通项目', '金额(元)'], rows: [['机票', '1200']] },
    ])
  })

  it('rank ten goods of each year', () => {
    const cus = {
      2024: { 1: { rate: 60, product: '法兰盘' }, 3: { rate: 0, product: '齿轮轴' } },
      2023: null,
    }
    const [ranks] = tablesOf(
      section('3.1', {
        fp_analysis: { compare_of_import_and_sales: { sales_and_procurement_product_details: { cus } } },
      }),
    ).filter(({ caption }) => caption === '销售商品明细及占比')
    expect(ranks!.head).toEqual(['项目', '2023/占比(%)', '2024/占比(%)'])
    // Rank 2 is absent and leaves an empty cell, as does the whole year that is null. A rate of 0
    // leaves just the percent sign before the product.
    expect(ranks!.rows.slice(0, 3)).toEqual([
      ['top1 商品明细', '', '60%/法兰盘'],
      ['top2 商品明细', '', ''],
      ['top3 商品明细', '', '%/齿轮轴'],
    ])
    expect(ranks!.rows).toHaveLength(10)
  })
})

describe('the charts', () => {
  // The tax is cut to two decimals toward zero, not rounded: 999.99 at 3% is 29.9997 and gives
  // 29.99, and -100.09 at 6% is -6.0054 and gives -6, where rounding down would give -6.01.
  it.each([
    [1000.07, 13, 130],
    [-100.09, 6, -6],
    [999.99, 3, 29.99],
  ])('tax %d at %d%% with %d', (amt, tax_rate, tax) => {
    const info_list = [{ tax_rate, cus: { amt } }]
    const { series } = taxByRate({
      fp_analysis: { compare_of_import_and_sales: { rec_12m_sales_purchase: { info_list } } },
    })
    // toEqual tells 0 from -0, so the absolute value lets either pass for the side without an
    // amount.
    expect(series.map(({ values }) => Math.abs(values[0] as number))).toEqual([Math.abs(tax), 0])
    expect(series[0]!.values).toEqual([tax])
  })

  // Both ends move outward to full hundreds and never lie closer than -100 and 100. So -250 gives
  // -300 and 100.01 gives 200, while exactly 100 stays. Null and texts are ignored.
  it.each([
    [[-250, 30, 99.5], -300, 100],
    [[12, -99, 100.01], -100, 200],
    [[100, null, 'x', ''], -100, 100],
    [[], -100, 100],
  ])('span %j from %d to %d', (values, min, max) => expect(ratioScale(values)).toEqual({ min, max }))

  it('name their series without any data', () =>
    expect(chartOf('6.1', {}).option).toMatchObject({
      xAxis: { data: [] },
      series: [{ name: '利润表营业收入', data: [] }, {}, {}, {}],
    }))
})

it('draws all checks and charts without any data, but no verdicts', () => {
  const whole = buildTaxReport(ledgerOf(directory[0]!.creditNo)!)
  const empty = taxReportTabs
    .flatMap(({ sections }) => sections)
    .filter(({ blocks }) => !blocks.some((block) => block(whole).length))
  expect(empty).toEqual([])

  const count = (report: object, kind: Part['kind']) =>
    draw(report)
      .flat()
      .filter((part) => part.kind === kind).length
  // Headings and charts must not depend on data, so an empty report has as many as a full one.
  for (const kind of ['head', 'chart'] as const) expect(count({}, kind)).toBe(count(whole, kind))
  for (const kind of ['risk', 'laws'] as const) expect(count({}, kind)).toBe(0)
})

/** The report with one of its records or lists missing, each in turn. Of alike rows the first will do. */
function* incomplete(report: object, part: object = report): Generator<object> {
  // One element stands for a whole list, which keeps the number of variants small; records are
  // walked key by key.
  for (const key of Object.keys(part).slice(0, Array.isArray(part) ? 1 : undefined)) {
    const record = part as Record<string, unknown>
    const value = record[key]
    if (!value || typeof value !== 'object') continue
    // The same object is yielded each time and repaired when the next one is asked for. Each
    // variant must therefore be used before the loop goes on; collected into an array they would
    // all be the complete report.
    record[key] = null
    yield report
    record[key] = value
    yield* incomplete(report, value)
  }
}

it('draws every tab whatever is missing', () => {
  // Copied first, because incomplete() changes the report in place.
  const report = JSON.parse(JSON.stringify(buildTaxReport(ledgerOf(directory[0]!.creditNo)!))) as object
  const whole = draw(report).flat().length
  for (const some of incomplete(report)) expect(draw(some).flat().length).toBeGreaterThan(whole / 2)
})

it('leaves out what a small company has not declared', () => {
  const tabs = draw(buildTaxReport(ledgerOf(directory[1]!.creditNo)!))
  const empty = tabs.map((parts) =>
    tablesOf(parts).filter(({ rows, emptyText }) => !rows.length && emptyText),
  )
  // Index 3 is the tab on financial tax risks and 7 the one on the statements. The count of 28
  // changes whenever a check in that tab is added or removed.
  expect(empty[3]).toHaveLength(28)
  expect(tabs[3]!.filter(({ kind }) => kind === 'risk')).toEqual([])
  expect(empty[7]).toEqual([])
})
