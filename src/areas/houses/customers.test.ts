/*
 * Checks the way of a customer through the form and back, and the rules by which the trades
 * differ. The dictionary and the record below are shared by the form tests, and deliberately
 * disagree in places, so that conversion and dropping of values show. Bodies are compared as the
 * JSON that would be sent. The last two tests need neither: they call the passing rules and the
 * unit price directly.
 */
import { expect, it, test } from 'vitest'
import { emptyCustomer, toCustomerBody, toCustomerForm } from './customerForm'
import { newHomeCustomers, rentCustomers, saleCustomers, unitPriceOf } from './customerTerms'

/**
 * The id '3' is a text here and a number in the record. The budget '100-150万' stands in
 * range_amount only.
 */
const lists = {
  channel_style: [{ id: '3', name: '公盘认领' }],
  custom_status: [{ id: 0, name: '待跟进' }],
  range_amount: ['100万以下', '100-150万'],
  rent_range_amount: ['1000元以下'],
  struct: ['一室', '二室'],
}
/**
 * The second budget is in no list, so it has to drop out. attr.attr and attr.address are there to
 * be sent back untouched.
 */
const record = {
  id: 7,
  name: '何女士',
  mobile: '13900000001',
  channel: 2,
  channel_style: 3,
  status: 0,
  type: 1,
  area_name: '陕西省 西安市 雁塔区',
  area_code: ['610000', '610100', '610113'],
  hourse_no: 'EF1',
  hourse_new_no: 'XF1',
  remark: '',
  attr: { budget: ['100-150万', '从前的区间'], zonule: '锦业华庭', attr: { kept: 1 }, address: '锦业路' },
}

/**
 * The round trip removes keys whose value is undefined, which toCustomerBody relies on.
 */
const sent = (body: object) => JSON.parse(JSON.stringify(body)) as object

it('a new customer says nothing of wishes that were never touched', () => {
  const body = sent(toCustomerBody(emptyCustomer(), saleCustomers))
  expect(body).toMatchObject({ type: 0, hourse_no: '', remark: '', attr: { see_cycle_date: '' } })
  expect(body).not.toHaveProperty('channel')
  // Compares the whole attr, so an empty budget or struct list would fail here.
  expect(body).toHaveProperty('attr', { see_cycle_date: '' })
})

test.each([
  { terms: saleCustomers, house: { hourse_no: 'EF1' }, budget: ['100-150万'] },
  { terms: rentCustomers, house: { hourse_no: 'EF1' }, budget: [] },
  { terms: newHomeCustomers, house: { hourse_new_no: 'XF1' }, budget: ['100-150万'] },
])('a change sends back what the form does not show ($terms.add)', ({ terms, house, budget }) => {
  const body = sent(toCustomerBody(toCustomerForm(record, terms, lists), terms, record))
  const { id, channel, type, area_name, area_code } = record
  // channel_style comes back as the dictionary's '3', not the record's 3, while a status of 0 must
  // survive as a real choice.
  expect(body).toMatchObject({ id, channel, type, area_name, area_code, channel_style: '3', status: 0 })
  expect(body).toMatchObject(house)
  expect(body).toHaveProperty('attr', {
    budget,
    struct: [],
    zonule: '锦业华庭',
    attr: { kept: 1 },
    address: '锦业路',
  })
})

test.each([
  { trade: 'sales', terms: saleCustomers, gave: [true, true, false], first: [true, false, true] },
  { trade: 'lettings', terms: rentCustomers, gave: [true, false, true], first: [true, true, false] },
])('who may pass on a viewing differs: $trade', ({ terms, gave, first }) => {
  // The order matters: the expected lists above answer for these three by position.
  const viewings = [
    { isMine: true, isAssigned: false },
    { isMine: false, isAssigned: false },
    { isMine: true, isAssigned: true },
  ]
  // Optional in the type, hence the assertions below; newHomeCustomers has none and is not in the
  // table.
  const { passing } = terms.see
  expect(viewings.map(passing!.gave)).toEqual(gave)
  expect(viewings.map(passing!.first)).toEqual(first)
})

// Both numbers are cut to whole ones first: 10000 × 85 / 89 gives 9550.56. A price of its own is
// returned as it is. A missing area yields NaN and an area of 0 Infinity, and neither counts as a
// price.
test.each([
  [{ amount: '85.6', square: '89.9' }, '9550.56'],
  [{ amount: '85.6', square: '89.9', price: 9522 }, 9522],
  [{ amount: '85.6' }, undefined],
  [{ amount: 85, square: 0 }, undefined],
])('the unit price of %o is %s', (attr, price) => expect(unitPriceOf(attr)).toBe(price))
