/*
 * Builds the starting stock of listings for the two trades that have any, by crossing every
 * community with four layouts and then adding a few special cases. Each listing comes from its
 * place in one list of states: the index picks the community, the layout, the tags, the pictures
 * and the owner, so the result is the same on each run apart from the dates. The `terms` table
 * holds what differs between sale and rent, and the state is laid over the defaults last.
 */
import type { Attribute, Listing } from '../records.ts'
import { recordNo } from '../numbers.ts'
import type { TradeId } from '../trades.ts'
import { dayFromNow } from '../../store.ts'
import { areaOf, communities, type Community } from './communities.ts'

const layouts = [
  ['二室', 82, '南'],
  ['三室', 118, '南北'],
  ['四室', 146, '东南'],
  ['一室', 54, '东'],
] as const

const owners = '王建国 李秀英 张伟 刘洋 陈静 杨磊 赵敏 黄海涛 周婷 吴强 徐丽 孙浩'.split(' ')

export const agent = 'A10003'
export const director = 'A10012'
export const agent2 = 'A10011'

/** Records came in over the last ten weeks, the latest yesterday. */
export const entryDay = (n: number) => dayFromNow(-1 - 8 * (8 - (n % 9)) - Math.round(0.4 * (17 - (n % 18))))

/**
 * The slugs keep the order in which the object names them, and a value that is undefined still
 * gets its entry.
 */
const list = (values: Record<string, unknown>): Attribute[] =>
  Object.entries(values).map(([slug, value]) => ({ slug, value }))

/** What the two trades with listings tell differently. */
const terms = {
  second: {
    tags: ['近地铁 满五唯一', '精装修 带车位', '学区房 近地铁', '随时看房 急售'],
    // Sale amounts are counted in units of ten thousand. 118 square metres at a price of 50,000
    // with n = 1 give 118 * 50,150 / 10,000 = 591.77, rounded to 592.
    amount: (square: number, { price }: Community, n: number) =>
      Math.round((square * (price + n * 150)) / 10_000),
    // Five of the same units, so 592 becomes 587; for rent the step is 200 in plain money.
    lower: (amount: number) => amount - 5,
    cycle_date: '三个月内',
    more: {},
    ec: {
      h_level: 'A类',
      is_leak: '否',
      is_haunted: '否',
      fop: 0,
      ecy: '70',
      ecp: '商品房',
      sit: '满五唯一',
      pd: '2018-06-12',
      ec: '有房产证',
      school: '有学区名额',
      see_style: '提前预约',
      build: '钢混',
    },
    album: [1, 1, 2, 7],
  },
  rent: {
    tags: ['近地铁 拎包入住', '精装修 带车位', '学区房 近地铁', '随时看房 拎包入住'],
    // Rounds to whole hundreds: 82 square metres at a rent of 60 with n = 0 give 4,920, which
    // becomes 4,900.
    amount: (square: number, { rent }: Community, n: number) => Math.round((square * (rent + n)) / 100) * 100,
    lower: (amount: number) => amount - 200,
    cycle_date: '一个月内',
    more: { rent_type: { id: 1, name: '整租' }, using: '普通住宅' },
    ec: { school: '无学区', elec: '民水', w_sup: '民电', hpac: '集中供暖' },
    album: [1, 1, 1],
  },
}

/**
 * Takes the last label whose lower bound is reached, so the labels must be in ascending order. A
 * bound belongs to its own label: 110 gives 110-140m², 109 gives 90-110m².
 */
const bucket = (labels: [number, string][], value: number) => labels.findLast(([from]) => value >= from)?.[1]
const squares: [number, string][] = [
  [0, '50m²以下'],
  [50, '50-70m²'],
  [70, '70-90m²'],
  [90, '90-110m²'],
  [110, '110-140m²'],
  [140, '140-200m²'],
]

/**
 * Whatever a state leaves out keeps the default from `seedListings`. That is why the leads below
 * have an empty holder and creator, and why only the `onSale` ones are published.
 */
type State = Partial<Listing>
const onSale: State = { status: 3, is_publish: 1 }
/** After those on sale: one of every stage, and leads that nobody has claimed yet. */
const others: State[] = [
  { holder: agent, creator: agent, status: 1 },
  { holder: agent, creator: agent, status: 2 },
  { holder: agent, creator: agent2, status: 3 },
  { holder: agent2, creator: agent2, status: 4 },
  { holder: director, creator: director, status: 1 },
  { holder: director, creator: director, status: 3, withdrawn: true },
  { lead: 'area', channel: 3 },
  { lead: 'area', channel: 4 },
  { lead: 'area', channel: 3 },
  { lead: 'store', channel: 3 },
  { lead: 'store', channel: 5 },
]
/**
 * The four layouts of a community go once round this list, so `agent2`, named twice, holds two of
 * them.
 */
const holders = [agent, agent2, agent2, director]

export function seedListings(trade: TradeId, letter: string): Listing[] {
  if (trade === 'new') return []
  const term = terms[trade]
  // The order matters: communities outside and layouts inside, four to a community, is what the
  // index arithmetic below relies on.
  const states = [
    ...communities.flatMap((_, i) =>
      layouts.map((_, n) => ({ ...onSale, holder: holders[(i + n) % 4], creator: holders[(i + n) % 4] })),
    ),
    ...others,
  ]
  return states.map((state, index) => {
    // Index 6 gives i = 1 and n = 2, the second community with the third layout. The extra states
    // run past the last community and start again at the first.
    const [i, n] = [Math.floor(index / 4) % communities.length, index % 4]
    const [community, [struct, size, toward]] = [communities[i]!, layouts[n]!]
    // Neither a broker's houses nor those with as many rooms are all alike.
    const tags = term.tags[(n + 2 * i + (i >> 1)) % 4]!.split(' ')
    // Up to id 243 the number 1000 + id * 37 has four digits, which keeps the phone number below
    // at eleven.
    const id = index + 1
    const square = size + i
    const amount = term.amount(square, community, n)
    const { area_name, area_code } = areaOf(community)
    // Eight pictures, used in turn: 7 gives 8.svg and 8 gives 1.svg again. The album starts one
    // picture after the cover.
    const picture = (at: number) => `/static/house/${(at % 8) + 1}.svg`
    return {
      id,
      hourse_no: recordNo(letter, 'F', id),
      title: `${community.name} ${struct}${toward}向 ${tags.join('，')}`,
      channel_style: state.lead ? 2 : 1,
      channel: 1,
      area_name,
      area_code,
      zonule: community.name,
      address: area_name.replaceAll(' ', '') + community.street,
      lng: community.lng,
      lat: community.lat,
      img: picture(index + 2 * i),
      imgs: term.album.map((type, at) => ({ type, url: picture(index + 2 * i + at + 1) })),
      attr: list({
        range_square: bucket(squares, square),
        amount,
        year: 2012 + i,
        square,
        floor_number: { Building: String(i + 1), unit: '1', room: `${n + 6}02` },
        floor: { first: `第${n + 6}层`, second: '共26层' },
        toward,
        fix: '精装',
        struct,
        type: '住宅',
        lift: '有',
        cycle_date: term.cycle_date,
        tag: tags,
        situation: '空置',
        ...term.more,
      }),
      follow: list({
        lower_amount: term.lower(amount),
        profit: { point: ['5', '2'], regular: [null, null] },
      }),
      ec: list({ hold: { first: '2梯', second: '共4户' }, ...term.ec }),
      name: owners[index % owners.length]!,
      mobile: `1390291${String(1000 + id * 37)}`,
      idcard: '',
      remark: '',
      is_light: 1,
      light_remark: '小区环境安静，物业负责，出门就是地铁口。',
      is_mean: 0,
      mean_remark: '',
      is_broker_help: 1,
      cbd_code: [],
      create_time: `${entryDay(index)} 1${index % 9}:20:00`,
      ffp_no: 'F1',
      store_no: 'S1',
      holder: '',
      creator: '',
      assigner: '',
      status: 3,
      is_publish: 0,
      withdrawn: false,
      ...state,
    }
  })
}
