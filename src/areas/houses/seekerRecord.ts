/**
 * Somebody who looks for a house: a customer, or one who has asked for a house to be found or shown. The service
 * names and nests things differently for each of them; here they read the same.
 */
import type { Fact } from '@/ui/Facts.vue'
import { valuesBySlug } from './listingRow'

export interface Seeker {
  id: number | string
  /** The number that the follow-up log goes by. */
  no: string
  name?: string | null
  mobile?: string | null
  status?: number | string | null
  status_text?: string | null
  /** Of a customer: 0 entered by hand, 1 turned from a request to find a house, 2 from one to see a house. */
  type?: number | string
  type_text?: string | null
  channel_text?: string | null
  channel_style_text?: string | null
  area_name?: string | null
  /** What is wanted of a house, or what the house to be shown is like. */
  attr: {
    budget?: string[]
    struct?: string[] | string
    title?: string
    zonule?: string
    see_cycle_date?: string
    amount?: number | string
    /** For a square metre, in yuan. */
    price?: number | string
    square?: number | string
    toward?: string
    type?: string
    tag?: string[]
  }
  hourse_no?: string | null
  hourse_new_no?: string | null
  img?: string | null
  title?: string | null
  short_title?: string | null
  build_name?: string | null
  zonule?: string | null
  see_cycle_date?: string | null
  show_attr?: {
    new_build_type?: string
    new_build_square?: string
    new_build_status?: string
    new_amount?: number | string
    new_price?: number | string
  } | null
  create_time?: string | null
  remark?: string | null
  /** Who holds it. */
  first_json?: { mobile?: string } | null
}

interface SeekerRow extends Omit<Seeker, 'no' | 'attr'> {
  custom_no?: string
  request_no?: string
  find_no?: string
  see_no?: string
  customer?: { name?: string; mobile?: string } | null
  attr?: object | null
}

export function toSeeker(record: unknown): Seeker {
  const row = record as SeekerRow
  return {
    ...row,
    ...row.customer,
    no: row.custom_no || row.request_no || row.find_no || row.see_no || '',
    attr: valuesBySlug(row.attr),
  }
}

const tones = ['ok', 'danger', 'warn'] as const
/** States beyond the first three have no badge. */
export function badgeOf({ status, status_text }: Seeker) {
  const tone = tones[Number(status ?? -1)]
  return tone && { text: status_text ?? '', tone }
}

/** Budget and layouts: all that were named, or the first of each. */
export const wishFacts = ({ attr }: Seeker, most = Infinity) =>
  [
    { label: '预算', labels: attr.budget },
    { label: '户型', labels: attr.struct },
  ].map(({ label, labels }) => {
    const named = [labels ?? []].flat().slice(0, most)
    return { label, value: named.join('、'), wide: named.length > 1, isNamed: !!labels }
  })

/** What a customer was turned from stands behind the source. */
const sourceOf = ({ channel_text, type_text }: Seeker) =>
  `${channel_text ?? ''}${type_text ? `(${type_text})` : ''}`

export const known = (facts: Fact[]) => facts.filter(({ value }) => value)

const entryFacts = ({ create_time, remark }: Seeker): Fact[] => [
  { label: '创建时间', value: create_time, wide: true },
  { label: '备注', value: remark, wide: true },
]

/** A customer's card. */
export const customerFacts = (
  customer: Seeker,
  {
    interest,
    showsKind,
    showsEmptyWishes,
  }: { interest: (customer: Seeker) => Fact[]; showsKind?: boolean; showsEmptyWishes?: boolean },
): Fact[] => [
  { label: '客户编号', value: customer.no, wide: true },
  { label: '来源', value: sourceOf(customer), wide: !!customer.type_text },
  ...(showsKind ? [{ label: '类型', value: customer.channel_style_text }] : []),
  { label: '区域', value: customer.area_name, wide: true },
  ...wishFacts(customer).filter(({ value, isNamed }) => value || (showsEmptyWishes && isNamed)),
  ...interest(customer),
  ...entryFacts(customer),
]
