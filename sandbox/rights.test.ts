/*
 * Signs in seeded users, sends requests through call and compares the replies, to pin down which
 * account may read or change what. The table checks the business code alone, one request for each
 * row. The tests after it need several steps: they first create a state as one broker, then try
 * the same thing as somebody else and look at what is left.
 */
import { expect, it } from 'vitest'
import { useSandbox } from './testClient.ts'

const { call, tokenOf } = useSandbox()

/**
 * ok() puts this code into its replies, and a Refusal is also sent with HTTP 200. The tests
 * therefore compare codes, as the status would not tell the two apart.
 */
const done = '2000000'
const signIn = '4010000'
const forbidden = '4030000'
const lead = '/finance/api/common_customer_list'

// What the service keeps from whom, whichever buttons a page shows. "" is a visitor.
it.each<[username: string, code: string, method: string, path: string, body?: object]>([
  ['', signIn, 'GET', lead],
  ['', signIn, 'GET', '/account/api/search_member'],
  ['', '0000000', 'GET', '/tools/api/oss/sign?type=sale'],
  ['', done, 'GET', '/finance/api/get_index'],
  ['noaccess', done, 'GET', '/account/api/info'],
  ['noaccess', forbidden, 'GET', lead],
  ['noaccess', forbidden, 'GET', '/account/api/search_member'],
  ['noaccess', forbidden, 'GET', '/marketing/api/client/source/list'],
  ['nomodule', forbidden, 'GET', lead],
  ['nomodule', forbidden, 'POST', '/finance/api/customer/add', { info: {}, infomat: {} }],
  ['nomodule', done, 'GET', '/permission/api/scan/menu'],
  ['member', forbidden, 'GET', lead],
  ['member', forbidden, 'GET', '/account/api/search_member'],
  ['member', forbidden, 'POST', '/finance/api/C100003/team_add_member', { members: ['A10001'] }],
  ['member', '4220007', 'PUT', '/account/api/info/part', { mobile: '13900001111' }],
  ['broker', '4220000', 'POST', '/finance/api/SF1_S1/team_add_member', { members: ['A10010'] }],
  ['broker', done, 'GET', lead],
  ['broker', done, 'GET', '/tax/api/list?account_no=A10001'],
  ['broker2', forbidden, 'GET', '/tax/api/list?account_no=A10001'],
  ['agent', done, 'GET', '/account/api/my/douyin/im_auth'],
  ['agent2', '0000000', 'GET', '/account/api/my/douyin/im_auth'],
  ['agent2', done, 'GET', '/account/api/broker/douyin/detail?account_no=A10011'],
  ['agent', forbidden, 'GET', '/account/api/broker/douyin/detail?account_no=A10011'],
  ['member', forbidden, 'POST', '/account/api/broker/douyin/add', {}],
  ['agent', done, 'GET', '/secondhourse/api/sale/1/detail'],
  ['agent2', forbidden, 'GET', '/secondhourse/api/sale/1/detail'],
  ['agent2', forbidden, 'POST', '/secondhourse/api/sale/1/close'],
  // A store's manager sees its listings and distributes them, but doesn't write them.
  ['director', done, 'GET', '/secondhourse/api/sale/1/detail'],
  ['director', forbidden, 'PUT', '/secondhourse/api/sale/1/all', {}],
  ['agent2', forbidden, 'POST', '/renthourse/api/find/1/status', { status: 0 }],
  ['agent', done, 'GET', '/renthourse/api/custom/follow?custom_no=ZK20260001'],
  ['agent2', '4040000', 'GET', '/renthourse/api/custom/follow?custom_no=ZK20260001'],
])('"%s" gets %s from %s %s', async (username, code, method, path, body) => {
  // An empty username ends the expression at '', so no sign-in is tried for a visitor and call
  // gets an empty token.
  const token = username && (await tokenOf(username))
  expect((await call(method, path, body, token)).code).toBe(code)
})

it('lets nobody claim a lead without the right to the lists', async () => {
  // A broker who may read the list supplies the number. The claim below then names a lead that
  // exists, so the expected code comes from the missing right and not from a missing record. The
  // list must hold at least one lead.
  const { data } = await call<{ work_no: string }[]>('GET', lead, undefined, await tokenOf('broker'))
  const claim = `/finance/api/${data[0]!.work_no}/claim`
  for (const username of ['noaccess', 'nomodule'])
    expect((await call('GET', claim, undefined, await tokenOf(username))).code).toBe(forbidden)
})

it("keeps a customer's file from a colleague who knows the number", async () => {
  const [broker, colleague] = [await tokenOf('broker'), await tokenOf('broker2')]
  // The annual income is the telling field: it is sent once, by the broker, and never by the
  // colleague.
  const info = { name: '高远', mobile: '13911112222', annual_income: 3 }
  const add = (token: string, customer: object) =>
    call('POST', '/finance/api/customer/add', { info: customer, infomat: customer }, token)
  const fileOf = async (token: string, work_no: unknown) => {
    const path = `/finance/api/work_customer_info?work_no=${String(work_no)}`
    return (await call<{ customer_info: object }>('GET', path, undefined, token)).data.customer_info
  }
  // The first add stores the full file. The second names the same customer by mobile alone: the
  // broker gets back all three fields, while the colleague gets only the mobile just sent.
  await add(broker, info)
  const identity = { mobile: info.mobile }
  expect(await fileOf(broker, (await add(broker, identity)).data.work_no)).toEqual(info)
  expect(await fileOf(colleague, (await add(colleague, identity)).data.work_no)).toEqual(identity)
})

it("silences a phone for its own account's sake only", async () => {
  const [broker, colleague] = [await tokenOf('broker'), await tokenOf('broker2')]
  await call('PUT', '/account/api/site/login/change', undefined, broker, { 'x-device-no': 'phone' })
  // The route compares the phone's owner with the asking account, so the status is always asked as
  // the broker.
  const status = async () =>
    (await call('GET', '/message/api/notice/device/status', undefined, broker, { 'x-device-no': 'phone' }))
      .data.status
  // It passes no x-device-no, as the route would register such a phone for the caller.
  const forget = (token: string) => call('PUT', '/account/api/site/device', { old_device_no: 'phone' }, token)
  // The route answers ok() whether or not it forgets anything, so the test has to read the status
  // afterwards.
  await forget('')
  await forget(colleague)
  expect(await status()).toBe('正常接收通知')
  await forget(broker)
  expect(await status()).toBe('未登记')
})
