/*
 * Exercises how cases are read, judged, listed and handed out, using small raw objects, fixed
 * dates and a stub in place of the service. Badges and contacts go through `toCase` first, so
 * their tests also cover how codes and absent fields are read. The other helpers get their
 * arguments directly. Tests share only constants that none of them changes, so each can run alone.
 */
import { describe, expect, it, test } from 'vitest'
import { caseBadge, type CaseSide } from './caseBadge'
import { contactsOf } from './caseContacts'
import { toCase } from './caseRecord'
import { distributionBody, type Handler, type HandlingRole } from './distribution'
import { findProduct } from './productTree'
import { quickRange } from './quickRange'
import { useCaseList } from './useCaseList'
import { workTabBadge, workTabs } from './workTabs'

// Kinds 0 and 1 are the week up to today and the whole week before, starting on Monday; 2 and 3
// are the month up to today and the whole month before. The texts are compared exactly, so leading
// zeros count.
test.each([
  ['2024-03-13', 0, '2024-3-11', '2024-3-13'],
  ['2024-03-13', 1, '2024-3-4', '2024-3-10'],
  ['2024-03-13', 2, '2024-03-01', '2024-3-13'],
  ['2024-03-13', 3, '2024-02-01', '2024-02-29'],
  // A Sunday ends its week.
  ['2024-03-17', 0, '2024-3-11', '2024-3-17'],
  ['2024-03-17', 1, '2024-3-4', '2024-3-10'],
  ['2025-01-01', 1, '2024-12-23', '2024-12-29'],
  ['2025-01-31', 3, '2024-12-01', '2024-12-31'],
  ['2025-03-31', 3, '2025-02-01', '2025-02-28'],
])('on %s range %i runs from %s to %s', (today, kind, create_time, end_time) => {
  expect(quickRange(kind, today)).toEqual({ create_time, end_time })
})

// P1 is in both categories: the told one decides, and without it the first wins. P2 is only in C2,
// so a wrong hint is overruled. P3 is nowhere and gives undefined.
test.each([
  ['P1', 'C2', 'C2'],
  ['P1', undefined, 'C1'],
  // A category that doesn't hold the product.
  ['P2', 'C1', 'C2'],
  ['P3', 'C1', undefined],
])('product %s told to be of %s is found in %s', (product_no, told, wanted) => {
  const product = (value: string) => ({ label: value, value })
  const tree = [
    { label: '经营贷款', value: 'C1', children: [product('P1')] },
    { label: '税票贷款', value: 'C2', children: [product('P1'), product('P2')] },
  ]
  expect(findProduct(tree, product_no, told)?.category_no).toBe(wanted)
})

test('a list of cases keeps its own filters beside those of its user, and all products are none', async () => {
  const asked: object[] = []
  const none = { statusCode: 200, header: {}, data: { code: '0000000', message: '', data: null } }
  // The stub notes each query before it answers with an empty reply, so the test sees what would
  // be sent.
  const list = useCaseList((query) => (asked.push(query), Promise.resolve(none)), { type: 'customer_new' })
  // -1 is the choice of all products and must go out as an empty `product_no`.
  for (const product_no of ['P1', -1]) {
    list.filters.product_no = product_no
    await list.reload()
  }
  // Queries may carry further fields, but the array must have exactly two entries: one request for
  // each reload, and none from setting up the list or changing a filter.
  expect(asked).toMatchObject([
    { type: 'customer_new', product_no: 'P1', name: '', page: 1 },
    { type: 'customer_new', product_no: '' },
  ])
})

/**
 * The two default texts differ from each other and from the fixed badge texts, so the result shows
 * which source the words came from.
 */
const badge = (raw: object, side: CaseSide) => {
  const found = caseBadge(toCase({ state_tx: '状态', flow_name: '征信查询', ...raw }), side)
  return found && `${found.text} ${found.colour}`
}
// The columns after the raw case are the broker's, the back office's and the borrower's view. With
// state 0 and product 3 the case has begun for the first two but not for the borrower, who gets
// the pale colour. State 2 with examine 0 looks up "2-0", finds nothing there or among the states
// under way, and has no badge.
test.each([
  [{ state: 0, product_info: { id: 3 } }, '状态 #2b85e4', '征信查询 #2b85e4', '未开始 #a0cfff'],
  [{ state: 0, product_info: { id: '' } }, '状态 #a0cfff', '征信查询 #a0cfff', '未开始 #a0cfff'],
  [{ state: '6' }, '状态 #2b85e4', '征信查询 #2b85e4', '已移交 #2b85e4'],
  [{ state: 1 }, '状态 #2979ff', '征信查询 #2979ff', '处理中 #2979ff'],
  [{ state: 2, examine: 1 }, '审批通过 #a9e08f', '征信查询 #a9e08f', '审批通过 #a9e08f'],
  [{ state: 2, examine: '2' }, '审批驳回 #f56c6c', '征信查询 #f56c6c', '审批驳回 #f56c6c'],
  [{ state: 3, examine: 1, loan: 1 }, '放款完成 #53c21d', '征信查询 #53c21d', '放款完成 #53c21d'],
  [{ state: 3, examine: 1, loan: 2 }, '放款失败 #e45656', '征信查询 #e45656', '放款失败 #e45656'],
  [{ state: 2, examine: 0 }, undefined, undefined, undefined],
])('badge of %j', (raw, customer, work, member) => {
  expect([badge(raw, 'customer'), badge(raw, 'work'), badge(raw, 'member')]).toEqual([customer, work, member])
})

describe('a case reads the same', () => {
  const introduction = [{ name: '利率', value: '3.1%' }]
  const product = { id: 4, product_no: 'P4', category_no: 'C1', name: '安居按揭贷', bank: '兴和银行' }
  const customer = { name: '吴思怡', mobile: '13800000007' }
  const holders = [{ role_name: '权证经理', name: '周敏', mobile: '13700000001' }]

  it('from a list and from the detail reply', () => {
    const row = toCase({
      state: 1,
      product_info: { ...product, introduction },
      customer_info: customer,
      follow_role_info: holders,
    })
    // The introduction is JSON text inside JSON text, so it has to be unpacked a second time after
    // the product.
    const detail = toCase({
      state: '1',
      product_info: JSON.stringify({ ...product, introduction: JSON.stringify(introduction) }),
      customer_info: JSON.stringify(customer),
      follow_role_info: JSON.stringify(holders),
    })
    expect(detail).toEqual(row)
    // The number 4 comes out as '4', since ids are kept as text.
    expect(row).toMatchObject({ customer, holders, product: { id: '4', introduction } })
  })

  it('with flat fields, and with nothing at all', () => {
    const flat = toCase({ customer_name: '林', customer_mobile: '1', product_no: 'P4', product_name: '贷' })
    expect(flat).toMatchObject({
      customer: { name: '林', mobile: '1' },
      product: { product_no: 'P4', name: '贷' },
    })
    // An empty text is no valid JSON and null holds no record; both must end as empty fields
    // instead of throwing.
    const empty = toCase({ product_info: '', customer_info: '', follow_role_info: '', node: null, tag: null })
    expect(empty).toMatchObject({ product: { id: '', introduction: [] }, holders: [], tag: [] })
  })
})

// The broker has no number and the assistant no name, so only the first handler is left.
test('only who can be named and called is a contact', () => {
  const holder = { role_name: '权证经理', name: '周敏', mobile: '137' }
  const work = toCase({
    follow_broker_info: { name: '林晓峰' },
    follow_role_info: [holder, { role_name: '助理', name: '' }],
  })
  expect(contactsOf(work)).toEqual([holder])
})

// "*" opens every tab, a view right opens its own, and the bare parent entry opens none.
test.each([
  [['*'], ['undistributed', 'work', 'over', 'back', 'recycle']],
  [
    ['finance_work_over:view', 'finance_work_back:view'],
    ['over', 'back'],
  ],
  [['finance_work'], []],
])('menu %j has the tabs %j', (menu, types) => {
  expect(workTabs(menu).map(({ type }) => type)).toEqual(types)
})

// The work tab shows 5 though its own counter is 0: new cases count there too.
test.each([
  [{ over: 100 }, 'over', '99+'],
  [{ over: 99 }, 'over', '99'],
  [{ over: 0 }, 'over', ''],
  [{ work: 0, new: 5 }, 'work', '5'],
  [{}, 'work', ''],
] as const)('counters %j badge %s with "%s"', (unread, type, text) => {
  expect(workTabBadge(unread, type)).toBe(text)
})

describe('a distribution', () => {
  // One role of each sort: main, ordinary and resident. Handlers are keyed by the role's id.
  const roles: HandlingRole[] = [
    { id: 1, name: '权证经理', is_main: 1, is_resident: 0 },
    { id: 2, name: '权证助理', is_main: 0, is_resident: 0 },
    { id: 3, name: '驻行专员', is_main: 0, is_resident: 1 },
  ]
  const handler: Handler = { name: '周敏', mobile: '137', account_no: 'A1' }
  const whole = {
    work_no: '100',
    product: { product_no: 'P4' },
    note: '尽快',
    roles,
    handlers: { 1: handler },
  }

  // The first row lacks everything yet names only the product: the checks run from product to main
  // role to note, and the first gap is the one reported. A note of blanks counts as empty.
  it.each([
    [{ product: undefined, handlers: {}, note: '' }, '请选择产品'],
    [{ handlers: {}, note: '' }, '请选择权证经理'],
    [{ note: ' ' }, '请填写备注'],
  ])('lacking %j says %s', (lacking, message) => {
    // A text as result is the message for the user; a complete distribution gives the request body
    // instead.
    expect(distributionBody({ ...whole, ...lacking })).toBe(message)
  })

  // Role 2 is sent with blank fields, while role 3, which is resident, has no entry.
  it('tells an ordinary role that nobody has it, and leaves an empty resident role out', () => {
    expect(distributionBody(whole)).toEqual({
      distribute_node: '尽快',
      product_no: 'P4',
      work_no: '100',
      role: {
        1: { role_name: '权证经理', ...handler, is_main: 1, is_resident: 0 },
        2: { role_name: '权证助理', name: '', mobile: '', account_no: '', is_main: 0, is_resident: 0 },
      },
    })
  })
})
