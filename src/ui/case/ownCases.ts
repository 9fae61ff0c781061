import { Aapi_s } from '@/service/api'
import { getlogininfo } from '@/session/loginInfo'
import { rowsIn } from '../list/usePagedList'
import { toCase, type CaseRecord } from './caseRecord'

/** The user's latest cases: those that they follow, or have applied for as a member. `name` finds numbers as well. */
export async function latestCases(filters: { name?: string; product_no?: string }): Promise<CaseRecord[]> {
  const query = { name: '', ...filters, page: 1, per_page: 10 }
  const reply =
    getlogininfo().role === 'member'
      ? await Aapi_s.work_list({ ...query, total: 0, listtype: 'member_my' })
      : await Aapi_s.my_customer_list({ ...query, data_scope: 'my' })
  return rowsIn(reply).map(toCase)
}
