import { expect, test } from 'vitest'
import { mayChooseScope, power_button, sulgBtn } from './permissions'

test.each([
  ['sale:edit', ['*'], true],
  ['sale:edit', ['sale:see', 'sale:edit'], true],
  ['sale:edit', ['sale:edit_all'], false],
  ['sale:edit', [], false],
  ['sale:edit', undefined, false],
])('%s under %j: %s', (slug, permissions, granted) => {
  expect(power_button(slug, permissions)).toBe(granted)
})

test('scopes that leave a choice', () => {
  expect([0, 1, 2, 3, 4, 5, 6, 7, undefined, ''].filter(mayChooseScope)).toEqual([0, 1, 2, 4, 5, 6])
})

const buttons = ['a', 'b', 'c', 'd', 'e', 'f'].map((slug) => ({ slug, text: slug.toUpperCase() }))
const slugs = (list: { slug: string }[]) => list.map(({ slug }) => slug).join('')

test.each([
  ['', '', ''],
  ['ab', 'ab', ''],
  ['abd', 'abd', ''],
  ['abcd', 'ab', 'cd'],
  ['bcdef', 'bc', 'def'],
])('the allowed actions "%s" show "%s" and keep "%s" behind 更多', (allowed, shown, more) => {
  const items = [{ allowed }]
  const [row] = sulgBtn(items, buttons, null, ['*'], (item, slug) => item.allowed.includes(slug))
  expect(row).toBe(items[0])
  expect([slugs(row!.arrBtn), slugs(row!.arrBtnShow)]).toEqual([shown, more])
})

test('an action needs both the permission and a fitting item', () => {
  const [row] = sulgBtn([{}], buttons, { tab: 'b' }, ['a', 'b'], (_, slug, context) => slug === context.tab)
  expect(slugs(row!.arrBtn)).toBe('b')
})
