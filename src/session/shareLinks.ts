/** Links that one user shares and another opens, who shared them, and promotion codes. */
import { settings } from '@/app/settings'
import { deviceInfo } from '@/platform/device'
import type { ShareAttribution, SiteRecord } from '@/platform/records'
import {
  isHosted,
  storage,
  tenantStorage,
  useHostedStorage,
  writeKey,
  tenantPrefix,
} from '@/platform/storage'
import { Aapi } from '@/service/api'
import { homeRoute, openWebPage } from '@/shell/router'
import { routeOf, type Route } from '@/shell/routes'
import { context, enterContext, type ContextRecord } from './context'
import { crypt } from './crypt'
import { isLogin_s, session } from './session'
import { signInWithToken } from './signIn'

/** The share key of a page: the user's tenant, the page and its parameters, scrambled. */
export function get_share_token(path: Route = homeRoute, params: object = {}) {
  const { login_prefix: prefix, ffp_no, store_no } = storage.user_info_s ?? {}
  return crypt.encrypt(JSON.stringify({ prefix, ffp_no, store_no, params: JSON.stringify(params), path }))
}

export const get_share_url = (path: Route = homeRoute, params: object = {}) =>
  `${path}?${get_share_token(path, params)}`

/** Opens a page of the web build in the web-page host. */
export const openHostedPage = (record: ContextRecord, base = settings.webBase) =>
  openWebPage(`${base}/${crypt.encrypt(JSON.stringify(record))}/`)

/** The key or scrambled context in an address like "/<key>/". */
export const sharedKey = (pathname: string) => /^\/([\w+=%-]{16,})\/?$/.exec(pathname)?.[1]

type Params = Record<string, unknown>

function recordIn(text: unknown): Params {
  try {
    const value: unknown = typeof text === 'string' ? JSON.parse(text || '{}') : text
    return value && typeof value === 'object' ? (value as Params) : {}
  } catch {
    return {}
  }
}

/** The context behind a scrambled text; an empty one when the text is damaged. */
function contextIn(token: string): ContextRecord {
  try {
    return recordIn(crypt.decode(token))
  } catch {
    return {}
  }
}

const attributionFields = [
  'share_prefix',
  'share_no',
  'share_store_no',
  'share_ffp_no',
  'share_id',
  'share_mobile',
  'share_name',
  'share_account_no',
] as const satisfies (keyof ShareAttribution)[]

/** Remembers who shared the link. Members share for nobody's account, so an earlier sharer stays. */
function noteSharer(params: Params) {
  if (!params.share_prefix || params.share_prefix === 'member') return
  const fields = attributionFields.map((field) => [field, String(params[field] ?? '')])
  tenantStorage.share = Object.fromEntries(fields) as ShareAttribution
}

async function pendingContext(): Promise<ContextRecord> {
  let text = context.subkey_key
  // A short key may stand for another one, but not for ever.
  for (let exchanges = 0; text.length === 16 && exchanges < 5; exchanges++) {
    text = (await Aapi.get_url_token<unknown, { token?: string }>({ key: text })).data.ext?.token ?? ''
  }
  context.subkey_key = ''
  return contextIn(text)
}

/** Puts a link's context in force. A signed-in user keeps the own session, and with it tenant and rights. */
async function enter(record: ContextRecord, token: unknown) {
  if (typeof token === 'string' && token) {
    useHostedStorage()
    Object.assign(storage, deviceInfo())
    await signInWithToken(token)
  } else if (isLogin_s() && !isHosted()) {
    context.subkey = { ...context.subkey, type: record.type }
  } else {
    session.end()
    enterContext(record)
  }
}

/**
 * Puts the pending context in force, or finds the site of the current one, and tells which page comes next.
 * Undefined when the context is damaged or unknown to the service.
 */
export async function followContext(): Promise<{ path: Route; params: Params } | undefined> {
  const linked = context.subkey_key ? await pendingContext() : undefined
  const record = linked ?? context.subkey
  const params = recordIn(record.params)
  const target = routeOf(record.path || homeRoute)
  if (!record.prefix || !target) return undefined
  if (linked) await enter(linked, params.login_token)

  if (!storage.subinfo) {
    const { code, data } = (await Aapi.subinfo<SiteRecord>(context.subkey)).data
    if (code !== '2000000') return undefined
    if (isLogin_s()) storage.subinfo = data
    else writeKey(tenantPrefix(), data)
  }
  noteSharer(params)
  return { path: target.route, params }
}

/** Captures the promotion code that the app was opened with. */
export function isoption(query: { promo?: string }) {
  if (!query.promo) return
  storage.therpromo = query.promo
  storage.otherpromo = query.promo
  storage.setTime = Math.floor(Date.now() / 1000) * 1000
}

/** A promotion code lasts while the app stays in front. */
export function forgetPromotion() {
  delete storage.therpromo
  delete storage.otherpromo
}
