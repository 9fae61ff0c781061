/*
 * Drives the finance API as four signed-in people and checks what each of them sees or is refused.
 * Most tests build their own case through the same requests in a fixed order: add a customer, hand
 * the case over, distribute it, then fill in steps, because each request is accepted only in the
 * state the one before has left. The helpers return the `work_no`, and `find` looks that number up
 * in a list to show where the case now stands. Fixed totals such as 23 count seeded cases, so they
 * hold only while a test starts from the seeded data.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useSandbox, type Reply } from '../testClient.ts'
import type { FormField } from './forms.ts'
import type { Step } from './records.ts'
import type { detailRecord, listRecord } from './view.ts'

/**
 * Taken from the return types of the view functions, so renaming a field there breaks these tests
 * at compile time rather than at run time.
 */
type Row = ReturnType<typeof listRecord>
type Detail = ReturnType<typeof detailRecord>

/**
 * A request with its token already bound. `T` types `data` for each call, while the second
 * argument of `Reply` types `ext`, from which the application tests read the new `work_no`.
 */
type Send = <T = unknown>(
  method: string,
  path: string,
  body?: unknown,
) => Promise<Reply<T, { work_no: string }>>

/**
 * Codes are compared as strings. Refusals below differ by code too: 4030000, 4040000, 4090000 and
 * 4220000 each stand for another kind of refusal, so a test that expects one of them also checks
 * why the request failed.
 */
const done = '2000000'

const { address, call, tokenOf } = useSandbox()

async function signedIn(username: string): Promise<Send> {
  const token = await tokenOf(username)
  return (method, path, body) => call(method, path, body, token)
}

/**
 * Filled before each test, so they may be read only inside a test or a function that a test calls;
 * while `describe` bodies run they are still undefined.
 */
let broker: Send
let broker2: Send
let manager: Send
let member: Send
// `Promise.all` keeps the order of the names, which is what ties each token to the right variable.
// The cast is needed because `map` yields an array of unknown length, not a tuple of four.
beforeEach(async () => {
  ;[broker, broker2, manager, member] = (await Promise.all(
    ['broker', 'broker2', 'manager', 'member'].map(signedIn),
  )) as [Send, Send, Send, Send]
})

const get = <T = Row[]>(who: Send, path: string) => who<T>('GET', `/finance/api/${path}`)
const post = (who: Send, path: string, body: unknown) => who('POST', `/finance/api/${path}`, body)

/**
 * Looks a case up by number and gives undefined when the list lacks it, which tests use to show
 * that a case has left a list. `list` may bring its own query, as in
 * `my_customer_list?type=customer_over`, so the page size is joined with `&` or `?` accordingly.
 * Without the large page size only the first ten rows would be searched.
 */
async function find(who: Send, list: string, work_no: string): Promise<Row | undefined> {
  const { data } = await get(who, `${list}${list.includes('?') ? '&' : '?'}per_page=999`)
  return data.find((row) => row.work_no === work_no)
}

/**
 * An empty mobile is accepted here and matters only at hand-over. The same values go into `info`,
 * which belongs to the case, and `infomat`.
 */
async function addCustomer(who: Send, mobile = '13911112222', name = '高远'): Promise<string> {
  const { code } = await post(who, 'customer/add', { info: { name, mobile }, infomat: { name, mobile } })
  expect(code).toBe(done)
  // The reply is not asked for the number; the first row of the list is taken instead. This relies
  // on the newest case standing first and on nothing else being added for the same broker in
  // between.
  return (await get(who, 'my_customer_list')).data[0]!.work_no
}

/**
 * `product` is a pair that ends in the product number. Its default applies only to undefined, so a
 * test can pass `[]` to send no product at all.
 */
const handOver = (who: Send, work_no: string, product: unknown = ['C4', 'P2002']) =>
  post(who, 'submit_devolve', { work_no, product, devolve_node: '资料齐全' })

/**
 * The body of a distribution with the manager as main handler under key 1 and nobody as assistant
 * under key 2. The manager's number is asked from the API, so the result fits the account that
 * later sends it.
 */
async function distribution(work_no: string, product_no = 'P2002') {
  const { data } = await manager<{ account_no: string }>('GET', '/account/api/info')
  return {
    work_no,
    product_no,
    distribute_node: '尽快联系',
    role: { 1: { account_no: data.account_no }, 2: { account_no: '' } },
  }
}

/**
 * The shortest way to a case in state 1, followed by broker and handled by manager. The codes are
 * checked on the way, so a failure shows up here and not as a puzzling mismatch later in the test.
 */
async function distributed(): Promise<string> {
  const work_no = await addCustomer(broker)
  expect((await handOver(broker, work_no)).code).toBe(done)
  expect((await post(manager, 'distribute', await distribution(work_no))).code).toBe(done)
  return work_no
}

/** Sends the step with the values by field name, as the step editor does. */
async function setStep(who: Send, work_no: string, name: string, values: Record<string, unknown>) {
  // The flow is read afresh, because the whole step is sent back and not just the changed fields.
  const { data } = await get<{ data: { flow: Step[] } }>(who, `${work_no}/work_flow_info`)
  const { flow } = data.data
  // An unknown step name gives -1, and the next line then throws, so a misspelt name cannot pass
  // as a refusal by the API.
  const at = flow.findIndex((step) => step.name === name)
  // Fields that `values` does not name keep what they hold. An empty string does replace the old
  // value, since `??` falls back only on null and undefined.
  const content = flow[at]!.content.map((field) => ({ ...field, val: values[field.name] ?? field.val }))
  return who('PUT', `/finance/api/${work_no}/work_flow_info`, {
    flow_at: at,
    flow_data: { ...flow[at], content },
  })
}

describe('lists', () => {
  it('pages 23 customers as 10, 10 and 3, each once, and then nothing', async () => {
    const pages = await Promise.all([1, 2, 3, 4].map((page) => get(broker, `my_customer_list?page=${page}`)))
    expect(pages.map(({ data }) => data.length)).toEqual([10, 10, 3, 0])
    // The third page already reports that nothing follows, although a fourth can be asked for and
    // comes back empty.
    expect(pages.map(({ meta }) => meta.hasMorePages)).toEqual([true, true, false, false])
    // The lengths alone would still add up if one row appeared twice and another were missing; the
    // set of numbers rules that out.
    expect(new Set(pages.flatMap(({ data }) => data.map((row) => row.work_no))).size).toBe(23)
  })

  it('reads days with and without zeros, the last day inclusive', async () => {
    const { data } = await get(broker, 'my_customer_list?per_page=99')
    // Any seeded day will do, so the ninth row supplies one and the test does not depend on
    // today's date.
    const day = data[8]!.create_time.slice(0, 10)
    // Turns a day such as 2026-01-02 into 2026-1-2, while a month or day like 10 stays whole
    // because its zero does not follow a dash.
    const plain = day.replaceAll('-0', '-')
    const expected = data.filter((row) => row.create_time.startsWith(day)).length
    // Both bounds name the same day, once in each spelling. If the end were read as the first
    // moment of that day, later cases of the day would drop out and the total would fall short.
    for (const [from, until] of [
      [day, plain],
      [plain, day],
    ]) {
      const found = await get(broker, `my_customer_list?start_time=${from}&end_time=${until}`)
      expect(found.meta.total).toBe(expected)
    }
  })

  it('finds the old cases of a week and of a month', async () => {
    const count = async (from: string, until: string) =>
      (await get(broker, `my_customer_list?start_time=${from}&end_time=${until}`)).data.length
    // 4 March 2024 is a Monday and 10 March the Sunday after it, so the range is one whole week.
    expect(await count('2024-3-4', '2024-3-10')).toBe(2)
    // 2024 is a leap year, so the month ends on the 29th.
    expect(await count('2024-02-01', '2024-02-29')).toBe(1)
  })

  it('filters by product, level, source and word, and ignores the entry for all products', async () => {
    const { data } = await get(broker, 'my_customer_list?per_page=99')
    const total = async (query: string) => (await get(broker, `my_customer_list?${query}`)).meta.total
    // A product of -1 and empty values mean no filter, hence the full 23.
    expect(await total('product_no=-1&tag=&comtype=')).toBe(23)
    expect(await total('product_no=P2002')).toBe(data.filter((row) => row.product_no === 'P2002').length)
    // The expected number looks at the first tag of a row only, which is where the level stands.
    expect(await total('tag=重要客户')).toBe(data.filter((row) => row.tag[0] === '重要客户').length)
    // The query sends a number under `comtype`, while the row carries the matching text under
    // `cometype`.
    expect(await total('comtype=1')).toBe(data.filter((row) => row.cometype === '自主进件').length)
    expect(await total('name=石美')).toBe(1)
  })

  it("shows colleagues' cases only to those who may see them", async () => {
    // Asking for all cases does not widen a broker's list: it stays at 23. The manager follows no
    // customers, so the same list is empty for `my` and larger than the broker's for `all`.
    expect((await get(broker, 'my_customer_list?data_scope=all')).meta.total).toBe(23)
    expect((await get(manager, 'my_customer_list?data_scope=my')).meta.total).toBe(0)
    expect((await get(manager, 'my_customer_list?data_scope=all')).meta.total).toBeGreaterThan(23)
    expect((await get(member, 'my_customer_list')).code).toBe('4030000')
    expect((await get(broker, 'undistributed?data_scope=all')).code).toBe('4030000')
  })

  it('counts as unread what others have moved, until it is read', async () => {
    const unread = async () => (await get<Record<string, number>>(manager, 'getunread')).data.undistributed!
    // Seeded cases may be unread already, so the test compares with this number instead of
    // expecting a fixed one.
    const before = await unread()
    const work_no = await addCustomer(broker)
    await handOver(broker, work_no)
    expect(await unread()).toBe(before + 1)
    expect((await find(manager, 'undistributed', work_no))?.unread).toBeGreaterThan(0)
    // Opening the details is what marks the case as read for the manager; finding it in a list
    // just before did not.
    await get(manager, `${work_no}/work_details`)
    expect(await unread()).toBe(before)
    // The broker made these moves, and one's own moves do not count as unread.
    expect((await find(broker, 'my_customer_list', work_no))?.unread).toBe(0)
    const { role_tid } = (await find(broker, 'my_customer_list', work_no))!
    await post(manager, 'distribute', await distribution(work_no))
    await broker('POST', '/sandbox/say', { username: 'broker', tid: role_tid, text: '请查收资料' })
    // The manager had read the case before distributing it, and that own move does not count, so
    // the broker's chat message is the single unread item.
    expect((await find(manager, 'work_list', work_no))?.unread).toBe(1)
  })
})

describe('the road of a case', () => {
  // Follows the state through 0 for a new case, 6 after hand-over, 1 after distribution, 2 after
  // approval and 3 after the loan. Each change also moves the case between lists, so the list
  // searched is as much a part of the check as the fields.
  it('leads from the customer over hand-over, distribution and steps to the loan', async () => {
    const work_no = await addCustomer(broker)
    expect(await find(broker, 'my_customer_list', work_no)).toMatchObject({ state: 0, can_devolve: true })

    await handOver(broker, work_no)
    expect(await find(manager, 'undistributed', work_no)).toMatchObject({
      state: 6,
      product_name: '宅易抵押贷',
      devolve_node: { content: '资料齐全' },
    })
    await post(manager, 'distribute', await distribution(work_no))
    expect(await find(manager, 'undistributed', work_no)).toBeUndefined()
    expect(await find(manager, 'work_list', work_no)).toMatchObject({
      state: 1,
      flow_name: '未受理',
      follow_role_info: [{ role_name: '权证经理', mobile: '13800000004' }],
    })

    const day = { 已收资料: ['身份证'], 收件日期: '2026-01-02' }
    expect((await setStep(manager, work_no, '资料收集', day)).code).toBe(done)
    expect((await find(manager, 'work_list', work_no))?.flow_name).toBe('资料收集')

    const passed = { 审批结果: '通过', '审批金额（万元）': '50' }
    expect((await setStep(manager, work_no, '审批完成', passed)).code).toBe(done)
    expect(await find(manager, 'work_list', work_no)).toMatchObject({ state: 2, examine: 1 })

    const total = async () => (await get<{ loan_amount: number }>(manager, 'get_subdata')).data.loan_amount
    // Read before the loan, since seeded loans count in the sum as well; only the difference of
    // 48.5 belongs to this case.
    const before = await total()
    const lent = { 放款结果: '成功', '放款金额（万元）': '48.5' }
    expect((await setStep(manager, work_no, '放款完成', lent)).code).toBe(done)
    // A difference of decimal fractions is seldom exact in floating point, so closeness is
    // checked, not equality.
    expect((await total()) - before).toBeCloseTo(48.5)
    expect(await find(manager, 'work_list_over', work_no)).toMatchObject({ state: 3, loan_amount: '48.5' })
    expect(await find(broker, 'my_customer_list?type=customer_over', work_no)).toBeDefined()

    // The day of the loan stays, whatever is written about the case later.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 60_000 })
    // Must be read before the note is written. The clock stands a minute ahead by then, so a time
    // rewritten by the note would differ from this one. Only `Date` is faked, which leaves the
    // timers that requests may need running.
    const { update_time } = (await find(manager, 'work_list_over', work_no))!
    await post(broker, 'work_customer_log', { info: { work_no, log_node: '回访', color: '#f08c1a' } })
    vi.useRealTimers()
    expect(await find(manager, 'work_list_over', work_no)).toMatchObject({
      update_time,
      node: { content: '回访' },
    })

    // An earlier step takes the later result back.
    await setStep(manager, work_no, '审批完成', passed)
    // The case is back in the open list with the loan result cleared, while the approval, just
    // sent again, stands.
    expect(await find(manager, 'work_list', work_no)).toMatchObject({ state: 2, examine: 1, loan: 0 })
  })

  // Which fields are required depends on the result: an approval asks for the amount, a rejection
  // for the reason, and without a result that itself is asked for first. An amount with three
  // decimals is refused, whereas 50 and 48.5 pass in the test above.
  it.each([
    [{ 审批结果: '通过', '审批金额（万元）': '12.345' }, '审批金额（万元）请输入正确的金额（数字单位万）！'],
    [{ 审批结果: '通过' }, '审批金额（万元）必填项未填写！'],
    [{ 审批结果: '不通过' }, '不通过原因必填项未填写！'],
    [{}, '审批结果必填项未填写！'],
  ])('refuses the approval %j', async (values, message) => {
    const work_no = await distributed()
    expect(await setStep(manager, work_no, '审批完成', values)).toMatchObject({ code: '4220000', message })
    // A refused step leaves the case where distribution had put it.
    expect((await find(manager, 'work_list', work_no))?.state).toBe(1)
  })

  it('gives a rejected case back to its broker, who starts again', async () => {
    const work_no = await distributed()
    const rejected = { 审批结果: '不通过', 不通过原因: '流水不足' }
    await setStep(manager, work_no, '审批完成', rejected)
    // The reason entered in the step comes back as `examine_note`, so the broker can see why the
    // case returned.
    expect(await find(manager, 'work_list_back', work_no)).toMatchObject({ examine_note: '流水不足' })
    // The manager who rejected the case cannot restart it; that is left to the follower. The
    // broker's second attempt fails too, because the first has already taken the case out of the
    // rejected state.
    expect((await get(manager, `${work_no}/work_readd`)).code).toBe('4090000')
    expect((await get(broker, `${work_no}/work_readd`)).code).toBe(done)
    expect((await get(broker, `${work_no}/work_readd`)).code).toBe('4090000')
    // `reopen` drops the handlers and notes, then chooses the same product again. It empties
    // `product_no` first, because `chooseProduct` returns at once when the number is unchanged and
    // the old steps with their rejection would stay.
    expect(await find(broker, 'my_customer_list', work_no)).toMatchObject({
      state: 0,
      examine: 0,
      can_devolve: true,
      product_no: 'P2002',
      follow_role_info: [],
    })
  })
})

describe('hand-over and distribution', () => {
  it('hands a case over once, by its own broker, with mobile and note', async () => {
    // `customerOf` checks a mobile number only when there is one, so a case without it can be
    // opened, but it cannot be handed over.
    const nameless = await addCustomer(broker, '')
    expect((await handOver(broker, nameless)).message).toBe('请先完善手机号')
    const work_no = await addCustomer(broker)
    expect((await post(broker, 'submit_devolve', { work_no, devolve_node: ' ' })).code).toBe('4220000')
    // The refused attempts come before the successful one. Once the case is handed over, its own
    // broker gets the same 4090000, and the refusal of the other broker would prove nothing.
    expect((await handOver(broker2, work_no)).code).toBe('4090000')
    expect((await handOver(broker, work_no)).code).toBe(done)
    expect((await handOver(broker, work_no)).code).toBe('4090000')
  })

  it('keeps the product when none is sent', async () => {
    const { data } = await get(broker, 'my_customer_list?per_page=99')
    // Needs a seeded case that already has a product and has not been handed over, as a newly
    // added one has no product to keep.
    const { work_no, product_no } = data.find((row) => row.can_devolve && row.product_no)!
    await handOver(broker, work_no, [])
    expect((await find(manager, 'undistributed', work_no))?.product_no).toBe(product_no)
  })

  it('needs the main role, a resident of the right bank, and somebody with the right to distribute', async () => {
    const work_no = await addCustomer(broker)
    await handOver(broker, work_no)
    const body = await distribution(work_no)
    expect((await post(broker2, 'distribute', body)).code).toBe('4090000')
    expect((await post(manager, 'distribute', { ...body, role: {} })).message).toBe('请选择权证经理')

    const residents = (await get<{ account_no: string; bank: string }[]>(manager, 'local_resident')).data
    const bank = (await find(manager, 'undistributed', work_no))!.product_bank
    // With `fits` true this finds a resident of the product's bank, with false one of another
    // bank. Comparing the comparison with `fits` serves both cases.
    const resident = (fits: boolean) => residents.find((known) => (known.bank === bank) === fits)!
    const withResident = (fits: boolean) => ({ ...body, role: { ...body.role, 3: resident(fits) } })
    expect((await post(manager, 'distribute', withResident(false))).code).toBe('4220000')
    // The refused distribution has not left its note behind, so the check comes before anything is
    // written to the case.
    expect((await find(manager, 'undistributed', work_no))?.distribute_node).toBeNull()
    expect((await post(manager, 'distribute', withResident(true))).code).toBe(done)
    // The very body that has just succeeded is now refused, because the case no longer waits for
    // distribution.
    expect((await post(manager, 'distribute', withResident(true))).code).toBe('4090000')
  })
})

describe('lead pool and recycle bin', () => {
  it('lets one broker claim a lead, found by a word of its note', async () => {
    const work_no = await addCustomer(broker)
    await post(broker, 'submit_sea', { work_no, sea_node: '下月回西安再谈' })
    expect(await find(broker, 'my_customer_list', work_no)).toBeUndefined()
    // The word occurs only inside the longer note given above, and the three values of -1 leave
    // source, level and type unfiltered.
    const { data } = await get(broker2, 'common_customer_list?name=回西安&source=-1&level=-1&type=-1')
    // An expected array must match in length too, so this also shows that no other lead was found.
    expect(data).toMatchObject([{ work_no, can_claim: true }])
    expect((await get(broker2, `${work_no}/claim`)).code).toBe(done)
    expect(await get(manager, `${work_no}/claim`)).toMatchObject({ code: '4090000' })
    expect(await find(broker2, 'my_customer_list', work_no)).toMatchObject({ state: 0 })
    expect(await find(broker2, 'common_customer_list', work_no)).toBeUndefined()
  })

  it('puts a case into the bin and back where it was', async () => {
    const work_no = await distributed()
    // Going by what follows, `unrecycle_work` puts a case into the bin and `recycle_work` takes it
    // out again.
    const bin = `${work_no}/unrecycle_work?recycle_node=客户放弃`
    // Once the case is distributed, its broker may neither bin it nor, further down, restore it;
    // both belong to the handler.
    expect((await get(broker, bin)).code).toBe('4090000')
    expect((await get(manager, `${work_no}/unrecycle_work`)).code).toBe('4220000')
    await get(manager, bin)
    expect(await find(manager, 'work_list', work_no)).toBeUndefined()
    expect(await find(broker, 'my_customer_list', work_no)).toBeUndefined()
    // The handler and the follower both find the case in the bin with its note, while a broker who
    // has no part in it does not.
    for (const who of [manager, broker])
      expect(await find(who, 'work_list_recycle', work_no)).toMatchObject({
        recycle_node: { content: '客户放弃' },
      })
    expect(await find(broker2, 'work_list_recycle', work_no)).toBeUndefined()
    expect((await get(broker, `${work_no}/recycle_work`)).code).toBe('4090000')
    await get(manager, `${work_no}/recycle_work`)
    // State 1 shows that the case resumes at the point where it was binned and does not start
    // anew.
    expect(await find(manager, 'work_list', work_no)).toMatchObject({ state: 1 })
  })

  it('deletes from the bin, or an own case that nobody handles', async () => {
    const own = await addCustomer(broker)
    expect((await post(broker2, 'work_del', { work_no: own })).code).toBe('4090000')
    expect((await post(broker, 'work_del', { work_no: own })).code).toBe(done)
    expect((await get(broker, `${own}/work_details`)).code).toBe('4040000')
    const handled = await distributed()
    // The number of a deleted case must not be given out again, even though it was the latest one,
    // or old references would lead to somebody else's case.
    expect(handled).not.toBe(own)
    expect((await post(broker, 'work_del', { work_no: handled })).code).toBe('4090000')
    await get(manager, `${handled}/unrecycle_work?recycle_node=重复`)
    // Deleting goes through another path here, a GET instead of the POST above. The handler may do
    // it because the case is in the bin.
    expect((await get(manager, `${handled}/workDel`)).code).toBe(done)
  })
})

describe('one case', () => {
  it('carries its nested records as JSON texts and the rights of the viewer', async () => {
    const work_no = await distributed()
    const seen = async (who: Send) => (await get<Detail>(who, `${work_no}/work_details`)).data
    const { work_info, power_info } = await seen(manager)
    expect(power_info).toEqual({ is_broker: false, is_main: true, is_power: false })
    expect(JSON.parse(work_info.customer_info)).toEqual({ name: '高远', mobile: '13911112222' })
    // `introduction` is JSON text inside `product_info`, which is JSON text itself, so each level
    // has to be parsed separately.
    expect(JSON.parse(JSON.parse(work_info.product_info).introduction)[0].name).toBe('最高额度')
    expect((await seen(broker)).power_info.is_broker).toBe(true)
    // Being a broker or a member is not enough: neither of these two follows, handles or has
    // borrowed through this case.
    expect((await get(broker2, `${work_no}/work_details`)).code).toBe('4030000')
    expect((await get(member, `${work_no}/work_details`)).code).toBe('4030000')
  })

  it("updates the customer file from the case, by the case's handler only", async () => {
    const work_no = await distributed()
    const changed = { name: '高远', mobile: '13911112222', age: '41' }
    // Saving changes the case alone. The customer file was copied when the case was opened, so
    // `age` is missing there until `intoinfo` carries it over.
    await post(broker, 'customer/save', { work_no, info: changed, infomat: changed })
    const file = async () =>
      (await get<{ customer_infomat: Row }>(manager, `work_customer_info?work_no=${work_no}`)).data
        .customer_infomat
    expect(await file()).not.toHaveProperty('age')
    expect((await post(broker, 'intoinfo', { work_no, item: 'age' })).code).toBe('4030000')
    expect((await post(manager, 'intoinfo', { work_no, item: 'age' })).code).toBe(done)
    expect(await file()).toHaveProperty('age', '41')
  })

  it('adds, changes and keeps apart several entries of a kind, and only one of the others', async () => {
    const work_no = await addCustomer(broker)
    type Kind = { maxorder: number; type: number; content: FormField[] }
    const load = async (qual: number, order: number) =>
      (await get<{ data: Kind }>(broker, `work_qual_val?work_no=${work_no}&qual=${qual}&order=${order}`)).data
        .data
    // Loads the form, fills its first field and sends it back. Order 0 asks for a blank form and
    // adds an entry; a higher order loads and overwrites the entry at that place, counted from 1.
    const save = async (qual: number, order: number, first: string) => {
      const form = (await load(qual, order)).content
      form[0]!.val = first
      // Each radio field gets its first option, so that the form is not refused for a choice left
      // open.
      for (const field of form) if (field.type === 'radio') field.val = field.options[0]!
      return (await post(broker, 'work_qual_submit', { work_no, qual, order, form })).code
    }
    expect(await save(1, 0, '锦业路1号')).toBe(done)
    expect(await save(1, 0, '锦业路2号')).toBe(done)
    // Overwrites the second entry, the one added as number 2, and the checks below show that the
    // first is untouched.
    expect(await save(1, 2, '锦业路22号')).toBe(done)
    expect((await load(1, 1)).content[0]!.val).toBe('锦业路1号')
    expect((await load(1, 2)).content[0]!.val).toBe('锦业路22号')
    expect((await load(1, 0)).content[0]!.val).toBe('')
    await save(3, 0, '甲公司')
    await save(3, 0, '乙公司')
    // This kind holds a single entry, so a second save with order 0 replaces the first and
    // `maxorder` stays at 1. The three empty objects make the check cover the number of fields as
    // well.
    expect(await load(3, 0)).toMatchObject({ maxorder: 1, content: [{ val: '乙公司' }, {}, {}, {}] })
    expect((await post(broker, 'work_qual_submit', { work_no, qual: '', order: 0, form: [] })).code).toBe(
      '4220000',
    )
  })

  it('is open to an assistant, but for its tags, its assets and a result that stands', async () => {
    const work_no = await addCustomer(broker)
    await handOver(broker, work_no)
    const body = await distribution(work_no)
    // `A10002` is the account of `broker2`, who thereby becomes the assistant and gains rights on
    // a case that would otherwise be closed to them.
    await post(manager, 'distribute', { ...body, role: { ...body.role, 2: { account_no: 'A10002' } } })

    const rejected = { 审批结果: '不通过', 不通过原因: '流水不足' }
    const asset = { work_no, qual: 1, order: 0, form: [] }
    expect((await post(broker2, 'work_change_tag', { work_no, tag: '["老客户"]' })).code).toBe('4030000')
    expect((await post(broker2, 'work_qual_submit', asset)).code).toBe('4030000')
    expect((await setStep(broker2, work_no, '审批完成', rejected)).code).toBe(done)
    // The same request has just succeeded; now a result stands, and the assistant may not write
    // over it.
    expect((await setStep(broker2, work_no, '审批完成', rejected)).code).toBe('4030000')
  })

  it('leaves the borrower whose number it had when that is corrected', async () => {
    // This is the member's own number, so `openCase` links the new case to that account and it
    // appears among the member's cases.
    const work_no = await addCustomer(broker, '13800000007')
    const own = () => find(member, 'work_list?listtype=member_my', work_no)
    expect(await own()).toBeDefined()
    const corrected = { name: '高远', mobile: '13911112222' }
    await post(broker, 'customer/save', { work_no, info: corrected, infomat: corrected })
    // `saveCustomer` looks the member up again because the number differs, and the old link goes
    // even though nobody has signed in with the new number.
    expect(await own()).toBeUndefined()
  })

  it('takes notes and tags', async () => {
    const work_no = await addCustomer(broker)
    const info = { work_no, log_node: '已见面', log_img: [address('/oss/a.png')], color: '#f08c1a' }
    await post(broker, 'work_customer_log', { info })
    const log = await get<object[]>(broker, `work_customer_log?work_no=${work_no}`)
    expect(log.data).toMatchObject([
      { content: { content: '已见面' }, broker_info: { name: expect.stringMatching(/./) } },
    ])
    // Picture addresses are checked by form: one of the sandbox itself passes above, while a
    // `javascript:` address refuses the whole note.
    const unsafe = { info: { ...info, log_img: ['javascript:alert(1)'] } }
    expect((await post(broker, 'work_customer_log', unsafe)).code).toBe('4220000')
    // Tags travel as JSON text and come back as an array in the same order, the level first.
    await post(broker, 'work_change_tag', { work_no, tag: '["重要客户","老客户"]' })
    expect((await find(broker, 'my_customer_list?tag=重要客户', work_no))?.tag[1]).toBe('老客户')
  })
})

describe('applying for a product', () => {
  // The form is borrowed from the broker's first case with the product, so it has the real fields
  // whoever applies.
  const apply = async (who: Send, mobile: string, share = {}) => {
    const { data } = await get<{ data: FormField[] }>(
      broker,
      `${(await get(broker, 'my_customer_list?product_no=P2003')).data[0]!.work_no}/work_form_info`,
    )
    const values: Record<string, string> = { 姓名: '吴思远', 手机号: mobile }
    // Order of choice: a value given by name, then the first option of a radio field, then 30 for
    // a required field, and otherwise what the form holds. The 30 is what turns up as `rzje` in
    // the checks below.
    const form_data = data.data.map((field) => ({
      ...field,
      val:
        values[field.name] ?? (field.type === 'radio' ? field.options[0] : field.isfill ? '30' : field.val),
    }))
    return post(who, 'submit_work', { form_data, product_no: 'P2003', share })
  }

  it("puts a member's application before the manager, for whoever shared the product or knows the member", async () => {
    // Nobody shared the product, so the application goes to the broker who has this number among
    // the customers already, and straight to state 6, as if handed over.
    const known = (await apply(member, '13800000007')).ext
    expect(known).toHaveProperty('customer_tid', expect.stringMatching(/./))
    expect(await find(manager, 'undistributed', known.work_no)).toMatchObject({
      state: 6,
      rzje: '30',
      follow_broker_info: { account_no: 'A10001' },
    })
    // The number is the same as before, yet the account that shared the product takes precedence
    // over the broker who knows the member.
    const shared = (await apply(member, '13800000007', { share_account_no: 'A10002' })).ext.work_no
    expect(await find(broker2, 'my_customer_list', shared)).toMatchObject({ cometype: '营销获客' })
  })

  it('makes a stranger a lead, unless a link has brought them', async () => {
    const mobile = '13900000099'
    // The code has to be requested before the login that presents it. The number is new, so no
    // broker can be found by it.
    await call('POST', '/tools/api/sms/code', { type: 'h5_login', mobile })
    const signIn = { style: 3, mobile, sms_code: '123456' }
    const { token } = (await call<{ token: string }>('POST', '/account/api/site/login', signIn)).data
    // Builds a sender that can carry extra headers, which the usual `Send` does not offer; without
    // an argument it behaves like the others.
    const stranger =
      (headers = {}): Send =>
      (method, path, body) =>
        call(method, path, body, token, headers)

    const lead = (await apply(stranger(), mobile)).ext.work_no
    expect(await find(broker2, 'common_customer_list', lead)).toMatchObject({ can_claim: true })
    const own = await find(stranger(), 'work_list?listtype=member_my', lead)
    expect(own).toMatchObject({ state: 0, rzje: '30' })
    // The applicant sees the own case but not the note under which brokers find it in the pool.
    expect(own).not.toHaveProperty('sea_node')

    // Here the share comes in a header as percent-encoded JSON, not in the body as above, and it
    // applies although the body holds an empty `share`.
    const link = { 'x-share': encodeURIComponent(JSON.stringify({ share_account_no: 'A10002' })) }
    const brought = (await apply(stranger(link), mobile)).ext.work_no
    // The same stranger who became a lead a moment ago now has a broker, and the new case skips
    // the pool for state 6.
    expect(await find(broker2, 'my_customer_list', brought)).toMatchObject({ state: 6 })
  })

  it('refuses a wrong number', async () => {
    // The message opens with the name of the field at fault, as the refusals of the approval step
    // do.
    expect((await apply(broker, '123')).message).toBe('手机号请输入正确的手机号！')
  })
})
