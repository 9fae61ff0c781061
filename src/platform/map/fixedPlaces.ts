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
/** What people look for around a home, by the map service's numbers for it. */
const landmarks: Record<string, typeof rows> = {
  '150700|150500': [
    ['小寨地铁站', '雁塔区', '2号线;3号线', 108.9426, 34.2245],
    ['科技路地铁站', '雁塔区', '3号线;6号线', 108.9017, 34.2336],
    ['永宁门地铁站', '碑林区', '2号线', 108.9421, 34.2507],
    ['行政中心地铁站', '未央区', '2号线;4号线', 108.9424, 34.3402],
    ['大唐芙蓉园地铁站', '雁塔区', '4号线', 108.9657, 34.2141],
    ['锦业路丈八二路公交站', '雁塔区', '途经多路公交', 108.8862, 34.1951],
    ['西沣路口公交站', '雁塔区', '途经多路公交', 108.8921, 34.1712],
  ],
  '141200': [
    ['高新第一小学', '雁塔区', '高新路中段', 108.8991, 34.2318],
    ['曲江第一小学', '雁塔区', '雁南四路', 108.9722, 34.2069],
    ['碑林区南门小学', '碑林区', '永宁路', 108.9447, 34.2533],
    ['未央区凤城小学', '未央区', '凤城五路', 108.9481, 34.3311],
    ['锦业路学校', '雁塔区', '锦业路', 108.8803, 34.1946],
  ],
  '090000': [
    ['高新医院', '雁塔区', '团结南路16号', 108.8934, 34.2299],
    ['第四医院曲江门诊部', '雁塔区', '曲江池东路', 108.9848, 34.2017],
    ['南门社区卫生服务中心', '碑林区', '永宁路', 108.9402, 34.2499],
    ['凤城医院', '未央区', '凤城三路', 108.9441, 34.3264],
    ['丈八社区卫生服务中心', '雁塔区', '丈八北路', 108.8765, 34.1979],
  ],
  '060000': [
    ['科技路购物中心', '雁塔区', '科技路', 108.9002, 34.2345],
    ['曲江池生活超市', '雁塔区', '曲江池西路', 108.9797, 34.2061],
    ['南稍门百货', '碑林区', '长安北路', 108.9435, 34.2441],
    ['凤城五路菜市场', '未央区', '凤城五路', 108.9495, 34.3335],
    ['锦业便民市场', '雁塔区', '锦业路', 108.8869, 34.1923],
  ],
  '080000': [
    ['曲江池遗址公园', '雁塔区', '曲江池西路', 108.9828, 34.2029],
    ['环城公园', '碑林区', '环城南路', 108.9461, 34.2513],
    ['城市运动公园', '未央区', '凤城八路', 108.9437, 34.3448],
    ['唐城墙遗址公园', '雁塔区', '科技六路', 108.8989, 34.2189],
    ['永阳公园', '雁塔区', '锦业路', 108.8925, 34.1918],
  ],
}
const province = '陕西省'
const city = '西安市'

type FixedPlace = Place & { point: Point }
const toPlaces = (list: typeof rows) =>
  list.map(([name, county, address, lng, lat]): FixedPlace => ({
    id: name,
    name,
    district: province + city + county,
    address,
    point: { lng, lat },
  }))
const places = toPlaces(rows)

const byDistance = (from: Point, known = places) =>
  [...known].sort((one, other) => distance(one.point, from) - distance(other.point, from))

/** The words may be a region, a community or both, run together. */
const means = ({ name, district, address }: Place, words: string) =>
  [name, district, address].some((known) => known.includes(words)) || words.includes(name)

const centre = { lng: 108.9423, lat: 34.2611 }

export const fixedPlaces: MapSource = {
  around(near = centre, { kind = '' } = {}) {
    if (!landmarks[kind]) return Promise.resolve(byDistance(near))
    const close = toPlaces(landmarks[kind]).filter(({ point }) => distance(point, near) < 3)
    return Promise.resolve(byDistance(near, close))
  },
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
