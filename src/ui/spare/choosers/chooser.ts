/** The general choosers that a filter bar can hold beside its filter panels. */

export interface ChooserOption {
  text: string
  /** 0 marks the entry that carries the category's label; it isn't offered. */
  value: string | number
  children?: unknown
}

export interface OptionGroup {
  name: string
  type: 'radio' | 'checkbox'
  options: string[]
  /** A label, or a list of them for "checkbox". */
  value: string | string[]
}

export interface ChooserProps {
  options?: ChooserOption[]
  /** Kind 9. */
  options_data?: OptionGroup[]
  /** Kind 3: 朝向, 现状 and 房屋类型. */
  FX?: ChooserOption[]
  Situation?: ChooserOption[]
  FWtype?: ChooserOption[]
  /** Kind 0: 1 for one county with its business districts, 2 for several counties. */
  types?: 1 | 2 | '1' | '2'
  minpricefw?: string | number
  maxpricefw?: string | number
  /** "selectarea": the areas chosen at first. */
  area_option?: ChooserOption[]
}

export interface HouseFacets {
  XZ: string
  LX: string
  MJ: string
  CX: string
  /** Position of the chosen 朝向; the empty text for none. */
  cxa: number | ''
}

/** What a chooser tells the page. The flag tells a choice from a reset. */
export interface ChooserEvents {
  changeB: [code: string, districts: string[], chosen: true] | [code: '', chosen: false]
  changeU: [title: string, chosen: boolean]
  changeP: [title: string, chosen: boolean]
  changem: [facets: HouseFacets, chosen: boolean]
  changeS: [option: ChooserOption | '', chosen: boolean]
  clickCelldis: [option: ChooserOption, position: number]
  change_pricefw: [min: string, max: string]
  changemore: [groups: OptionGroup[]]
  changeArea: [areas: ChooserOption[]]
}
export type Report = { [name in keyof ChooserEvents]: [name, ...ChooserEvents[name]] }[keyof ChooserEvents]

export interface ChooserEmits {
  title: [text: string]
  report: [report: Report]
  close: []
}

const fixed = (...labels: string[]): ChooserOption[] =>
  labels.map((text, index) => ({ text, value: index + 1 }))

/** The choosers of one option among several; `columns` 0 is a list. */
export const singleChoosers = {
  1: { title: '户型', columns: 3, event: 'changeU' },
  2: { title: '价格', columns: 4, event: 'changeP' },
  4: { title: '排序', columns: 0, event: 'changeS' },
  5: {
    title: '状态',
    columns: 0,
    event: 'changeP',
    options: fixed('全部', '在售', '已成交', '已停售', '已下架'),
  },
  6: {
    title: '排序',
    columns: 0,
    event: 'changeP',
    options: fixed('默认排序', '降价优先', '价格降序', '价格升序'),
  },
  7: { title: '筛选', columns: 4, event: 'clickCelldis' },
} satisfies Record<
  number,
  { title: string; columns: number; event: keyof ChooserEvents; options?: ChooserOption[] }
>
export type SingleKind = keyof typeof singleChoosers

/** Texts of the cells while nothing is chosen. */
export const chooserTitles = {
  0: '区域',
  1: singleChoosers[1].title,
  2: singleChoosers[2].title,
  3: '更多',
  4: singleChoosers[4].title,
  5: singleChoosers[5].title,
  6: singleChoosers[6].title,
  7: singleChoosers[7].title,
  8: '均价',
  9: '更多',
  selectarea: '选择区域',
}
export type ChooserKind = keyof typeof chooserTitles
