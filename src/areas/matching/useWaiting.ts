import { usePage } from '@/shell/page'
import { jeepRouter, type Address } from '@/shell/router'

/** Opens the result once the page has been in sight for three seconds, or at once when asked to. */
export function useWaiting(result: Address) {
  const page = usePage()
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOpened = false

  function open() {
    isOpened = true
    return jeepRouter.navigateTo(result)
  }
  page.onShow(() => {
    if (!isOpened) timer = setTimeout(open, 3000)
  })
  const stop = () => clearTimeout(timer)
  page.onHide(stop)
  page.onUnload(stop)
  return open
}
