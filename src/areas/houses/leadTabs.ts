import { ref } from 'vue'
import { storage } from '@/platform/storage'

const area = 1
const store = 2

/** Leads of the area, and those given to the store. Brokers have only the first. */
export function useLeadTabs() {
  const isBroker = storage.login_info_s?.role_id === 3
  const tab = ref(area)
  return {
    tab,
    tabs: isBroker
      ? []
      : [
          { name: area, title: '区域线索' },
          { name: store, title: '门店线索' },
        ],
    isStores: () => tab.value === store,
  }
}
