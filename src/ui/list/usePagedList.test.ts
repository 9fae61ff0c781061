import { expect, test } from 'vitest'
import type { Response } from '@/service/api'
import { usePagedList, type PageQuery } from './usePagedList'

/** A service whose replies come when the test says so. */
function slowService(options: { asksPastEnd?: boolean } = {}) {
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
  const answer = async (request: number, data: number[], hasMorePages = true, code = '2000000') => {
    const meta = { last_page: 9, total: 99, hasMorePages }
    asked[request]!.answer({ statusCode: 200, header: {}, data: { code, message: '', data, meta } })
    await new Promise((later) => setTimeout(later))
  }
  const pages = () => asked.map(({ query }) => query.page)
  return { list, asked, answer, pages }
}

test('pages stand in order, also when their replies do not come in order', async () => {
  const { list, answer } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  void list.next()
  await answer(2, [5, 6])
  expect(list.items).toEqual([1, 2])
  await answer(1, [3, 4])
  expect(list.items).toEqual([1, 2, 3, 4, 5, 6])
})

test('a late page of the old filter stays out of the new results', async () => {
  const { list, asked, answer, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  list.filters.name = '林'
  void list.reload()
  expect(list.items).toEqual([])
  await answer(1, [3, 4])
  expect(list.items).toEqual([])
  expect(list.loading).toBe(true)
  await answer(2, [7, 8])
  expect(list.items).toEqual([7, 8])
  expect(list.loading).toBe(false)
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

test('after any failure the same page is asked for again and the rows stay', async () => {
  const { list, asked, answer, pages } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  const next = list.next()
  asked[1]!.fail()
  await expect(next).rejects.toThrow('no reply')
  expect([list.failed, list.items]).toEqual([true, [1, 2]])
  void list.next()
  expect(list.failed).toBe(false)
  await answer(2, [], false, '0000000')
  expect([list.items, list.more]).toEqual([[1, 2], false])
  expect(pages()).toEqual([1, 2, 2])
})

test('a failed page takes later ones on the way down with it', async () => {
  const { list, asked, answer, pages } = slowService()
  void list.reload()
  await answer(0, [1])
  const second = list.next()
  void list.next()
  asked[1]!.fail()
  await expect(second).rejects.toThrow()
  await answer(2, [3])
  expect(list.items).toEqual([1])
  void list.next()
  await answer(3, [2])
  expect(list.items).toEqual([1, 2])
  expect(pages()).toEqual([1, 2, 3, 2])
})

test('a row that moved to the next page meanwhile shows once', async () => {
  const { list, answer } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.next()
  await answer(1, [2, 3])
  expect(list.items).toEqual([1, 2, 3])
})

test('a refresh keeps the rows until it is answered, a refused one empties them', async () => {
  const { list, answer } = slowService()
  void list.reload()
  await answer(0, [1, 2])
  void list.reload()
  expect(list.items).toEqual([1, 2])
  await answer(1, [], false, '0000000')
  expect(list.items).toEqual([])
})

test.each([
  { asksPastEnd: false, pages: [1] },
  { asksPastEnd: true, pages: [1, 2] },
])('the end is asked again only where wanted: $asksPastEnd', async ({ asksPastEnd, pages: expected }) => {
  const { list, answer, pages } = slowService({ asksPastEnd })
  void list.reload()
  await answer(0, [1], false)
  void list.next()
  expect(pages()).toEqual(expected)
})

test('the end of a list without rows asks for nothing', async () => {
  const { list, answer, pages } = slowService({ asksPastEnd: true })
  void list.reload()
  await answer(0, [1, 2])
  void list.reload({ visibly: true })
  void list.next()
  expect(pages()).toEqual([1, 1])
  list.clear()
  void list.next()
  expect(pages()).toEqual([1, 1])
})
