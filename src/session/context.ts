/** The little that changes while the app runs and isn't kept: which tenant's context is open. */
import { readKey, setTenantPrefix, storage, tenantPrefix } from '@/platform/storage'
import type { AccountRecord, RoleName, SiteRecord } from '@/platform/records'

export interface ContextRecord {
  prefix?: RoleName
  ffp_no?: string
  store_no?: string
  /** The page that the context opens, and its parameters, mostly as JSON text. */
  path?: string
  params?: string | Record<string, unknown>
  type?: 'applet'
}

export const context = {
  subkey: {} as ContextRecord,
  /** A short key or scrambled text that still has to be turned into a context. */
  subkey_key: '',
}

/** The context of an account's own work. A store without an operator stands for one. */
export function contextOf({ login_prefix, ffp_no, store_no }: Partial<AccountRecord> = {}): ContextRecord {
  return { prefix: login_prefix === 'store' && !ffp_no ? 'roc' : login_prefix, ffp_no, store_no }
}

/** Makes another tenant's context the current one; tenant keys are read and written under it from now on. */
export function enterContext(record: ContextRecord) {
  context.subkey = record
  context.subkey_key = ''
  setTenantPrefix(`${record.prefix}_${record.ffp_no ?? ''}_${record.store_no ?? ''}`)
  delete storage.subinfo
}

/** Stands for the site of a tenant that has none: pages then don't ask for it again. */
export const noSite: SiteRecord = { name: '' }

/** The site of the signed-in account, else that of the context that a link opened. */
export function siteRecord(): SiteRecord | undefined {
  return storage.subinfo ?? (tenantPrefix() ? (readKey(tenantPrefix()) as SiteRecord | undefined) : undefined)
}
