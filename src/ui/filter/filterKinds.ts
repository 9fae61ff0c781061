/** What each kind of filter panel asks, and how its answers read in a query of the service. */
import type { storage } from '@/platform/storage'
import type { Address } from '@/shell/router'

export type Attrs = NonNullable<typeof storage.attrs>
type ChoiceSlug =
  | 'store_base'
  | 'channel_style'
  | 'second_status'
  | 'is_publish'
  | 'struct'
  | 'follow_style'
  | 'follow_level'
  | 'follow_status'

/** A key is missing until its control was set. A choice is a position in the dictionary's list. */
export type FilterValues = { [slug in ChoiceSlug]?: number } & {
  keyword?: string
  area?: string[]
  area_code?: string[]
}

interface Choice {
  slug: ChoiceSlug
  /** What a screen reader says when the row holds more than one choice. */
  label?: string
  /** Name in the query. */
  query: string
  /** What the query takes of the chosen entry. */
  send: 'id' | 'value' | 'label'
}

type FilterRow =
  | { label: string; choices: Choice[] }
  | { label: string; text: 'keyword'; placeholder: string; query: string }
  | { label: string; region: true; query: string }
  | { label: string; dates: true }

const source: FilterRow = {
  label: '来源',
  choices: [
    { slug: 'store_base', label: '门店来源', query: 'channel', send: 'id' },
    { slug: 'channel_style', label: '来源类型', query: 'channel_style', send: 'id' },
  ],
}
const region: FilterRow = { label: '所在区域', region: true, query: 'area_name' }
const created: FilterRow = { label: '创建时间', dates: true }
const choice = (label: string, slug: ChoiceSlug, query: string, send: Choice['send']): FilterRow => ({
  label,
  choices: [{ slug, query, send }],
})
const owner: FilterRow = {
  label: '业主',
  text: 'keyword',
  placeholder: '请输入姓名/手机号',
  query: 'customer',
}
const status = choice('状态', 'second_status', 'status', 'id')
const onShelf = choice('上架状态', 'is_publish', 'is_publish', 'value')
const layout = choice('房屋户型', 'struct', 'struct', 'label')

const listing = [source, owner, status, onShelf, layout, region, created]
const customer = [source, region, created]
const followUp = [
  choice('跟进方式', 'follow_style', 'style', 'label'),
  choice('意向级别', 'follow_level', 'level', 'label'),
  choice('状态', 'follow_status', 'status', 'label'),
  created,
]

/** `indent` sets the cell in from the left, for bars that fill the width. */
export const filterKinds = {
  hourseAttr: { rows: listing, indent: true },
  hourseAttrs: { rows: listing, indent: false },
  hourseOpen: { rows: listing.filter((row) => row !== status), indent: false },
  tourists: { rows: customer, indent: true },
  touristss: { rows: customer, indent: false },
  clue: { rows: customer, indent: false },
  log: { rows: followUp, indent: true },
}
export type FilterKind = keyof typeof filterKinds

/** Cells that add a record: the page they open, or none when the list page has a form of its own. */
export const addKinds = {
  hourseAdd: '/subpages/hourse/second/hourse/info/info?type=add&id=add',
  rentAdd: '/rentRoom/hourse/info/info?type=add&id=add',
  touristAdd: '/subpages/hourse/second/customer/info?type=add',
  rentTouristAdd: '/rentRoom/customer/info?type=add',
  newTouristAdd: '/new_hourse/customer/info?type=add',
  logAdd: undefined,
} satisfies Record<string, Address | undefined>
export type AddKind = keyof typeof addKinds

export const isFilterKind = (type: string | number): type is FilterKind => type in filterKinds
export const isAddKind = (type: string | number): type is AddKind => type in addKinds

/** One field for each control of the rows but the dates; what wasn't chosen is the empty text. */
export type FilterQuery = Record<string, string | number>

/** Whether an answer of a panel leaves anything out of the list. */
export const narrows = (...answers: object[]) => answers.flatMap(Object.values).some((value) => value !== '')

/**
 * The chosen positions as the service wants them. `attrs` must be the dictionary whose lists were shown:
 * after a reload the same position may mean another entry.
 */
export function toQuery(rows: FilterRow[], values: FilterValues, attrs: Attrs): FilterQuery {
  const query: FilterQuery = {}
  for (const row of rows) {
    if ('text' in row) query[row.query] = values[row.text] ?? ''
    else if ('region' in row) query[row.query] = values.area?.join(' ') ?? ''
    else if ('choices' in row) {
      for (const { slug, query: name, send } of row.choices) {
        const entry = attrs[slug]?.[values[slug] ?? -1] as
          string | Record<string, string | number> | undefined
        query[name] = (typeof entry === 'object' ? entry[send] : entry) ?? ''
      }
    }
  }
  return query
}
