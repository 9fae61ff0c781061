/** What the home's templates ask the service for. Each part fills when its reply arrives. */
import { ref, type Ref } from 'vue'
import { storage } from '@/platform/storage'
import { Aapi, Aapi_s } from '@/service/api'
import { getlogininfo } from '@/session/loginInfo'
import { inBackground } from '@/service/inBackground'
import type { Notice, Poster, ProductCategory, ProductItem, SiteFigures } from './homeRecords'

/** Keeps the start value until the answer is there, and when there is none. */
function filledBy<T>(start: T, load: () => Promise<T | undefined>) {
  const part = ref(start) as Ref<T>
  inBackground(load().then((answer) => (part.value = answer ?? part.value)))
  return part
}

function tenantQuery() {
  const { login_prefix: prefix, ffp_no } = storage.login_info_s ?? {}
  return { slug: 'local', prefix, store_no: storage.user_info_s?.store_no, ffp_no }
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
  filledBy<ProductCategory[]>([], async () => {
    const { code, ext = [] } = (await Aapi.get_index_category<unknown, ProductCategory[]>(query)).data
    return code === '2000000' ? ext : undefined
  })

export const useHotProducts = () =>
  filledBy<ProductItem[]>([], async () => {
    const { code, ext = [] } = (await Aapi.get_index_product<unknown, ProductItem[]>(tenantQuery())).data
    return code === '2000000' ? ext : undefined
  })

export const usePosters = () =>
  filledBy<Poster[]>([], async () =>
    getlogininfo().is_login ? (await Aapi_s.source_list<Poster[]>(posterQuery)).data.data : undefined,
  )

export const useNotices = () =>
  filledBy<Notice[]>([], async () => (await Aapi.get_roll<Notice[]>()).data.data)

export const useSiteFigures = () =>
  filledBy<SiteFigures>({}, async () => (await Aapi.get_subdata<SiteFigures>({ temp: 1 })).data.data)
