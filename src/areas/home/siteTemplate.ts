import type { SiteRecord } from '@/platform/records'

/** The number of the site's home template: an empty text is 0, but nothing at all is none. */
export function homeTemplate(site: SiteRecord | undefined): 0 | 1 | undefined {
  const number = site?.temp_no ?? undefined
  return number === undefined ? undefined : ([0, 1] as const).find((known) => known === Number(number))
}
