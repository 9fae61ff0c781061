/** What an open page is: its address and parameters, its moments, its forms' guards. And which pages are open. */
import { shallowReactive, watch, type Component } from 'vue'
import { storage, tenantStorage } from '@/platform/storage'
import { queryOf } from '@/text/query'
import { setFrontPage } from './layers'
import { homeRoute, houseHome, type KnownRoute } from './routes'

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
  /** Who was signed in when it was opened, or has signed in on it. */
  account = storage.login_info_s?.account_no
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

/** The pages that are open, the top one last. */
export const stack = shallowReactive<OpenPage[]>([])
export const topPage = (): OpenPage | undefined => stack.at(-1)
/** Whether all open pages are a visitor's. */
export const isVisiting = () => stack.every(({ account }) => !account)
watch(topPage, setFrontPage, { flush: 'sync' })

/** The home of the side that the user is on. House brokers get to the finance side by its tabs. */
export const homeAddress = () =>
  storage.loginTo === 'hourse' && !stack[0]?.settings.tab ? houseHome : homeRoute
