import { expect, test } from 'vitest'
import type { FormField } from './fields'
import { mergeChanges } from './mergeChanges'

const form = (val: string) => [{ id: 1, name: '栏', type: 'text', val }] as FormField[]

test.each([
  ['nobody’s change', ['旧'], '旧', '旧', '旧'],
  ['a colleague’s change', ['旧'], '他', '旧', '他'],
  ['the user’s own', ['旧'], '旧', '我', '我'],
  ['both', ['旧'], '他', '我', '我'],
  ['sent, but never arrived', ['旧', '我'], '旧', '我', '我'],
  ['sent, and taken back after the answer got lost', ['旧', '我'], '我', '旧', '旧'],
  ['taken back after two lost answers', ['旧', '我', '改'], '我', '旧', '旧'],
  ['taken back, and changed by a colleague', ['旧', '我'], '他', '旧', '旧'],
])('%s', (_, states, latest, mine, expected) => {
  expect(
    mergeChanges(
      form(latest),
      states.map((val) => ({ values: form(val) })),
      form(mine),
    ),
  ).toEqual(form(expected))
  const record = (value: string) => ({ owner: { name: value } })
  expect(
    mergeChanges(
      record(latest),
      states.map((val) => ({ values: record(val) })),
      record(mine),
    ),
  ).toEqual(record(expected))
})

test('pictures of two people come into one album, and one picture takes the place of another', () => {
  const pictures = (names: string) =>
    [...names].map((name) => ({ name: '', url: `https://x/${name}`, halfUrl: '' }))
  const merged = (type: 'image' | 'moreimage', latest: string, mine: string, ...states: string[]) => {
    const filled = (names: string) => [{ id: 1, name: '栏', type, val: pictures(names) }] as FormField[]
    const before = states.map((names) => ({ values: filled(names) }))
    return mergeChanges(filled(latest), before, filled(mine))[0]!.val
  }
  expect(merged('moreimage', 'abx', 'aby', 'ab')).toEqual(pictures('abyx'))
  expect(merged('moreimage', 'bx', 'ab', 'ab')).toEqual(pictures('bx'))
  // Added by a try without an answer, and taken away again.
  expect(merged('moreimage', 'abc', 'ab', 'ab', 'abc')).toEqual(pictures('ab'))
  // Taken away by such a try, and put back.
  expect(merged('moreimage', 'c', 'a', 'a', 'c')).toEqual(pictures('a'))
  expect(merged('image', 'x', 'y', 'a')).toEqual(pictures('y'))
  expect(merged('image', 'x', 'a', 'a')).toEqual(pictures('x'))
})

test('choices of two people come together, but a region is one', () => {
  const record = (...values: string[]) => ({ struct: values, area: values })
  const before = [{ values: record('二室') }]
  expect(mergeChanges(record('二室', '三室'), before, record('二室', '四室'))).toEqual({
    struct: ['二室', '四室', '三室'],
    area: ['二室', '四室'],
  })
})

test('whoever is alone at a record stores the choices that they see, whatever tries went before', () => {
  const choices = [[], ['甲'], ['乙'], ['甲', '乙']].map((budget) => ({ budget }))
  for (const loaded of choices)
    for (const tried of choices)
      for (const shown of choices)
        for (const stored of [loaded, tried])
          expect(mergeChanges(stored, [{ values: loaded }, { values: tried }], shown)).toEqual(shown)
})

test('what belongs together comes from one side', () => {
  const place = (area: string, code: string, price: number) => ({ area, code, price })
  const merged = (mine: ReturnType<typeof place>) =>
    mergeChanges(place('乙', '0', 9), [{ values: place('甲', '0', 1) }], mine, [['area', 'code']])
  expect(merged(place('甲', '3', 1))).toEqual(place('甲', '3', 9))
  expect(merged(place('甲', '0', 2))).toEqual(place('乙', '0', 2))
})
