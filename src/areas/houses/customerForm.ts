/** A customer as the form holds it, and the way to the service's record and back. */
import type { AttributeDictionary } from '@/session/attributes'
import type { CustomerTerms } from './customerTerms'
import type { Seeker } from './seekerRecord'

export interface CustomerForm {
  channel_style: number | string
  area: string[]
  area_code: string[]
  /** Labels. Not there until the user has chosen for the first time. */
  budget?: string[]
  struct?: string[]
  title: string
  zonule: string
  /** Number of the house in mind. */
  house: string
  see_cycle_date: string
  name: string
  mobile: string
  status: number | string
  remark: string
}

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

export interface CustomerRecord extends Omit<Seeker, 'no' | 'attr'> {
  channel?: number | string
  channel_style?: number | string
  area_code?: string[]
  attr?: Seeker['attr'] & { attr?: unknown; address?: unknown }
}

type Lists = AttributeDictionary
const offered = (options: { id: number | string }[] | undefined, id: unknown) =>
  options?.find((option) => String(option.id) === String(id))?.id ?? ''
const stillThere = (labels: string[] | undefined, chosen: string[] | string | undefined) =>
  [chosen ?? []].flat().filter((label) => labels?.includes(label))

/** What the dictionary no longer offers has to be chosen anew. */
export function toCustomerForm(record: CustomerRecord, terms: CustomerTerms, lists: Lists): CustomerForm {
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
export function toCustomerBody(form: CustomerForm, terms: CustomerTerms, loaded?: CustomerRecord) {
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
