interface NamedOption {
  id: number | string
  name: string
}

export interface AttributeItem {
  slug: string
  title?: string
  unit?: string
  attr:
    string[] | NamedOption[] | { min: number } | { first?: string[]; second: { max: number } } | string | null
}

export interface AttributePage {
  code: string
  data?: AttributeItem[] | null
  meta?: { last_page?: number } | null
}

// prettier-ignore
const labelSlugs = [
  'using', 'elec', 'w_sup', 'hpac', 'rent_amount', 'budget', 'new_hourse', 'second_hourse', 'rent_range_amount',
  'new_tag', 'sns_source', 'new_build_status', 'new_range_amount', 'new_fix', 'fix', 'new_w_sup', 'new_elec',
  'new_range_square', 'new_hpac', 'new_using', 'new_m_toward', 'new_m_status', 'new_build_type', 'sns_channel',
  'bind_style', 'follow_status', 'follow_level', 'follow_style', 'new_m_struct', 'struct', 'toward', 'lift',
  'situation', 'build', 'see_style', 'school', 'h_level', 'ec', 'rec', 'lup', 'sit', 'ecp', 'req', 'is_haunted',
  'is_leak', 'owner', 'is_owner_connect', 'type', 'range_amount', 'cycle_date', 'range_square', 'pr_level',
  'pr_profit_style', 'tag',
] as const
const optionSlugs = ['rent_type', 'channel_style', 'custom_status', 'second_status', 'st_channel'] as const
const accountSlugs = ['tag', 'tag_business', 'job'] as const
const periodSlugs = ['dy_staff_period', 'dy_coop_period'] as const

const yesNo = [
  { name: '是', value: 1 },
  { name: '否', value: 0 },
]
const fixedLists = {
  is_publish: [
    { name: '已上架', value: 1 },
    { name: '已下架', value: 0 },
  ],
  is_broker_help: yesNo,
  // The service has a list of its own for this slug, but the forms send the values of this one.
  fop: yesNo,
}

type Lists<Slug extends string, Entry> = Partial<Record<Slug, Entry[]>>

/** The option lists of forms and filters. An entry is missing when the service doesn't name it. */
export type AttributeDictionary = Lists<(typeof labelSlugs)[number], string> &
  Lists<(typeof optionSlugs)[number] | 'store_base', NamedOption> &
  Lists<keyof typeof fixedLists, { name: string; value: number }> &
  Lists<'year' | 'ecy', number> &
  Lists<'tag_list', { name: string; check: boolean }> & {
    /** 第1层, 第2层 … and 共1层, 共2层 … */
    floor?: [string[], string[]]
    /** The lift labels and 共1户, 共2户 … */
    hold?: [string[], string[]]
  }
type AccountAttributes = Lists<(typeof accountSlugs)[number], string>
type PeriodLists = Lists<(typeof periodSlugs)[number], string>

function pick<Slug extends string, Entry>(
  items: AttributeItem[],
  slugs: readonly Slug[],
): Lists<Slug, Entry> {
  const wanted = items.filter((item) => (slugs as readonly string[]).includes(item.slug))
  return Object.fromEntries(wanted.map((item) => [item.slug, item.attr])) as Lists<Slug, Entry>
}

/** The service's `max` is the first number that is no longer offered. */
function numbered(before: string, after: string, max: number) {
  return Array.from({ length: Math.max(0, max - 1) }, (_, index) => `${before}${index + 1}${after}`)
}

function yearsDownTo(min: number, now: Date) {
  const latest = now.getFullYear()
  return Array.from({ length: Math.max(0, latest - min + 1) }, (_, index) => latest - index)
}

/** Lists that are made from a range, or stand under a second name. */
function derivedLists({ slug, attr }: AttributeItem, now: Date): AttributeDictionary {
  // Items of slugs that no form uses may hold anything, a text or nothing included.
  if (!attr || typeof attr !== 'object') return {}
  if (slug === 'st_channel') return { store_base: attr as NamedOption[] }
  if (slug === 'tag') return { tag_list: (attr as string[]).map((name) => ({ name, check: false })) }
  if ((slug === 'year' || slug === 'ecy') && 'min' in attr) return { [slug]: yearsDownTo(attr.min, now) }
  if (!('second' in attr)) return {}
  const { first = [], second } = attr
  if (slug === 'floor') return { floor: [numbered('第', '层', second.max), numbered('共', '层', second.max)] }
  if (slug === 'hold') return { hold: [first, numbered('共', '户', second.max)] }
  return {}
}

export function addAttributes(
  dictionary: AttributeDictionary,
  items: AttributeItem[],
  now: Date,
): AttributeDictionary {
  if (!items.length) return dictionary
  return Object.assign(
    { ...dictionary },
    pick(items, labelSlugs),
    pick(items, optionSlugs),
    ...items.map((item) => derivedLists(item, now)),
    fixedLists,
  ) as AttributeDictionary
}

export const accountAttributes = (items: AttributeItem[]): AccountAttributes => pick(items, accountSlugs)

/** Loads all pages. The period lists belong under storage keys of their own, so they come apart. */
export async function getattr(fetchPage: (page: number) => Promise<AttributePage>, now = new Date()) {
  let attrs: AttributeDictionary = {}
  let periods: PeriodLists = {}
  for (let page = 1, last = 1; page <= last; page++) {
    const { code, data, meta } = await fetchPage(page)
    if (code !== '2000000') break
    attrs = addAttributes(attrs, data ?? [], now)
    periods = { ...periods, ...pick(data ?? [], periodSlugs) }
    last = meta?.last_page ?? 1
  }
  return { attrs, periods }
}
