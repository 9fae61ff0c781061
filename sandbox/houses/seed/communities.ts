/** Where the seeded houses stand. Positions are in GCJ-02. */
export interface Community {
  name: string
  district: string
  county: string
  street: string
  lng: number
  lat: number
  /** Yuan for a square metre, to buy and for a month's rent. */
  price: number
  rent: number
}

const rows: [string, string, string, string, number, number, number, number][] = [
  ['锦业华庭', '雁塔区', '610113', '锦业路88号', 108.8841, 34.1932, 18600, 34],
  ['紫薇田园里', '雁塔区', '610113', '西沣路46号', 108.8937, 34.1689, 16200, 29],
  ['曲江池畔', '雁塔区', '610113', '曲江池西路12号', 108.9815, 34.2046, 24800, 42],
  ['凤城一品', '未央区', '610112', '凤城五路36号', 108.9466, 34.3329, 14300, 30],
  ['南门公馆', '碑林区', '610103', '永宁路9号', 108.9423, 34.2518, 19500, 45],
  ['科技路壹号', '雁塔区', '610113', '科技路201号', 108.8957, 34.2341, 22100, 40],
]

export const communities: Community[] = rows.map(
  ([name, district, county, street, lng, lat, price, rent]) => ({
    name,
    district,
    county,
    street,
    lng,
    lat,
    price,
    rent,
  }),
)

export const areaOf = ({ district, county }: Community) => ({
  area_name: `陕西省 西安市 ${district}`,
  area_code: ['610000', '610100', county],
})
