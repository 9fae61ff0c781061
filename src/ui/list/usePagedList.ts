/**
 * The list engine: loads a list page by page, starts over, and goes on after a failure. Replies to an earlier
 * start are dropped, and rows stand in the order of their pages, whatever order these arrive in.
 */
import { computed, reactive, shallowReactive } from 'vue'
import type { Response } from '@/service/api'

/** What the query says of the list itself, beside the filters. */
export interface PageQuery {
  page: number
  per_page: number
  total: number
  hasMorePages: boolean
  loading: true
}

interface Options<Item, Filters> {
  /** The filters at the start. They go with every request and may be bound to inputs. */
  filters: Filters
  toItem: (row: unknown) => Item
  /** Tells an item from the others: rows that move to the next page while the user scrolls come twice. */
  keyOf: (item: Item) => string | number
  perPage?: number
  /** Asks for a further page also after the service has said that there is none. */
  asksPastEnd?: boolean
}

interface Start<Item> {
  filters: string
  pages: (Item[] | undefined)[]
}

export function usePagedList<Item, Filters extends object>(
  fetchPage: (query: Filters & PageQuery) => Promise<Response>,
  { toItem, keyOf, perPage = 10, asksPastEnd = false, ...options }: Options<Item, Filters>,
) {
  const filters = reactive(options.filters) as Filters
  const state = shallowReactive({
    pages: [] as Item[][],
    /** The page last asked for. */
    page: 0,
    total: 0,
    more: false,
    waiting: 0,
    /** The page whose request failed, until it is asked for again. */
    failed: 0,
  })
  let start: Start<Item> = { filters: '', pages: [] }

  const items = computed(() => [...new Map(state.pages.flat().map((item) => [keyOf(item), item])).values()])

  async function load(page: number) {
    const mine = start
    const query = {
      ...filters,
      page,
      per_page: perPage,
      total: state.total,
      hasMorePages: state.more,
      loading: true as const,
    }
    Object.assign(state, { page, failed: 0, waiting: state.waiting + 1 })
    const outdated = () => mine !== start || page > state.page
    try {
      const { code, data, meta } = (await fetchPage(query)).data
      if (outdated()) return
      if (code !== '2000000') return stepBack(page, page === 1)
      mine.pages[page - 1] = ((data as unknown[] | null) ?? []).map(toItem)
      showPages(mine)
      state.total = meta?.total ?? 0
      if (page === state.page) state.more = meta?.hasMorePages ?? page < (meta?.last_page ?? 1)
    } catch (failure) {
      if (outdated()) return
      stepBack(page, false)
      state.failed = page
      throw failure
    } finally {
      if (mine === start) state.waiting--
    }
  }

  function showPages({ pages }: Start<Item>) {
    const gap = pages.findIndex((page) => !page)
    if (pages[0]) state.pages = pages.slice(0, gap < 0 ? undefined : gap) as Item[][]
  }

  function stepBack(page: number, clear: boolean) {
    start.pages.length = Math.min(start.pages.length, page - 1)
    if (clear) state.pages = []
    Object.assign(state, { page: page - 1, total: 0, more: false })
  }

  /**
   * Starts over with the filters as they stand. Rows that answer the same question stay until the reply comes,
   * unless the user is to see the list load.
   */
  function reload({ visibly = false } = {}) {
    const asked = JSON.stringify(filters)
    if (visibly || asked !== start.filters) state.pages = []
    start = { filters: asked, pages: [] }
    state.waiting = 0
    return load(1)
  }

  /** Empties the list; it stays so until it is loaded again. */
  function clear() {
    start = { filters: '', pages: [] }
    Object.assign(state, { pages: [], page: 0, total: 0, more: false, waiting: 0, failed: 0 })
  }

  return {
    filters,
    keyOf,
    clear,
    get items() {
      return items.value
    },
    get total() {
      return state.total
    },
    get more() {
      return state.more
    },
    get loading() {
      return state.waiting > 0
    },
    get failed() {
      return state.failed > 0
    },
    reload,
    /** The next page. Filters that have changed since the first one ask another question: that starts over. */
    async next() {
      // A list that is empty, or has just been emptied, is all end: nobody has scrolled there.
      if (!start.filters || (state.waiting && !state.pages.length)) return
      if (JSON.stringify(filters) !== start.filters) return reload()
      if (state.more || asksPastEnd || state.failed) await load(state.page + 1)
    },
  }
}

export type PagedList<Item, Filters extends object = object> = ReturnType<typeof usePagedList<Item, Filters>>
