/*
 * Builds the routes for one trade's customers: lists, details, entry by hand, edits, and a bin to
 * delete into and restore from. All handlers work on the `customers` array of the `trade` passed
 * in and change its records in place. Single records are looked up through `find`, which checks
 * the bin flag and the account's reach together, and both lists go through `show`. What a client
 * sends passes `checkedBody` before it touches a record.
 */
import { Hono } from 'hono'
import { caller } from '../access.ts'
import { fits, mentions } from '../filters.ts'
import type { Account } from '../records.ts'
import { fields, isMobile, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { nextId, timeText } from '../store.ts'
import { listed, optionName, passes, sees, sourceTexts } from './lists.ts'
import { recordNo } from './numbers.ts'
import type { Customer } from './records.ts'
import type { Trade } from './trades.ts'

/**
 * Indexed by `customer.type`: 0 was entered by hand and has no label, 1 came from a request to
 * find a house, 2 from one to see a house.
 */
const origins = ['', '帮我找房', '预约看房']

export function customersOf(trade: Trade): Hono {
  const router = new Hono()
  const { base, customers } = trade
  /** The name that the number of the wanted house goes by. */
  const houseKey = trade.id === 'new' ? 'hourse_new_no' : 'hourse_no'

  // The spread keeps `hourse_no` itself, so a row of the `new` trade carries the number under both
  // names.
  const row = (customer: Customer) => ({
    ...customer,
    [houseKey]: customer.hourse_no,
    ...sourceTexts(customer),
    status_text: optionName('custom_status', customer.status),
    type_text: origins[customer.type],
  })

  // A customer in the bin is found only with `deleted` set, and one outside it only without. A
  // customer out of the account's reach gives the same answer as one that doesn't exist.
  function find(account: Account, id: string, deleted = false) {
    const customer = customers.find((known) => String(known.id) === id && known.deleted === deleted)
    return customer && sees(customer, account) ? customer : refuse('4040000', '客源不存在')
  }

  function show(account: Account, query: Fields, deleted: boolean) {
    const found = customers.filter(
      (customer) =>
        customer.deleted === deleted &&
        sees(customer, account) &&
        passes(customer, query) &&
        mentions(query.keyword, customer.custom_no, customer.name, customer.mobile) &&
        fits(query.type, customer.type, ['0']),
    )
    return listed(found, query, row)
  }

  // Relies on `refuse` not returning: past the checks, name, mobile and status are usable. The
  // result leaves out id, number, type, holder and entry time, so an edit can't change them.
  function checkedBody(sent: Fields) {
    const [name, mobile] = [text(sent.name), text(sent.mobile)]
    if (!name) refuse('4220000', '请填写姓名')
    if (!isMobile(mobile)) refuse('4220000', '手机号格式不正确')
    if (!optionName('custom_status', sent.status)) refuse('4220000', '请选择状态')
    return {
      name,
      mobile,
      status: Number(sent.status),
      channel_style: Number(sent.channel_style),
      area_name: text(sent.area_name),
      area_code: Array.isArray(sent.area_code) ? sent.area_code.map(text) : [],
      remark: text(sent.remark).slice(0, 120),
      hourse_no: text(sent[houseKey]),
      attr: isRecord(sent.attr) ? sent.attr : {},
    }
  }

  router.post(`${base}/custom`, async (c) => {
    const account = caller(c)
    trade.mustSee(account, 'custom:view')
    return show(account, await fields(c), false)
  })

  router.get(`${base}/custom/recycle`, (c) => {
    const account = caller(c)
    trade.mustSee(account, 'recycle:view')
    return show(account, c.req.query(), true)
  })

  router.get(`${base}/custom/:id/detail`, (c) => ok(row(find(caller(c), c.req.param('id')))))
  router.get(`${base}/custom/recycle/:id/detail`, (c) => ok(row(find(caller(c), c.req.param('id'), true))))

  router.post(`${base}/custom/add`, async (c) => {
    const account = caller(c)
    trade.mustPress(account, 'custom:add')
    const body = checkedBody(await fields(c))
    // The id is taken before the push because `custom_no` is built from it.
    const id = nextId(customers)
    const { account_no, ffp_no, store_no } = account
    customers.push({
      ...body,
      id,
      custom_no: recordNo(trade.letter, 'K', id),
      channel: 1,
      type: 0,
      deleted: false,
      holder: account_no,
      assigner: '',
      ffp_no,
      store_no,
      create_time: timeText(),
    })
    return ok({ id })
  })

  router.put(`${base}/custom/:id`, async (c) => {
    const account = caller(c)
    trade.mustPress(account, 'custom:update')
    const customer = find(account, c.req.param('id'))
    // The body is checked in full before `Object.assign` runs, so a refused edit leaves the
    // customer as it was.
    Object.assign(customer, checkedBody(await fields(c)))
    return ok()
  })

  router.delete(`${base}/custom/:id`, (c) => {
    const account = caller(c)
    trade.mustPress(account, 'custom:delete')
    // Deleting only sets the flag; the record stays in the array for the bin and for a later
    // return.
    find(account, c.req.param('id')).deleted = true
    return ok()
  })

  router.put(`${base}/custom/recycle/:id`, (c) => {
    const account = caller(c)
    trade.mustPress(account, 'recycle:update')
    find(account, c.req.param('id'), true).deleted = false
    return ok()
  })

  return router
}
