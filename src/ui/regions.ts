/** Provinces, cities and districts of China with their codes, loaded when first asked for. */
import { NetworkError } from '@/service/errors'

export interface Region {
  label: string
  value: string
  children?: Region[]
}

export interface County {
  countyName: string
  countyCode: string
}
export interface City {
  cityName: string
  county: County[]
}
export interface Province {
  provinceName: string
  city: City[]
}

export async function loadAreaList() {
  try {
    return (await import('@vant/area-data')).areaList
  } catch (failure) {
    throw new NetworkError(failure)
  }
}

const once = <T>(load: () => Promise<T>) => {
  let loaded: Promise<T> | undefined
  return () =>
    (loaded ??= load().catch((failure: unknown) => {
      loaded = undefined
      throw failure
    }))
}

function grouped<T>(list: T[], keyOf: (entry: T) => string) {
  const groups = new Map<string, T[]>()
  for (const entry of list) {
    const group = groups.get(keyOf(entry))
    if (group) group.push(entry)
    else groups.set(keyOf(entry), [entry])
  }
  return groups
}

/** The region tree in the form that pickers and forms take. */
export const citydata = once(async (): Promise<Region[]> => {
  const { province_list, city_list, county_list } = await loadAreaList()
  const level = (list: Record<string, string>) =>
    Object.entries(list).map(([value, label]): Region => ({ value, label }))
  // A code begins with the digits of the region it lies in.
  const within = (list: Region[], digits: number) => grouped(list, ({ value }) => value.slice(0, digits))
  const counties = within(level(county_list), 4)
  const cities = within(
    level(city_list).map((city) => ({ ...city, children: counties.get(city.value.slice(0, 4)) ?? [] })),
    2,
  )
  return level(province_list).map((province) => ({
    ...province,
    children: cities.get(province.value.slice(0, 2)) ?? [],
  }))
})

/** The same tree under the names that the area endpoints of the service use. */
export const region_table = once(async (): Promise<Province[]> =>
  (await citydata()).map((province) => ({
    provinceName: province.label,
    city: province.children!.map((city) => ({
      cityName: city.label,
      county: city.children!.map(({ label, value }) => ({ countyName: label, countyCode: value })),
    })),
  })),
)

export interface IndexedCity {
  name: string
  province: string
  code: string
}
export interface CityGroup {
  initial: string
  list: IndexedCity[]
}

/** The first character of each letter in the order of pronunciation. */
const firstOfLetter = Object.entries({
  A: '阿', B: '八', C: '嚓', D: '哒', E: '妸', F: '发', G: '旮', H: '哈', J: '讥', K: '咔', L: '垃', M: '妈',
  N: '拏', O: '噢', P: '妑', Q: '七', R: '呥', S: '仨', T: '它', W: '穵', X: '夕', Y: '丫', Z: '帀',
}) // prettier-ignore
/** Characters that place names read otherwise than the dictionary. */
const readInNames: Record<string, string> = { 长: 'C', 厦: 'X' }
const byPronunciation = new Intl.Collator('zh-CN-u-co-pinyin')

const initialOf = (name: string) =>
  readInNames[name[0]!] ??
  firstOfLetter.findLast(([, first]) => byPronunciation.compare(name, first) >= 0)?.[0] ??
  '#'

/** All cities by their initial letter. */
export const cityGroups = once(async (): Promise<CityGroup[]> => {
  const cities = (await citydata()).flatMap((province) =>
    province
      .children!.flatMap((city) =>
        // Counties without a city above them stand under a collective entry; the cities among them count.
        /^县$|直辖/.test(city.label) ? city.children!.filter(({ label }) => label.endsWith('市')) : city,
      )
      .map((city): IndexedCity => ({ name: city.label, province: province.label, code: city.value })),
  )
  cities.sort((a, b) => byPronunciation.compare(a.name, b.name))
  return [...grouped(cities, ({ name }) => initialOf(name))]
    .map(([initial, list]) => ({ initial, list }))
    .sort((a, b) => (a.initial < b.initial ? -1 : 1))
})
