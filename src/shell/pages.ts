/**
 * The page stack. Its pages stay alive below one another; the browser's history follows it, so that the
 * phone's back key, the browser's and the title bar's all do the same.
 */
import { markRaw, ref, shallowReactive, watch, type Component } from 'vue'
import { tenantStorage } from '@/platform/storage'
import { confirm, toast } from './dialogs'
import { closeTopLayer, turnLayersTo } from './layers'
import { signInRoute, routeOf, type KnownRoute } from './routes'

export type PageMoment = 'show' | 'hide' | 'unload' | 'pullDown' | 'reachBottom' | 'barButton'
type Handler = () => unknown

export class OpenPage {
  private handlers = new Map<PageMoment, Set<Handler>>()
  title = ''
  /** Answers the page that opened this one. */
  answer?: (value: unknown) => void
  /** Whether leaving now would lose what the user has entered. */
  isUnsaved?: () => boolean

  constructor(
    readonly id: number,
    readonly url: string,
    readonly settings: KnownRoute,
    /** Undefined when it couldn't be loaded. */
    readonly component: Component | undefined,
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

  /** What the opener gave, else what was parked for the page earlier, else an empty record. */
  get params(): unknown {
    return this.given || tenantStorage[`path.${this.route}`] || {}
  }

  on(moment: PageMoment, handler: Handler) {
    const all = this.handlers.get(moment) ?? new Set()
    this.handlers.set(moment, all.add(handler))
    return () => void all.delete(handler)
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
watch(topPage, turnLayersTo, { flush: 'sync' })

/** How many history entries lie below the first page of the stack (pages from before a reload). */
let below = 0
let count = 0
/** Called when a step that the app itself took in the history is done. */
let arrived: (() => void) | undefined

interface HistoryEntry {
  depth: number
  given?: unknown
}
const depth = () => below + stack.length - 1
const historyDepth = () => (history.state as HistoryEntry | null)?.depth ?? 0

/** A page is on its way, while the one before still shows. */
export const opening = ref(false)

async function load(url: string, given: unknown) {
  const settings = routeOf(url.split('?')[0]!)
  if (!settings) throw new Error(`No page has the address ${url.split('?')[0]}`)
  opening.value = true
  const component = await settings
    .page()
    .then(
      (module) => markRaw(module.default),
      (failure) => void console.error(failure),
    )
    .finally(() => (opening.value = false))
  return shallowReactive(new OpenPage(++count, url, settings, component, given))
}

/** A new release takes the old one's files away; the app that is still open has to start again. */
async function isOutdated() {
  const script = document.querySelector('script[type=module][src]')?.getAttribute('src') ?? ''
  const current = await fetch('/', { cache: 'no-store' }).then(
    (reply) => reply.text(),
    () => script,
  )
  return !current.includes(script)
}

/** For a page to open over one that works, which stays when the new one can't be loaded. */
async function loadOrStay(url: string, given: unknown) {
  const page = await load(url, given)
  if (page.component) return page
  if (await isOutdated()) location.assign(url)
  else toast('网络出错')
  return undefined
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
function moveHistory(wanted: number) {
  if (historyDepth() === wanted) return Promise.resolve()
  return new Promise<void>((resolve) => {
    const go = () => history.go(wanted - historyDepth())
    // Links that were followed inside a framed page are steps of the same history. Going back over one is
    // reported to nobody, and the next step has to be taken.
    const patience = setInterval(() => document.querySelector('iframe') && go(), 300)
    arrived = () => {
      if (historyDepth() !== wanted) return go()
      clearInterval(patience)
      arrived = undefined
      resolve()
    }
    go()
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
      const page = await loadOrStay(url, given)
      if (!page || hasGoneBack()) return
      note('pushState', page, depth() + 1)
      stack.push(page)
      return page
    }),

  /** Puts a page in the place of the top one. */
  replace: (url: string, given?: unknown) =>
    inTurn(async () => {
      const page = await loadOrStay(url, given)
      if (!page || hasGoneBack()) return
      note('replaceState', page, depth())
      drop(stack.splice(-1, 1, page))
      return page
    }),

  /** Closes every page and opens this one. */
  relaunch: (url: string, given?: unknown) =>
    inTurn(async () => {
      const page = await loadOrStay(url, given)
      if (!page) return
      await moveHistory(0)
      below = 0
      note('replaceState', page, 0)
      drop(stack.splice(0, stack.length, page))
      return page
    }),

  /** Whether that many pages lie below the top one. */
  canGoBack: (steps = 1) => depth() >= steps,

  /** Resolves when the page below is in front. */
  back: (steps = 1) =>
    inTurn(async () => {
      // A second tap may have come before the first had its effect.
      if (!pages.canGoBack(steps)) return
      await moveHistory(depth() - steps)
      await followHistory()
    }),
}

/** Asks before the user leaves a page with something unsaved on it. */
export async function mayLeave() {
  const page = topPage()
  if (!page?.isUnsaved?.()) return true
  const question = '填写的内容还没有保存，确定离开吗？'
  const leaves = await confirm({ message: question, confirmText: '离开', cancelText: '继续填写' })
  return leaves && page === topPage()
}

async function leave() {
  if (await mayLeave()) await pages.back()
}

/** The user went back while a page was still loading: they no longer want it. */
const hasGoneBack = () => historyDepth() < depth()

async function followHistory() {
  const wanted = historyDepth()
  const keep = wanted - below + 1
  if (keep > 0 && keep <= stack.length) {
    drop(stack.splice(keep))
    return
  }
  // An entry from before a reload, or one that was left by going back: its page is made anew.
  const page = await load(location.pathname + location.search, (history.state as HistoryEntry | null)?.given)
  if (keep === stack.length + 1) stack.push(page)
  else {
    below = wanted
    drop(stack.splice(0, stack.length, page))
  }
}

/** Opens the page that the browser's address names, or the sign-in page. */
export async function startPages() {
  addEventListener('popstate', ({ state }) => {
    if (arrived) arrived()
    // A link to a place within the page has made an entry of its own.
    else if (!state) note('replaceState', topPage()!, depth())
    // In turn: whoever waited for the layer to close may go back right after.
    else if (topPage()?.settings.holds || closeTopLayer()) void inTurn(() => moveHistory(depth()))
    else if (topPage()?.isUnsaved?.()) void inTurn(() => moveHistory(depth())).then(leave)
    else void inTurn(followHistory)
  })
  const state = history.state as HistoryEntry | null
  const known = routeOf(location.pathname)
  const page = await load(known ? location.pathname + location.search : signInRoute, state?.given)
  below = known ? (state?.depth ?? 0) : 0
  note('replaceState', page, below)
  stack.push(page)
}
