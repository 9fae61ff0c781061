import { recordNo } from './numbers.ts'
import type { Project } from './records.ts'
import { records } from '../store.ts'

export const projects = records<Project>(() =>
  (
    [
      [
        '曲江云境',
        '雁塔区',
        '610113',
        108.9903,
        34.1987,
        '小高层',
        '98-143㎡',
        236,
        21800,
        '近地铁 精装交付',
      ],
      ['沣渭学府', '未央区', '610112', 108.9312, 34.3462, '高层', '89-126㎡', 158, 16500, '配套成熟 现房'],
      [
        '南郊松月',
        '长安区',
        '610116',
        108.9467,
        34.1529,
        '洋房',
        '116-168㎡',
        268,
        19900,
        '低密度 品牌开发商',
      ],
    ] as const
  ).map(([build_name, district, county, lng, lat, type, square, amount, price, tags], index) => ({
    id: index + 1,
    hourse_new_no: recordNo('X', 'F', index + 1),
    build_name,
    img: `/static/house/${index + 4}.svg`,
    area_name: `陕西省 西安市 ${district}`,
    area_code: ['610000', '610100', county],
    lng,
    lat,
    show_attr: {
      new_build_type: type,
      new_build_square: square,
      new_build_status: '在售',
      new_amount: amount,
      new_price: price,
    },
    tag: tags.split(' '),
  })),
)
