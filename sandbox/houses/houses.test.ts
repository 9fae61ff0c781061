/*
 * Drives the house routes over the sandbox's test client, as several accounts with different
 * rights. The first block runs the listing tests against the second-hand and the rental trade, the
 * second runs customers, requests and logs against all three trades. Tests mostly find their
 * record by taking the first row of a list, so they lean on the newest-first order and on the
 * records the sandbox starts with.
 */
import { describe, expect, it } from 'vitest'
import { useSandbox } from '../testClient.ts'

const { call, tokenOf } = useSandbox()

interface Row {
  id: number
  hourse_no: string
  custom_no: string
  status_text: string
  broker?: { mobile: string }
  [more: string]: unknown
}

/**
 * Signs in once and binds the token to two helpers: `code` for the result code of a call, `rows`
 * for its data. Null data becomes an empty array, so an empty list can be compared like any other.
 */
const as = async (username: string) => {
  const token = await tokenOf(username)
  const code = async (method: string, path: string, body?: unknown) =>
    (await call(method, path, body, token)).code
  const rows = async (method: string, path: string, body?: unknown) =>
    (await call<Row[] | null>(method, path, body, token)).data ?? []
  return { code, rows }
}
const done = '2000000'
/**
 * The broker who receives records in the hand-over tests; the expectations then look for them in
 * the lists of `agent2`.
 */
const taker = { first_admin_id: 11 }

/**
 * A listing that passes every check of the entry form. It has no floor attribute, which counts as
 * 0 of 0 and is accepted.
 */
const body = {
  title: '阳光三室',
  channel_style: 1,
  area_name: '陕西省 西安市 雁塔区',
  area_code: ['610000'],
  zonule: '锦业华庭',
  address: '锦业路88号',
  lng: 108.88,
  lat: 34.19,
  name: '王先生',
  mobile: '13900000000',
  attr: [{ slug: 'amount', value: 120 }],
}

describe.each(['/secondhourse/api', '/renthourse/api'])('%s', (base) => {
  const list = `${base}/sale`
  // Tab 0 is what the account sees, 1 what it has given away, 2 what it has entered. The large
  // page keeps the wanted row from falling onto a second page.
  const tab = (query_type: number) => ({ query_type, per_page: 99 })

  it('takes a listing from its entry to the market and back', async () => {
    const agent = await as('agent')
    expect(await agent.code('POST', `${list}/add`, { ...body, mobile: '139' })).toBe('4220000')
    // Floor 6 of 3 is higher than the building, so the entry is refused although the rest of the
    // body is valid.
    const floor = { slug: 'floor', value: { first: '第6层', second: '共3层' } }
    expect(await agent.code('POST', `${list}/add`, { ...body, attr: [...body.attr, floor] })).toBe('4220000')
    expect(await agent.code('POST', `${list}/add`, body)).toBe(done)
    // The newest row stands first, so the first one the agent entered is the listing just added.
    const [{ id }] = (await agent.rows('POST', list, tab(2))) as [Row]
    const now = async () => (await agent.rows('POST', list, tab(0))).find((row) => row.id === id)
    expect(await now()).toMatchObject({ status_text: '待提交', allow_apply: true, allow_online: false })
    // A draft can't go on sale; publishing has to wait until the listing has been approved.
    expect(await agent.code('POST', `${list}/${id}/publish`)).toBe('4090000')
    expect(await agent.code('POST', `${list}/${id}/apply`)).toBe(done)
    // The first application moved the listing out of draft, so a second one finds `allow_apply`
    // false.
    expect(await agent.code('POST', `${list}/${id}/apply`)).toBe('4090000')
    // Stands in for the approval, which none of the listing routes gives.
    await call('POST', '/sandbox/approve', { base, id })
    expect(await agent.code('POST', `${list}/${id}/publish`)).toBe(done)
    expect(await now()).toMatchObject({ is_publish: 1, allow_close: true, online: { status: '已上架' } })
    const pool = await (await as('agent2')).rows('POST', `${base}/open`, { keyword: '阳光三室' })
    expect(pool.map((row) => row.id)).toEqual([id])
    await agent.code('POST', `${list}/${id}/close`)
    // Without `query_type` the same address answers with the bin, where closing has put the
    // listing.
    const bin = await agent.rows('POST', list, {})
    expect(bin.map((row) => row.id)).toContain(id)
  })

  it('lets the store distribute a listing, and only its holder hand it over', async () => {
    const [director, agent, agent2] = [await as('director'), await as('agent'), await as('agent2')]
    const [{ id }] = (await agent.rows('POST', list, tab(0))) as [Row]
    // The director may distribute the listing with `gave`, but `first` belongs to its current
    // holder.
    expect(await director.code('PUT', `${list}/${id}/first`, taker)).toBe('4030000')
    expect(await director.code('PUT', `${list}/${id}/gave`, taker)).toBe(done)
    // `gave` noted the director as assigner, which is what tab 1 filters by. The exact match also
    // demands that the director has given away nothing else.
    expect((await director.rows('POST', list, tab(1))).map((row) => row.id)).toEqual([id])
    expect((await agent2.rows('POST', list, tab(0))).map((row) => row.id)).toContain(id)
    // The listing now belongs to `agent2`, so its former holder can't hand it over any more.
    expect(await agent.code('PUT', `${list}/${id}/first`, taker)).toBe('4030000')
    expect(await (await as('broker')).code('POST', list, tab(0))).toBe('4030000')
  })

  it('narrows leads, the pool and the bin by the days of their entry', async () => {
    const director = await as('director')
    // The last path sends no `query_type` and therefore reads the bin. Each of the three lists
    // needs at least one record, or `all[0]` is undefined.
    for (const path of ['plat/sale', 'open', 'sale']) {
      const all = await director.rows('POST', `${base}/${path}`, { per_page: 99 })
      const day = String(all[0]!.create_time).slice(0, 10)
      const range = { create_start_time: `${day} 00:00:00`, create_end_time: `${day} 23:59:59` }
      const some = await director.rows('POST', `${base}/${path}`, { ...range, per_page: 99 })
      // The expected rows are cut from the full list, so the comparison also covers their order.
      const entered = all.filter(({ create_time }) => String(create_time).startsWith(day))
      expect(some.map((row) => row.id)).toEqual(entered.map((row) => row.id))
    }
  })

  it('gives a lead to whoever claims it first', async () => {
    const [agent, agent2] = [await as('agent'), await as('agent2')]
    const [lead] = await agent.rows('POST', `${base}/plat/sale`, {})
    const claim = `${base}/plat/sale/${lead!.id}/claim`
    expect(await agent.code('POST', claim, { id: lead!.id })).toBe(done)
    // The first claim cleared the lead mark, so the second meets a record that is already taken.
    expect(await agent2.code('POST', claim, { id: lead!.id })).toBe('4090000')
    expect((await agent.rows('POST', list, tab(0))).map((row) => row.id)).toContain(lead!.id)
    // Claiming in one trade must leave the lead with the same id in the other trade open.
    const other = base.startsWith('/rent') ? '/secondhourse/api' : '/renthourse/api'
    const leads = await agent.rows('POST', `${other}/plat/sale`, {})
    expect(leads.map((row) => row.id)).toContain(lead!.id)
  })

  it('keeps what an edit does not send', async () => {
    const agent = await as('agent')
    const [{ id }] = (await agent.rows('POST', list, tab(2))) as [Row]
    const imgs = [
      { type: 9, url: '/a' },
      { type: 1, url: '/b' },
    ]
    // The empty `channel` must not reach the record: the form's check doesn't pass that field on,
    // so the stored 1 survives.
    await agent.code('PUT', `${list}/${id}/all`, { ...body, channel: '', imgs })
    // `read` uses `token`, which is declared on the next line. That works because `read` isn't
    // called until after it.
    const read = () => call<Row>('GET', `${list}/${id}/detail`, undefined, token)
    const token = await tokenOf('agent')
    expect((await read()).data).toMatchObject({ channel: 1, attr: { amount: 120 } })
  })
})

describe.each(['/secondhourse/api', '/renthourse/api', '/newhourse/api'])('customers of %s', (base) => {
  // Status 0 is a real option, so the check has to look it up rather than test whether it is
  // truthy.
  const customer = { name: '何女士', mobile: '13900000001', status: 0, channel_style: 1, attr: {} }

  it('come by hand, go to the bin and return', async () => {
    const agent = await as('agent')
    expect(await agent.code('POST', `${base}/custom/add`, customer)).toBe(done)
    const find = () => agent.rows('POST', `${base}/custom`, { keyword: customer.mobile, type: 0 })
    const [{ id }] = (await find()) as [Row]
    // The customer is held by the first agent, and a colleague searching for the same mobile gets
    // nothing.
    const others = await (await as('agent2')).rows('POST', `${base}/custom`, { keyword: customer.mobile })
    expect(others).toEqual([])
    await agent.code('DELETE', `${base}/custom/${id}`)
    expect(await find()).toEqual([])
    expect(await agent.code('PUT', `${base}/custom/recycle/${id}`)).toBe(done)
    expect(await find()).toHaveLength(1)
    // The customer exists, yet the answer is not found, the same as for an unknown id.
    expect(await (await as('agent2')).code('DELETE', `${base}/custom/${id}`)).toBe('4040000')
  })

  it.each(['find', 'see'])('come from a request to %s a house, once', async (kind) => {
    const agent = await as('agent')
    const [{ id }] = (await agent.rows('GET', `${base}/${kind}`)) as [Row]
    expect(await agent.code('POST', `${base}/${kind}/${id}/turn`)).toBe(done)
    // A request makes one customer only; turning it again is a conflict.
    expect(await agent.code('POST', `${base}/${kind}/${id}/turn`)).toBe('4090000')
    const [made] = await agent.rows('POST', `${base}/custom`, {})
    // The type tells where the customer came from, and the row's `type_text` is picked by it.
    expect(made!.type).toBe(kind === 'find' ? 1 : 2)
    // The new customer's number is known, so this code stands for an empty log and not for a
    // refusal.
    expect(await agent.code('GET', `${base}/custom/follow?custom_no=${made!.custom_no}`)).toBe('0000000')
  })

  it('a request from outside reaches the broker whom the store gives it to', async () => {
    const [director, agent2] = [await as('director'), await as('agent2')]
    const ask = { name: '外部客户', mobile: '13900000002', area_name: '陕西省 西安市 雁塔区' }
    expect(await (await as('member')).code('POST', `${base}/my/find`, ask)).toBe(done)
    const [lead] = await director.rows('GET', `${base}/plat/find`)
    // The lead is claimed only if the list shows one; otherwise the request is taken to be in the
    // director's list already.
    if (lead) expect(await director.code('POST', `${base}/plat/find/${lead.id}/claim`, lead)).toBe(done)
    const [{ id }] = (await director.rows('GET', `${base}/find`)) as [Row]
    // Who has the button still needs the record.
    expect(await agent2.code('PUT', `${base}/find/${id}/gave`, taker)).toBe('4030000')
    expect(await director.code('PUT', `${base}/find/${id}/gave`, taker)).toBe(done)
    const held = await agent2.rows('GET', `${base}/find?customer=外部客户`)
    // Matching against an array also fixes its length, so exactly one request may come back.
    expect(held).toMatchObject([{ id, status_text: '待跟进' }])
  })

  it.each(['find', 'see'])('a manager hands over a request to %s that a broker holds', async (kind) => {
    const [director, agent, agent2] = [await as('director'), await as('agent'), await as('agent2')]
    const [{ id }] = (await agent.rows('GET', `${base}/${kind}`)) as [Row]
    expect(await agent2.code('PUT', `${base}/${kind}/${id}/first`, taker)).toBe('4030000')
    // For requests, `first` is open to a manager who isn't the holder, unlike for listings.
    expect(await director.code('PUT', `${base}/${kind}/${id}/first`, taker)).toBe(done)
    expect((await agent2.rows('GET', `${base}/${kind}`)).map((row) => row.id)).toContain(id)
    // Handing over what somebody else holds is noted under the director's name, so the request
    // shows in tab 1.
    expect((await director.rows('GET', `${base}/${kind}?query_type=1`)).map((row) => row.id)).toEqual([id])
  })

  it('have a log whose next date lies ahead', async () => {
    const agent = await as('agent')
    const [{ custom_no }] = (await agent.rows('POST', `${base}/custom`, {})) as [Row]
    const entry = { custom_no, level: '强烈', style: '电话', status: '跟进中', remark: '约好看房' }
    const add = `${base}/custom/follow/add`
    expect(await agent.code('POST', add, { ...entry, next_date: '2020-01-01 00:00:00' })).toBe('4220000')
    const imgs = [{ type: 0, url: '/x.png' }]
    // The year lies far enough ahead for the date check to keep passing.
    expect(await agent.code('POST', add, { ...entry, imgs, next_date: '2999-01-01 00:00:00' })).toBe(done)
    const [first] = await agent.rows('GET', `${base}/custom/follow?custom_no=${custom_no}`)
    // Pictures go in as objects with a `url` and come back as plain addresses; `create_admin` is
    // looked up from the writer's account.
    expect(first).toMatchObject({ imgs: ['/x.png'], create_admin: { mobile: '13800000003' } })
  })
})
