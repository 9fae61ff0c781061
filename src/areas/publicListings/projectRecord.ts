/** A new-home project, and how its page words what is known of it. */
import { withUnit } from '@/text/numbers'
import type { Fact } from '@/ui/Facts.vue'
import type { HouseBroker } from './houseRecord'

type Group<Key extends string> = Partial<Record<Key, string | number>>
export interface ProjectRecord {
  title: string
  address: string
  village: string
  lat: string
  lng: string
  is_publish: number
  broker?: Partial<HouseBroker>
  attr: { new_tag?: string[] } & Group<
    | 'new_build_status'
    | 'new_price'
    | 'new_amount'
    | 'new_fix'
    | 'new_square'
    | 'new_room'
    | 'new_using'
    | 'new_years'
  >
  /**
   * Any string is a key here, so the compiler doesn't notice a misspelled key in the rows below.
   */
  build: Group<string>
  sale: Group<string>
}

/**
 * The key is looked up in the group that the rows are read with; ratios, dates and names go
 * without a unit.
 */
type Row = readonly [label: string, key: string, unit?: string]
const buildRows: Row[] = [
  ['规划栋数', 'new_block', '栋'],
  ['规划户数', 'new_number', '户'],
  ['占地面积', 'new_floor_square', '㎡'],
  ['建筑面积', 'new_build_square', '㎡'],
  ['容积率', 'new_floor_ratio'],
  ['绿化率', 'new_green_ratio', '%'],
  ['车位情况', 'new_park'],
  ['车位配比', 'new_park_ratio'],
  ['售卖户型', 'new_sale_struct'],
  ['开盘时间', 'new_open_time'],
  ['交房时间', 'new_lead_time'],
]
const saleRows: Row[] = [
  ['开 发 商', 'new_devs'],
  ['预售许可证', 'new_pre'],
  ['发证日期', 'new_cert_date'],
  ['物业公司', 'new_pmc'],
  ['物业费用', 'new_pmc_amount', '元/㎡/月'],
  ['供水类型', 'new_w_sup'],
  ['供电类型', 'new_elec'],
  ['供暖类型', 'new_hpac'],
  ['售楼地址', 'new_office'],
]

/**
 * Gives one fact for each row in the order of the table, also when its value is missing. A
 * new_block of 12 becomes the label 规划栋数 with withUnit(12, '栋'). The default covers an undefined
 * group only; null would throw.
 */
const read = (rows: Row[], group: Group<string> = {}): Fact[] =>
  rows.map(([label, key, unit]) => ({ label, value: withUnit(group[key], unit) }))

export const buildFacts = ({ build }: ProjectRecord) => read(buildRows, build)
export const saleFacts = ({ sale }: ProjectRecord) => read(saleRows, sale)
/**
 * Unlike the two lists above, this one needs attr to be there. Area and rooms share one value: an
 * empty part is dropped before joining, so that the other stands without a stray space.
 */
export const projectFacts = ({ attr, address }: ProjectRecord) => [
  { label: '参考价格', value: withUnit(attr.new_price, '元/㎡') },
  { label: '参考总价', value: withUnit(attr.new_amount, '万/套起') },
  { label: '装修情况', value: attr.new_fix },
  { label: '面积', value: [withUnit(attr.new_square, '㎡'), attr.new_room].filter(Boolean).join(' ') },
  { label: '用途', value: attr.new_using },
  { label: '产权', value: withUnit(attr.new_years, '年') },
  { label: '区域位置', value: address, leads: true },
]
