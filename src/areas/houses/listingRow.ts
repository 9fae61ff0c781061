/** A listing as the lists give it. Its attributes come as a list of named values and are read by name. */
export interface ListingRow {
  id: number | string
  hourse_no: string
  status?: number | string | null
  status_text?: string | null
  online?: { status?: string } | null
  is_publish?: number | null
  img?: string | null
  title: string
  attr: {
    struct?: string
    toward?: string
    type?: string
    square?: number | string
    amount?: number | string
    cycle_date?: string
    tag?: string[]
  }
  /** Yuan for a square metre. */
  price?: number | string | null
  amount?: number | string | null
  area_name?: string | null
  area_code?: string[]
  zonule?: string | null
  channel_text?: string | null
  channel_style_text?: string | null
  create_time?: string | null
  name?: string | null
  mobile?: string | null
  broker?: { name?: string; mobile?: string } | null
  allow_follow?: boolean
  allow_online?: boolean
  allow_close?: boolean
  allow_apply?: boolean
}

export interface NamedValue {
  slug: string
  value?: unknown
}

/** Of two values with the same name the later one counts. New homes send a record in the first place. */
export const valuesBySlug = (list: NamedValue[] | object | null | undefined): Record<string, unknown> =>
  Array.isArray(list)
    ? Object.fromEntries((list as NamedValue[]).map(({ slug, value }) => [slug, value]))
    : { ...list }

export const toListingRow = (row: unknown) =>
  ({ ...(row as object), attr: valuesBySlug((row as { attr?: NamedValue[] }).attr) }) as ListingRow
