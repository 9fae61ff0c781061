import { describe, expect, it, test } from 'vitest'
import type { AttributeDictionary } from '@/session/attributes'
import { valuesBySlug } from './listingRow'
import { emptyForm, positionOf, rangeOf, toBody, toForm, type ListingForm } from './listingForm'
import { rentTerms, saleTerms } from './listingTerms'
import { wholeYuan } from './limits'

const prices = ['100万以下', '100-200万', '200-300万', '300万以上']
const squares = ['50m²以下', '50-70m²', '70-90m²']

test.each([
  [prices, 50, false, '100万以下'],
  [prices, 100, false, '100-200万'],
  [prices, 200, false, '200-300万'],
  [prices, 150.5, false, '100-200万'],
  [prices, 980, false, '300万以上'],
  [squares, 49.9, true, '50m²以下'],
  [squares, 70.4, true, '70-90m²'],
  // Beyond all ranges the first one is what is left.
  [squares, 95, true, '50m²以下'],
  [['0-50', '50-100'], 300, false, undefined],
])('of %j the value %d falls in %4$s', (labels, value, whole, label) =>
  expect(rangeOf(labels, value, whole)).toBe(label),
)

test.each([
  ['3', [{ id: 1 }, { id: 3, name: '1' }], 1],
  [0, [{ name: '是', value: 1 }, { name: '否', value: 0 }], 1],
  ['精装', ['简装', '精装'], 1],
  ['', ['', '精装'], ''],
  [undefined, ['undefined'], ''],
  ['豪装', ['简装', '精装'], ''],
])('%j in %j stands at %j', (value, options, position) =>
  expect(positionOf(value, options)).toBe(position),
) // prettier-ignore

test.each([
  ['120', 10_000, '1200000'],
  ['50.16', 10_000, '501600'],
  ['1.23456', 10_000, '12345'],
  ['2999.5', 1, '2999'],
  ['', 1, '0'],
])('%s at %d yuan each are %s yuan', (amount, yuan, whole) => expect(wholeYuan(amount, yuan)).toBe(whole))

const yesNo = [
  { name: '是', value: 1 },
  { name: '否', value: 0 },
]
const lists = {
  channel_style: [{ id: 9, name: '自有' }],
  rent_type: [{ id: 1, name: '整租' }],
  toward: ['东', '南'],
  floor: [['第1层', '第2层'], ['共1层', '共2层']],
  hold: [['1梯', '2梯'], ['共1户', '共2户']],
  fop: yesNo,
  is_broker_help: yesNo,
  range_amount: prices,
  rent_range_amount: ['1000元以下', '1000-3000元'],
} as AttributeDictionary // prettier-ignore

const entered: Partial<ListingForm> = {
  ...{ area: ['陕西省', '西安市', '雁塔区'], area_code: ['1', '2', '3'], address: '锦业路88号' },
  ...{ channel_style: 0, toward: 0, new_fix1: 1, new_fix2: 0, hold1: 0, hold2: 1, is_broker_help: 0 },
  ...{ amount: '2000.5', cbd_code: ['12'], lat: '34.1', lng: '108.8' },
}

describe.each([
  ['sale', saleTerms, 'toilet', '300万以上'],
  ['letting', rentTerms, 'rentRoom', '1000-3000元'],
] as const)('a %s', (_, terms, album, range) => {
  const form = { ...emptyForm(terms), ...entered }
  form.imglist[album] = ['/a.png', '/b.png']
  /** As the service gives it back. */
  const stored = ({ attr, follow, ec, ...body }: ReturnType<typeof toBody>) => ({
    ...body,
    ...{ attr: valuesBySlug(attr), follow: valuesBySlug(follow), ec: valuesBySlug(ec) },
  })

  it.each([
    ['1', { point: ['5', '2'], regular: [null, null] }],
    ['2', { point: [null, null], regular: ['800', '100'] }],
  ])('comes back from the service as it was sent, commission %s', (radio_t, profit) => {
    Object.assign(form, { radio_t, point0: '5', point1: '2', regular0: '800', regular1: '100' })
    const sent = stored(toBody(form, terms, lists))
    expect(sent).toMatchObject({
      channel_style: 9,
      is_broker_help: 1,
      address: '陕西省西安市雁塔区锦业路88号',
    })
    expect(sent.attr).toMatchObject({
      amount: 2000.5,
      range_amount: range,
      floor: { first: '第2层', second: '共1层' },
    })
    expect(sent.follow.profit).toEqual(profit)
    const again = toForm(sent, terms, lists)
    expect(again).toMatchObject({ ...entered, radio_t })
    expect(again.imglist[album]).toEqual(['/a.png', '/b.png'])
    expect(stored(toBody(again, terms, lists))).toEqual(sent)
  })

  it('without its groups reads as empty, with no kind of commission', () => {
    expect(toForm({ title: '空' }, terms, lists)).toEqual({ ...emptyForm(terms), title: '空', radio_t: '' })
  })
})
