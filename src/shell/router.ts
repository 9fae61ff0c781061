/** Navigation with parked parameters: they wait in storage under the route of the page being opened. */
import { tenantStorage } from '@/platform/storage'
import { mayLeave } from './leaving'
import { homeAddress, stack, topPage } from './openPages'
import { pages } from './pages'
import { homeRoute, type Route } from './routes'

export { homeRoute, pages }
export type Address = Route | `${Route}?${string}`

let opening = ''

function park(address: string, params: unknown) {
  if (params) tenantStorage[`path.${address}`] = params
}

export const jeepRouter = {
  /** Opens a page on top; a second call while the same address is still opening does nothing. */
  async navigateTo(address: Address, params?: unknown) {
    if (address === opening) return
    opening = address
    try {
      park(address, params)
      return await pages.push(address, params)
    } finally {
      if (opening === address) opening = ''
    }
  },

  redirectTo(address: Address, params?: unknown) {
    park(address, params)
    return pages.replace(address, params)
  },

  reLaunch(address: Address, params?: unknown) {
    park(address, params)
    return pages.relaunch(address, params)
  },

  /** Goes back, or home when there is nothing to go back to. */
  async navigateBack(steps = 1) {
    if (pages.canGoBack(steps)) await pages.back(steps)
    else await jeepRouter.goHome()
  },

  /** The same for a tap of the user's: something unsaved on the page isn't lost without a question. */
  async leave() {
    if (await mayLeave()) await jeepRouter.navigateBack()
  },

  goHome: () => jeepRouter.reLaunch(homeAddress()),

  /** What was parked for the top page, or an empty record. */
  getParams: (): unknown => topPage()?.params ?? {},

  /** The route of the page so many places below the top, without its leading slash. */
  getPage: (below = 0) => stack.at(-1 - below)?.route.slice(1),
}

/**
 * Opens a web page inside the app. Its route opens nothing for anybody else. Addresses of our own pages are followed
 * as links, but for those that the app hosts: these get what it hands them.
 */
export function openWebPage(address: string, { isHosted }: { isHosted?: true } = {}) {
  const host: Address = `/components/webview?url=${encodeURIComponent(address)}`
  return pages.push(host, { url: address, isHosted })
}

/** Opens a page that picks something and waits for it; undefined when the user goes back without. */
export async function pick<T>(address: Address, params?: unknown): Promise<T | undefined> {
  const page = await jeepRouter.navigateTo(address, params)
  if (!page) return undefined
  return new Promise((resolve) => {
    page.answer = (value) => resolve(value as T)
    page.on('unload', () => resolve(undefined))
  })
}
