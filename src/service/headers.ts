import type { AccountRecord, LoginFrom } from '@/platform/records'
import { storage, tenantStorage } from '@/platform/storage'
import { queryOf } from '@/text/query'

/** Who a request speaks for. Left out, it is the session in storage at the moment of sending. */
export interface Identity {
  token: string
  login_from?: LoginFrom
  account?: Pick<AccountRecord, 'login_prefix' | 'ffp_no' | 'store_no'>
}

export function currentIdentity(tokenFrom: 'token_s' | 'login_info_s'): Identity {
  return {
    token: (tokenFrom === 'token_s' ? storage.token_s : storage.login_info_s?.token) ?? '',
    login_from: storage.login_from,
    account: storage.user_info_s,
  }
}

/** As far as the phone's clock tells; the service may have ended the session earlier. */
export const isSignedIn = () =>
  !!storage.token_s && Math.round(Date.now() / 1000) <= Number(storage.token_expired_time_s ?? 0)

type Value = string | number | undefined
// They depend on no page: a start asks for a listing before there is one.
const headers = {
  source: ['x-source', () => storage.login_Type || 5],
  from: ['x-from', (who) => who.login_from || 2],
  token: ['x-token', (who) => who.token],
  appid: ['x-appid', () => storage.appid ?? ''],
  position: ['x-position', () => `${storage.longitude ?? 222},${storage.latitude ?? 111}`],
  promo: ['x-promo', () => storage.therpromo || queryOf(location.search).broker_promo_code || ''],
  capturedPromo: ['x-promo', () => storage.therpromo ?? ''],
  share: ['x-share', () => encodeURIComponent(JSON.stringify(tenantStorage.share ?? {}))],
  // Only visitors in a messenger's own browser have one.
  openid: ['x-openid', () => ''],
  prefix: ['x-prefix', (who) => who.account?.login_prefix],
  operator: ['x-ffp-no', (who) => who.account?.ffp_no],
  store: ['x-store-no', (who) => who.account?.store_no],
  deviceRom: ['x-device-room', () => storage.phoneRomName ?? ''],
  deviceSystem: ['x-device-os', () => storage.phonePlatform ?? ''],
  deviceNumber: ['x-device-no', () => storage.cid ?? ''],
  deviceBrand: ['x-device-brand', () => storage.phoneBrand ?? ''],
} satisfies Record<string, [string, (who: Identity) => Value]>
export type HeaderName = keyof typeof headers

/** Reads the headers' sources now. One without a value is left out. */
export function buildHeaders(names: readonly HeaderName[], who: Identity): Record<string, string> {
  const built: Record<string, string> = {}
  for (const name of names) {
    const [header, read] = headers[name] as [string, (who: Identity) => Value]
    const value = read(who)
    // Header values are Latin text; a brand's name may not be.
    if (value !== undefined) built[header] = String(value).replace(/[^\x20-\x7e]+/g, encodeURIComponent)
  }
  return built
}
