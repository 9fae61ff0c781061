/** What a page can set on a data table, and what holds when it doesn't. Sizes are px. */
export type Align = 'left' | 'center' | 'right'
export type Row = Record<string, unknown>

export interface Column {
  /** Text of the heading. */
  title: string
  /** The field shown; `colKey` may name another property for it. */
  key?: string
  children?: Column[]
  /** Leaves the column out, with all below it. */
  Hidden?: boolean
  /** Leaves the column out of ordinary rows; grouped rows show it. */
  hidden?: boolean
  width?: number | string
  /** Height of pictures. */
  height?: number
  textAlign?: Align
  titleTextAlign?: Align
  color?: string
  bodyColor?: string
  sort?: boolean
  /** Colours numbers by their sign. */
  autoColor?: boolean
  positiveColor?: string
  minusColor?: string
  /** Texts for values. */
  valueEnum?: Record<string, string>
  /** Shortens large numbers with 万 and 亿. */
  formatNum?: boolean
  noSum?: boolean
  columnFmt?: 'default' | 'number' | 'percentage' | 'scientific' | 'currency'
  /** "万" and "亿" divide the value; any other unit is only appended. */
  columnUnit?: string
  columnNumberCount?: number | ''
  useThousandth?: boolean
  prefix?: string
  suffix?: string
  isImage?: boolean
  /** An app page; a parameter is a field's name, or "parameter|field". */
  isLink?: { url: string; params?: string[] }
  /** Shows whether the value is up or down; not in grouped rows. */
  isIcon?: boolean
  [colKey: string]: unknown
}

export const defaultNameOpt = {
  isShow: true,
  title: '',
  needMenu: false,
  bg: 'var(--brand)',
  color: '#ffffff',
  bold: true,
  align: 'left' as Align,
  fontSize: 14,
}

export const defaultHeaderOpt = {
  bg: '#f3f4f6',
  color: '#333333',
  bold: true,
  align: 'center' as Align,
  fontSize: 14,
  height: 32,
  border: true,
  borderColor: '#dbdbdb',
}

export const defaultTableOpt = {
  textAlign: 'center' as Align,
  fontSize: 12,
  color: '#333',
  bold: false,
  emptyText: '暂无数据',
  isShowSum: false,
  sumPlace: 'bottom' as 'top' | 'bottom',
  sumBg: '#fff',
  sumBold: true,
  sumTxColor: '#333',
  /** Keeps the first column in view. */
  stickSide: true,
  border: true,
  borderColor: '#dbdbdb',
}

export const defaultPagerOpt = {
  show: false,
  pageSize: 10,
  btnFontSize: 12,
  btnFontColor: '#333',
  btnFontBold: false,
  btnCustomClass: '',
  numFontSize: 12,
  numFontColor: '#333',
  numFontBold: false,
}

export const columnWidth = ({ width }: Column) => Number(width) || 100
