import { usePage } from '@/shell/page'

/** Something that the page does after a while, unless the user has left it by then. */
export function useDelay() {
  const page = usePage()
  let timer: ReturnType<typeof setTimeout> | undefined
  const cancel = () => clearTimeout(timer)
  page.onHide(cancel)
  page.onUnload(cancel)
  return (milliseconds: number, work: () => unknown) => {
    cancel()
    timer = setTimeout(work, milliseconds)
  }
}
