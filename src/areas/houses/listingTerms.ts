/** What tells a sale from a letting: words, units, and what the editor asks for. */
import type { AttributeDictionary } from '@/session/attributes'
import type { MoneyUnit } from '@/text/numbers'
import type { AddKind } from '@/ui/filter/filterKinds'
import { otherRowsOfRent, otherRowsOfSale, type EditorRow } from './editorRows'

export interface Album {
  /** A name of old; what the pictures show is told by the label. */
  key: string
  label: string
  hint?: string
  /** What the service calls it. */
  type: number
  most: number
  /** Pictures of every type belong to it. */
  takesAll?: true
  /** Comes from elsewhere: shown when there are any, but neither added to nor sent. */
  isForeign?: true
}

export interface ListingTerms {
  /** The cell that adds a listing. */
  add: AddKind
  unit: MoneyUnit
  /** What the owner asks for, and the same in short. */
  asking: string
  price: string
  /** The price of a square metre says something, too. */
  hasUnitPrice: boolean
  /** How many yuan one unit of the asking price is. */
  yuan: number
  /** Labels of the ranges that asking prices are filed under. */
  priceRanges: (lists: AttributeDictionary) => string[] | undefined
  /** The kind of letting and the use of the house are asked, too. */
  isLetting: boolean
  otherRows: EditorRow[]
  /** The remarks on the community are for the editor alone. */
  hidesHighlights: boolean
  albums: Album[]
  /** The group without which the album isn't complete, and what is said when the page is left so. */
  neededAlbum: { key: string; refusal?: string }
  /** What the service is sent of the house, and of its papers and supplies. */
  attr: string[]
  ec: string[]
  draftStore: 'form_cache' | 'form_cache_rent'
}

const room = (type: number, key: string, name: string, most = 3): Album => ({
  type,
  key,
  most,
  label: name,
  hint: `最多上传${most}张${name}图片`,
})

// prettier-ignore
const houseAttributes = [
  'range_square', 'range_amount', 'amount', 'year', 'square', 'floor_number', 'floor', 'toward', 'fix',
  'struct', 'type', 'lift', 'cycle_date', 'tag', 'situation',
]

export const saleTerms: ListingTerms = {
  add: 'hourseAdd',
  unit: '万',
  asking: '期望售价',
  price: '售价',
  hasUnitPrice: true,
  yuan: 10_000,
  priceRanges: ({ range_amount }) => range_amount,
  isLetting: false,
  otherRows: otherRowsOfSale,
  hidesHighlights: false,
  albums: [
    room(1, 'room', '客厅'),
    room(2, 'recumbent', '主卧'),
    room(3, 'kitchen', '次卧'),
    room(4, 'diagram', '阳台'),
    room(5, 'bedroom', '厨房'),
    room(6, 'balcony', '卫生间'),
    { type: 7, key: 'toilet', most: 4, label: '户型图（必填）', hint: '上传1~4张户型图图片' },
    room(8, 'outdoor', '室外图', 4),
    { type: 9, key: 'order', most: 0, label: '其他', isForeign: true },
  ],
  neededAlbum: { key: 'toilet', refusal: '请上传1~4张户型图图片' },
  attr: houseAttributes,
  // prettier-ignore
  ec: [
    'h_level', 'is_leak', 'is_haunted', 'fop', 'ecy', 'ecp', 'sit', 'pd', 'ec', 'school', 'see_style',
    'build', 'hold',
  ],
  draftStore: 'form_cache',
}

export const rentTerms: ListingTerms = {
  add: 'rentAdd',
  unit: '元/月',
  asking: '期望租金',
  price: '租金',
  hasUnitPrice: false,
  yuan: 1,
  priceRanges: ({ rent_range_amount, range_amount }) => rent_range_amount ?? range_amount,
  isLetting: true,
  otherRows: otherRowsOfRent,
  hidesHighlights: true,
  albums: [{ type: 1, key: 'rentRoom', most: 9, label: '', takesAll: true }],
  neededAlbum: { key: 'rentRoom' },
  attr: [...houseAttributes, 'rent_type', 'using'],
  ec: ['hold', 'school', 'elec', 'w_sup', 'hpac'],
  draftStore: 'form_cache_rent',
}
