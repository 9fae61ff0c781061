/** A house to be valued, as its form holds it and as the service takes it. */
export interface ValuationOptions {
  /** Rooms, living rooms and bathrooms. */
  hourse_types: string[][]
  orientation: string[]
  ventilate: string[]
  daylighting: string[]
  position: string[]
  landscape: string[]
  noise: string[]
  facility: string[]
}

export const conditions = [
  { key: 'ventilate', label: '通风情况' },
  { key: 'daylighting', label: '采风情况' },
  { key: 'position', label: '楼栋位置' },
  { key: 'landscape', label: '景观' },
  { key: 'noise', label: '噪音影响' },
  { key: 'facility', label: '厌恶设施' },
] as const
type Condition = (typeof conditions)[number]['key']

/** Of what is chosen from a list the form holds the place; "" is none. */
type Place = number | ''

export interface ValuationForm extends Record<Condition, Place> {
  store_no: string
  /** Names and codes of province, city and district. */
  regionNames: string[]
  regionCodes: string[]
  name: string
  /** The community's id, if it is one that the service knows. */
  price_code: string | number
  area: string
  /** Places in the three lists of the layout. */
  layout: number[]
  orientation: Place
  floor: string
  gift_area: string
  decoration_price: string
  decoration_date: string
}

export const emptyForm = (): ValuationForm => ({
  store_no: '',
  regionNames: ['陕西省', '西安市', '莲湖区'],
  regionCodes: ['610000', '610100', '610104'],
  name: '',
  price_code: '',
  area: '',
  layout: [],
  orientation: '',
  floor: '',
  gift_area: '',
  decoration_price: '',
  decoration_date: '',
  ventilate: '',
  daylighting: '',
  position: '',
  landscape: '',
  noise: '',
  facility: '',
})

const layoutTexts = (layout: number[], { hourse_types }: ValuationOptions) =>
  layout.map((place, column) => hourse_types[column]?.[place] ?? '')

export function toBody(form: ValuationForm, options: ValuationOptions) {
  const { store_no, name, price_code, area, floor, gift_area, decoration_price, decoration_date } = form
  const [province_code, city_code, district_code] = form.regionCodes
  const [provinceName, cityName, areaName] = form.regionNames
  const [room_num = '', hall_num = '', rest_room_num = ''] = form.layout
  const [room_name, hall_name, rest_room_name] = layoutTexts(form.layout, options)
  const { orientation } = form
  const choices = conditions.map(({ key }) => {
    const place = form[key]
    return [key, place === '' ? { key: -1, name: '' } : { key: place, name: options[key][place] }]
  })
  return {
    province_code,
    city_code,
    district_code,
    provinceName,
    cityName,
    areaName,
    room_num,
    hall_num,
    rest_room_num,
    price_code,
    name,
    area,
    floor,
    store_no,
    gift_area,
    decoration_price,
    decoration_date,
    ...(form.layout.length && { room_name, hall_name, rest_room_name }),
    orientation: orientation === '' ? '' : options.orientation[orientation],
    ...(orientation !== '' && { orientation_key: orientation }),
    valuation_json: Object.fromEntries(choices) as Record<Condition, { key: number; name: string }>,
  }
}
