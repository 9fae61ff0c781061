/** A customer as the form holds it, and the way to the service's record and back. */
import { serviceDay } from '@/service/clock'
import type { AttributeDictionary } from '@/session/attributes'
import { isMobile } from '@/text/validators'
import type { Field } from '@/ui/form/fields'
import type { CustomerTerms } from './customerTerms'
import type { Seeker } from './seekerRecord'

export interface CustomerForm {
  /**
   * The id as the dictionary holds it, or an empty text while nothing is chosen.
   */
  channel_style: number | string
  /**
   * Names from the largest district down; the record keeps them as one text, split and joined at
   * spaces.
   */
  area: string[]
  area_code: string[]
  /** Labels. Not there until the user has chosen for the first time. */
  budget?: string[]
  struct?: string[]
  title: string
  /**
   * Has no entry in customerFields, but is carried through the form so that a change doesn't lose
   * it.
   */
  zonule: string
  /** Number of the house in mind. */
  house: string
  see_cycle_date: string
  name: string
  mobile: string
  status: number | string
  remark: string
}

/**
 * A function, so that no two forms share the area arrays. Budget and struct are left out on
 * purpose: undefined values vanish from the JSON, so untouched wishes aren't sent as empty lists.
 */
export const emptyCustomer = (): CustomerForm => ({
  channel_style: '',
  area: [],
  area_code: [],
  title: '',
  zonule: '',
  house: '',
  see_cycle_date: '',
  name: '',
  mobile: '',
  status: '',
  remark: '',
})

/**
 * The inner `attr` and `address` have no place in the form; toCustomerBody takes them from the
 * loaded record.
 */
export interface HouseCustomer extends Omit<Seeker, 'no' | 'attr'> {
  channel?: number | string
  channel_style?: number | string
  area_code?: string[]
  attr?: Seeker['attr'] & { attr?: unknown; address?: unknown }
}

type Lists = AttributeDictionary
/**
 * Turns { id: 3, name: 'A' } into { text: 'A', value: 3 }. A list that isn't there gives no
 * options.
 */
const named = (options: { id: number | string; name: string }[] = []) =>
  options.map(({ id: value, name: text }) => ({ text, value }))

/**
 * Built anew on each call, because the budgets depend on the trade and the earliest day on the
 * service's clock.
 */
export const customerFields = (terms: CustomerTerms, lists: Lists) =>
  ({
    source: {
      key: 'channel_style',
      label: '来源',
      type: 'choice',
      options: named(lists.channel_style),
      required: '来源不能为空',
    },
    budget: { key: 'budget', label: '预算', type: 'checkbox', options: terms.budgets(lists) },
    struct: { key: 'struct', label: '户型', type: 'checkbox', options: lists.struct },
    project: { key: 'title', label: '意向楼盘', type: 'text' },
    day: { key: 'see_cycle_date', label: '看房日期', type: 'date', min: serviceDay() },
    name: { key: 'name', label: '姓名', type: 'text', required: '我的姓名不能为空' },
    mobile: {
      key: 'mobile',
      label: '电话',
      type: 'text',
      keyboard: 'tel',
      most: 11,
      required: '我的电话不能为空',
      // False means there is no fault; otherwise the result is the message.
      check: (values) => !isMobile(values.mobile) && '手机号码格式不正确!',
    },
    status: {
      key: 'status',
      label: '状态',
      type: 'choice',
      options: named(lists.custom_status),
      required: '状态不能为空',
    },
    remark: { key: 'remark', label: '备注', type: 'textarea', most: 120 },
  }) satisfies Record<string, Field<CustomerForm>>

/**
 * Compares as text, since the record may hold 3 where the list has '3', and returns the list's own
 * id, so that the value equals an option of `named`. The ?? keeps an id of 0.
 */
const offered = (options: { id: number | string }[] | undefined, id: unknown) =>
  options?.find((option) => String(option.id) === String(id))?.id ?? ''
/**
 * The record may hold one label, several or none; flat() makes a list of each case. Without a
 * dictionary list nothing is kept.
 */
const stillThere = (labels: string[] | undefined, chosen: string[] | string | undefined) =>
  [chosen ?? []].flat().filter((label) => labels?.includes(label))

/** What the dictionary no longer offers has to be chosen anew. */
export function toCustomerForm(record: HouseCustomer, terms: CustomerTerms, lists: Lists): CustomerForm {
  const { area_name, area_code, attr = {} } = record
  return {
    channel_style: offered(lists.channel_style, record.channel_style),
    area: area_name?.split(' ').filter(Boolean) ?? [],
    area_code: area_code ?? [],
    budget: stillThere(terms.budgets(lists), attr.budget),
    struct: stillThere(lists.struct, attr.struct),
    title: attr.title ?? '',
    zonule: attr.zonule ?? '',
    house: record[terms.houseKey] ?? '',
    see_cycle_date: attr.see_cycle_date ?? '',
    name: record.name ?? '',
    mobile: record.mobile ?? '',
    status: offered(lists.custom_status, record.status),
    remark: record.remark ?? '',
  }
}

/** `loaded` is the record that is changed. What the form doesn't show of it goes back as it came. */
export function toCustomerBody(form: CustomerForm, terms: CustomerTerms, loaded?: HouseCustomer) {
  // What is left in `own` is channel_style, name, mobile, status and remark, which the body takes
  // under the same names. The others are renamed, joined or moved into attr.
  const { area, area_code, budget, struct, title, zonule, house, see_cycle_date, ...own } = form
  return {
    ...own,
    ...(loaded ? { id: loaded.id, channel: loaded.channel, type: loaded.type } : { type: 0 }),
    area_name: area.join(' '),
    area_code,
    [terms.houseKey]: house,
    attr: {
      budget,
      struct,
      title: title || undefined,
      zonule: zonule || undefined,
      see_cycle_date: loaded ? see_cycle_date || undefined : see_cycle_date,
      attr: loaded?.attr?.attr || undefined,
      address: loaded?.attr?.address || undefined,
    },
  }
}
