/*
 * Checks paging and filtering of the public second-hand search against the seeded listings.
 */
import { expect, it } from 'vitest'
import { useSandbox } from '../testClient.ts'

const { call } = useSandbox()
const search = (body: object) => call<{ id: number; zonule: string }[]>('POST', '/secondhourse/api', body)

it('searches the public listings by word, within one community, page by page', async () => {
  const all = { type: 1, cbd: '', attr: [], sort_field: '', area_name: '', area_code: '', keyword: '' }
  const pages = await Promise.all([1, 2, 3].map((page) => search({ ...all, page })))
  // The set drops repeated ids, so a listing shown on two pages, or left out of all three, brings
  // the count below 24.
  expect(new Set(pages.flatMap(({ data }) => data.map(({ id }) => id))).size).toBe(24)
  const within = await search({ ...all, page: 1, keyword: '精装', zonule: '南门公馆' })
  expect(within.data.map(({ zonule }) => zonule)).toEqual(['南门公馆'])
})
