import type { AttributeDictionary } from '@/session/attributes'
import { isHosted } from './hostApp'
import type { ChatMessage } from './messaging'
import type {
  AccountRecord,
  CompanyRecord,
  LoginFrom,
  MessagingToken,
  PosterCode,
  RoleName,
  SavedAccount,
  ShareAttribution,
  SignInReply,
  SiteRecord,
  TeamRecord,
  UploadPolicy,
  VideoRecord,
} from './records'

interface Unsent {
  from: string
  to: string
  body: string
  at?: string[]
  pauses?: number[]
  time: number
  begun?: ChatMessage
}
type Drafts = Record<string, { account_no: string; values: unknown; [more: string]: unknown } | undefined>

/** Keys of the installation and of the current session. A key that holds nothing reads as undefined. */
interface FlatKeys {
  // the session
  token_s?: string
  token_expired_time_s?: number | string
  login_info_s?: SignInReply
  user_info_s?: AccountRecord
  scanbutton_s?: string[]
  scanmenu_s?: string[]
  login_from?: LoginFrom
  login_Type?: number
  loginTo?: 'hourse' | 'finance'
  subinfo?: SiteRecord
  /** Stands before the tenant's keys. Kept, so that a reload finds the session's role records again. */
  tenant_prefix?: string
  // accounts
  AccountList?: SavedAccount[]
  HBuserName?: string
  /** Whose session has run out last, until somebody signs in or out. */
  ended_account?: string
  /** Sealed by `secureStore.ts`. */
  HBpassword?: string
  // visitors of public pages
  /** Whoever looks at what brokers share: since when, and the number that they have released. */
  startTime?: number
  customerPhone?: string
  // device
  cid?: string
  phonePlatform?: string
  phoneBrand?: string
  phoneRomName?: string
  latitude?: number
  longitude?: number
  appid?: string
  city_name?: string
  /** The code of the region that was chosen last. */
  lastRegion?: string
  // dictionaries and configuration
  attrs?: AttributeDictionary
  attr?: { tag?: unknown; tag_business?: unknown; job?: unknown }
  dy_staff_period?: unknown
  dy_coop_period?: unknown
  config_support?: { jump_finance?: string; dy_video?: number }
  /** Whose cases the finance lists show. */
  switch_value?: 'my' | 'all'
  /** The user's own tag texts for cases; everybody on this device shares them. */
  tagList?: string[]
  /** Half-filled forms by the id of their record, each with the account that wrote it. */
  form_cache?: Drafts
  form_cache_rent?: Drafts
  /** Texts that haven't reached their conversation, by the account that wrote them. */
  unsent?: Record<string, Unsent[] | undefined>
  /** A poster that isn't finished. */
  poster_drafts?: Drafts
  /** Posters kept on this device, as JSON text or as a list. */
  localPageList?: unknown
  ossKey?: UploadPolicy
  ossKey_s?: UploadPolicy
  siteinfo?: Record<string, unknown>
  siteinfo1?: Record<string, unknown>
  /** The company of the signed-in account. */
  companyInfoGet?: CompanyRecord
  /** What the short-video page plays next. */
  broker_videos?: VideoRecord[]
  details_videos?: VideoRecord[]
  // promotion codes
  therpromo?: string
  otherpromo?: string
  setTime?: number
  is_showPromo?: boolean
}

/** Keys that belong to a tenant; they are stored behind the tenant's prefix and a full stop. */
type TenantKeys = {
  role?: RoleName
  nologin_path?: string
  nologin_params?: unknown
  nologin_roles?: RoleName[]
  nologin_account?: string
  share?: ShareAttribution
  /** The last one that named an account: matching still goes to it when another link names none. */
  taxshare?: ShareAttribution
  yx_token?: MessagingToken
  team_info?: TeamRecord[]
  /** Codes for posters, by account: the latest ones, and the one of the own shop. */
  qrcodes?: Record<string, PosterCode[] | undefined>
  qrcodes_top?: Record<string, { home_page?: PosterCode } | undefined>
  /** Which side the broker markets: 0 finance, 1 real estate. */
  marketing_type?: 0 | 1
} & { [role in RoleName]?: SignInReply & AccountRecord } & {
  [info in `${RoleName}_info`]?: AccountRecord
} & { [list in `${RoleName}_${'scanbutton' | 'scanmenu'}`]?: string[] } & {
  [parked in `path.${string}`]?: unknown
}

/**
 * A page of ours inside the web-page host shares the origin with the app around it. Its session lives in a
 * store of its own, which ends with the tab, and can't overwrite the app's. What is made there stays on the device
 * all the same. These records tell accounts apart by themselves.
 */
const lasting = /(^|\.)(poster_drafts|qrcodes|qrcodes_top)$/
const store = (key: string) => (isHosted && !lasting.test(key) ? sessionStorage : localStorage)

/**
 * What the browser hasn't stored: it may be told to store nothing, when the mere mention of a store throws, or have
 * no room left. It lasts as long as the app is open, and the user is told why.
 */
const unstored = new Map<string, string>()
export type StorageFault = 'full' | 'blocked'
let fault: StorageFault | undefined
let tellFault: (fault: StorageFault) => void = () => {}
/** Called once, also when it has happened before. */
export function watchStorage(listener: typeof tellFault) {
  tellFault = listener
  if (fault) tellFault(fault)
}
function noteUnstored(key: string, text: string, { name }: Error) {
  unstored.set(key, text)
  // Parked parameters may be larger than any store, and have reached their page.
  if (fault || /\.path\./.test(key)) return
  fault = name === 'QuotaExceededError' ? 'full' : 'blocked'
  tellFault(fault)
}

export const tenantPrefix = () => storage.tenant_prefix ?? ''
export function setTenantPrefix(prefix: string) {
  storage.tenant_prefix = prefix
}

export function readKey(key: string): unknown {
  try {
    const text = unstored.get(key) ?? store(key).getItem(key)
    return text ? JSON.parse(text) : undefined
  } catch {
    return undefined
  }
}

type WriteListener = (key: string, text: string | null) => void
let mirror: WriteListener = () => {}
/** Phones may clear a web view's storage; there every write is also kept by the system. */
export function mirrorWrites(listener: WriteListener) {
  mirror = listener
}

/** Takes the system's copy over if the store has been cleared; one that holds something is the newer of the two. */
export function refill(copy: (readonly [key: string, text: string | null])[]) {
  if (localStorage.length) return
  for (const [key, text] of copy) if (text !== null) localStorage.setItem(key, text)
}

export function writeKey(key: string, value: unknown) {
  const text = value === undefined || value === '' ? null : JSON.stringify(value)
  unstored.delete(key)
  try {
    if (text === null) store(key).removeItem(key)
    else store(key).setItem(key, text)
  } catch (failure) {
    if (text !== null) noteUnstored(key, text, failure as Error)
  }
  if (!isHosted) mirror(key, text)
}

function keysBehind<T extends object>(prefix: () => string): T {
  return new Proxy({} as T, {
    get: (_, key) => readKey(prefix() + String(key)),
    set: (_, key, value) => (writeKey(prefix() + String(key), value), true),
    deleteProperty: (_, key) => (writeKey(prefix() + String(key), undefined), true),
    has: (_, key) => readKey(prefix() + String(key)) !== undefined,
  })
}

/** `storage.token_s = 'T1'`, `storage.token_s`, `delete storage.token_s`. Values are JSON. */
export const storage = keysBehind<FlatKeys>(() => '')
/** The same for the current tenant: `tenantStorage.role` lies under "<prefix>.role". */
export const tenantStorage = keysBehind<TenantKeys>(() => `${tenantPrefix()}.`)
