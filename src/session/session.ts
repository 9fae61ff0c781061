/**
 * The one place where a session begins, changes and ends. Nobody else writes its keys, so that no way in or
 * out leaves another account's role, rights or site behind.
 */
import {
  roleNames,
  type AccountRecord,
  type LoginFrom,
  type SavedAccount,
  type SignInReply,
  type SiteRecord,
} from '@/platform/records'
import { isHosted } from '@/platform/hostApp'
import { storage, tenantStorage } from '@/platform/storage'
import { hourse_Aapi_s } from '@/service/api'
import type { SessionEnd } from '@/service/clients'
import { isSignedIn } from '@/service/headers'
import { sessionEvents } from '@/service/request'
import { toast } from '@/shell/dialogs'
import { emit } from '@/shell/events'
import { isInUse } from '@/shell/leaving'
import { topPage } from '@/shell/openPages'
import { homeRoute, jeepRouter, pages, pick } from '@/shell/router'
import { signInRoute } from '@/shell/routes'
import { context, contextOf, enterContext } from './context'
import { forgetWantedPage, noteWantedPage } from './wantedPage'

/** What is read about an account before it counts as signed in. */
export interface Profile {
  login_from?: LoginFrom
  loginTo: 'hourse' | 'finance'
  account: AccountRecord
  buttons: string[]
  menu: string[]
  site?: SiteRecord
}

const sessionKeys = [
  'token_s',
  'token_expired_time_s',
  'login_info_s',
  'user_info_s',
  'scanbutton_s',
  'scanmenu_s',
] as const

/** The stored session while it is valid, else false. */
export function isLogin_s() {
  const { token_s, token_expired_time_s, user_info_s, login_info_s, scanmenu_s, scanbutton_s } = storage
  if (!isSignedIn()) return false
  return { token_s, token_expired_time_s, user_info_s, login_info_s, scanmenu_s, scanbutton_s }
}

function removeRoles() {
  for (const role of roleNames) {
    for (const key of [role, `${role}_info`, `${role}_scanbutton`, `${role}_scanmenu`] as const) {
      delete tenantStorage[key]
    }
  }
  delete tenantStorage.role
}

function sameAccount(accountNo: string | undefined) {
  return (entry: SavedAccount) => !!accountNo && entry.login_info_s?.account_no === accountNo
}

let reloginAsked = false

export const session = {
  /** Whose pages are open here, over the session's end. What is stored may be another tab's session by now. */
  owner: undefined as string | undefined,

  /** Makes a signed-in account the current session. */
  establish(reply: SignInReply, profile: Profile) {
    const { login_from, loginTo, account, buttons, menu, site } = profile
    session.restore({
      login_info_s: reply,
      token_s: reply.token,
      token_expired_time_s: reply.token_expired_time,
      user_info_s: account,
      scanbutton_s: buttons,
      scanmenu_s: menu,
      login_from,
      role: reply.login_prefix,
      subinfo: site,
      loginTo,
      info: { ...reply, ...account },
      prefix: { ...account, ...reply },
      _scanbutton: buttons,
      _scanmenu: menu,
    })
    session.save()
  },

  /** The current session as the saved-account list keeps it. */
  snapshot(): SavedAccount {
    const role = storage.login_info_s?.login_prefix
    return {
      login_info_s: storage.login_info_s,
      token_s: storage.token_s,
      token_expired_time_s: storage.token_expired_time_s,
      user_info_s: storage.user_info_s,
      scanbutton_s: storage.scanbutton_s,
      scanmenu_s: storage.scanmenu_s,
      login_from: storage.login_from,
      role: tenantStorage.role,
      subinfo: storage.subinfo,
      loginTo: storage.loginTo,
      info: role && tenantStorage[`${role}_info`],
      prefix: role && tenantStorage[role],
      _scanbutton: role && tenantStorage[`${role}_scanbutton`],
      _scanmenu: role && tenantStorage[`${role}_scanmenu`],
    }
  },

  /** Makes a saved account the current session, whole. */
  restore(entry: SavedAccount) {
    removeRoles()
    const role = entry.login_info_s?.login_prefix
    const keys = [...sessionKeys, 'login_from', 'subinfo', 'loginTo'] as const
    // All of the former one goes first: where there is no room for the new one, none of it may stay in its place.
    for (const key of keys) delete storage[key]
    for (const key of keys) storage[key] = entry[key] as never
    delete storage.login_Type
    tenantStorage.role = entry.role
    if (role) {
      tenantStorage[role] = entry.prefix
      tenantStorage[`${role}_info`] = entry.info
      tenantStorage[`${role}_scanbutton`] = entry._scanbutton
      tenantStorage[`${role}_scanmenu`] = entry._scanmenu
    }
    tenantStorage.team_info = []
    context.subkey = contextOf(entry.user_info_s)
    reloginAsked = false
    session.owner = entry.login_info_s?.account_no
    emit('session_opened', {})
  },

  /** Puts the current session at the head of the saved accounts, in exchange for the one that was there. */
  save() {
    const list = storage.AccountList ?? []
    const known = list.findIndex(sameAccount(storage.login_info_s?.account_no))
    if (known > 0) list[known] = list[0]!
    if (known < 0) list.unshift(session.snapshot())
    else list[0] = session.snapshot()
    storage.AccountList = list
  },

  /** Writes what the service has accepted about the account into every record of it. */
  amend(changes: Partial<AccountRecord>) {
    const role = tenantStorage.role
    if (!role) return
    tenantStorage[`${role}_info`] = { ...tenantStorage[`${role}_info`]!, ...changes }
    storage.user_info_s = { ...storage.user_info_s!, ...changes }
    const signedIn = storage.login_info_s!
    // The card, which is large, belongs to the account's own record only.
    const known = Object.entries(changes).filter(([key]) => key in signedIn)
    storage.login_info_s = { ...signedIn, ...Object.fromEntries(known) }
    session.save()
    emit('account_changed', {})
  },

  /** Takes over what has been read anew about the account in use. */
  renew({ account, buttons, menu, site }: Omit<Profile, 'loginTo'>) {
    Object.assign(storage, { user_info_s: account, scanbutton_s: buttons, scanmenu_s: menu, subinfo: site })
    const role = tenantStorage.role
    if (role) {
      tenantStorage[`${role}_info`] = { ...tenantStorage[`${role}_info`], ...account }
      tenantStorage[`${role}_scanbutton`] = buttons
      tenantStorage[`${role}_scanmenu`] = menu
    }
    session.save()
    emit('account_changed', {})
  },

  /** Clears the current session. `forget` takes the account off the saved ones as well. */
  end({ forget = false, keepRoles = false } = {}) {
    const accountNo = storage.login_info_s?.account_no
    if (forget) {
      storage.AccountList = (storage.AccountList ?? []).filter((entry) => !sameAccount(accountNo)(entry))
    }
    if (!keepRoles) {
      removeRoles()
      forgetWantedPage()
    }
    for (const key of sessionKeys) delete storage[key]
    delete storage.loginTo
    emit('session_ended', {})
  },

  /** Ends the session at the user's wish, whether or not the service can be reached. */
  async signOut() {
    const { login_prefix: prefix, ffp_no, store_no } = storage.user_info_s ?? {}
    // A hosted page works with the token of the app around it, which goes on using it.
    if (!isHosted) hourse_Aapi_s.logouts().catch(() => {})
    session.end({ forget: true })
    if (prefix) enterContext({ prefix, ffp_no, store_no, params: '{}', path: homeRoute })
    await jeepRouter.reLaunch(signInRoute)
  },

  /** At launch. Whoever was signed in too long ago is a visitor: public pages would refuse the old token. */
  resume() {
    if (isLogin_s()) context.subkey = contextOf(storage.user_info_s)
    else if (storage.token_s) session.expire()
    session.owner = storage.login_info_s?.account_no
  },

  /** Signing in again starts from the account's name. */
  expire() {
    const { username } = storage.login_info_s ?? {}
    session.end({ forget: true })
    if (!username) return
    storage.HBuserName = username
    delete storage.HBpassword
  },

  /** Signing in leads back to the page, with all that has been entered there: it isn't sent yet. */
  async signInAgain() {
    const former = session.owner
    const signedIn = await pick<boolean>(signInRoute)
    // The pages below are nobody else's.
    if (signedIn && former && session.owner !== former) await jeepRouter.goHome()
  },
}

/**
 * A reply said that the session is over. Many may say so at once; the session ends once. Visitors may go on reading
 * what they have opened, others have to sign in; so has everybody who would lose what they are at.
 */
let endingToken: string | undefined
sessionEvents.expired = (end: SessionEnd) => {
  const token = storage.token_s ?? ''
  const page = topPage()
  if (token && page?.settings.forVisitors && !isInUse()) {
    session.expire()
    return void pages.replace(page.url, page.given)
  }
  if (end.asksOnce) {
    // Whoever has chosen to stay on the page isn't taken away from it again.
    if (reloginAsked) return endingToken === token ? undefined : toast('请重新登录')
    reloginAsked = true
    toast(end.asksOnce)
  }
  if (endingToken === token) return
  endingToken = token
  setTimeout(async () => {
    endingToken = undefined
    // Whoever signed in meanwhile keeps the new session. Where somebody is already signing in, the form keeps what
    // they have typed, and the way back stays noted.
    if ((storage.token_s ?? '') !== token || topPage()?.route === signInRoute) return
    const { account_no } = storage.login_info_s ?? {}
    // A visitor has no session that could end.
    if (token) session.expire()
    if (token && !end.asksOnce) toast('登录已失效，请重新登录', 3000)
    if (isInUse()) return session.signInAgain()
    noteWantedPage(roleNames, account_no)
    await (end.opensSignIn === 'relaunch' ? jeepRouter.reLaunch(signInRoute) : pages.push(signInRoute))
  }, 1000)
}

/** The account, its store, operation centre or brand has been closed. The account stays saved. */
sessionEvents.closed = () => {
  const token = storage.token_s
  setTimeout(async () => {
    if (storage.token_s !== token) return
    for (const key of sessionKeys) delete storage[key]
    emit('session_ended', {})
    if (topPage()?.url !== signInRoute) await pages.push(signInRoute)
  }, 1500)
}
