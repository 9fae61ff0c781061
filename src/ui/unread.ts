/** Counters of what is new to the signed-in account: cases by list, and messages. */
import { Aapi_s } from '@/service/api'

export type UnreadCounters = { [counter in string]?: number }

export async function loadUnread(): Promise<UnreadCounters> {
  return (await Aapi_s.getunread<UnreadCounters | null>()).data.data ?? {}
}
