import type { AccountRecord } from '@/platform/records'
import type { Region } from '@/ui/regions'

/** Province, city and districts, however the service writes them: codes come as numbers at times. */
export const codesOf = (area_code: unknown) =>
  String(area_code ?? '')
    .split(',')
    .filter(Boolean)

/** The districts of the city that an account belongs to; none when the city isn't known. */
export function districtsOf(provinces: Region[], [province, city]: string[]): Region[] {
  const cities = provinces.find(({ value }) => value === province)?.children
  return cities?.find(({ value }) => value === city)?.children ?? []
}

/** The same area with other districts, in the order in which they were chosen. */
export function toArea(
  { area_code, area_name = '' }: Partial<AccountRecord>,
  districts: Region[],
  chosen: string[],
): Pick<AccountRecord, 'area_code' | 'area_name'> {
  const picked = chosen.flatMap((code) => districts.find(({ value }) => value === code) ?? [])
  return {
    area_code: [...codesOf(area_code).slice(0, 2), ...picked.map(({ value }) => value)],
    area_name: [...area_name.split(' ').slice(0, 2), ...picked.map(({ label }) => label)].join(' '),
  }
}
