/**
 * The eight request clients as records. They share one pipeline and differ by what is written here: the
 * headers they send, the codes each operation accepts, and what becomes of the others.
 */
import type { HeaderName } from './headers'

export interface Operation {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE'
  headers: readonly HeaderName[]
  /** Codes that don't go to the refusal's handling; "all" looks at no code. */
  accepts: readonly string[] | 'all'
  /** The caller gets every reply, also one that is handled as a refusal besides. */
  alwaysResolves?: true
  /** A refusal is shown in a dialog; "unless expired" still lets the session end. */
  dialog?: true | 'unless expired'
  /** Tells the user of an HTTP status other than 200. */
  tellsStatus?: true
  /** The reply is raw bytes, fetched under a loading cover; "body" resolves with them alone. */
  bytes?: 'response' | 'body'
}

/** How the end of a session looks from the client that met it. */
export interface SessionEnd {
  opensSignIn: 'relaunch' | 'push'
  /** Shown first, and only once until the next sign-in. */
  asksOnce?: string
}

export interface Client {
  token: 'token_s' | 'login_info_s'
  operations: Record<string, Operation>
  end: SessionEnd
  /** Codes that close the account's door: their message, or "" for the service's own. */
  closing?: Record<string, string>
  upload: { policy: 'ossKey' | 'ossKey_s'; tellsSuccess: boolean }
}

const done = ['2000000']
const known = [...done, '4010001']
const answers = [...known, '422U014', '422U013', '1000000']
const answersOrNone = [...answers, '0000000']

const basic = ['source', 'from', 'token', 'appid'] as const
const device = ['deviceRom', 'deviceSystem', 'deviceNumber', 'deviceBrand'] as const
const short = [...basic, 'position', 'capturedPromo'] as const
const full = [...basic, 'position', 'promo', 'prefix', 'operator', 'store', ...device] as const
const shared = [...full, 'share'] as const

const bytes = (headers: readonly HeaderName[]): Record<string, Operation> => ({
  Poster: { method: 'GET', headers, accepts: 'all', tellsStatus: true, bytes: 'response' },
  Poster2: { method: 'GET', headers, accepts: 'all', tellsStatus: true, bytes: 'body' },
})

const roleOperations: Client['operations'] = {
  post: { method: 'POST', headers: full, accepts: answersOrNone },
  get: { method: 'GET', headers: full, accepts: answers },
  gets: { method: 'GET', headers: full, accepts: answers, alwaysResolves: true },
  get_login: { method: 'GET', headers: full, accepts: answers },
  put: { method: 'PUT', headers: full, accepts: known, dialog: true, tellsStatus: true },
  del: { method: 'DELETE', headers: full, accepts: known, tellsStatus: true },
  postTos: { method: 'POST', headers: short, accepts: answers, tellsStatus: true },
  ...bytes(full),
}

const roleClient: Client = {
  token: 'token_s',
  operations: roleOperations,
  end: { opensSignIn: 'relaunch' },
  upload: { policy: 'ossKey', tellsSuccess: true },
}

export const Arequest_store = roleClient
export const Arequest_saas = roleClient
export const Arequest_broker = roleClient
export const Arequest_roc = roleClient

/** The member's client, and that of most finance, matching and marketing endpoints. */
export const Arequest: Client = {
  ...roleClient,
  operations: {
    post: { method: 'POST', headers: shared, accepts: answersOrNone },
    login_post: { method: 'POST', headers: shared, accepts: answersOrNone },
    get: { method: 'GET', headers: shared, accepts: answersOrNone },
    gets: { method: 'GET', headers: shared, accepts: answers, alwaysResolves: true },
    get_login: { method: 'GET', headers: full, accepts: answers },
    put: { method: 'PUT', headers: shared, accepts: known },
    del: { method: 'DELETE', headers: shared, accepts: known },
    postTos: roleOperations.postTos!,
    ...bytes(shared),
  },
}

/** The finance back office: cases, customers, teams, marketing. */
export const Arequest_s: Client = {
  token: 'login_info_s',
  operations: {
    post: { method: 'POST', headers: shared, accepts: answersOrNone },
    get: { method: 'GET', headers: shared, accepts: answersOrNone },
    gets: { method: 'GET', headers: shared, accepts: answers, alwaysResolves: true },
    get_login: { method: 'GET', headers: shared, accepts: answersOrNone },
    put: { method: 'PUT', headers: shared, accepts: known, dialog: true, tellsStatus: true },
    del: { method: 'DELETE', headers: shared, accepts: known, tellsStatus: true },
    postTos: roleOperations.postTos!,
    ...bytes(shared),
  },
  end: { opensSignIn: 'relaunch' },
  upload: { policy: 'ossKey', tellsSuccess: true },
}

const visitor = [...basic, 'position', 'promo', 'openid', ...device] as const
const visitorPost = visitor.filter((name) => name !== 'from')
const visitorShort = [...basic, 'position', 'capturedPromo', 'openid', ...device] as const

/** The public house pages, which visitors open from shared links. */
export const hourse_Arequest: Client = {
  token: 'token_s',
  operations: {
    get: { method: 'GET', headers: visitor, accepts: answers, alwaysResolves: true },
    gets: { method: 'GET', headers: visitor, accepts: answers, alwaysResolves: true },
    getNovalue: { method: 'GET', headers: visitor, accepts: answersOrNone, alwaysResolves: true },
    post: { method: 'POST', headers: visitorPost, accepts: answersOrNone },
    put: { method: 'PUT', headers: visitor, accepts: known, dialog: true, tellsStatus: true },
    del: { method: 'DELETE', headers: visitor, accepts: known, tellsStatus: true },
    postTos: { method: 'POST', headers: visitorShort, accepts: answers, tellsStatus: true },
    ...bytes(visitor),
  },
  end: { opensSignIn: 'push' },
  upload: { policy: 'ossKey', tellsSuccess: true },
}

const house = [...basic, ...device] as const
const houseAnswers = [...done, '422U014', '422U013', '1000000', '0000000']
const housePost: Operation = { method: 'POST', headers: house, accepts: [...houseAnswers, '422U046'] }
const houseGet: Operation = { method: 'GET', headers: house, accepts: houseAnswers }

/** The house back office, which the main sign-in runs on as well. */
export const hourse_Arequest_s: Client = {
  token: 'token_s',
  operations: {
    get: houseGet,
    gets: houseGet,
    login_get: houseGet,
    getBroke: { ...houseGet, accepts: 'all' },
    post: housePost,
    login_post: housePost,
    posts: { ...housePost, accepts: 'all' },
    put: { method: 'PUT', headers: house, accepts: houseAnswers, dialog: 'unless expired' },
    del: { method: 'DELETE', headers: house, accepts: done, tellsStatus: true },
    postTos: { method: 'POST', headers: house, accepts: houseAnswers, tellsStatus: true },
    ...bytes(house),
  },
  end: {
    opensSignIn: 'push',
    asksOnce: '请重新登录，您可以取消以留在此页面上，或者重新登录',
  },
  closing: {
    '4010006': '该门店已关闭',
    '4010005': '该运营中心已关闭',
    '4010004': '该品牌已关闭',
    '4010001': '您的账号已禁用或者不存在',
    '4100000': '',
  },
  upload: { policy: 'ossKey_s', tellsSuccess: false },
}
