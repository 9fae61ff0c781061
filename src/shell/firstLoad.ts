import { reactive, shallowRef } from 'vue'
import { newest } from './newest'

/** Why the service refuses, in its own words: whoever has come for a record that is gone shall know. */
export const reasonOf = (failure: unknown) => (failure as { reason?: string }).reason ?? ''

/**
 * Something that a page, or a part of it, can't do without. `frame` is for PageFrame or LoadedPart: it covers the
 * place until a load has worked, and offers another try when the first has failed. `value` is what came of the
 * latest load; replies to earlier ones are dropped.
 */
export function useFirstLoad<T>(read: () => Promise<T>) {
  const value = shallowRef<T>()
  const frame = reactive({ busy: true, failed: false, reason: '', onRetry: load })

  const begin = newest()
  async function load() {
    const isNewest = begin()
    frame.failed = false
    try {
      const loaded = await read()
      if (!isNewest()) return
      value.value = loaded
      frame.busy = false
    } catch (failure) {
      if (!isNewest()) return
      frame.failed = frame.busy
      frame.reason = reasonOf(failure)
      // The place itself says so.
      if (frame.failed && failure instanceof Error) Object.assign(failure, { isTold: true })
      throw failure
    }
  }
  return { value, frame, load }
}
