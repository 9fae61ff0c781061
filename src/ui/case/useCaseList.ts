import type { Response } from '@/service/api'
import { usePagedList, type PageQuery } from '@/ui/list/usePagedList'
import type { CaseFilters } from './caseFilters'
import { toCase } from './caseRecord'
import { isAll } from './productTree'

/** A paged list of cases. `fixed` goes with every request beside the filters. */
export const useCaseList = (fetchPage: (query: object) => Promise<Response>, fixed: object = {}) =>
  usePagedList(
    // These lists are told what their last reply has said, and that a load is under way.
    ({ product_no = '', ...query }: CaseFilters & PageQuery, standing) =>
      fetchPage({
        ...fixed,
        ...query,
        ...standing,
        loading: true,
        product_no: isAll(product_no) ? '' : product_no,
      }),
    {
      filters: { name: '' } as CaseFilters,
      toItem: toCase,
      keyOf: ({ work_no }) => work_no,
      asksPastEnd: true,
    },
  )
