/*
 * Answers the public second-hand search from 24 listings generated out of six communities and four
 * layouts. A query is read from the body, each listing is tested against all its conditions, and
 * `paged` cuts the matches into pages.
 */
import { Hono } from 'hono'
import { forVisitors } from '../access.ts'
import { fields, isRecord, paged, text } from '../reply.ts'
import { records } from '../store.ts'

export const secondHand = new Hono()

interface Listing {
  id: number
  title: string
  img: string
  area_name: string
  zonule: string
  /** Yuan for a square metre. */
  price: number
  /** Kilometres. */
  distance: number
  /**
   * A tag attribute holds a list while the others hold one text; `has` copes with both.
   */
  attr: { slug: string; value: string | string[] }[]
}

const communities = [
  ['雁塔区', '锦业华庭', 18600],
  ['雁塔区', '紫薇田园里', 16200],
  ['曲江新区', '曲江池畔', 24800],
  ['未央区', '凤城一品', 14300],
  ['碑林区', '南门公馆', 19500],
  ['高新区', '科技路壹号', 22100],
] as const

const layouts = [
  ['二室', 82, '南', '近地铁 满五唯一'],
  ['三室', 118, '南北', '南北通透 精装修 带车位'],
  ['四室', 146, '东南', '学区房 随时看房'],
  ['一室', 54, '东', '拎包入住 急售'],
] as const

const listings = records<Listing>(() =>
  communities.flatMap(([district, zonule, price], i) =>
    layouts.map(([struct, size, toward, tags], n) => {
      // Ids run through the layouts of one community before the next begins. 南门公馆 (i = 4) with the
      // second layout (n = 1) gets 4 × 4 + 1 + 1 = 18.
      const id = i * layouts.length + n + 1
      // Each further community adds a square metre. Listing 18 has 118 + 4 = 122 at 19650 each, so
      // its amount is 239.73, rounded to 240, in units of ten thousand yuan.
      const square = size + i
      return {
        id,
        title: `${zonule} ${struct}${toward}向 ${tags.split(' ').join('，')}`,
        img: `/static/house/${((id - 1) % 8) + 1}.svg`,
        area_name: `陕西省 西安市 ${district}`,
        zonule,
        price: price + n * 150,
        distance: Number((0.6 + i * 1.7 + n * 0.2).toFixed(1)),
        attr: [
          { slug: 'struct', value: struct },
          { slug: 'toward', value: toward },
          { slug: 'square', value: String(square) },
          { slug: 'amount', value: String(Math.round((square * (price + n * 150)) / 10_000)) },
          { slug: 'tag', value: tags.split(' ') },
        ],
      }
    }),
  ),
)

/**
 * Wrapping and flattening lets one comparison serve single values and lists. A wanted entry that
 * is no record matches nothing, and so empties the whole result.
 */
const has = (listing: Listing, wanted: unknown) =>
  isRecord(wanted) &&
  listing.attr.some(({ slug, value }) => slug === wanted.slug && [value].flat().includes(text(wanted.value)))

/** The public search; visitors may use it. */
secondHand.post('/secondhourse/api', forVisitors, async (c) => {
  const query = await fields(c)
  const keyword = text(query.keyword)
  const attributes: unknown[] = Array.isArray(query.attr) ? query.attr : []
  // Keyword and area match as parts of a text, so empty ones let everything through. The community
  // must match exactly, and every wanted attribute has to be present.
  const found = listings.filter(
    (listing) =>
      [listing.title, listing.zonule, listing.area_name].some((known) => known.includes(keyword)) &&
      listing.area_name.includes(text(query.area_name)) &&
      (!query.zonule || listing.zonule === query.zonule) &&
      attributes.every((wanted) => has(listing, wanted)),
  )
  return paged(found, query)
})
