import { roleNames, type AccountRecord, type RoleName, type SignInReply } from '@/platform/records'
import { storage, tenantStorage } from '@/platform/storage'
import { jeepRouter } from '@/shell/router'
import { signInRoute } from '@/shell/routes'
import { session } from './session'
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

/**
 * Lets a page go on when one of the roles is signed in. Otherwise the page is remembered for the return, the
 * session ends and the sign-in page opens.
 */
export function isLogins(accepted: readonly RoleName[] = roleNames) {
  if (accepted.some((role) => tenantStorage[role])) {
    return Object.fromEntries(roleNames.map((role) => [role, tenantStorage[role]])) as {
      [role in RoleName]?: SignInReply
    }
  }
  noteWantedPage(accepted)
  session.end({ keepRoles: true })
  void jeepRouter.reLaunch(signInRoute)
  return false
}

/** Whether the current role may switch its lists between everybody's records and its own. */
export function data_scope() {
  const role = getlogininfo().role
  return !!role && mayChooseScope(tenantStorage[role]?.data_scope)
}
