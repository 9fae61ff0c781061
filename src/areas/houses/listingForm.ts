/**
 * A listing as its editor holds it: one flat record, in which an option is the position in its list. The service
 * takes labels, ids and whole options in three groups of named values; `attributes` knows both ways for each.
 */
import type { AttributeDictionary } from '@/session/attributes'
import { valuesBySlug, type NamedValue } from './listingRow'
import type { ListingTerms } from './listingTerms'

/** The empty text is no choice; 0 is the first one. */
type Position = number | ''

interface Broker {
  name?: string
  mobile?: string
  store_name?: string
  store_address?: string
}

// prettier-ignore
const positions = [
  'channel_style', 'channel', 'type', 'struct', 'rent_type', 'using', 'toward', 'fix', 'lift', 'year',
  'situation', 'new_fix1', 'new_fix2', 'cycle_date', 'is_broker_help', 'hold1', 'hold2', 'build',
  'see_style', 'school', 'h_level', 'ec', 'sit', 'ecp', 'fop', 'is_haunted', 'is_leak',
  'elec', 'w_sup', 'hpac',
] as const
// prettier-ignore
const texts = [
  'img', 'title', 'zonule', 'address', 'lng', 'lat', 'square', 'Building', 'unit', 'room', 'name',
  'mobile', 'idcard', 'amount', 'lower_amount', 'radio_t', 'point0', 'point1', 'regular0', 'regular1',
  'pd', 'ecy', 'light_remark', 'mean_remark', 'remark',
] as const
const lists = ['area', 'area_code', 'tag', 'cbd_code'] as const

export type ListingForm = Record<(typeof positions)[number], Position> &
  Record<(typeof texts)[number], string> &
  Record<(typeof lists)[number], string[]> & {
    broker?: Broker
    is_light: boolean
    is_mean: boolean
    /** Addresses of the pictures, by the kind of room. */
    imglist: Record<string, string[]>
  }

const each = <Key extends string, Value>(keys: readonly Key[], make: () => Value) =>
  Object.fromEntries(keys.map((key) => [key, make()])) as Record<Key, Value>

export const emptyForm = ({ albums }: ListingTerms): ListingForm => ({
  ...each(positions, (): Position => ''),
  ...each(texts, () => ''),
  ...each(lists, (): string[] => []),
  /** Commission as a share of the price. */
  radio_t: '1',
  is_light: false,
  is_mean: false,
  imglist: each(
    albums.map(({ key }) => key),
    (): string[] => [],
  ),
})

type Lists = AttributeDictionary
type Entry = string | number | { id?: unknown; value?: unknown; name?: unknown }
const asText = (value: unknown) => (value === undefined || value === null ? '' : String(value as string))

/**
 * Where the option with this value stands: found by its id, its value, itself or its name, the last of several.
 * Numbers may come as texts.
 */
export function positionOf(value: unknown, options: readonly Entry[] = []): Position {
  const wanted = asText(value)
  if (!wanted) return ''
  const ways = [
    (entry: Entry) => typeof entry === 'object' && asText(entry.id) === wanted,
    (entry: Entry) => typeof entry === 'object' && asText(entry.value) === wanted,
    (entry: Entry) => typeof entry !== 'object' && asText(entry) === wanted,
    (entry: Entry) => typeof entry === 'object' && asText(entry.name) === wanted,
  ]
  const found = ways.map((way) => options.findLastIndex(way)).find((at) => at >= 0)
  return found ?? ''
}

export const optionAt = <T>(options: readonly T[] | undefined, position: Position): T | undefined =>
  position === '' ? undefined : options?.[position]

/**
 * The range that a value falls in: the last label that fits. One number is an open range: the first label's goes
 * down, and is what is left when no other fits; any other goes up. Areas count by whole square metres.
 */
export function rangeOf(labels: readonly string[] = [], value: number, whole = false): string | undefined {
  const bare = labels.map((label) => label.replace(/[一-龥m²]/g, ''))
  const read = whole ? parseInt : Number
  return labels.findLast((_, index) => {
    const bounds = bare[index]!.split('-').map((part) => (part.trim() ? read(part) : NaN))
    const [from = NaN, to] = bounds
    if (to === undefined) return value >= from || (value <= from && from === Number(bare[0]))
    const compared = whole ? Math.trunc(value) : value
    return from <= compared && compared <= to
  })
}

interface Attribute {
  write: (form: ListingForm, lists: Lists, terms: ListingTerms) => unknown
  /** The fields that the value fills. Not given where it follows from others. */
  read?: (value: unknown, lists: Lists) => Partial<ListingForm>
}

type Pair = { first?: unknown; second?: unknown } | undefined
type OptionSlug = (typeof positions)[number] & keyof Lists

const label = (slug: OptionSlug): Attribute => ({
  write: (form, lists) => optionAt(lists[slug] as Entry[], form[slug]),
  read: (value, lists) => ({ [slug]: positionOf(value, lists[slug]) }),
})
const pair = (
  slug: 'floor' | 'hold',
  first: (typeof positions)[number],
  second: (typeof positions)[number],
): Attribute => ({
  write: (form, lists) => ({
    first: optionAt(lists[slug]?.[0], form[first]),
    second: optionAt(lists[slug]?.[1], form[second]),
  }),
  read: (value, lists) => ({
    [first]: positionOf((value as Pair)?.first, lists[slug]?.[0]),
    [second]: positionOf((value as Pair)?.second, lists[slug]?.[1]),
  }),
})
const typed = (key: 'ecy' | 'pd' | 'lower_amount'): Attribute => ({
  write: (form) => form[key],
  read: (value) => ({ [key]: asText(value) }),
})
const number = (key: 'amount' | 'square'): Attribute => ({
  write: (form) => Number(form[key]),
  read: (value) => ({ [key]: asText(value) }),
})

const bySharing = '1'
const byFixedSum = '2'

const attributes: Record<string, Attribute> = {
  range_square: { write: (form, lists) => rangeOf(lists.range_square, Number(form.square), true) },
  range_amount: { write: (form, lists, { priceRanges }) => rangeOf(priceRanges(lists), Number(form.amount)) },
  amount: number('amount'),
  square: number('square'),
  floor: pair('floor', 'new_fix1', 'new_fix2'),
  floor_number: {
    write: ({ Building, unit, room }) => ({ Building, unit, room }),
    read: (value) => {
      const { Building, unit, room } = (value ?? {}) as Record<string, unknown>
      return { Building: asText(Building), unit: asText(unit), room: asText(room) }
    },
  },
  tag: { write: ({ tag }) => tag, read: (value) => ({ tag: Array.isArray(value) ? value.map(String) : [] }) },
  rent_type: {
    ...label('rent_type'),
    read: (value, lists) => ({
      rent_type: positionOf((value as { id?: unknown } | undefined)?.id, lists.rent_type),
    }),
  },
  lower_amount: typed('lower_amount'),
  profit: {
    // The pair of the other kind stays in the form, for the broker may change back.
    write: ({ radio_t, point0, point1, regular0, regular1 }) => ({
      point: radio_t === byFixedSum ? [null, null] : [point0, point1],
      regular: radio_t === byFixedSum ? [regular0, regular1] : [null, null],
    }),
    read: (value) => {
      const { point, regular } = (value ?? {}) as Record<'point' | 'regular', unknown[] | undefined>
      return {
        radio_t: point?.[0] === null ? byFixedSum : bySharing,
        point0: asText(point?.[0]),
        point1: asText(point?.[1]),
        regular0: asText(regular?.[0]),
        regular1: asText(regular?.[1]),
      }
    },
  },
  fop: { ...label('fop'), write: (form, lists) => optionAt(lists.fop, form.fop)?.value },
  ecy: typed('ecy'),
  pd: typed('pd'),
  hold: pair('hold', 'hold1', 'hold2'),
}
const attributeOf = (slug: string) => attributes[slug] ?? label(slug as OptionSlug)

/** The listing as the service takes it, new or changed. */
export function toBody(form: ListingForm, terms: ListingTerms, lists: Lists) {
  const group = (slugs: readonly string[]): NamedValue[] =>
    slugs.map((slug) => ({ slug, value: attributeOf(slug).write(form, lists, terms) }))
  const { title, area, area_code, zonule, address, lng, lat, img, imglist } = form
  const { name, mobile, idcard, remark, light_remark, mean_remark } = form
  return {
    // A long one is entered in a field of several lines.
    title: title.replace(/\s*\n\s*/g, ' '),
    channel_style: optionAt(lists.channel_style, form.channel_style)?.id,
    channel: '',
    area_name: area.join(' '),
    area_code,
    zonule,
    address: area.join('') + address,
    lng,
    lat,
    img,
    imgs: terms.albums
      .filter(({ isForeign }) => !isForeign)
      .flatMap(({ key, type }) => (imglist[key] ?? []).map((url) => ({ type, url }))),
    attr: group(terms.attr),
    follow: group(['lower_amount', 'profit']),
    ec: group(terms.ec),
    name,
    mobile,
    idcard,
    remark,
    reason_remark: '',
    is_light: Number(form.is_light),
    light_remark,
    is_mean: Number(form.is_mean),
    mean_remark,
    is_broker_help: optionAt(lists.is_broker_help, form.is_broker_help)?.value,
    cbd_code: form.cbd_code.map(String),
  }
}

/** The service's record of a listing. What it lacks reads as empty. */
export function toForm(detail: Record<string, unknown>, terms: ListingTerms, lists: Lists): ListingForm {
  const form = emptyForm(terms)
  const read = (group: unknown, slugs: readonly string[]) => {
    const values = valuesBySlug(group as NamedValue[])
    for (const slug of slugs) Object.assign(form, attributeOf(slug).read?.(values[slug], lists))
  }
  read(detail.attr, terms.attr)
  read(detail.ec, terms.ec)
  read(detail.follow, ['lower_amount', 'profit'])
  if (!detail.follow) form.radio_t = ''

  // prettier-ignore
  const own = [
    'img', 'title', 'address', 'zonule', 'lng', 'lat', 'name', 'mobile', 'idcard',
    'light_remark', 'mean_remark', 'remark',
  ] as const
  for (const key of own) form[key] = asText(detail[key])
  form.area = asText(detail.area_name).split(' ').filter(Boolean)
  // The names of the region are sent in front of the street, and must not come in front once more.
  const region = form.area.join('')
  if (region && form.address.startsWith(region)) form.address = form.address.slice(region.length)

  const codes = (value: unknown) => (Array.isArray(value) ? value.map(String) : [])
  const pictures = (Array.isArray(detail.imgs) ? detail.imgs : []) as { type: number | string; url: string }[]
  return Object.assign(form, {
    area_code: codes(detail.area_code),
    cbd_code: codes(detail.cbd_code),
    channel_style: positionOf(detail.channel_style, lists.channel_style),
    channel: positionOf(detail.channel, lists.store_base),
    is_broker_help: positionOf(Number(detail.is_broker_help), lists.is_broker_help),
    broker: (detail.broker as Broker | null) ?? undefined,
    is_light: !!detail.is_light,
    is_mean: !!detail.is_mean,
    imglist: Object.fromEntries(
      terms.albums.map(({ key, type, takesAll }) => [
        key,
        pictures.filter((picture) => takesAll || String(picture.type) === String(type)).map(({ url }) => url),
      ]),
    ),
  })
}

/** A community lies in its county, a floor within its house, and a commission is of one kind: none is taken in parts. */
export const together = [
  ['new_fix1', 'new_fix2'],
  ['area', 'area_code', 'cbd_code', 'zonule', 'address', 'lng', 'lat'],
  ['radio_t', 'point0', 'point1', 'regular0', 'regular1'],
] as const
