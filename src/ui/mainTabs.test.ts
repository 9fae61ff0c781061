import { describe, expect, it } from 'vitest'
import { mainTabs, managementUnread, newLeads } from './mainTabs'

describe('mainTabs', () => {
  it.each([
    ['broker', ['finance_customer'], '首页 营销 消息 管理 我的'],
    ['saas', ['*'], '首页 产品 消息 管理 我的'],
    ['broker', ['module_finance'], '首页 消息 我的'],
    ['member', ['*'], '首页 消息 我的'],
    ['', [], '首页 消息 我的'],
  ] as const)('%s with %j sees %s', (role, menu, names) => {
    expect(
      mainTabs(role, menu)
        .map((tab) => tab.name)
        .join(' '),
    ).toBe(names)
  })
})

describe('managementUnread', () => {
  const unread = {
    undistributed: 1,
    new: 2,
    over: 4,
    my_customer_0: 8,
    my_customer_1: 16,
    sea_customer: 32,
    msg: 64,
  }
  it.each([
    ['counts only what the menu allows', 'broker', ['finance_work:view'], 2],
    ['takes everything for "*"', 'roc', ['*'], 63],
    ['leaves the customers out for the platform', 'saas', ['*'], 7],
  ] as const)('%s', (_, role, menu, sum) => expect(managementUnread(unread, role, menu)).toBe(sum))
})

it.each([
  [
    [
      [{ no_read: 1 }, { no_read: 2 }],
      [{ no_read: 4 }, { no_read: 8 }],
    ],
    3,
  ],
  [undefined, 0],
])('of the leads %j, %d are new', (sides, count) => expect(newLeads(sides)).toBe(count))
