/**
 * What every sign-in does after the service has accepted it. The account's rights and records are read in
 * its own name first; only when it may land somewhere does it become the session. An attempt that gets no
 * further leaves nothing behind.
 */
import type { AccountRecord, LoginFrom, RoleName, SavedAccount, SignInReply } from '@/platform/records'
import { storage, tenantStorage } from '@/platform/storage'
import { apisFor, Aapi, hourse_Aapi_s, ShownError } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { dataOf } from '@/service/succeeded'
import { toast } from '@/shell/dialogs'
import { homeRoute, houseHome } from '@/shell/routes'
import { loadAttributes } from './dictionary'
import { noSite } from './context'
import { session, type Profile } from './session'

const houseModules = ['module_new_hourse', 'module_second_hourse', 'module_rent_hourse']

/** Which side of the app an account works on; none when it has no module. */
export function landingSide(
  login_from: LoginFrom | undefined,
  menu: string[],
): Profile['loginTo'] | undefined {
  if (login_from === 2 && houseModules.some((module) => menu.includes(module))) return 'hourse'
  return menu.includes('module_finance') ? 'finance' : undefined
}

export const landingAddress = { hourse: houseHome, finance: homeRoute } as const

/** Where the session in storage is at home. */
export const ownHome = () => landingAddress[storage.loginTo ?? 'hourse']

/** Platform accounts belong to no operator and no store. */
function withoutTenant<T extends SignInReply | AccountRecord>(record: T): T {
  return record.login_prefix === 'saas' ? { ...record, ffp_no: '', store_no: '' } : record
}

export const accountKinds: Record<LoginFrom, string> = { 2: '业务号', 3: '平台号', 4: '运营号' }

/** Which kind of account each role has, where nobody has asked the service. */
const kindOfRole: Record<RoleName, LoginFrom> = { broker: 2, store: 2, member: 3, saas: 3, roc: 4 }

/** The account's rights and records. An account without access is told so and gets no further. */
export async function readProfile(token: string, known?: LoginFrom): Promise<Omit<Profile, 'loginTo'>> {
  const apis = apisFor({ token, login_from: known })
  const buttons = (await apis.hourse_Aapi_s.login_button()).data
  if (buttons.code === '0000000') {
    inBackground(apis.hourse_Aapi_s.logouts())
    toast('您暂无权限访问，请联系管理员', 2000)
    throw new ShownError('No access')
  }
  const [info, menu] = await Promise.all([apis.hourse_Aapi_s.login_info(), apis.hourse_Aapi_s.login_menu()])
  const account = withoutTenant(dataOf(info))
  const { login_prefix: prefix, ffp_no, store_no } = account
  const login_from = known ?? kindOfRole[prefix]
  const site = await apisFor({ token, login_from, account }).Aapi.login_subinfo({
    prefix,
    ffp_no,
    store_no,
  })
  return {
    login_from,
    account,
    buttons: buttons.data ?? [],
    menu: menu.data.data ?? [],
    site: site.data.data ?? noSite,
  }
}

/** Makes the account the session, and loads beside it what the pages will want soon. */
export function beginSession(reply: SignInReply, profile: Profile) {
  session.establish(withoutTenant(reply), profile)
  inBackground(hourse_Aapi_s.account_login_change())
  inBackground(loadAttributes())
  inBackground(loadCard(reply.account_no))
}

/** Reads the rights and records of the account in use anew: its office may have changed them. */
export async function refreshSession() {
  const { token_s, login_from } = storage
  if (!token_s) return
  session.renew(await readProfile(token_s, login_from))
}

/** Signs in with a token that another program of ours has handed over. */
export async function signInWithToken(token: string) {
  const profile = await readProfile(token)
  // Nobody tells how long it lasts: until the service refuses it.
  const reply = {
    ...(profile.account as unknown as SignInReply),
    token,
    token_expired_time: Number.MAX_SAFE_INTEGER,
  }
  beginSession(reply, { ...profile, loginTo: 'finance' })
}

/**
 * Makes a saved account the current one. Its records are read afresh first, so that the former account is
 * still whole when that fails.
 */
export async function switchAccount(entry: SavedAccount) {
  const profile = await readProfile(entry.token_s!, entry.login_from)
  if (storage.token_s) session.save()
  beginSession(entry.login_info_s!, { ...profile, loginTo: entry.loginTo ?? 'finance' })
  storage.HBuserName = entry.login_info_s!.username
  delete storage.HBpassword
}

async function loadCard(account_no: string) {
  const card = (await Aapi.login_account_detail({ account_no })).data.data
  if (card?.prefix && tenantStorage[card.prefix]) tenantStorage[`${card.prefix}_info`] = card
}
