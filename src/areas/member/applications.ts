import { Aapi_s } from '@/service/api'
import { usePagedList } from '@/ui/list/usePagedList'

/** Everything that the signed-in member has applied for; it comes as one page. */
export const useApplications = <Item extends { work_no: string }>(toItem: (row: unknown) => Item) =>
  usePagedList((query) => Aapi_s.work_list({ ...query, total: 0, listtype: 'member_my' }), {
    filters: { name: '' },
    toItem,
    keyOf: ({ work_no }) => work_no,
    perPage: 9999999,
  })
