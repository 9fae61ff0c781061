import { expect, test } from 'vitest'
import type { Response } from '@/service/api'
import { usePagedList, type PageQuery } from './usePagedList'

/** A service whose replies come when the test says so. */
function slowService(options: { asksPastEnd?: boolean; perPage?: number } = {}) {
  const asked: {
    query: PageQuery & { name: string }
    answer: (reply: Response) => void
    fail: () => void
  }[] = []
  const list = usePagedList(
    (query: PageQuery & { name: string }) =>
      new Promise<Response>((answer, reject) =>
        asked.push({ query, answer, fail: () => reject(new Error('no reply')) }),
      ),
    { filters: { name: '' }, toItem: Number, keyOf: (item) => item, ...options },
  )
  const reply = async (request: number, body: object) => {
    const data = { code: '2000000', message: '', data: null, ...body }
    asked[request]!.answer({ statusCode: 200, header: {}, data })
    await new Promise((later) => setTimeout(later))
  }
  const answer = (request: number, data: number[], hasMorePages = true) =>
    reply(request, { data, meta: { last_page: 9, total: 99, hasMorePages } })
  const none = (request: number) => reply(request, { code: '0000000' })
  const pages = () => asked.map(({ query }) => query.page)
  return { list, asked, reply, answer, none, pages }
}

test('one page is asked for at a time, and a row that has moved to it meanwhile shows once', async () => {
  const { list, answer, pages } = slowService()
  void list.reload()
  void list.next()
  await answer(0, [1, 2])
  void list.next()
  void list.next()
  await answer(1, [2, 3])
  expect(list.items).toEqual([1, 2, 3])
  expect(pages()).toEqual([1, 2])
})

test('a late page of the old filter stays out of the new results', async () => {
  const { list, asked, answer, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  list.filters.name = '林'
  void list.reload()
  await answer(1, [3, 4])
  expect([list.items, list.loading]).toEqual([[], true])
  await answer(2, [7, 8])
  expect([list.items, list.loading]).toEqual([[7, 8], false])
  void list.next()
  expect(pages()).toEqual([1, 2, 1, 2])
  expect(asked[3]!.query.name).toBe('林')
})

test('filters changed without a search: the end of the list starts over instead of mixing two questions', async () => {
  const { list, asked, answer } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  list.filters.name = '林'
  void list.next()
  expect(asked[1]!.query).toMatchObject({ page: 1, name: '林' })
})

test('after a failure the same page is asked for again, and "none" there ends the list', async () => {
  const { list, asked, answer, none, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  const next = list.next()
  asked[1]!.fail()
  await expect(next).rejects.toThrow('no reply')
  expect([list.failed, list.items]).toEqual([true, [1, 2]])
  void list.next()
  await none(2)
  expect([list.failed, list.more, list.items]).toEqual([false, false, [1, 2]])
  expect(pages()).toEqual([1, 2, 2])
})

test('a refresh asks for all pages shown and swaps them in at once; the next page waits for it', async () => {
  const { list, answer, none, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  await answer(1, [3, 4])
  void list.refresh()
  void list.next()
  await answer(3, [4, 5])
  expect([list.items, list.loading]).toEqual([[1, 2, 3, 4], false])
  await answer(2, [2, 3])
  expect(list.items).toEqual([2, 3, 4, 5])
  expect(pages()).toEqual([1, 2, 1, 2, 3])
  await answer(4, [6])
  void list.refresh()
  await Promise.all([answer(5, [5]), none(6), none(7)])
  expect(list.items).toEqual([5])
})

test('a refresh after the filters have changed starts over', async () => {
  const { list, asked, answer, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  await answer(1, [3, 4])
  list.filters.name = '林'
  void list.refresh()
  expect([list.items, pages(), asked[2]!.query.name]).toEqual([[], [1, 2, 1], '林'])
})

test.each([
  ['data with meta.hasMorePages', { data: [1, 2], meta: { hasMorePages: true } }, true],
  ['data with meta.last_page', { data: [1, 2], meta: { last_page: 1, total: 2 } }, false],
  ['data with ext.last_page', { data: [1, 2], ext: { last_page: 2 } }, true],
  ['data with a total', { data: [1, 2], meta: { total: 3 } }, true],
  ['all in data', { data: { data: [1, 2], meta: { hasMorePages: true } } }, true],
  ['all in ext', { ext: { data: [1, 2], total: 2 } }, false],
])('reads rows and end from %s', async (_, body, more) => {
  const { list, reply } = slowService({ perPage: 2 })
  void list.reload()
  await reply(0, body)
  expect([list.items, list.more]).toEqual([[1, 2], more])
})

test.each([
  { asksPastEnd: false, pages: [1] },
  { asksPastEnd: true, pages: [1, 2] },
])('the end is asked again only where wanted: $asksPastEnd', async ({ asksPastEnd, pages: expected }) => {
  const { list, answer, pages } = slowService({ asksPastEnd })
  void list.next()
  void list.reload()
  await answer(0, [1], false)
  void list.next()
  expect(pages()).toEqual(expected)
})

test('a list that stands is loaded again only when it is asked something else', async () => {
  const { list, answer, pages } = slowService()
  void list.ensure()
  await answer(0, [1])
  void list.ensure()
  expect(pages()).toEqual([1])
  list.filters.name = '林'
  void list.ensure()
  expect(pages()).toEqual([1, 1])
})
