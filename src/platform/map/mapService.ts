/** The web service of AMap. */
import type { Point } from '../location'
import type { MapSource, Place } from './index'

const base = 'https://restapi.amap.com/v3'

/** Empty texts come as empty lists. */
type Text = string | []
interface PlaceReply {
  id: Text
  name: string
  address?: Text
  district?: Text
  location?: Text
  pname?: Text
  cityname?: Text
  adname?: Text
}

interface AddressReply {
  formatted_address: Text
  addressComponent: { city: Text; province: Text }
  pois: PlaceReply[]
}

const text = (value: Text | undefined) => (typeof value === 'string' ? value : '')
const textOf = ({ lng, lat }: Point) => `${lng.toFixed(6)},${lat.toFixed(6)}`

function toPlace({ id, name, address, district, location, pname, cityname, adname }: PlaceReply): Place {
  const [lng, lat] = text(location).split(',').map(Number)
  return {
    id: text(id) || name,
    name,
    district: text(district) || [...new Set([pname, cityname, adname].map(text))].join(''),
    address: text(address),
    point: lng && lat ? { lng, lat } : undefined,
  }
}

export function mapService(key: string): MapSource {
  async function ask<Reply>(path: string, query: Record<string, string | undefined>): Promise<Reply> {
    const given = Object.entries(query).filter((entry): entry is [string, string] => !!entry[1])
    const address = `${base}/${path}?${new URLSearchParams([['key', key], ...given])}`
    const reply = await fetch(address, { signal: AbortSignal.timeout(15_000) })
    const body = (await reply.json()) as Reply & { status: string; info: string }
    if (body.status !== '1') throw new Error(`The map service refused ${path}: ${body.info}`)
    return body
  }

  /** Asked without a point, the service looks around the city that the request comes from. */
  async function home(): Promise<Point | undefined> {
    const { rectangle } = await ask<{ rectangle?: Text }>('ip', {})
    const corners = text(rectangle)
      .split(';')
      .map((corner) => corner.split(',').map(Number))
    const [[west, south] = [], [east, north] = []] = corners
    return west && south && east && north ? { lng: (west + east) / 2, lat: (south + north) / 2 } : undefined
  }

  return {
    async around(near, { word, kind } = {}) {
      const point = near ?? (await home())
      if (!point) return []
      const query = { location: textOf(point), keywords: word, types: kind, radius: '3000', offset: '20' }
      return (await ask<{ pois: PlaceReply[] }>('place/around', query)).pois.map(toPlace)
    },
    async suggest(words, near) {
      const query = { keywords: words, location: near && textOf(near) }
      return (await ask<{ tips: PlaceReply[] }>('assistant/inputtips', query)).tips.map(toPlace)
    },
    async describe(point) {
      const query = { location: textOf(point), extensions: 'all', radius: '1000' }
      const { regeocode } = await ask<{ regeocode: AddressReply }>('geocode/regeo', query)
      const address = text(regeocode.formatted_address)
      const { city, province } = regeocode.addressComponent
      // Cities that are provinces themselves are named as such.
      return { city: text(city) || text(province), address, near: regeocode.pois[0]?.name ?? address }
    },
    picture: (centre, zoom, width, height) =>
      `${base}/staticmap?${new URLSearchParams({
        key,
        zoom: String(zoom),
        location: textOf(centre),
        scale: '2',
        size: `${Math.min(1024, Math.round(width))}*${Math.min(1024, Math.round(height))}`,
      })}`,
  }
}
