import { usePage } from '@/shell/page'
import { jeepRouter, type Address } from '@/shell/router'
import { useDelay } from '@/ui/useDelay'

/** Opens the result once the page has been in sight for three seconds, or at once when asked to. */
export function useWaiting(result: Address) {
  const later = useDelay()
  let isOpened = false

  function open() {
    isOpened = true
    return jeepRouter.navigateTo(result)
  }
  usePage().onShow(() => {
    if (!isOpened) later(3000, open)
  })
  return open
}
