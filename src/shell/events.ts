import type { ChatMessage } from '@/platform/messaging'
import { inject, onActivated, onDeactivated, onUnmounted } from 'vue'
import { pageKey } from './page'

/** App events, with what each carries. */
interface AppEvents {
  /** Unread counts may have changed. */
  update_unread: { msg: '' }
  /** An account has become, or ceased to be, the current session. */
  session_opened: object
  session_ended: object
  /** What is stored about the current account has changed. */
  account_changed: object
  /** The messaging service is connected: histories can be read. */
  initlo: object
  /** A message to show in its team's conversation, the own ones included. */
  msg_list_push: { res: ChatMessage; com: false }
  msg_recall: { idClient: string; tid: string }
}
type Listener = (payload: never) => void

const listeners = new Map<string, Set<Listener>>()

export function emit<E extends keyof AppEvents>(event: E, payload: AppEvents[E]) {
  listeners.get(event)?.forEach((listener) => listener(payload as never))
}

/** Listens until the returned function is called. */
export function listen<E extends keyof AppEvents>(event: E, listener: (payload: AppEvents[E]) => void) {
  const all = listeners.get(event) ?? new Set()
  listeners.set(event, all.add(listener as Listener))
  return () => void all.delete(listener as Listener)
}

/** For components of a page: listens while the page is in front and rests while it is covered. */
export function useAppEvent<E extends keyof AppEvents>(event: E, listener: (payload: AppEvents[E]) => void) {
  let stop = () => {}
  const start = () => {
    stop()
    stop = listen(event, listener)
  }
  // Vue tells a component that appears later on the page of the next activation only.
  if (!inject(pageKey, undefined)?.isResting) start()
  onActivated(start)
  onDeactivated(() => stop())
  onUnmounted(() => stop())
}
