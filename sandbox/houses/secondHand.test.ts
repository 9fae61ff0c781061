/*
 * Runs the public second-hand search over real HTTP against a sandbox started for these tests.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startSandbox } from '../server.ts'

let url = ''
let close: () => Promise<void>
beforeAll(async () => ({ url, close } = await startSandbox()))
// The arrow looks `close` up only when the tests are over; at this point it has not been assigned
// yet.
afterAll(() => close())

async function search(body: object) {
  const response = await fetch(`${url}/secondhourse/api`, { method: 'POST', body: JSON.stringify(body) })
  return (await response.json()) as { data: { id: number; zonule: string }[]; meta: { total: number } }
}

it('searches the public listings by word, within one community, page by page', async () => {
  const all = { type: 1, cbd: '', attr: [], sort_field: '', area_name: '', area_code: '', keyword: '' }
  const pages = await Promise.all([1, 2, 3].map((page) => search({ ...all, page })))
  // Counting different ids shows that the three pages neither repeat nor miss a listing.
  expect(new Set(pages.flatMap(({ data }) => data.map(({ id }) => id))).size).toBe(24)
  const within = await search({ ...all, page: 1, keyword: '精装', zonule: '南门公馆' })
  expect(within.data.map(({ zonule }) => zonule)).toEqual(['南门公馆'])
})
