/*
 * Estimates what a house is worth and keeps each estimate as a record. The form first reads its
 * choices and looks up a community, then posts the answers; measured checks them, appraise works
 * out the price, and the stored record's id is returned. Signed-in callers can list their own
 * records, while a visitor's record can be read by anyone who has its number.
 */
import { Hono } from 'hono'
import { caller, forVisitors, visitor } from '../access.ts'
import { areaOf, communities, type Community } from '../houses/seed/communities.ts'
import { fields, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { add, records } from '../store.ts'

/** What a house may be worth. Whoever asks without an account finds the answer by its number only. */
export const valuation = new Hono()

interface Valuation {
  id: number
  /** '' for a visitor. */
  account_no: string
  name: string
  room_num: number
  hall_num: number
  rest_room_num: number
  area: number
  orientation: string
  /**
   * The price and explanations from appraise as JSON text, so a stored record keeps its result
   * even if prices change later.
   */
  result_json: string
  /**
   * In seconds, not milliseconds.
   */
  create_time: number
}

/**
 * Both ends are included: from 0 to 3 with 厅 gives four labels, 0厅 to 3厅.
 */
const numbered = (from: number, to: number, unit: string) =>
  Array.from({ length: to - from + 1 }, (_, index) => `${from + index}${unit}`)

/**
 * The order carries meaning. Room counts are looked up by position, and the condition lists run
 * from the best answer to worse ones, as appraise takes more off for a higher key. Reordering
 * labels would change prices.
 */
const options = {
  hourse_types: [numbered(1, 6, '室'), numbered(0, 3, '厅'), numbered(0, 4, '卫')],
  orientation: ['南北', '南', '东南', '西南', '东', '西', '北'],
  ventilate: ['通风良好', '通风一般', '不通风'],
  daylighting: ['采光充足', '采光一般', '采光较差'],
  position: ['楼栋中间', '楼栋边户', '临街'],
  landscape: ['公园', '水景', '小区花园', '无景观'],
  noise: ['安静', '轻微', '明显'],
  facility: ['无', '变电站', '垃圾站', '加油站'],
}
const companies = [
  { name: '长安房地产评估有限公司', store_no: 'P1001' },
  { name: '秦岭资产评估事务所', store_no: 'P1002' },
]

valuation.get('/ass/api/config', forVisitors, () => ok([options, companies]))

valuation.post('/ass/api/queryname', forVisitors, async (c) => {
  const query = text((await fields(c)).query)
  // An empty query matches nothing instead of listing every community. Name and street are joined,
  // so either can match.
  const found = communities.filter(({ name, street }) => query && (name + street).includes(query))
  const rows = found.map((community) => {
    const { area_name, area_code } = areaOf(community)
    // Relies on area_name holding province, city and district parted by single spaces, in the same
    // order as the codes.
    const [province_name, city_name, district_name] = area_name.split(' ')
    const [province_code, city_code, district_code] = area_code
    const names = { province_name, city_name, district_name }
    return { id: idOf(community), name: community.name, province_code, city_code, district_code, ...names }
  })
  return ok(rows)
})

/**
 * Numbers start at 1 and follow the order of the list. The form sends one back as price_code, so
 * inserting a community earlier in the list shifts the ids after it.
 */
const idOf = (community: Community) => communities.indexOf(community) + 1

/** Yuan for a square metre where nothing is known of the community. */
const usualPrice = 16_000

/** The form sends the place of the chosen label; a record tells the number that the label names. */
const countAt = (column: number, place: unknown) =>
  text(place) === '' ? 0 : parseInt(options.hourse_types[column]![Number(place)] ?? '0')

/** Each answer that is worse than the first takes a little off. */
const discounts = { ventilate: 0.01, daylighting: 0.02, position: 0.01, landscape: 0.005, noise: 0.02 }

/**
 * An unknown price_code is no error: the usual price is used and the first explanation says so.
 */
function appraise(sent: Fields, area: number) {
  const known = communities.find((one) => String(idOf(one)) === text(sent.price_code))
  const details = isRecord(sent.valuation_json) ? sent.valuation_json : {}
  // An unanswered question gives -1, which is raised to 0 below and so takes nothing off.
  const keyOf = (slug: string) => {
    const choice = details[slug]
    return isRecord(choice) ? Number(choice.key) : -1
  }
  // Facility is the starting value because any choice but the first costs a flat 3%; the others
  // grow with the key. Noise at key 2 and facility at key 1 give 0.03 + 2 × 0.02 = 0.07, shown as
  // 7.0%.
  const off = Object.entries(discounts).reduce(
    (sum, [slug, share]) => sum + Math.max(0, keyOf(slug)) * share,
    keyOf('facility') > 0 ? 0.03 : 0,
  )
  const average = known?.price ?? usualPrice
  // The result is in units of 10,000 yuan. At 16,000 a square metre, 2% off, 100 square metres and
  // a decoration_price of 1: (1,568,000 + 3,000) / 10,000 = 157.1. A missing decoration_price adds
  // nothing.
  const price = (average * (1 - off) * area + (Number(sent.decoration_price) || 0) * 3000) / 10_000
  return {
    price: Number(price.toFixed(2)),
    result: [
      {
        title: '小区均价',
        desc: known
          ? `${known.name}近三个月挂牌均价${average}元/㎡`
          : `未查到该小区成交，按区域均价${average}元/㎡测算`,
      },
      {
        title: '房屋条件',
        desc: off ? `居住条件使估价下调${(off * 100).toFixed(1)}%` : '未发现影响价格的不利因素',
      },
      { title: '流通性', desc: area > 140 ? '大户型，成交周期较长' : '主流户型，容易成交' },
    ],
  }
}

const valuations = records<Valuation>(() => [
  {
    id: 1,
    account_no: 'A10003',
    name: '老城根家属院',
    room_num: 1,
    hall_num: 0,
    rest_room_num: 1,
    area: 18,
    orientation: '南',
    result_json: JSON.stringify({ price: 12.5, result: [{ title: '小区均价', desc: '按区域均价测算' }] }),
    create_time: Math.floor(Date.now() / 1000) - 12 * 24 * 3600,
  },
])

/**
 * Checks the form before anything is computed or stored, and relies on refuse not returning.
 */
function measured(sent: Fields) {
  const area = Number(sent.area)
  if (!text(sent.name)) refuse('4220000', '请输入小区名')
  // Written as a negated range so that NaN, from text that is no number, is refused too.
  if (!(area > 0 && area < 10_000)) refuse('4220000', '请输入正确的建筑面积')
  // Room counts arrive as positions: 2 in the first column picks 3室 and is stored as 3. An empty
  // or unlisted position is stored as 0.
  return {
    name: text(sent.name).slice(0, 30),
    room_num: countAt(0, sent.room_num),
    hall_num: countAt(1, sent.hall_num),
    rest_room_num: countAt(2, sent.rest_room_num),
    area,
    orientation: text(sent.orientation),
    result_json: JSON.stringify(appraise(sent, area)),
    create_time: Math.floor(Date.now() / 1000),
  }
}

// The owner comes from the session, never from the form, since measured returns no account_no.
// Visitors are stored under an empty one.
valuation.post('/ass/api/add', forVisitors, async (c) => {
  const { id } = add(valuations, {
    account_no: visitor(c)?.account_no ?? '',
    ...measured(await fields(c)),
  })
  return ok({ id })
})

// Needs an account, unlike the other routes here, so visitors' records are never listed.
valuation.get('/ass/api/valist', (c) => {
  const { account_no } = caller(c)
  return ok(valuations.filter((known) => known.account_no === account_no).toReversed())
})

valuation.get('/ass/api/:id/detail', forVisitors, (c) => {
  const found = valuations.find(({ id }) => String(id) === c.req.param('id'))
  // A record with an owner opens for that owner alone. Another account's record gets the same
  // refusal as a missing one, so the reply does not tell them apart.
  if (!found || (found.account_no && found.account_no !== visitor(c)?.account_no))
    refuse('4040000', '评估记录不存在')
  return ok(found)
})
