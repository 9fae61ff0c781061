/*
 * Runs the layout through combinations of role and menu, and the tiles through their unread
 * counts; the expected badges follow the order of `tiles`, so reordering those means reordering
 * the badges here.
 */
import { expect, test } from 'vitest'
import { managementLayout, tileBadge, tiles } from './managementLayout'

test.each([
  ['saas', ['*'], '订单管理', '', 'work'],
  ['store', ['finance_customer'], '管理中心', '客户管理', 'customer'],
  ['broker', ['finance_work', 'finance_customer'], '管理中心', '订单管理', 'work'],
  ['saas', ['finance_customer'], '订单管理', '', undefined],
] as const)('%s with %j', (role, menu, title, heading, list) => {
  expect(managementLayout(role, menu)).toMatchObject({ title, heading, list })
})

// 60 + 50 passes 99, and `my_customer_1` counts in two tiles.
test.each([
  [{ my_customer_0: 60, my_customer_1: 50 }, ['', '99+', '50']],
  [{ my_customer_0: 3, my_customer_1: 0, sea_customer: 99 }, ['99', '3', '']],
])('tiles count %j as %j', (unread, badges) => {
  expect(tiles.map((tile) => tileBadge(tile, unread))).toEqual(badges)
})
