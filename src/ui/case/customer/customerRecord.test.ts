import { expect, test } from 'vitest'
import { blankCustomer, customerSlugs, toInfomat } from './customerRecord'

const attributes = {
  marriage: { slug: 'marriage', attr: ['未婚', '已婚', '离异'], unit: '' },
  annual_income: { slug: 'annual_income', attr: ['5', '10', '20'], unit: '万' },
  age: { slug: 'age', attr: [], unit: '岁' },
}

test.each([
  ['marriage', 0, '未婚'],
  ['annual_income', 2, '20万'],
  ['annual_income', '', ''],
  ['annual_income', 7, ''],
  ['age', '30', '30岁'],
  ['age', '', ''],
  ['name', ' 甲 ', ' 甲 '],
])('%s %j is shown as "%s"', (slug, entered, wanted) => {
  const record = blankCustomer()
  record.info[slug] = entered
  expect(toInfomat(record, attributes, customerSlugs)[slug]).toBe(wanted)
})

test('a blank record stays blank, the city and unknown keys stay as they are', () => {
  const { info, infomat } = blankCustomer()
  expect(toInfomat({ info, infomat }, attributes, customerSlugs)).toEqual(infomat)
  const kept = { ...infomat, city: ['陕西省', '西安市'], icon: '/a.png', age: '99岁' }
  expect(toInfomat({ info, infomat: kept }, attributes, customerSlugs)).toEqual({ ...kept, age: '' })
})
