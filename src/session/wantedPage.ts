/** The page that somebody wanted to see before they had signed in. Signing in leads back to it. */
import { roleNames, type RoleName } from '@/platform/records'
import { tenantStorage } from '@/platform/storage'
import { topPage } from '@/shell/pages'
import type { Address } from '@/shell/router'

/** Remembers the page in front, for whoever signs in to one of the roles that may see it. */
export function noteWantedPage(roles: readonly RoleName[] = roleNames) {
  const page = topPage()
  // With its query, but for a share key: the way back adds one of its own.
  tenantStorage.nologin_path = page?.url.replace(/[?&][^=&]*$/, '')
  tenantStorage.nologin_params = page?.params ?? {}
  tenantStorage.nologin_roles = [...roles]
}

export function forgetWantedPage() {
  delete tenantStorage.nologin_path
  delete tenantStorage.nologin_params
  delete tenantStorage.nologin_roles
}

/** Once, and only for an account that the page wouldn't send away again. */
export function takeWantedPage() {
  const { nologin_path: path, nologin_params: params, nologin_roles: roles, role } = tenantStorage
  forgetWantedPage()
  if (!path || !role || !(roles ?? roleNames).includes(role)) return undefined
  return { path: path as Address, params: (params ?? {}) as object }
}
