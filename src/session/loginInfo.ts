import { roleNames, type AccountRecord, type RoleName, type SignInReply } from '@/platform/records'
import { storage, tenantStorage } from '@/platform/storage'
import { confirm } from '@/shell/dialogs'
import { isVisiting } from '@/shell/openPages'
import { jeepRouter, pages } from '@/shell/router'
import { signInRoute } from '@/shell/routes'
import { isLogin_s, session } from './session'
import { signInAnother } from './signInAnother'
import { mayChooseScope } from './permissions'
import { noteWantedPage } from './wantedPage'

type PerRole = { [info in `${RoleName}_info`]: Partial<AccountRecord> } & {
  [list in `${RoleName}_${'scanbutton' | 'scanmenu'}`]: string[]
}
interface LoginInfo extends PerRole {
  is_login: boolean
  role: RoleName | ''
  roles: RoleName[]
  role_num: number
  /** The current role's account and rights. */
  info: Partial<AccountRecord>
  scanbutton: string[]
  scanmenu: string[]
  login_info_s?: SignInReply
}

/** Who is signed in, as of now. */
export function getlogininfo(): LoginInfo {
  const roles = roleNames.filter((role) => tenantStorage[`${role}_info`])
  const role = (roles.length && tenantStorage.role) || ''
  const perRole = roleNames.flatMap((name) => {
    const signedIn = roles.includes(name)
    return [
      [`${name}_info`, tenantStorage[`${name}_info`] ?? {}],
      [`${name}_scanbutton`, (signedIn && tenantStorage[`${name}_scanbutton`]) || []],
      [`${name}_scanmenu`, (signedIn && tenantStorage[`${name}_scanmenu`]) || []],
    ]
  })
  const snapshot = Object.fromEntries(perRole) as PerRole
  return {
    ...snapshot,
    is_login: roles.length > 0,
    role,
    roles,
    role_num: roles.length,
    info: role ? snapshot[`${role}_info`] : {},
    scanbutton: role ? snapshot[`${role}_scanbutton`] : [],
    scanmenu: role ? snapshot[`${role}_scanmenu`] : [],
    login_info_s: storage.login_info_s,
  }
}

let telling = false

/** The page is for other roles than the user's own, who may have come by a link that was meant for somebody else. */
async function tellOtherRoles(accepted: readonly RoleName[]) {
  // A page may ask more than once while it opens.
  if (telling) return
  telling = true
  const question = {
    title: '当前账号不能查看此页面',
    message: '换一个账号登录后可以继续查看，当前账号会保留',
    confirmText: '换账号登录',
    cancelText: '返回',
  }
  const leaves = await confirm(question).finally(() => (telling = false))
  await (leaves ? signInAnother({ wantedBy: accepted }) : jeepRouter.navigateBack())
}

/**
 * Lets a page go on when one of the roles is signed in. Whoever is signed in to another one is told so and stays
 * signed in. For all others the page is remembered for the return, and the sign-in page opens.
 */
export function isLogins(accepted: readonly RoleName[] = roleNames) {
  if (accepted.some((role) => tenantStorage[role])) {
    return Object.fromEntries(roleNames.map((role) => [role, tenantStorage[role]])) as {
      [role in RoleName]?: SignInReply
    }
  }
  if (isLogin_s() && roleNames.some((role) => tenantStorage[role])) {
    void tellOtherRoles(accepted)
    return false
  }
  session.tellOver()
  noteWantedPage(accepted, session.owner)
  session.end({ keepRoles: true })
  // Visitors find back to where they have read before. The pages of an account that has signed out are nobody else's.
  void (isVisiting()
    ? pages.replace(signInRoute, { inPlaceOfWanted: true })
    : jeepRouter.reLaunch(signInRoute))
  return false
}

/** Whether the current role may switch its lists between everybody's records and its own. */
export function data_scope() {
  const role = getlogininfo().role
  return !!role && mayChooseScope(tenantStorage[role]?.data_scope)
}
