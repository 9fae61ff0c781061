import { ref } from 'vue'
import { Aapi_s, type Response } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { dataOf } from '@/service/succeeded'
import { isLogins } from '@/session/loginInfo'
import { usePage } from '@/shell/page'
import { usePagedList } from '@/ui/list/usePagedList'
import { currentSide } from './marketingSide'
import { toContent } from './marketingContent'

export interface SourceType {
  id: number | string
  name: string
}

/** A list of content of the current side, with what narrows it down. */
export function useContentList(
  ask: (query: object) => Promise<Response>,
  category: 0 | 1 | 2 | '' = '',
  { startsWithFirstType = false } = {},
) {
  const list = usePagedList((filters, standing) => ask({ ...filters, ...standing }), {
    filters: {
      type: currentSide(),
      category,
      source_type_id: '' as SourceType['id'],
      sort_type: 'time_desc',
      title: '',
    },
    toItem: toContent,
    keyOf: ({ share_no, source_no }) => share_no ?? source_no,
  })

  const isStarted = ref(false)
  const types = ref<SourceType[]>([])
  async function loadTypes() {
    types.value = []
    const { type } = list.filters
    const loaded = dataOf(await Aapi_s.source_type({ ...list.filters }), [])
    if (type === list.filters.type) types.value = loaded
  }

  /** Starts over with everything of the current side, or with its first type. */
  async function start() {
    Object.assign(list.filters, { type: currentSide(), category, source_type_id: '' })
    const typesCame = loadTypes()
    inBackground(typesCame)
    if (startsWithFirstType) {
      // Without the types there is still everything.
      await typesCame.catch(() => {})
      list.filters.source_type_id = types.value[0]?.id ?? ''
    }
    isStarted.value = true
    return list.reload()
  }

  /** Starts over, perhaps with another choice of some filters. */
  function choose(filters: Partial<typeof list.filters> = {}) {
    Object.assign(list.filters, filters)
    return list.reload()
  }

  const page = usePage()
  page.onReachBottom(list.next)
  page.onReturn(isLogins)
  if (isLogins()) void start()

  return { list, types, isStarted, start, choose }
}
