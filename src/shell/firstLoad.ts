import { reactive } from 'vue'

/**
 * For a page that has nothing to show until something is loaded. `frame` is for PageFrame: it covers the page
 * until a load has worked, and offers another try when the first has failed.
 */
export function useFirstLoad(work: () => Promise<unknown>) {
  const frame = reactive({ busy: true, failed: false, onRetry: load })

  async function load() {
    frame.failed = false
    try {
      await work()
      frame.busy = false
    } catch (failure) {
      frame.failed = frame.busy
      throw failure
    }
  }
  return { frame, load }
}
