/*
 * Checks how allowed actions are split: up to three all stay in sight, from four on only two do.
 */
import { expect, test } from 'vitest'
import { sulgBtn } from './actions'

test.each([
  ['', '', ''],
  ['ab', 'ab', ''],
  ['abd', 'abd', ''],
  ['abcd', 'ab', 'cd'],
  ['bcdef', 'bc', 'def'],
])('the allowed actions "%s" show "%s" and keep "%s" behind 更多', (allowed, shown, more) => {
  const { arrBtn, arrBtnShow } = sulgBtn([...allowed])
  expect([arrBtn.join(''), arrBtnShow.join('')]).toEqual([shown, more])
})
