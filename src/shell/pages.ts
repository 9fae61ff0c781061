/**
 * The page stack. Its pages stay alive below one another; the browser's history follows it, so that the
 * phone's back key, the browser's and the title bar's all do the same.
 */
import { markRaw, ref, shallowReactive, watch, type Component } from 'vue'
import { askBeforeLeaving } from '@/platform/otherApps'
import { tenantStorage } from '@/platform/storage'
import { confirm, toast } from './dialogs'
import { closeTopLayer, isHeld, turnLayersTo } from './layers'
import { homeRoute, signInRoute, routeOf, type KnownRoute } from './routes'

export type PageMoment = 'show' | 'hide' | 'unload' | 'pullDown' | 'reachBottom' | 'barButton'
type Handler = () => unknown

export class OpenPage {
  private handlers = new Map<PageMoment, Set<Handler>>()
  title = ''
  /** Answers the page that opened this one. */
  answer?: (value: unknown) => void
  /** Each of its forms says whether leaving now would lose what the user has entered. */
  readonly guards = new Set<() => boolean>()
  /** Where it has come from, as the eye sees it. */
  arrival: 'ahead' | 'behind' | undefined
  /** Whether it has been in front before. */
  seen = false
  /** Covered by another page: its components rest. */
  isResting = false

  constructor(
    readonly id: number,
    readonly url: string,
    readonly settings: KnownRoute,
    /** Undefined when it couldn't be loaded. */
    readonly component: Component | undefined,
    /** Given by the opener; undefined when the page is to look for parked parameters. */
    public given: unknown,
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

  rest(on: boolean) {
    this.isResting = on
  }

  get isUnsaved() {
    return [...this.guards].some((isUnsaved) => isUnsaved())
  }

  on(moment: PageMoment, handler: Handler) {
    const all = this.handlers.get(moment) ?? new Set()
    this.handlers.set(moment, all.add(handler))
    return () => void all.delete(handler)
  }

  /** Ends when every handler has; a failure goes on to the caller. */
  async run(moment: PageMoment) {
    if (moment === 'show') this.seen = true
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
const depth = () => below + stack.length - 1

interface HistoryEntry {
  /** Absent while the browser's first entry isn't ours yet. */
  depth?: number
  given?: unknown
}
/** Browsers keep 50 entries and silently forget the oldest. The pages above this many share the last one. */
const MOST_ENTRIES = 40
const entryOf = (pageDepth: number) => Math.min(pageDepth, MOST_ENTRIES)
/**
 * Below the first page lies an entry that is none: coming to it, the user has gone back from the first page,
 * and what lies over that page can be closed before the app is left.
 */
const FLOOR = -1
const currentEntry = () => (history.state as HistoryEntry | null)?.depth ?? 0

/** Each wish to go somewhere has a number. Once a later one has come true, an earlier one is void. */
let asked = 0
let cameTrue = 0

/** The opening that the user is waiting for, while the page before still shows; 0 for none. */
export const opening = ref(0)

async function load(url: string, given: unknown, wish: number) {
  const settings = routeOf(url.split('?')[0]!)
  if (!settings) throw new Error(`No page has the address ${url.split('?')[0]}`)
  opening.value = wish
  const component = await settings
    .page()
    .then(
      (module) => markRaw(module.default),
      (failure) => void console.error(failure),
    )
    .finally(() => {
      if (opening.value === wish) opening.value = 0
    })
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

function note(how: 'pushState' | 'replaceState', page: OpenPage, pageDepth: number) {
  const entry: HistoryEntry = { depth: entryOf(pageDepth) }
  try {
    // Reactive records can't be copied into the history; what they hold can.
    const given = page.given && (JSON.parse(JSON.stringify(page.given)) as unknown)
    history[how]({ ...entry, given }, '', page.url)
  } catch {
    // Too large for it: found among the parked ones after a reload.
    history[how](entry, '', page.url)
  }
}

/** Called when a step that the app itself took in the history is done. */
let arrived: (() => void) | undefined

/** Moves in the browser's history without the stack following. */
function moveHistory(wanted: number) {
  if (currentEntry() === wanted) return Promise.resolve()
  return new Promise<void>((resolve) => {
    const go = () => history.go(wanted - currentEntry())
    const finish = () => {
      clearInterval(patience)
      arrived = undefined
      resolve()
    }
    // Links that were followed inside a framed page are steps of the same history. Going back over one is
    // reported to nobody, and the next step has to be taken. Steps that the browser has forgotten aren't
    // reported either: then the page takes the entry that is there.
    let tries = 0
    const patience = setInterval(() => (++tries > 10 ? finish() : go()), 300)
    arrived = () => (currentEntry() === wanted ? finish() : go())
    go()
  })
}
const returnToTop = () => moveHistory(entryOf(depth()))

function drop(pages: OpenPage[]) {
  for (const page of pages) void page.run('unload')
}

// Changes of stack and history run one after another: each starts from what the one before left.
let queue: Promise<unknown> = Promise.resolve()
function inTurn<T>(step: () => T | Promise<T>): Promise<T> {
  const turn = queue.then(step, step)
  queue = turn.catch(() => {})
  return turn
}

/**
 * Loads a page and then lets it take its place. Loading keeps nobody waiting: when the user has gone elsewhere
 * meanwhile, the page no longer opens.
 */
async function open(url: string, given: unknown, place: (page: OpenPage) => unknown) {
  const wish = ++asked
  const page = await load(url, given, wish)
  // Over a page that works, one that can't be loaded doesn't open.
  if (!page.component && wish > cameTrue) {
    if (await isOutdated()) location.assign(url)
    else toast('网络出错')
  }
  return inTurn(async () => {
    if (!page.component || wish < cameTrue) return undefined
    cameTrue = wish
    await place(page)
    return page
  })
}

export const pages = {
  /** Opens a page on top. Resolves with it, or with nothing when it doesn't open. */
  push: (url: string, given?: unknown) =>
    open(url, given, async (page) => {
      await returnToTop()
      if (depth() >= MOST_ENTRIES) note('replaceState', page, depth() + 1)
      else note('pushState', page, depth() + 1)
      page.arrival = 'ahead'
      stack.push(page)
    }),

  /** Puts a page in the place of the top one. */
  replace: (url: string, given?: unknown) =>
    open(url, given, async (page) => {
      await returnToTop()
      note('replaceState', page, depth())
      drop(stack.splice(-1, 1, page))
    }),

  /** Closes every page and opens this one. */
  relaunch: (url: string, given?: unknown) =>
    open(url, given, async (page) => {
      await moveHistory(0)
      below = 0
      note('replaceState', page, 0)
      drop(stack.splice(0, stack.length, page))
    }),

  /** Gives an open page other parameters, which it finds again after a reload. */
  regive: (page: OpenPage, given: unknown) =>
    inTurn(async () => {
      page.given = given
      if (topPage() !== page) return
      await returnToTop()
      note('replaceState', page, depth())
    }),

  /** Whether that many pages lie below the top one. */
  canGoBack: (steps = 1) => depth() >= steps,

  /** Resolves when the page below is in front. */
  async back(steps = 1) {
    cameTrue = ++asked
    await inTurn(async () => {
      // A second tap may have come before the first had its effect.
      if (!pages.canGoBack(steps)) return
      const wanted = depth() - steps
      await moveHistory(entryOf(wanted))
      if (wanted >= below) await closeDownTo(wanted)
    })
    await followHistory()
  },
}

async function closeDownTo(wanted: number) {
  const closed = stack.splice(wanted - below + 1)
  const page = topPage()!
  page.arrival = closed.every(({ settings }) => settings.transparent) ? undefined : 'behind'
  drop(closed)
  if (wanted < MOST_ENTRIES) return
  await returnToTop()
  note('replaceState', page, wanted)
}

/** The user has moved in the history, or the app has moved to an entry whose page isn't open. */
async function followHistory() {
  const wish = asked
  const wanted = await inTurn(async () => {
    const target = depth() + currentEntry() - entryOf(depth())
    if (target < below || target > depth()) return target
    if (target < depth()) await closeDownTo(target)
    return undefined
  })
  if (wanted === undefined) return
  // An entry from before a reload, or one that was left by going back: its page is made anew.
  const { given } = (history.state ?? {}) as HistoryEntry
  const page = await load(location.pathname + location.search, given, wish)
  await inTurn(() => {
    if (wish < cameTrue) return
    if (wanted === depth() + 1) return void stack.push(page)
    below = wanted
    page.arrival = 'behind'
    drop(stack.splice(0, stack.length, page))
  })
}

/** Asks before the user leaves a page with something unsaved on it. */
export async function mayLeave() {
  const page = topPage()
  if (isHeld()) return false
  if (!page?.isUnsaved) return true
  const question = '填写的内容还没有保存，确定离开吗？'
  const leaves = await confirm({ message: question, confirmText: '离开', cancelText: '继续填写' })
  return leaves && page === topPage()
}

async function leave() {
  if (!(await mayLeave())) return
  if (pages.canGoBack()) await pages.back()
  else await pages.relaunch(homeRoute)
}

/** Whether something on the page has taken the user's wish to go back upon itself. */
function isBackTaken() {
  const page = topPage()
  if (page?.settings.holds || closeTopLayer()) return true
  if (!page?.isUnsaved) return false
  void leave()
  return true
}

/** The phone's own back key. `quit` leaves the app. */
export function pressBack(quit: () => unknown) {
  if (isBackTaken()) return
  if (pages.canGoBack() && !topPage()?.settings.quit) void pages.back()
  else quit()
}

function userMoved({ state }: PopStateEvent) {
  if (arrived) return arrived()
  // A link to a place within the page has made an entry of its own.
  if (!state) return note('replaceState', topPage()!, depth())
  // In turn: whoever waited for the layer to close may go back right after.
  if (isBackTaken()) return void inTurn(returnToTop)
  if (currentEntry() !== FLOOR) {
    cameTrue = ++asked
    return void followHistory()
  }
  history.back()
  // There may be nothing before the app, or the user comes back to it.
  setTimeout(() => void inTurn(returnToTop), 500)
}

/**
 * Before anything reads the address. At the floor the app starts when it was reloaded while the user went back, or
 * when they come forward to it again: the page that they had left lies above.
 */
export async function leaveFloor() {
  addEventListener('popstate', userMoved)
  askBeforeLeaving(() => stack.some((page) => page.isUnsaved))
  if (currentEntry() === FLOOR) await moveHistory(0)
}

/** Opens the page that the browser's address names, or the sign-in page. */
export async function startPages() {
  const { depth: entry = FLOOR, given } = (history.state ?? {}) as HistoryEntry
  const known = routeOf(location.pathname)
  const page = await load(known ? location.pathname + location.search : signInRoute, given, ++asked)
  below = known ? Math.max(entry, 0) : 0
  // Inside a frame the entries belong to the page around it as well.
  if (entry === FLOOR && window === window.top) {
    history.replaceState({ depth: FLOOR } satisfies HistoryEntry, '')
    note('pushState', page, 0)
  } else {
    note('replaceState', page, below)
  }
  stack.push(page)
}
