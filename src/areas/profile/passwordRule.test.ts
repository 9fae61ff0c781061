/*
 * Pins the edges of the password rule: 30 characters pass and 31 fail, and a space or Chinese
 * character counts as the fourth kind.
 */
import { expect, it } from 'vitest'
import { isSafePassword } from './passwordRule'

it.each([
  ['Abcdef1', false],
  ['Abcdefg1', true],
  [`Aa1${'x'.repeat(27)}`, true],
  [`Aa1${'x'.repeat(28)}`, false],
  ['abcdefgh', false],
  ['12345678', false],
  ['ABCD1234', false],
  ['abcd-efgh', false],
  ['abcd-1234', true],
  ['Abc 1234.', true],
  ['密码abc123', true],
])('%s', (password, isSafe) => expect(isSafePassword(password)).toBe(isSafe))
