/*
 * Checks how the service's attribute items turn into option lists for forms and filters. The cases
 * about list contents go through `build`, which adds items to an empty dictionary, so none sees
 * another's entries. The paging cases give `getattr` a fetcher that answers from `pages`, with no
 * network involved.
 */
import { expect, test } from 'vitest'
import {
  accountAttributes,
  addAttributes,
  getattr,
  type AttributeItem,
  type AttributePage,
} from './attributes'

/**
 * Year lists count down from this date's year, so a fixed one keeps the expected years from moving
 * with the clock.
 */
const now = new Date(2025, 5, 1)
const build = (...items: AttributeItem[]) => addAttributes({}, items, now)
const yesNo = [
  { name: '是', value: 1 },
  { name: '否', value: 0 },
]

// `max` itself is not offered: 4 gives three floors, and 1 gives two empty lists.
test.each([
  [1, [], []],
  [2, ['第1层'], ['共1层']],
  [4, ['第1层', '第2层', '第3层'], ['共1层', '共2层', '共3层']],
])('floors below %i', (max, own, all) => {
  expect(build({ slug: 'floor', attr: { second: { max } } }).floor).toEqual([own, all])
})

test('households keep the lift labels', () => {
  const attr = { first: ['1梯', '2梯'], second: { max: 3 } }
  expect(build({ slug: 'hold', attr }).hold).toEqual([
    ['1梯', '2梯'],
    ['共1户', '共2户'],
  ])
})

// The first year is included: 2025 - 2023 + 1 = 3 entries, newest first. A later `min` gives an
// empty list.
test.each([
  [2023, [2025, 2024, 2023]],
  [2025, [2025]],
  [2026, []],
])('years down to %i', (min, years) => {
  expect(build({ slug: 'year', attr: { min } }, { slug: 'ecy', attr: { min } })).toMatchObject({
    year: years,
    ecy: years,
  })
})

test('names, tags and fixed lists', () => {
  const channels = [{ id: 7, name: '门店' }]
  const dictionary = build(
    { slug: 'st_channel', attr: channels },
    { slug: 'tag', attr: ['近地铁'] },
    { slug: 'unheard_of', attr: ['x'] },
    { slug: 'free_text', attr: '' },
    { slug: 'nothing', attr: null },
    { slug: 'fop', attr: ['有', '无'] },
  )
  // The fixed lists are merged last, so `fop` loses the labels sent for it.
  expect(dictionary).toEqual({
    st_channel: channels,
    store_base: channels,
    tag: ['近地铁'],
    tag_list: [{ name: '近地铁', check: false }],
    is_publish: [
      { name: '已上架', value: 1 },
      { name: '已下架', value: 0 },
    ],
    is_broker_help: yesNo,
    fop: yesNo,
  })
  // Without items not even the fixed lists are added.
  expect(build()).toEqual({})
})

const pages: AttributePage[] = [
  { code: '2000000', data: [{ slug: 'lift', attr: ['有'] }], meta: { last_page: 3 } },
  { code: '2000000', data: [{ slug: 'dy_coop_period', attr: ['一年'] }], meta: { last_page: 3 } },
  { code: '2000000', data: [{ slug: 'struct', attr: ['1室'] }], meta: { last_page: 3 } },
]

test('loads the pages in turn into one dictionary', async () => {
  const asked: number[] = []
  const { attrs, periods } = await getattr(async (page) => {
    asked.push(page)
    return pages[page - 1]!
  })
  expect(asked).toEqual([1, 2, 3])
  expect(attrs).toMatchObject({ lift: ['有'], struct: ['1室'] })
  expect(attrs).not.toHaveProperty('dy_coop_period')
  expect(periods).toEqual({ dy_coop_period: ['一年'] })
})

test('another code ends the load with what there is', async () => {
  // The load stops before page 2 is merged, so page 3 is never asked for.
  const { attrs } = await getattr(async (page) => (page === 2 ? { code: '0000000' } : pages[page - 1]!))
  expect(attrs.lift).toEqual(['有'])
  expect(attrs.struct).toBeUndefined()
})

test('account lists hold only their own slugs', () => {
  const items = [
    { slug: 'job', attr: ['店长'] },
    { slug: 'lift', attr: ['有'] },
  ]
  expect(accountAttributes(items)).toEqual({ job: ['店长'] })
})
