/** What the home's templates ask the service for. Each part fills when its reply arrives. */
import { shallowReactive } from 'vue'
import { storage } from '@/platform/storage'
import { Aapi, Aapi_s } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { dataOf, extOf } from '@/service/succeeded'
import { getlogininfo } from '@/session/loginInfo'
import { tenantQuery, type ProductCategory, type ProductItem } from '@/ui/product/products'
import type { Notice, Poster, SiteFigures } from './homeRecords'

/** The last answers by part and account: the home is made anew each time, and must not fill up before the eyes. */
const known = new Map<string, unknown>()

export interface Part<T> {
  /** The last answer, or the start value until there is one. */
  shown: T
  state: 'loading' | 'ready' | 'failed'
  /** Another try. */
  load: () => void
}

/** The answer has come, and there is nothing in it. */
export const isEmpty = ({ state, shown }: Part<unknown[]>) => state === 'ready' && !shown.length

function filledBy<T>(name: string, start: T, ask: () => Promise<T | null | undefined>) {
  const key = JSON.stringify([name, storage.login_info_s?.account_no, tenantQuery()])
  const part = shallowReactive<Part<T>>({ shown: (known.get(key) as T) ?? start, state: 'loading', load })

  async function fill() {
    try {
      const answer = await ask()
      if (answer) known.set(key, (part.shown = answer))
      part.state = 'ready'
    } catch (failure) {
      part.state = 'failed'
      throw failure
    }
  }
  function load() {
    part.state = 'loading'
    inBackground(fill())
  }
  load()
  return part
}

const posterQuery = {
  type: '',
  category: 1,
  source_type_id: '',
  sort_type: 'time_desc',
  title: '',
  total: 0,
  page: 1,
  per_page: 10,
  hasMorePages: false,
}

export const useCategories = (query: object | undefined = tenantQuery()) =>
  filledBy<ProductCategory[]>(`categories ${JSON.stringify(query)}`, [], async () =>
    extOf(await Aapi.get_index_category(query), []),
  )

export const useHotProducts = () =>
  filledBy<ProductItem[]>('products', [], async () => extOf(await Aapi.get_index_product(tenantQuery()), []))

export const usePosters = () =>
  filledBy<Poster[]>('posters', [], async () =>
    getlogininfo().is_login ? dataOf(await Aapi_s.source_list(posterQuery), []) : undefined,
  )

export const useNotices = () =>
  filledBy<Notice[]>('notices', [], async () => dataOf(await Aapi.get_roll(), []))

export const useSiteFigures = () =>
  filledBy<SiteFigures>('figures', {}, async () => dataOf(await Aapi.get_subdata({ temp: 1 }), {}))
