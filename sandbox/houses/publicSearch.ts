import { Hono, type Context } from 'hono'
import { forVisitors } from '../access.ts'
import { fields, isRecord, paged, text } from '../reply.ts'
import { inPool, listingRow } from './listings.ts'
import type { Listing } from './records.ts'
import { accountOf, listed } from './lists.ts'
import { rent, second } from './trades.ts'

export const publicSearch = new Hono()

const centre = { lng: 108.9423, lat: 34.2611 }

/** Where the visitor's phone says it is; the city's centre when it doesn't. */
function placeOf(c: Context) {
  const [lng, lat] = (c.req.header('x-position') ?? '').split(',').map(Number)
  return lng && lat && Math.abs(lat) <= 90 ? { lng, lat } : centre
}

type Place = Pick<Listing, 'lng' | 'lat'>

function kilometres(from: Place, { lng, lat }: Place): number {
  const [x, y] = [Number(from.lng), Number(from.lat)]
  const east = (Number(lng) - x) * Math.cos((y * Math.PI) / 180)
  return Number((Math.hypot(east, Number(lat) - y) * 111.2).toFixed(1))
}

const has = (listing: Listing, wanted: unknown) =>
  isRecord(wanted) &&
  listing.attr.some(({ slug, value }) => slug === wanted.slug && [value].flat().includes(text(wanted.value)))

/** A listing as strangers see it, from where they are. */
export function publicRow(listing: Listing, from: Place) {
  const { id, title, img, area_name, zonule, price, attr } = listingRow(listing)
  return { id, title, img, area_name, zonule, price, attr, distance: kilometres(from, listing) }
}

/** What is on sale, found by everybody. The owner is the broker's secret. */
publicSearch.post('/secondhourse/api', forVisitors, async (c) => {
  const query = await fields(c)
  const keyword = text(query.keyword)
  const attributes: unknown[] = Array.isArray(query.attr) ? query.attr : []
  const found = second.listings.filter(
    (listing) =>
      inPool(listing) &&
      [listing.title, listing.zonule, listing.area_name].some((known) => known.includes(keyword)) &&
      listing.area_name.includes(text(query.area_name)) &&
      (!query.zonule || listing.zonule === query.zonule) &&
      attributes.every((wanted) => has(listing, wanted)),
  )
  const from = placeOf(c)
  return paged(
    found.map((listing) => publicRow(listing, from)),
    query,
  )
})

/** What is on offer in a city, of one broker or one operator if they are named. */
for (const { base, listings } of [second, rent]) {
  publicSearch.get(`${base}/home/online`, forVisitors, (c) => {
    const { first_admin_id, ffp_no, area_name = '', ...page } = c.req.query()
    const found = listings.filter(
      (listing) =>
        inPool(listing) &&
        listing.area_name.includes(area_name) &&
        (!first_admin_id || String(accountOf(listing.holder)?.id) === first_admin_id) &&
        (!ffp_no || listing.ffp_no === ffp_no),
    )
    const from = placeOf(c)
    return listed(found, page, (listing) => publicRow(listing, from))
  })
}
