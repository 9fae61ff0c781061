/*
 * Checks how a data table turns values into text, colours and links, and how it prepares its rows
 * and columns for drawing. Column trees go through shownColumns before leafColumns picks the ones
 * with cells, and the rows to be summed go through flatten first, because sumRow takes formatted
 * rows. The expected results are written out, so a change in rounding, separators or order shows
 * up here.
 */
import { expect, test } from 'vitest'
import { cellText, linkAddress, signColour } from './cellText'
import { flatten, leafColumns, shownColumns, sortList, sumRow } from './tableRows'
import type { Column } from './tableOptions'

// A decimal count of 0 counts as unset, so 0.1234 keeps its digits as 12.34%. The number 1 and the
// text "1" find the same valueEnum entry, since the lookup uses the value's text.
test.each<[unknown, Partial<Column>, string]>([
  [9999, { formatNum: true }, '9999'],
  [10000, { formatNum: true }, '1万'],
  [12345, { formatNum: true }, '1.2万'],
  ['15000', { formatNum: true }, '1.5万'],
  [-25000, { formatNum: true }, '-2.5万'],
  [123456789, { formatNum: true }, '1.2亿'],
  ['面议', { formatNum: true }, '面议'],
  [
    123456789,
    { columnFmt: 'number', columnUnit: '万', columnNumberCount: 2, useThousandth: true },
    '12,345.68万',
  ],
  [1234567.5, { columnFmt: 'number', useThousandth: true, columnUnit: '无' }, '1,234,567.5'],
  [1.005, { columnFmt: 'number', columnNumberCount: 2 }, '1.01'],
  [-2.5, { columnFmt: 'number', columnNumberCount: 1, columnUnit: '元' }, '-2.5元'],
  [0.1234, { columnFmt: 'percentage', columnNumberCount: 1 }, '12.3%'],
  [0.1234, { columnFmt: 'percentage', columnNumberCount: 0 }, '12.34%'],
  [0.07, { columnFmt: 'percentage' }, '7%'],
  [1234567890123456, { columnFmt: 'number' }, '1234567890123456'],
  [1234, { columnFmt: 'scientific' }, '1.234e3'],
  [0.05, { columnFmt: 'scientific' }, '5e-2'],
  [1234.5, { columnFmt: 'currency', prefix: '¥', suffix: '起', useThousandth: true }, '¥1,234.5起'],
  ['面议', { columnFmt: 'currency', prefix: '¥', suffix: '起' }, '¥面议起'],
  [1, { valueEnum: { 1: '是' } }, '是'],
  ['1', { valueEnum: { 1: '是' } }, '是'],
  [0, { valueEnum: { 0: '否' } }, '否'],
  [0, {}, '0'],
  ['', { columnFmt: 'currency', prefix: '¥' }, '-'],
  [null, {}, '-'],
])('%j with %j reads %s', (value, column, text) =>
  expect(cellText(value, { title: '', ...column })).toBe(text),
)

test.each([
  [3, 'red'],
  [-3, 'green'],
  [0, undefined],
  ['-3', undefined],
])('the sign of %j gives %s', (value, colour) =>
  expect(signColour(value, { title: '', autoColor: true })).toBe(colour),
)

test('a link takes its parameters from the row', () => {
  const row = { id: 7, name: 'A&B' }
  // "title|name" sends the field name as title; its "&" is encoded so that it can't begin another
  // parameter.
  expect(linkAddress({ url: '/p', params: ['id', 'title|name'] }, row)).toBe('/p?id=7&title=A%26B')
  expect(linkAddress({ url: '/p?from=1', params: ['id'] }, row)).toBe('/p?from=1&id=7')
})

test('a tree becomes one list that knows its levels', () => {
  const rows = flatten([{ id: 1, children: [{ id: 2, children: [{ id: 3 }] }] }, { id: 4 }], 'id')
  // Numeric ids come out as text, in the same form as in parentIds, so the two can be compared.
  expect(rows.map(({ id, level, parentIds }) => [id, level, parentIds])).toEqual([
    ['1', 0, []],
    ['2', 1, ['1']],
    ['3', 2, ['1', '2']],
    ['4', 0, []],
  ])
})

test('hidden columns vanish with all below them', () => {
  // An empty children list still makes a column with cells. Hidden takes c along although c isn't
  // marked itself.
  const columns: Column[] = [
    { title: 'a', key: 'a', children: [] },
    { title: 'b', Hidden: true, children: [{ title: 'c', key: 'c' }] },
    {
      title: 'd',
      children: [
        { title: 'e', key: 'e' },
        { title: 'f', key: 'f', hidden: true },
      ],
    },
  ]
  expect(leafColumns(shownColumns(columns, false)).map(({ key }) => key)).toEqual(['a', 'e'])
  // Only the lower-case hidden gives way for grouped rows, which brings f back.
  expect(leafColumns(shownColumns(columns, true)).map(({ key }) => key)).toEqual(['a', 'e', 'f'])
})

test('sums', () => {
  const columns: Column[] = ['name', 'a', 'b', 'c', 'd'].map((key) => ({ title: key, key }))
  columns[3]!.formatNum = true
  columns[4]!.noSum = true
  const rows = flatten(
    [
      { id: 1, a: 0.1, b: 1, c: 12345, d: 1 },
      { id: 2, a: '0.2', b: '面议', c: '', d: 1 },
    ],
    'id',
  )
  // The first column holds the label. 0.1 + 0.2 is cleaned of its binary remainder, 面议 spoils the
  // sum of b, and the empty text in c counts as 0.
  expect(sumRow(rows, columns, 'id', 'key')).toMatchObject({
    name: '总计',
    a: 0.3,
    b: '-',
    c: '1.2万',
    d: '-',
  })
})

// The text "9" sorts as a number, before 10 when ascending. Blanks are settled before the
// direction applies, so null stays last both ways.
test.each([
  ['desc', [10, '9', 2, null]],
  ['asc', [2, '9', 10, null]],
] as const)('sorting %s', (order, values) =>
  expect(sortList([{ v: '9' }, { v: null }, { v: 10 }, { v: 2 }], 'v', order).map(({ v }) => v)).toEqual(
    values,
  ),
)
