/** Links that one user shares and another opens, and who shared them. */
import { settings } from '@/app/settings'
import { attributionFields, roleNames, type ShareAttribution, type SignInReply } from '@/platform/records'
import { share } from '@/platform/share'
import { hostsToken, isHostsToken } from '@/platform/hostApp'
import { storage, tenantStorage, writeKey, tenantPrefix } from '@/platform/storage'
import { Aapi, hourse_Aapi } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { topPage } from '@/shell/openPages'
import { homeRoute, openWebPage, pages, type Address } from '@/shell/router'
import { routeOf, type Route, type SharedAddress } from '@/shell/routes'
import { recordIn } from '@/text/json'
import { queryOf } from '@/text/query'
import { context, enterContext, noSite, type ContextRecord } from './context'
import { crypt } from './crypt'
import { short } from './promotion'
import { isLogin_s, session } from './session'
import { signInWithToken } from './signIn'

/** The share key of a page: the user's tenant, the page and its parameters, scrambled. */
export function get_share_token(path: Address = homeRoute, params: object = {}) {
  const { login_prefix: prefix, ffp_no, store_no } = storage.user_info_s ?? {}
  return crypt.encrypt(JSON.stringify({ prefix, ffp_no, store_no, params: JSON.stringify(params), path }))
}

export const get_share_url = (path: Address = homeRoute, params: object = {}) =>
  `${path}${path.includes('?') ? '&' : '?'}${get_share_token(path, params)}`

/** Parameters that bring whoever opens a link to the signed-in user. Pages differ in what they call the store. */
export function sharerKeys(storeField: 'no' | 'store_no' = 'no') {
  const user: Partial<SignInReply> = storage.login_info_s ?? {}
  return {
    share_prefix: user.login_prefix,
    share_store_no: storeField === 'no' ? user.no : user.store_no || 1,
    share_ffp_no: user.ffp_no,
    share_id: user.id,
    share_mobile: user.mobile,
    share_name: user.name,
    share_account_no: user.account_no,
  }
}

/** A short address that stands for the scrambled text; undefined when the service makes none. */
async function shortLink(token: string, base: string) {
  const key = (await Aapi.set_url_token({ token })).data.ext?.key
  return key && `${base}/${key}/`
}

/** The address under which anybody can open the page with its parameters; undefined when the service makes none. */
export const makeShareLink = (path: SharedAddress, params: object, base = settings.webBase) =>
  shortLink(get_share_token(path, params), base)

/** Hands out the address of a public page. The service counts how often that is done. */
export function sharePage(shared: Parameters<typeof share>[0]) {
  inBackground(hourse_Aapi.tracking({ field: 'share_count' }))
  return share(shared)
}

/** Opens a page of the web build in the web-page host, which hands it the record. */
export const openHostedPage = (record: ContextRecord) =>
  openWebPage(`${settings.webBase}/${crypt.encrypt(JSON.stringify(record))}/`, { isHosted: true })

/** The same by a short address, for records too large for a long one. */
export async function openHostedPageByKey(record: ContextRecord) {
  const link = await shortLink(crypt.encrypt(JSON.stringify(record)), settings.webBase)
  if (link) await openWebPage(link, { isHosted: true })
}

/** The key or scrambled context in an address like "/<key>/". */
const sharedKey = (pathname: string) => /^\/([\w+=%-]{16,})\/?$/.exec(pathname)?.[1]

/** What a shop's code ("/share") or a share card (the mini program's address) asks the shop's entry page for. */
export function sharedCard(address: string): Record<string, string> | undefined {
  const query = queryOf(address)
  if (!query.account_no) return undefined
  if (address.startsWith('/share?')) return { ...query, type: 'share', category: '-1' }
  return address.startsWith('/pages/index/index?') ? query : undefined
}

/** The page that follows a shared link or a share card, and what that gives it. */
export function sharedPage(address: string): [route: Route, given: object] | undefined {
  const key = sharedKey(address.split('?')[0]!)
  if (key) return ['/pages/index/index', { key }]
  const card = sharedCard(address)
  return card && ['/cornerShop/index/index', card]
}

/** What an address of the web build leads to when it is followed inside the app; undefined for any other one. */
export function pageOfWebBuild({ href }: URL): [address: Address, given: object] | undefined {
  const base = [settings.webBase, settings.financeWebBase].find((own) => href.startsWith(`${own}/`))
  if (!base) return undefined
  const address = href.slice(base.length).split('#')[0]!
  const [page, given] = sharedPage(address) ?? [address === '/' ? homeRoute : linkTarget(address), {}]
  return page && [page, { ...given, byLink: true }]
}

/**
 * Whether the page that is opening has come by a link, whose sender has chosen its parameters. Nothing is done in the
 * user's name then before they have tapped.
 */
export const cameByLink = () =>
  pages.canGoBack() ? !!(topPage()!.params as { byLink?: true }).byLink : !isHostsToken(storage.token_s)

type Params = Record<string, unknown>

/** The context behind a scrambled text; an empty one when the text is damaged. */
function contextIn(token: string): ContextRecord {
  try {
    const record = recordIn(crypt.decode(token)) as ContextRecord
    const prefix = roleNames.find((role) => role === record.prefix)
    return { ...record, prefix, ffp_no: short(record.ffp_no), store_no: short(record.store_no) }
  } catch {
    return {}
  }
}

/** Names of the web build for pages that the app has under its own. */
const webNames: Record<string, Route> = {
  '/pages/marketing/videos': '/cornerShop/marketing/videos',
  '/components/generate': '/cornerShop/my/generate',
}

/** The address that somebody else's link or message names, if such may be followed. */
export function linkTarget(address = ''): Address | undefined {
  const [path = '', ...query] = address.split('?')
  const page = routeOf(webNames[path] ?? path)
  if (!page || page.acts) return undefined
  return (query.length ? `${page.route}?${query.join('?')}` : page.route) as Address
}

/** Remembers who shared the link. Members share for nobody's account, so an earlier sharer stays. */
function noteSharer(params: Params) {
  if (!params.share_prefix || params.share_prefix === 'member') return
  const fields = attributionFields.map((field) => [field, short(params[field])])
  tenantStorage.share = Object.fromEntries(fields) as ShareAttribution
}

async function pendingContext(): Promise<ContextRecord> {
  let text = context.subkey_key
  // A short key may stand for another one, but not for ever.
  for (let exchanges = 0; text.length === 16 && exchanges < 5; exchanges++) {
    text = (await Aapi.get_url_token({ key: text })).data.ext?.token ?? ''
  }
  context.subkey_key = ''
  return contextIn(text)
}

/**
 * Puts a link's context in force. A signed-in user keeps the own session, and with it tenant and rights. A page
 * that the app hosts is handed a token, and has a session of its own. In any other link a token is a stranger's,
 * who would get to see what is entered in their account.
 */
async function enter(record: ContextRecord, token: unknown) {
  // What is followed from within a hosted page is a link like any other.
  const hosts = token && !pages.canGoBack() ? await hostsToken() : undefined
  if (hosts) {
    await signInWithToken(hosts)
  } else if (isLogin_s()) {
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
export async function followContext(): Promise<{ path: Address; params: Params } | undefined> {
  const linked = context.subkey_key ? await pendingContext() : undefined
  const record = linked ?? context.subkey
  const { login_token, ...params } = recordIn(record.params)
  const path = linkTarget(record.path || homeRoute)
  if (!record.prefix || !path) return undefined
  if (linked) await enter(linked, login_token)

  if (!storage.subinfo) {
    const { code, data } = (await Aapi.subinfo(context.subkey)).data
    if (isLogin_s()) storage.subinfo = data ?? noSite
    else if (code === '2000000' || code === '0000000') writeKey(tenantPrefix(), data ?? noSite)
    else return undefined
  }
  noteSharer(params)
  return { path, params }
}
