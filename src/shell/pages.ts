/**
 * Opens and closes pages. They stay alive below one another; the browser's history follows the stack, so that the
 * phone's back key, the browser's and the title bar's all do the same.
 */
import { markRaw, ref, shallowReactive } from 'vue'
import { isHosted } from '@/platform/hostApp'
import { askBeforeLeaving } from '@/platform/otherApps'
import {
  currentEntry,
  currentState,
  entryOf,
  FLOOR,
  layFloor,
  MOST_ENTRIES,
  moveHistory,
  onUserMove,
  writeEntry,
} from './browserHistory'
import { toast } from './dialogs'
import { isBackTaken } from './leaving'
import { homeAddress, OpenPage, stack, topPage } from './openPages'
import { signInRoute, routeOf, type KnownRoute } from './routes'

/** How many history entries lie below the first page of the stack (pages from before a reload). */
let below = 0
let count = 0
const depth = () => below + stack.length - 1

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

/**
 * A new release takes the old one's files away, and some browsers never ask again for a file that once didn't come:
 * the app has to start afresh then.
 */
async function needsFreshStart({ page }: KnownRoute) {
  const isOnline = await fetch('/', { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )
  return (
    isOnline &&
    page().then(
      () => false,
      () => true,
    )
  )
}

const returnToTop = () => moveHistory(entryOf(depth()))

function drop(pages: OpenPage[]) {
  for (const page of pages) void page.run('unload')
}

// Changes of stack and history run one after another: each starts from what the one before left.
let queue: Promise<unknown> = Promise.resolve()
function enqueue<T>(step: () => T | Promise<T>): Promise<T> {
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
  const isOutdated = !page.component && wish > cameTrue && (await needsFreshStart(page.settings))
  return enqueue(async () => {
    if (wish < cameTrue) return undefined
    // Over a page that works, one that can't be loaded doesn't open.
    if (!page.component && !isOutdated) return void toast('网络出错')
    cameTrue = wish
    await place(page)
    // The reload finds the page in its place: with its parameters, and the others below it.
    if (isOutdated) location.reload()
    return page
  })
}

/** Leaves the page alone: nothing below it, and nothing ahead that going forward would lead to. */
async function takeAll(page: OpenPage) {
  // A frame has no floor.
  await moveHistory(isHosted ? 0 : FLOOR)
  below = 0
  writeEntry(isHosted ? 'replaceState' : 'pushState', page, 0)
  drop(stack.splice(0, stack.length, page))
}

export const pages = {
  /** Opens a page on top. Resolves with it, or with nothing when it doesn't open. */
  push: (url: string, given?: unknown) =>
    open(url, given, async (page) => {
      await returnToTop()
      if (depth() >= MOST_ENTRIES) writeEntry('replaceState', page, depth() + 1)
      else writeEntry('pushState', page, depth() + 1)
      page.arrival = 'ahead'
      stack.push(page)
    }),

  /** Puts a page in the place of the top one. */
  replace: (url: string, given?: unknown) =>
    open(url, given, async (page) => {
      await returnToTop()
      writeEntry('replaceState', page, depth())
      drop(stack.splice(-1, 1, page))
    }),

  /** Closes every page and opens this one. */
  relaunch: (url: string, given?: unknown) => open(url, given, takeAll),

  /** Opens the page in front anew, where it stands: for whoever is there now. */
  renew() {
    const { url, settings, component, given } = topPage()!
    drop(stack.splice(-1, 1, shallowReactive(new OpenPage(++count, url, settings, component, given))))
  },

  /** Leaves only the page in front, which has nobody to answer to any more. */
  closeOthers() {
    const page = topPage()!
    page.answer = undefined
    return enqueue(() => takeAll(page))
  },

  /** Gives an open page other parameters, which it finds again after a reload. */
  replaceParams: (page: OpenPage, given: unknown) =>
    enqueue(async () => {
      page.given = given
      if (topPage() !== page) return
      await returnToTop()
      writeEntry('replaceState', page, depth())
    }),

  /** Whether that many pages lie below the top one. */
  canGoBack: (steps = 1) => depth() >= steps,

  /** Resolves when the page below is in front. */
  async back(steps = 1) {
    cameTrue = ++asked
    await enqueue(async () => {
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
  writeEntry('replaceState', page, wanted)
}

/** The user has moved in the history, or the app has moved to an entry whose page isn't open. */
async function followHistory() {
  const wish = asked
  const wanted = await enqueue(async () => {
    const target = depth() + currentEntry() - entryOf(depth())
    if (target < below || target > depth()) return target
    if (target < depth()) await closeDownTo(target)
    return undefined
  })
  if (wanted === undefined) return
  // An entry from before a reload, or one that was left by going back: its page is made anew.
  const { given } = currentState()
  const page = await load(location.pathname + location.search, given, wish)
  await enqueue(() => {
    if (wish < cameTrue) return
    if (wanted === depth() + 1) return void stack.push(page)
    below = wanted
    page.arrival = 'behind'
    drop(stack.splice(0, stack.length, page))
  })
}

async function leave() {
  if (pages.canGoBack()) await pages.back()
  else await pages.relaunch(homeAddress())
}

/** The phone's own back key. `quit` leaves the app. */
export function pressBack(quit: () => unknown) {
  if (isBackTaken(leave)) return
  if (pages.canGoBack()) void pages.back()
  else quit()
}

function userMoved(state: unknown) {
  // A link to a place within the page has made an entry of its own.
  if (!state) return writeEntry('replaceState', topPage()!, depth())
  // In turn: whoever waited for the layer to close may go back right after.
  if (isBackTaken(leave)) return void enqueue(returnToTop)
  if (currentEntry() !== FLOOR) {
    cameTrue = ++asked
    return void followHistory()
  }
  history.back()
  // There may be nothing before the app, or the user comes back to it.
  setTimeout(() => void enqueue(returnToTop), 500)
}

/**
 * Called before anything reads the address. At the floor the app starts when it was reloaded while the user went back, or
 * when they come forward to it again: the page that they had left lies above.
 */
export async function startHistory() {
  onUserMove(userMoved)
  askBeforeLeaving(() => stack.some((page) => page.isUnsaved))
  if (currentEntry() === FLOOR) await moveHistory(0)
}

/** Opens the page that the browser's address names, or the sign-in page. */
export async function startPages() {
  const { depth: entry = FLOOR, given } = currentState()
  const known = routeOf(location.pathname)
  const page = await load(known ? location.pathname + location.search : signInRoute, given, ++asked)
  below = known ? Math.max(entry, 0) : 0
  // Inside a frame the entries belong to the page around it as well.
  if (entry === FLOOR && !isHosted) {
    layFloor()
    writeEntry('pushState', page, 0)
  } else {
    writeEntry('replaceState', page, below)
  }
  stack.push(page)
}
