import { expect, test } from 'vitest'
import { mayChooseScope, power_button } from './permissions'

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
