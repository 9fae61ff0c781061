import { inject, onUnmounted, type InjectionKey } from 'vue'
import { topPage, type OpenPage, type PageMoment } from './openPages'
import { pages } from './pages'
import { jeepRouter } from './router'

export const pageKey: InjectionKey<OpenPage> = Symbol('page')

/** The page a component stands on: its address and parameters, its title and its moments. */
export function usePage<Params extends object = Record<string, never>>() {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage is called outside a page')
  const on = (moment: PageMoment) => (handler: () => unknown) => onUnmounted(page.on(moment, handler))
  return {
    route: page.route,
    query: page.query,
    params: page.params as Partial<Params>,
    /** What the page is to start from after a reload, such as the record that it has made since. */
    remember: (params: Params) => pages.replaceParams(page, params),
    setTitle: (title: string) => void (page.title = title),
    /** Each time the page comes to the front, the first time included. */
    onShow: on('show'),
    /** Each later time. */
    onReturn(handler: () => unknown) {
      let { seen } = page
      on('show')(() => {
        if (seen) return handler()
        seen = true
      })
    },
    onHide: on('hide'),
    onUnload: on('unload'),
    onPullDown: on('pullDown'),
    onReachBottom: on('reachBottom'),
    onBarButton: on('barButton'),
    /** The user is asked before they leave the page while this says that something would be lost. */
    guard(isUnsaved: () => boolean) {
      page.guards.add(isUnsaved)
      onUnmounted(() => page.guards.delete(isUnsaved))
    },
    /**
     * Closes the page and hands the value to the one that opened it with `pick`. Nothing happens when the user
     * has gone back meanwhile: the page in front is another one.
     */
    async done(value?: unknown) {
      if (topPage() !== page) return
      page.answer?.(value)
      return jeepRouter.navigateBack()
    },
  }
}
