import { expect, test } from 'vitest'
import { proposedEnd, toDateRange } from './dateRange'
import { filterKinds, toQuery, type Attrs, type FilterKind, type FilterValues } from './filterKinds'

const attrs = {
  store_base: [
    { id: 30, name: '平台' },
    { id: 31, name: '门店' },
  ],
  channel_style: [{ id: 9, name: '自有' }],
  second_status: [{ id: 0, name: '待审' }],
  is_publish: [
    { name: '已上架', value: 1 },
    { name: '已下架', value: 0 },
  ],
  struct: ['一室', '两室'],
  follow_style: ['电话'],
} as Attrs

test.each<[FilterKind, FilterValues, object]>([
  [
    'hourseAttr',
    { store_base: 0, is_publish: 1, struct: 0, keyword: '王', area: ['陕西省', '西安市', '雁塔区'] },
    {
      channel: 30,
      channel_style: '',
      customer: '王',
      status: '',
      is_publish: 0,
      struct: '一室',
      area_name: '陕西省 西安市 雁塔区',
    },
  ],
  ['hourseAttrs', { second_status: 0 }, { status: 0, channel: '' }],
  ['clue', {}, { channel: '', channel_style: '', area_name: '' }],
  ['clue', { store_base: 5 }, { channel: '' }],
  ['log', { follow_style: 0, follow_level: 0 }, { style: '电话', level: '', status: '' }],
])('%s %j', (kind, values, query) => {
  expect(toQuery(filterKinds[kind].rows, values, attrs)).toMatchObject(query)
})

test('the listing pool has no review status to filter by', () => {
  expect(toQuery(filterKinds.hourseOpen.rows, { second_status: 0 }, attrs)).not.toHaveProperty('status')
})

test.each([
  ['2024-12-31', '2025-01-01'],
  ['2024-02-28', '2024-02-29'],
  ['', ''],
])('the start %s proposes the end %s', (start, end) => expect(proposedEnd(start)).toBe(end))

test.each([
  ['2024-12-31', '2025-01-01', '2024-12-31 00:00:00', '2025-01-01 23:59:59'],
  ['', '2025-01-01', '', '2025-01-01 23:59:59'],
  ['', '', '', ''],
])('%s to %s', (start, end, create_start_time, create_end_time) =>
  expect(toDateRange({ start, end })).toEqual({ create_start_time, create_end_time }),
)
