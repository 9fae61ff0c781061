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
import { isHosted, isHostsToken, tellHost } from '@/platform/hostApp'
import { storage, tenantStorage } from '@/platform/storage'
import { hourse_Aapi_s } from '@/service/api'
import type { SessionEnd } from '@/service/clients'
import { isSignedIn } from '@/service/headers'
import { sessionEvents } from '@/service/request'
import { toast } from '@/shell/dialogs'
import { emit } from '@/shell/events'
import { isHeld } from '@/shell/layers'
import { isInUse } from '@/shell/leaving'
import { stack, topPage } from '@/shell/openPages'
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
    const account = (session.owner = entry.login_info_s?.account_no)
    delete storage.ended_account
    // What somebody else has opened, and entered there, is gone before anything can lead back to it.
    if (stack.some((page) => page.account && page.account !== account)) void pages.closeOthers()
    // What a visitor has opened is from now on the account's.
    for (const page of stack) page.account = account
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
    session.owner = undefined
    delete storage.ended_account
    if (prefix) enterContext({ prefix, ffp_no, store_no, params: '{}', path: homeRoute })
    await jeepRouter.reLaunch(signInRoute)
  },

  /** At launch. Whoever was signed in too long ago is a visitor: public pages would refuse the old token. */
  resume() {
    session.owner = storage.login_info_s?.account_no ?? storage.ended_account
    if (isLogin_s()) context.subkey = contextOf(storage.user_info_s)
    else if (storage.token_s) session.expire()
  },

  /** Signing in again starts from the account's name. */
  expire() {
    const { username, account_no } = storage.login_info_s ?? {}
    session.end({ forget: true })
    storage.ended_account = account_no
    context.subkey = {}
    if (!username) return
    storage.HBuserName = username
    delete storage.HBpassword
  },

  /** A visitor has had none that could be over. */
  tellOver() {
    if (session.owner) toast('登录已失效，请重新登录', 3000)
  },
}

/**
 * A reply said that the session is over, or that a visitor has to sign in. Many may say so at once; the user is asked
 * once. What strangers may come to opens anew, as for one of them, unless the user would lose what they are at.
 */
let isAsking = false
sessionEvents.expired = (end: SessionEnd) => {
  // The app around a hosted page lets its user sign in again, and opens the page anew.
  if (isHostsToken(storage.token_s)) return void tellHost({ action: 'expired' })
  const hadSession = !!storage.token_s
  const mayReadOn = () => hadSession && topPage()?.settings.forVisitors && !isInUse()
  if (hadSession) session.expire()
  if (mayReadOn()) return pages.renew()
  if (isAsking) return
  // Whoever has chosen to stay is asked again only when they send something.
  if (!hadSession && !isHeld()) {
    if (isInUse()) return
    if (end.asksOnce && reloginAsked) return toast('请重新登录')
  }
  isAsking = true
  if (end.asksOnce) {
    reloginAsked = true
    toast(end.asksOnce)
  }
  setTimeout(() => {
    isAsking = false
    // They may have signed in meanwhile, or be typing what it takes.
    if (storage.token_s || topPage()?.route === signInRoute) return
    // What kept the page in use may have been no more than its loading.
    if (mayReadOn()) return topPage()!.account && pages.renew()
    if (!end.asksOnce) session.tellOver()
    // Signing in leads back to the page, with all that has been entered there: it isn't sent yet.
    if (isInUse()) return pick(signInRoute)
    noteWantedPage(roleNames, session.owner)
    return end.opensSignIn === 'relaunch' ? jeepRouter.reLaunch(signInRoute) : pages.push(signInRoute)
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
