import type { Account } from './records.ts'

/**
 * Counters of the tab bar and of the site's figures. Nobody stores them: the area that owns the records sets
 * a function here that counts them. What no area counts is 0.
 */
type Counter = (account: Account) => number

export const unreadCounters: Record<string, Counter> = {}
export const figureCounters: Record<string, Counter> = {}

const unreadNames = [
  ...['all', 'new', 'over', 'back', 'recycle', 'undistributed', 'my_customer_0', 'my_customer_1'],
  ...['all_customer_0', 'all_customer_1', 'sea_customer', 'msg'],
]
const figureNames = ['examine_amount', 'loan_amount', 'company_num', 'product_num', 'work_num']

const countAll = (names: string[], counters: Record<string, Counter>, account: Account) =>
  Object.fromEntries(
    [...new Set([...names, ...Object.keys(counters)])].map((name) => [name, counters[name]?.(account) ?? 0]),
  )

export const unreadOf = (account: Account) => countAll(unreadNames, unreadCounters, account)
export const figuresOf = (account: Account) => countAll(figureNames, figureCounters, account)
