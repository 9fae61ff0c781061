/*
 * Runs homeTemplate over numbers, texts and missing values: only 0 and 1, or texts equal to them
 * as numbers, name a template.
 */
import { expect, it } from 'vitest'
import { homeTemplate } from './siteTemplate'

it.each([
  [0, 0],
  ['0', 0],
  ['', 0],
  [1, 1],
  ['1', 1],
  [2, undefined],
  [null, undefined],
  [undefined, undefined],
])('a site with template %j shows %j', (temp_no, template) => {
  expect(homeTemplate({ name: '', temp_no })).toBe(template)
})
