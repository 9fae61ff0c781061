import type { Response } from '@/service/api'
import { usePagedList, type PageQuery } from '@/ui/list/usePagedList'
import type { CaseFilters } from './caseFilters'
import { toCase } from './caseRecord'
import { isAll } from './productTree'

/** A paged list of cases. `fixed` goes with every request beside the filters. */
export const useCaseList = (fetchPage: (query: object) => Promise<Response>, fixed: object = {}) =>
  usePagedList(
    ({ product_no = '', ...query }: CaseFilters & PageQuery) =>
      fetchPage({ ...fixed, ...query, product_no: isAll(product_no) ? '' : product_no }),
    {
      filters: { name: '' } as CaseFilters,
      toItem: toCase,
      keyOf: ({ work_no }) => work_no,
      asksPastEnd: true,
    },
  )
