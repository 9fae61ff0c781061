/*
 * Runs the marketing routes through the sandbox's client, signed in as different accounts. The
 * cases cover the order of lists, who may change a share or a template, and how repeated visits
 * become leads and customers.
 */
import { expect, it } from 'vitest'
import { useSandbox } from '../testClient.ts'

const { call, tokenOf } = useSandbox()

/**
 * Columns hold text or numbers, and this type lets one comparison take either.
 */
type Row = Record<string, string & number>
const valuesOf = async (username: string, path: string, key: string) => {
  const { data } = await call<Row[]>('GET', path, undefined, await tokenOf(username))
  return data.map((row) => row[key]!)
}

const content = '/marketing/api/client/source/list?per_page=100&type=0&category=0&sort_type='
const lead = '/marketing/api/share/customer?per_page=100&type=0&watch_type=0&slug=all&sort_type='
it.each([
  [content, 'time_desc', 'create_time', -1],
  [content, 'time_asc', 'create_time', 1],
  [content, 'share_desc', 'share_num', -1],
  [content, 'watch_desc', 'watch_num', -1],
  [content, 'get_desc', 'get_num', -1],
  [lead, 'time_asc', 'create_time', 1],
  [lead, 'stay_desc', 'timeused', -1],
  [lead, 'stay_asc', 'timeused', 1],
  [lead, 'read_asc', 'is_read', 1],
  [lead, 'read_desc', 'is_read', -1],
])('sorts %s%s by %s', async (path, order, key, direction) => {
  const values = await valuesOf('agent', path + order, key)
  // An empty list or a column with one repeated value would pass the order check whatever the
  // route did, so both are ruled out first.
  expect(values.length).toBeGreaterThan(20)
  expect(new Set(values).size).toBeGreaterThan(1)
  // Only the sorted column is compared, so rows with equal values may stand in either order.
  expect(values).toEqual(values.toSorted((a, b) => (a < b ? -1 : a > b ? 1 : 0) * direction))
})

it('lets only its owner change a share', async () => {
  const [owner, colleague] = [await tokenOf('broker'), await tokenOf('broker2')]
  const save = (body: object, token: string) =>
    call<null, { share_no: string }>('POST', '/marketing/api/share/save', body, token)
  // Without a `share_no` the route makes a new share and returns its number in `ext`.
  const { share_no } = (await save({ source_no: 'F5001', share_info: '{"show":true}' }, owner)).ext
  const shown = async () =>
    (await call<{ share_info: string; title: string }>('GET', `/marketing/api/share/${share_no}/info`)).data
  // Kept to show that the refused save changed nothing, and that the owner's save changed
  // `share_info` alone.
  const before = await shown()
  expect((await save({ share_no, share_info: '{"show":false}' }, colleague)).code).toBe('4030000')
  expect(await shown()).toEqual(before)
  await save({ share_no, share_info: '{"show":false}' }, owner)
  expect(await shown()).toEqual({ ...before, share_info: '{"show":false}' })
})

it('counts a visitor who comes and goes as one lead, and a customer once', async () => {
  const broker = await tokenOf('broker')
  const visit = { account_no: 'A10001', slug: 'homepage', starttime: 1_000 }
  const leads = async (watch_type: number) =>
    (await call<Row[]>('GET', `/marketing/api/share/customer?watch_type=${watch_type}`, undefined, broker))
      .data
  await call('POST', '/marketing/api/share/watch', { ...visit, endtime: 6_000 })
  // The same `starttime` marks the same visit. Its length is replaced, not added up: 62,000 -
  // 1,000 = 61,000. The phone number sent now is filled in.
  await call('POST', '/marketing/api/share/watch', { ...visit, endtime: 62_000, mobile: '13912345678' })
  const [only, ...others] = await leads(0)
  expect(others).toEqual([])
  expect(only).toMatchObject({ timeused: 61_000, mobile: '13912345678', is_read: 0 })

  const add = () =>
    call('POST', '/finance/api/add_customer', { mobile: '13912345678', watch_id: only!.id }, broker)
  expect((await add()).code).toBe('2000000')
  // Adding the same customer again has to fail, and the lead must have moved from the first list
  // to the second just once.
  expect((await add()).code).not.toBe('2000000')
  expect([(await leads(0)).length, (await leads(1)).length]).toEqual([0, 1])

  const again = { ...visit, starttime: 90_000, endtime: 95_000, mobile: '13912345678' }
  await call('POST', '/marketing/api/share/watch', again)
  // The later `starttime` makes a new lead. It is stored with `watch_type` 0, so this filter finds
  // it, but it is shown as 1 because the number already belongs to a customer.
  expect(await leads(0)).toMatchObject([{ timeused: 5_000, watch_type: 1 }])
})

it('lets the platform alone change a template, which everybody then starts from', async () => {
  const [platform, broker] = [await tokenOf('platform'), await tokenOf('broker')]
  const change = (token: string) =>
    call('PUT', '/marketing/api/poster/2/set', { content: '{"name":"新版","content":[]}' }, token)
  const poster = async () =>
    (await call<{ content_json: string }>('GET', '/marketing/api/source/M3002/info', undefined, broker)).data
  // The refused attempt comes first, while the old content can still be told from the new.
  expect((await change(broker)).code).toBe('4030000')
  expect((await poster()).content_json).not.toContain('新版')
  expect((await change(platform)).code).toBe('2000000')
  // The broker reads the changed template through the source M3002, whose content is poster 2.
  expect((await poster()).content_json).toContain('新版')
})
