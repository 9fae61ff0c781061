/** What the lists of cases can be narrowed by, and whose cases they show. */
import { computed, ref } from 'vue'
import { storage } from '@/platform/storage'
import { data_scope } from '@/session/loginInfo'

export interface CaseFilters {
  /** The text of the search field. */
  name: string
  /** A product's number, or -1 for 全部. */
  product_no?: string | number
  tag?: string
  comtype?: string
  start_time?: string
  end_time?: string
  data_scope?: CaseScope
}

export type CaseScope = 'my' | 'all'

/** Position is the code that the service takes. */
export const sources = ['手动添加', '自主进件', '营销获客', '智能匹配']

/** A list's choice between its user's own cases and all. The case page fits its actions to the last choice. */
export function useCaseScope() {
  const chosen = ref<CaseScope>('my')
  const offered = ref(data_scope())
  return {
    scope: computed({
      get: () => chosen.value,
      set: (value) => (storage.switch_value = chosen.value = value),
    }),
    offered,
    /** For each full load: the right may have changed. */
    renew: () => void (offered.value = data_scope()),
  }
}
