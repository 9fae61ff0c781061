import { ref } from 'vue'
import { storage } from '@/platform/storage'
import { usePage } from '@/shell/page'

/** What the house side calls itself. Its sign-in page stores it; a text that names nobody would bind nobody. */
export function useHouseSite() {
  const name = ref('')
  usePage().onShow(() => {
    name.value = (storage.siteinfo1?.config as { name?: string } | undefined)?.name || 'Halvora'
  })
  return name
}
