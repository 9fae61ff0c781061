/** The little that changes while the app runs and isn't kept: which tenant's context is open. */
import { readKey, setTenantPrefix, storage, tenantPrefix } from '@/platform/storage'
import type { RoleName, SiteRecord } from '@/platform/records'

export interface ContextRecord {
  prefix?: RoleName
  ffp_no?: string
  store_no?: string
  /** The page that the context opens, and its parameters as JSON text. */
  path?: string
  params?: string
  type?: 'applet'
}

export const context = {
  subkey: {} as ContextRecord,
  /** A short key that still has to be exchanged for a context. */
  subkey_key: '',
}

/** Makes a context the current one; tenant keys are read and written under it from now on. */
export function enterContext(record: ContextRecord) {
  context.subkey = record
  context.subkey_key = ''
  setTenantPrefix(`${record.prefix}_${record.ffp_no ?? ''}_${record.store_no ?? ''}`)
}

/** The site of the signed-in account, else that of the context that a link opened. */
export function siteRecord(): SiteRecord | undefined {
  return storage.subinfo ?? (tenantPrefix() ? (readKey(tenantPrefix()) as SiteRecord | undefined) : undefined)
}
