/** Counters of what is new to the signed-in account: cases by list, and messages. */
import { storage } from '@/platform/storage'
import { Aapi_s } from '@/service/api'

export type UnreadCounters = { [counter in string]?: number }

let asked: { token?: string; answer: Promise<UnreadCounters> } | undefined

/** The tab bar and the page above it ask at the same time; the service is asked once. */
export function loadUnread(): Promise<UnreadCounters> {
  if (asked && asked.token === storage.token_s) return asked.answer
  const answer = Aapi_s.getunread<UnreadCounters | null>()
    .then(({ data }) => data.data ?? {})
    .finally(() => asked?.answer === answer && (asked = undefined))
  asked = { token: storage.token_s, answer }
  return answer
}
