/** The ways into the app. They share one form and one sign-in, and differ by what is written here. */
import { agreements } from '@/app/settings'
import type { LoginFrom, RoleName, SignInReply } from '@/platform/records'
import {
  Aapi,
  Aapi_broker,
  Aapi_roc,
  Aapi_saas,
  Aapi_store,
  apisFor,
  hourse_Aapi_s,
  ShownError,
  type Response,
} from '@/service/api'
import { encodePassword } from '@/session/encodePassword'
import type { Profile } from '@/session/session'
import { get_share_url } from '@/session/shareLinks'
import { landingAddress, landingSide } from '@/session/signIn'
import { takeWantedPage } from '@/session/wantedPage'
import { toast } from '@/shell/dialogs'
import { topPage } from '@/shell/openPages'
import { homeRoute, jeepRouter, openWebPage, pages } from '@/shell/router'
import { checkphone, isMobile } from '@/text/validators'

type SignInMode = 'password' | 'smscode'

export interface SignInFields {
  mode: SignInMode
  username: string
  password: string
  smscode: string
  remember: boolean
  agreed: boolean
  /** Chosen by the user, where the door lets them. */
  kind?: LoginFrom
}

export interface Door {
  /** The first is the one the page opens in. */
  modes: readonly SignInMode[]
  texts: { account: string; mobile: string; password: string; submit: string }
  /** Leads from each mode to the other, where the page has no tabs for it. */
  modeLinks?: Record<SignInMode, string>
  nameLength?: number
  /** In which modes "记住密码" shows; none for doors that don't remember. */
  remembers?: readonly SignInMode[]
  /** A remembered name fills the form also when its password isn't there. */
  fillsNameAlone?: true
  agreements?: { service: () => unknown; privacy: () => unknown; wholeRow: boolean }

  smsType: 'server_login' | 'app_login' | 'h5_login'
  numberRule: (number: string) => boolean
  numberRefusal: string
  sendCode: (body: { type: string; mobile: string }) => Promise<Response>

  /** What the user reads when something is still wanting. */
  wanting: (fields: SignInFields) => string | undefined
  body: (fields: SignInFields, prefix?: string) => object
  /** Asks the service which kind of account this is, where the door needs to know it beforehand. */
  findKind?: (username: string) => Promise<LoginFrom>
  login: (body: object, kind?: LoginFrom) => Promise<Response<SignInReply>>
  /** Which side of the app the account works on; none when it may not come in. */
  side: (profile: Omit<Profile, 'loginTo'>) => Profile['loginTo'] | undefined
  land: (side: Profile['loginTo']) => Promise<unknown>
}

async function findKind(username: string): Promise<LoginFrom> {
  const { code, data } = (await Aapi.login_loginFrom({ username })).data
  const kind = code === '2000000' && Number(data?.[0]?.from)
  if (!kind) {
    toast(wrongPassword)
    throw new ShownError('No such account')
  }
  return kind as LoginFrom
}

function accountBody({ mode, username, password, smscode }: SignInFields, prefix?: string) {
  if (mode === 'smscode') return { username, sms_code: smscode, prefix }
  return { username, password: encodePassword(password), prefix }
}

const wrongPassword = '账号或密码错误'
const wrongCode = '账号或验证码错误'

const fullForm = {
  texts: {
    account: '请输入登录账号',
    mobile: '请输入登录手机号',
    password: '请输入登录密码',
    submit: '登 录',
  },
  numberRule: isMobile,
  numberRefusal: '手机号码格式不正确!',
  wanting({ agreed, mode, username, password, smscode }: SignInFields) {
    if (!agreed) return '请阅读并同意协议'
    if (mode === 'password') return username && password ? undefined : wrongPassword
    return username && smscode ? undefined : wrongCode
  },
  body: accountBody,
}
const webAgreements = {
  service: () => openWebPage(`${agreements.service}?name=${encodeURIComponent('Halvora')}`),
  privacy: () => openWebPage(agreements.privacy),
}

/** A page that has sent its visitor here to sign in goes on where it was. */
function returnToAsker() {
  const { answer } = topPage()!
  answer?.(true)
  return answer && jeepRouter.navigateBack()
}

/** Somebody who had to sign in for a page sees that page next. */
function openWanted() {
  const wanted = takeWantedPage()
  if (!wanted) return undefined
  // A visitor's way back from that page is still there.
  const { inPlaceOfWanted } = (topPage()!.given ?? {}) as { inPlaceOfWanted?: true }
  return jeepRouter[inPlaceOfWanted ? 'redirectTo' : 'reLaunch'](wanted.path, wanted.params)
}

export const mainDoor: Door = {
  ...fullForm,
  modes: ['smscode', 'password'],
  remembers: ['password'],
  fillsNameAlone: true,
  agreements: { ...webAgreements, wholeRow: false },
  smsType: 'server_login',
  async sendCode(body) {
    await findKind(body.mobile)
    return hourse_Aapi_s.login_CodeMa(body)
  },
  findKind,
  login: (body, login_from) => apisFor({ token: '', login_from }).hourse_Aapi_s.login_login(body),
  side: ({ login_from, menu }) => landingSide(login_from, menu),
  land: (side) => returnToAsker() ?? openWanted() ?? jeepRouter.reLaunch(landingAddress[side]),
}

export const shopDoor: Door = {
  ...fullForm,
  modes: ['password', 'smscode'],
  modeLinks: { password: '验证码登录', smscode: '密码登录' },
  remembers: ['password'],
  agreements: { ...webAgreements, wholeRow: true },
  smsType: 'app_login',
  sendCode: Aapi.CodeMa,
  login: (body, login_from) => apisFor({ token: '', login_from }).Aapi.login(body),
  side: () => 'hourse',
  land: () => jeepRouter.reLaunch('/pages/my/my'),
}

export const brokerCentreDoor: Door = {
  ...shopDoor,
  nameLength: 11,
  remembers: ['password', 'smscode'],
  agreements: {
    service: () => jeepRouter.navigateTo('/subpages/store/login/userLoginProtocol'),
    privacy: () => jeepRouter.navigateTo('/subpages/store/login/privacyProtocol'),
    wholeRow: true,
  },
  smsType: 'server_login',
  sendCode: hourse_Aapi_s.CodeMa,
  login: (body, login_from) => apisFor({ token: '', login_from }).hourse_Aapi_s.login(body),
  land: () => jeepRouter.reLaunch(landingAddress.hourse),
}

/** Back to the page that had asked for the role, else to the finance home. */
function landWhereAsked() {
  const { path, params } = takeWantedPage() ?? { path: homeRoute, params: {} }
  return pages.replace(get_share_url(path, params), params)
}

const roleForm = {
  texts: { account: '请输入账号', mobile: '请输入您的手机号', password: '请输入密码', submit: '登录' },
  numberRule: checkphone,
  numberRefusal: '请输入正确的手机号',
  side: () => 'finance' as const,
  land: landWhereAsked,
}

const roleDoor = (api: typeof Aapi_broker): Door => ({
  ...roleForm,
  modes: ['smscode', 'password'],
  modeLinks: { smscode: '账号密码登录', password: '验证码登录' },
  smsType: 'server_login',
  wanting({ mode, username, password, smscode }) {
    if (mode === 'password') return username && password ? undefined : wrongPassword
    return checkphone(username) && smscode ? undefined : wrongCode
  },
  body: accountBody,
  sendCode: api.CodeMa,
  login: api.login,
})

const memberDoor: Door = {
  ...roleForm,
  modes: ['smscode'],
  smsType: 'h5_login',
  wanting({ username, smscode }) {
    if (!checkphone(username)) return roleForm.numberRefusal
    return smscode ? undefined : '请输入验证码'
  },
  body: ({ username: mobile, smscode: sms_code }) => ({ style: 3, mobile, sms_code }),
  sendCode: Aapi.CodeMa,
  login: Aapi.login,
}

export const roleDoors: Record<RoleName, { heading: string; door: Door }> = {
  member: { heading: '用户登录', door: memberDoor },
  broker: { heading: '经纪人登录', door: roleDoor(Aapi_broker) },
  store: { heading: '管理登录', door: roleDoor(Aapi_store) },
  roc: { heading: '中心登录', door: roleDoor(Aapi_roc) },
  saas: { heading: '平台登录', door: roleDoor(Aapi_saas) },
}
