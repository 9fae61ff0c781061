import { computed, ref, watch } from 'vue'
import type { PagedList } from './usePagedList'

/** Lists behind tabs: only the one in front is loaded, the others when they come to the front. */
export function useListTabs<Item, Filters extends object>(lists: PagedList<Item, Filters>[], start = 0) {
  const index = ref(start)
  const current = computed(() => lists[index.value])
  watch(index, () => current.value?.ensure())

  /** For changes that may have moved rows from one list to another. */
  async function refresh() {
    for (const list of lists) if (list !== current.value) list.clear()
    await current.value?.refresh()
  }
  return { index, current, refresh }
}
