/*
 * Turns a small table of three new-home projects into full records and shapes one of them for its
 * page. The builder passed to `records` fills in what the table leaves out: ids, numbers, pictures
 * and dates counted back from today. `projectDetail` then works from such a record alone, reading
 * facts back out of its tags, address and certificate date.
 */
import { recordNo } from './numbers.ts'
import type { Project } from './records.ts'
import { agent, agent2 } from './seed/listings.ts'
import { dayFromNow, records } from '../store.ts'

/** The last figure: how many days ago the sale was opened. */
// prettier-ignore
const rows = [
  ['曲江云境', '雁塔区', '610113', 108.9903, 34.1987, '小高层', '98-143㎡', 236, 21800, '近地铁 精装交付', agent, '曲江大道168号', '西安云境置业有限公司', 221],
  ['沣渭学府', '未央区', '610112', 108.9312, 34.3462, '高层', '89-126㎡', 158, 16500, '配套成熟 现房', agent2, '凤城八路66号', '西安沣渭房地产开发有限公司', 453],
  ['南郊松月', '长安区', '610116', 108.9467, 34.1529, '洋房', '116-168㎡', 268, 19900, '低密度 品牌开发商', '', '神禾一路29号', '陕西松月置业有限公司', 85],
] as const

/**
 * Ids, numbers and pictures follow the row order: the first row gets id 1, number XF20260001 and
 * picture 4. A row put in the middle renumbers those behind it, and breaks whatever names them by
 * id or number.
 */
export const projects = records<Project>(() =>
  rows.map((row, index) => {
    // This takes the first ten columns by position, so a row's order must not change.
    const [build_name, district, county, lng, lat, type, square, amount, price, tags] = row
    // `slice` loses the type of each position, hence the cast; its order has to match the row's
    // last four columns.
    const [holder, address, developer, opened] = row.slice(10) as [string, string, string, number]
    // The certificate is dated 63 days before the opening: 221 days ago for the opening makes 284
    // for the certificate.
    return {
      build_name,
      lng,
      lat,
      holder,
      developer,
      open_time: dayFromNow(-opened),
      cert_date: dayFromNow(-opened - 63),
      id: index + 1,
      hourse_new_no: recordNo('X', 'F', index + 1),
      img: `/static/house/${index + 4}.svg`,
      area_name: `陕西省 西安市 ${district}`,
      area_code: ['610000', '610100', county],
      show_attr: {
        new_build_type: type,
        new_build_square: square,
        new_build_status: '在售',
        new_amount: amount,
        new_price: price,
      },
      tag: tags.split(' '),
      address: `陕西省-西安市-${district}-${address}`,
    }
  }),
)

/** All that is told of a project on its page, in the groups that the page shows. */
export function projectDetail(project: Project) {
  // Two tags decide values here: 精装交付 makes the fitting 精装 instead of 毛坯, and 现房 puts the handover
  // 30 days back instead of 380 ahead. Sizes grow with the id, so project 1 has 13 blocks and 902
  // homes.
  const { id, build_name, address, lng, lat, tag, show_attr, developer, open_time, cert_date } = project
  return {
    id,
    address,
    lng: String(lng),
    lat: String(lat),
    title: build_name,
    village: build_name,
    is_publish: 1,
    attr: {
      new_build_status: show_attr.new_build_status,
      new_tag: tag,
      new_price: show_attr.new_price,
      new_amount: show_attr.new_amount,
      new_fix: tag.includes('精装交付') ? '精装' : '毛坯',
      new_square: show_attr.new_build_square.replace('㎡', ''),
      new_room: '三室至四室',
      new_using: '住宅',
      new_years: 70,
    },
    build: {
      new_block: 12 + id,
      new_floor_square: 42_000 + id * 3600,
      new_floor_ratio: 2.2,
      new_park: '地下车位1260个',
      new_sale_struct: '三室两厅、四室两厅',
      new_lead_time: dayFromNow(tag.includes('现房') ? -30 : 380),
      new_number: 860 + id * 42,
      new_build_square: 118_000 + id * 5200,
      new_green_ratio: 35,
      new_park_ratio: '1:1.2',
      new_open_time: open_time,
    },
    sale: {
      new_devs: developer,
      new_pre: `市房预售字第${cert_date.slice(0, 4)}0${id}18号`,
      new_cert_date: cert_date,
      new_pmc: '西安安居物业服务有限公司',
      new_pmc_amount: 2.8,
      new_w_sup: '民水',
      new_elec: '民电',
      new_hpac: '集中供暖',
      new_office: address.replaceAll('-', '') + '营销中心',
    },
  }
}
