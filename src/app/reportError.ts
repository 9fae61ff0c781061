import { NetworkError, ShownError } from '@/service/errors'
import { toast } from '@/shell/dialogs'

/** Where every failure ends that nobody handled. */
export function reportError(failure: unknown) {
  if (failure instanceof ShownError) return
  if (failure instanceof NetworkError) {
    if (!failure.isTold) toast(failure.message)
  } else console.error(failure)
}

export function installErrorReporter() {
  addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    reportError(event.reason)
  })
  addEventListener('error', (event) => {
    // A row that was measured has moved others. They are measured in the next frame; nothing has failed.
    if (!event.message.startsWith('ResizeObserver loop')) reportError(event.error ?? event.message)
  })
}
