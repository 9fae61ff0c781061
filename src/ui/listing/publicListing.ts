/** A listing as everybody sees it in lists. Its attributes come as a list of named values. */
export interface PublicListing {
  id: number | string
  title: string
  img: string
  price: number | string
  distance: number | string
  /** District and community. */
  place: string
  struct: string
  toward: string
  square: string
  amount: string
  tag: string[]
}

interface Attribute {
  slug: string
  value?: unknown
}

/** Attributes by their names; of two with the same name the later one counts. */
export const attributesOf = (list?: Attribute[] | null): Record<string, unknown> =>
  Object.fromEntries((list ?? []).map(({ slug, value }) => [slug, value]))

interface ListingReply extends Pick<PublicListing, 'id' | 'title' | 'img' | 'price' | 'distance'> {
  attr?: Attribute[] | null
  area_name?: string | null
  zonule?: string | null
}

export function toListing(row: unknown): PublicListing {
  const { id, title, img, price, distance, attr, area_name, zonule } = row as ListingReply
  const values = attributesOf(attr)
  const text = (slug: string) => String(values[slug] ?? '')
  const district = area_name?.split(' ')[2]
  return {
    id,
    title,
    img,
    price,
    distance,
    place: [district, zonule].filter(Boolean).join('·'),
    struct: text('struct'),
    toward: text('toward'),
    square: text('square'),
    amount: text('amount'),
    tag: Array.isArray(values.tag) ? values.tag.map(String) : [],
  }
}
