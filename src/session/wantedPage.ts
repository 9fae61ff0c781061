/** The page that somebody was on, or wanted to see, when they had to sign in. Signing in leads back to it. */
import { roleNames, type RoleName } from '@/platform/records'
import { storage, tenantStorage } from '@/platform/storage'
import { isVisiting, topPage } from '@/shell/openPages'
import type { Address } from '@/shell/router'

/**
 * Remembers the page in front, for whoever signs in to one of the roles that may see it. When a session has run
 * out, the page is its account's alone.
 */
export function noteWantedPage(roles: readonly RoleName[] = roleNames, account?: string) {
  const page = topPage()
  // With its query, but for a share key: the way back adds one of its own.
  tenantStorage.nologin_path = page?.url.replace(/[?&][^=&]*$/, '')
  tenantStorage.nologin_params = page?.params ?? {}
  tenantStorage.nologin_roles = [...roles]
  tenantStorage.nologin_account = page?.settings.forVisitors && isVisiting() ? undefined : account
}

export function forgetWantedPage() {
  delete tenantStorage.nologin_path
  delete tenantStorage.nologin_params
  delete tenantStorage.nologin_roles
  delete tenantStorage.nologin_account
}

/** Once, and only for an account that the page wouldn't send away again. */
export function takeWantedPage() {
  const { nologin_path: path, nologin_params: params, nologin_roles: roles, role } = tenantStorage
  const account = tenantStorage.nologin_account
  forgetWantedPage()
  if (account && account !== storage.login_info_s?.account_no) return undefined
  if (!path || !role || !(roles ?? roleNames).includes(role)) return undefined
  return { path: path as Address, params: (params ?? {}) as object }
}
