/**
 * The browser's history as the page stack needs it: one entry for each open page, with what the page was given, and
 * steps that the app takes itself. It knows nothing of which pages are open.
 */
import type { OpenPage } from './openPages'

interface HistoryEntry {
  /** Absent while the browser's first entry isn't ours yet. */
  depth?: number
  given?: unknown
}

/** Browsers keep 50 entries and silently forget the oldest. The pages above this many share the last one. */
export const MOST_ENTRIES = 40
export const entryOf = (pageDepth: number) => Math.min(pageDepth, MOST_ENTRIES)

/**
 * Below the first page lies an entry that is none: coming to it, the user has gone back from the first page,
 * and what lies over that page can be closed before the app is left.
 */
export const FLOOR = -1
export const layFloor = () => history.replaceState({ depth: FLOOR } satisfies HistoryEntry, '')

export const currentState = () => (history.state ?? {}) as HistoryEntry
export const currentEntry = () => currentState().depth ?? 0

export function writeEntry(how: 'pushState' | 'replaceState', page: OpenPage, pageDepth: number) {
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
export function moveHistory(wanted: number) {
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
    // reported either: then the page takes the entry that is there. A busy phone merely takes its time, and
    // a second step would lead too far, out of the app even: only where there is a frame is it taken soon.
    const pause = document.querySelector('iframe') ? 300 : 1500
    let tries = 3000 / pause
    const patience = setInterval(() => (tries-- > 0 ? go() : finish()), pause)
    arrived = () => (currentEntry() === wanted ? finish() : go())
    go()
  })
}

/** Calls the handler when the user has moved in the history, and not for the app's own steps. */
export function onUserMove(handler: (state: unknown) => unknown) {
  addEventListener('popstate', ({ state }) => (arrived ? arrived() : handler(state)))
}
