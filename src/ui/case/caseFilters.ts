/** What the lists of cases can be narrowed by, and whose cases they show. */
import { computed, ref } from 'vue'
import { storage } from '@/platform/storage'
import { data_scope } from '@/session/loginInfo'
import { usePage } from '@/shell/page'
import { isAll } from './productTree'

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

/** A list's choice between its user's own cases and all. The case page fits its actions to the list it was opened from. */
export function useCaseScope() {
  const chosen = ref<CaseScope>('my')
  const offered = ref(data_scope())
  usePage().onShow(() => {
    offered.value = data_scope()
    storage.switch_value = chosen.value
  })
  return {
    scope: computed({
      get: () => chosen.value,
      set: (value) => (storage.switch_value = chosen.value = value),
    }),
    offered,
  }
}

/** Whether something of the filter panel is in force. The search word can be seen anyway. */
export const isFiltered = ({ product_no, tag, comtype, start_time, end_time }: CaseFilters) =>
  [isAll(product_no) ? '' : product_no, tag, comtype, start_time, end_time].some(Boolean)

/** For an empty list that shows its user's own cases where there may be others. */
export const elsewhere = (scope: CaseScope | undefined, offered: boolean) =>
  offered && scope === 'my' ? '这里只有您本人的业务，点“筛选”选择“全部”可查看其他人的' : undefined
