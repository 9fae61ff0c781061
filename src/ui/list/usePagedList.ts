/**
 * The list engine: loads a list page by page, starts over, goes on after a failure and brings up to date what
 * is shown. One load is under way at a time; when a new one takes its place, its reply is dropped.
 */
import { computed, reactive, shallowReactive } from 'vue'
import { reasonOf } from '@/shell/firstLoad'
import { newest } from '@/shell/newest'
import { NetworkError, type Response } from '@/service/api'
import { dataOf } from '@/service/succeeded'

export interface PageQuery {
  page: number
  per_page: number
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

interface Paging {
  total?: number | null
  last_page?: number | null
  hasMorePages?: boolean | null
}
type Whole = (Paging & { data?: unknown; meta?: Paging | null }) | null

/** Some lists come in `data` with `meta` beside it, others as a whole in `data` or in `ext`. */
export function rowsIn(reply: Response): unknown[] {
  const data = dataOf(reply, null)
  return [data, (data as Whole)?.data, (reply.data.ext as Whole)?.data].find(Array.isArray) ?? []
}

/** How many pages are asked for at once when the list is refreshed: the user's next step needs a line, too. */
const atOnce = 4

export function usePagedList<Item, Filters extends object>(
  /** `standing` is what the service has said of the list so far. */
  fetchPage: (
    query: Filters & PageQuery,
    standing: { total: number; hasMorePages: boolean },
  ) => Promise<Response>,
  { toItem, keyOf, perPage = 10, asksPastEnd = false, ...options }: Options<Item, Filters>,
) {
  const filters = reactive(options.filters) as Filters
  const state = shallowReactive({
    pages: [] as (readonly [string | number, Item])[][],
    total: 0,
    more: false,
    loading: false,
    failed: false,
    reason: '',
    /** The filters as they were when the list was started; empty before. */
    asked: '',
  })
  const begin = newest()
  let refreshing: Promise<void> | undefined

  const question = () => JSON.stringify(filters)
  const items = computed(() => [...new Map(state.pages.flat()).values()])

  /** Nothing when the service has no such page. */
  async function ask(page: number) {
    const standing = { total: state.total, hasMorePages: state.more }
    const reply = await fetchPage({ ...filters, page, per_page: perPage }, standing)
    const { code, data, meta, ext } = reply.data
    if (code === '0000000') return undefined
    const { total, last_page, hasMorePages } = { ...(ext as Whole), ...(data as Whole)?.meta, ...meta }
    const more = hasMorePages ?? page < (last_page ?? (total ?? 0) / perPage)
    // A row that can't be told from the others is none: better no list than one that can't be drawn.
    const items = rowsIn(reply).map((row) => {
      const item = toItem(row)
      return [keyOf(item), item] as const
    })
    return { items, total: total ?? 0, more }
  }

  async function load(first: number, last: number, quietly = false) {
    const isNewest = begin()
    Object.assign(state, { loading: !quietly, failed: false })
    try {
      const fresh: Awaited<ReturnType<typeof ask>>[] = []
      for (let page = first; page <= last && isNewest(); page += atOnce) {
        const length = Math.min(atOnce, last - page + 1)
        fresh.push(...(await Promise.all(Array.from({ length }, (_, index) => ask(page + index)))))
      }
      if (!isNewest()) return
      const end = fresh.findIndex((page) => !page)
      const there = fresh.slice(0, end < 0 ? undefined : end).map((page) => page!)
      state.pages = [...state.pages.slice(0, first - 1), ...there.map((page) => page.items)]
      state.total = fresh.at(-1)?.total ?? 0
      state.more = fresh.at(-1)?.more ?? false
    } catch (failure) {
      if (!isNewest()) return
      state.failed = !quietly
      state.reason = reasonOf(failure)
      // The list says so where its rows would stand.
      if (state.failed && failure instanceof NetworkError) failure.isTold = true
      throw failure
    } finally {
      if (isNewest()) state.loading = false
    }
  }

  /** Empties the list; it stays so until it is loaded again. */
  function clear() {
    begin()
    refreshing = undefined
    Object.assign(state, { pages: [], total: 0, more: false, loading: false, failed: false, asked: '' })
  }

  /** Starts over with the filters as they stand. */
  function reload() {
    clear()
    state.asked = question()
    return load(1, 1)
  }

  /** Loads the list unless it stands there already, as for a tab that comes to the front. */
  async function ensure() {
    if (state.asked !== question()) await reload()
  }

  /** Asks again for all pages shown. The rows stay until the new ones take their place, all at once. */
  async function refresh() {
    const empty = !state.pages.length
    if (state.asked !== question() || (empty && state.failed)) return reload()
    if (empty && state.loading) return
    const shown = state.pages.findLastIndex((page) => page.length) + 1
    const mine = (refreshing = load(1, Math.max(1, shown + Number(state.loading)), true))
    try {
      await mine
    } finally {
      if (refreshing === mine) refreshing = undefined
    }
  }

  /** The next page. Filters that have changed since the first one ask another question: that starts over. */
  async function next() {
    // A list that was never loaded is all end: nobody has scrolled there.
    if (!state.asked || state.loading) return
    // Its failure is told where it was started.
    if (refreshing) await refreshing.catch(() => {})
    if (state.asked !== question()) return reload()
    if (state.loading || !(state.more || state.failed || asksPastEnd)) return
    await load(state.pages.length + 1, state.pages.length + 1)
  }

  return {
    filters,
    keyOf,
    clear,
    reload,
    ensure,
    refresh,
    next,
    get items() {
      return items.value
    },
    get total() {
      return state.total
    },
    get more() {
      return state.more
    },
    /** Also before the first load: whoever shows the list is about to ask for it. */
    get loading() {
      return state.loading || !state.asked
    },
    get failed() {
      return state.failed
    },
    get reason() {
      return state.reason
    },
  }
}

export type PagedList<Item, Filters extends object = object> = ReturnType<typeof usePagedList<Item, Filters>>

/** What is needed to show a list. */
export type ShownList<Item> = Pick<
  PagedList<Item>,
  'items' | 'keyOf' | 'loading' | 'failed' | 'reason' | 'more' | 'next'
>

/** A list that is there as a whole and grows no further. */
export const fixedList = <Item>(items: Item[], keyOf: (item: Item) => string | number): ShownList<Item> => ({
  items,
  keyOf,
  loading: false,
  failed: false,
  reason: '',
  more: false,
  next: () => Promise.resolve(),
})
