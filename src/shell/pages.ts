/**
 * The page stack. Its pages stay alive below one another; the browser's history follows it, so that the
 * phone's back key, the browser's and the title bar's all do the same.
 */
import { markRaw, shallowReactive, type Component } from 'vue'
import { toast } from './dialogs'
import { entryRoute, routeOf, type PageRoute, type Route } from './routes'

export type PageMoment = 'show' | 'hide' | 'unload' | 'pullDown' | 'reachBottom' | 'barButton'
type Handler = () => unknown

export class OpenPage {
  private handlers = new Map<PageMoment, Set<Handler>>()
  title = ''
  /** Answers the page that opened this one. */
  answer?: (value: unknown) => void

  constructor(
    readonly id: number,
    readonly url: string,
    readonly settings: PageRoute & { route: Route },
    readonly component: Component,
    /** Given by the opener; undefined when the page is to look for parked parameters. */
    readonly given: unknown,
  ) {
    this.title = settings.title
  }

  get route() {
    return this.settings.route
  }

  get query(): Record<string, string> {
    return queryOf(this.url)
  }

  on(moment: PageMoment, handler: Handler) {
    const all = this.handlers.get(moment) ?? new Set()
    this.handlers.set(moment, all.add(handler))
    return () => void all.delete(handler)
  }

  handles(moment: PageMoment) {
    return !!this.handlers.get(moment)?.size
  }

  /** Ends when every handler has; a failure goes on to the caller. */
  async run(moment: PageMoment) {
    await Promise.all([...(this.handlers.get(moment) ?? [])].map((handler) => handler()))
  }
}

export function queryOf(url: string): Record<string, string> {
  const at = url.indexOf('?')
  if (at < 0) return {}
  // A plain split: addresses are passed on as they stand, "+" included, and a stray "%" must not throw.
  const pairs = url
    .slice(at + 1)
    .split('&')
    .filter(Boolean)
    .map((pair) => {
      const equals = pair.indexOf('=')
      const [name, value] = equals < 0 ? [pair, ''] : [pair.slice(0, equals), pair.slice(equals + 1)]
      return [decode(name), decode(value)]
    })
  return Object.fromEntries(pairs)
}

function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

export const stack = shallowReactive<OpenPage[]>([])
export const topPage = (): OpenPage | undefined => stack.at(-1)

/** How many history entries lie below the first page of the stack (pages from before a reload). */
let below = 0
let count = 0
let ownMove: (() => void) | undefined

interface HistoryEntry {
  depth: number
  given?: unknown
}
const depth = () => below + stack.length - 1

async function load(url: string, given: unknown) {
  const settings = routeOf(url.split('?')[0]!)
  if (!settings) throw new Error(`No page has the address ${url.split('?')[0]}`)
  try {
    const page = settings.page ?? (() => import('./UnbuiltPage.vue'))
    return new OpenPage(++count, url, settings, markRaw((await page()).default), given)
  } catch (failure) {
    console.error(failure)
    toast('网络出错')
    return undefined
  }
}

function note(how: 'pushState' | 'replaceState', page: OpenPage, at: number) {
  const entry = (given: unknown): HistoryEntry => ({ depth: at, given })
  try {
    history[how](entry(page.given), '', page.url)
  } catch {
    // Parameters that history can't copy are found among the parked ones after a reload.
    history[how](entry(undefined), '', page.url)
  }
}

/** Moves in the browser's history without the stack following. */
function moveHistory(steps: number) {
  if (!steps) return Promise.resolve()
  return new Promise<void>((resolve) => {
    ownMove = resolve
    history.go(steps)
  })
}

function drop(pages: OpenPage[]) {
  for (const page of pages) void page.run('unload')
}

// Openings run one after another: each starts from the stack that the one before left.
let queue: Promise<unknown> = Promise.resolve()
function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const turn = queue.then(step, step)
  queue = turn.catch(() => {})
  return turn
}

export const pages = {
  /** Opens a page on top. Resolves with it, or with nothing when it couldn't be loaded. */
  push: (url: string, given?: unknown) =>
    inTurn(async () => {
      const page = await load(url, given)
      if (!page) return
      note('pushState', page, depth() + 1)
      stack.push(page)
      return page
    }),

  /** Puts a page in the place of the top one. */
  replace: (url: string, given?: unknown) =>
    inTurn(async () => {
      const page = await load(url, given)
      if (!page) return
      note('replaceState', page, Math.max(depth(), 0))
      drop(stack.splice(-1, 1, page))
      return page
    }),

  /** Closes every page and opens this one. */
  relaunch: (url: string, given?: unknown) =>
    inTurn(async () => {
      const page = await load(url, given)
      if (!page) return
      await moveHistory(-Math.max(depth(), 0))
      below = 0
      note('replaceState', page, 0)
      drop(stack.splice(0, stack.length, page))
      return page
    }),

  /** Whether that many pages lie below the top one. */
  canGoBack: (steps = 1) => depth() >= steps,

  /** Resolves when the page below is in front. */
  back(steps = 1) {
    // Below the first page lies whatever was open before the app.
    if (!pages.canGoBack(steps)) return Promise.resolve(history.go(-steps))
    return inTurn(async () => {
      await moveHistory(-steps)
      await followHistory(history.state as HistoryEntry | null)
    })
  },
}

async function followHistory(state: HistoryEntry | null) {
  const wanted = state?.depth ?? 0
  const keep = wanted - below + 1
  if (keep > 0 && keep <= stack.length) {
    drop(stack.splice(keep))
    return
  }
  // An entry from before a reload, or one that was left by going back: its page is made anew.
  const page = await load(location.pathname + location.search, state?.given)
  if (!page) return
  if (keep > stack.length) stack.push(page)
  else {
    below = wanted
    drop(stack.splice(0, stack.length, page))
  }
}

/** Opens the page that the browser's address names, or the entry page. */
export async function startPages() {
  addEventListener('popstate', (event) => {
    const done = ownMove
    ownMove = undefined
    if (done) done()
    else if (topPage()?.settings.holds && event.state) {
      void moveHistory(depth() - (event.state as HistoryEntry).depth)
    } else void inTurn(() => followHistory(event.state as HistoryEntry | null))
  })
  const state = history.state as HistoryEntry | null
  const known = routeOf(location.pathname)
  const url = known ? location.pathname + location.search : entryRoute
  const page = await load(url, state?.given)
  if (!page) return false
  below = known ? (state?.depth ?? 0) : 0
  note('replaceState', page, below)
  stack.push(page)
  return true
}
