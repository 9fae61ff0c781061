/** A few real quarters of one city, for a machine without a key of the map service. */
import type { Point } from '../location'
import type { MapSource, Place } from './index'
import { distance } from './projection'

const rows: [name: string, county: string, street: string, lng: number, lat: number][] = [
  ['锦业华庭', '雁塔区', '锦业路88号', 108.8841, 34.1932],
  ['紫薇田园里', '雁塔区', '西沣路46号', 108.8937, 34.1689],
  ['曲江池畔', '雁塔区', '曲江池西路12号', 108.9815, 34.2046],
  ['科技路壹号', '雁塔区', '科技路201号', 108.8957, 34.2341],
  ['小寨天域', '雁塔区', '长安中路31号', 108.9469, 34.2236],
  ['南门公馆', '碑林区', '永宁路9号', 108.9423, 34.2518],
  ['文艺路花园', '碑林区', '文艺南路58号', 108.9536, 34.2431],
  ['凤城一品', '未央区', '凤城五路36号', 108.9466, 34.3329],
  ['大明宫苑', '未央区', '太华北路120号', 108.9702, 34.3014],
  ['解放路新居', '新城区', '解放路77号', 108.9621, 34.2705],
  ['桃园雅筑', '莲湖区', '桃园南路15号', 108.9095, 34.2563],
  ['浐灞半岛湾', '灞桥区', '浐灞大道8号', 109.0318, 34.3187],
  ['航天新城', '长安区', '航天中路199号', 108.9782, 34.1467],
]
const province = '陕西省'
const city = '西安市'

const places = rows.map(([name, county, address, lng, lat]): Place & { point: Point } => ({
  id: name,
  name,
  district: province + city + county,
  address,
  point: { lng, lat },
}))

const byDistance = (from: Point) =>
  places.toSorted((one, other) => distance(one.point, from) - distance(other.point, from))

/** The words may be a region, a community or both, run together. */
const means = ({ name, district, address }: Place, words: string) =>
  [name, district, address].some((known) => known.includes(words)) || words.includes(name)

const centre = { lng: 108.9423, lat: 34.2611 }

export const fixedPlaces: MapSource = {
  around: (near) => Promise.resolve(byDistance(near ?? centre)),
  suggest: (words, near) =>
    Promise.resolve(byDistance(near ?? centre).filter((place) => means(place, words.trim()))),
  describe(point) {
    const nearest = byDistance(point)[0]!
    const isNear = distance(nearest.point, point) < 2
    return Promise.resolve({
      city,
      near: isNear ? nearest.name : '地图选点',
      address: isNear ? nearest.address : `东经${point.lng.toFixed(4)}，北纬${point.lat.toFixed(4)}`,
    })
  },
}
