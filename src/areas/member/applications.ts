import { Aapi_s } from '@/service/api'
import { succeeded } from '@/service/succeeded'

const allOwn = { name: '', total: 0, page: 1, per_page: 9999999, listtype: 'member_my' }

/** Everything that the signed-in member has applied for. */
export async function loadApplications(): Promise<Record<string, unknown>[]> {
  const reply = await Aapi_s.work_list<Record<string, unknown>[]>(allOwn)
  return succeeded(reply) ? (reply.data.data ?? []) : []
}
