import { hourse_Aapi } from '@/service/api'
import { usePagedList } from '@/ui/list/usePagedList'
import type { Broker } from './brokerRecord'

/** Who works in a store, told by its number. */
export const useStoreBrokers = (ffp_no: string) =>
  usePagedList(({ page }) => hourse_Aapi.mdbroker({ ffp_no, page }), {
    filters: {},
    toItem: (row) => row as Broker,
    keyOf: ({ id }) => id,
  })
