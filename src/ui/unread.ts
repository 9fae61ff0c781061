/** Counters of what is new to the signed-in account: cases by list, and messages. All who show them share them. */
import { shallowRef } from 'vue'
import { storage } from '@/platform/storage'
import { Aapi_s } from '@/service/api'
import { listen } from '@/shell/events'

export type UnreadCounters = { [counter in string]?: number }

export const unread = shallowRef<UnreadCounters>({})
listen('session_ended', () => (unread.value = {}))
listen('session_opened', () => (unread.value = {}))

let asked: { token?: string; answer: Promise<void> } | undefined

/** The tab bar and the page above it ask at the same time; the service is asked once. */
export function countUnread(): Promise<void> {
  if (asked && asked.token === storage.token_s) return asked.answer
  const answer = Aapi_s.getunread()
    .then(({ data }) => void (unread.value = data.data ?? {}))
    .finally(() => asked?.answer === answer && (asked = undefined))
  asked = { token: storage.token_s, answer }
  return answer
}
