/** Records that the app keeps in storage. The service may add fields; pages read what they know. */

export const roleNames = ['member', 'broker', 'store', 'roc', 'saas'] as const
export type RoleName = (typeof roleNames)[number]
/** Who works with the app; members are the borrowers. */
export const staffRoles = ['broker', 'store', 'roc', 'saas'] as const satisfies RoleName[]

/** 2 business account, 3 platform account, 4 operations account. */
export type LoginFrom = 2 | 3 | 4

export interface SignInReply {
  token: string
  token_expired_time: number
  login_prefix: RoleName
  account_no: string
  ffp_no: string
  store_no: string
  username: string
  name: string
  mobile: string
  head_portrait: string
  no: string
  id: number
  data_scope?: number
  /** 3 is a broker. */
  role_id?: number
  /** Province, city and counties. */
  area_name?: string
}

export interface AccountRecord {
  login_prefix: RoleName
  ffp_no: string
  store_no: string
  account_no: string
  name: string
  mobile: string
  head_portrait: string
  is_shop_active?: number | string
  is_auth?: boolean | number
  idcard?: string
  area_code?: string[] | string
  area_name?: string
  data_scope?: number
  [more: string]: unknown
}

export interface SiteRecord {
  name: string
  cover?: string
  temp_no?: number | string | null
  banner?: string[]
  cs_tel?: string
  cs_qrcode?: string
}

export interface SavedAccount {
  login_info_s?: SignInReply
  token_s?: string
  token_expired_time_s?: number | string
  user_info_s?: AccountRecord
  scanbutton_s?: string[]
  scanmenu_s?: string[]
  login_from?: LoginFrom
  role?: RoleName
  subinfo?: SiteRecord
  loginTo?: 'hourse' | 'finance'
  info?: AccountRecord
  prefix?: SignInReply & AccountRecord
  _scanbutton?: string[]
  _scanmenu?: string[]
}

/** Who has shared a page. */
export const attributionFields = [
  'share_prefix',
  'share_no',
  'share_store_no',
  'share_ffp_no',
  'share_id',
  'share_mobile',
  'share_name',
  'share_account_no',
] as const
export type ShareAttribution = Record<(typeof attributionFields)[number], string>

export interface MessagingToken {
  accid: string
  token: string
}

export interface TeamMember {
  id: number
  account_no: string
  name: string
  head_portrait: string
  mobile: string
}

/** A conversation, as the service describes it to one of its members. */
export interface TeamRecord {
  tid: string
  title?: string
  /** The member's own name for the team. */
  set_title?: string
  cover?: string
  type?: string
  /** The list it was fetched with. */
  team_type?: 'my' | 'customer' | 'work'
  work_no?: string
  work_state?: { recycle: number; state: number; examine: number; loan: number }
  /** Messaging accounts. */
  members?: string[]
  members_info?: Record<string, TeamMember>
  unread?: number
  at?: number
  top?: number
  undisturb?: number
  desc_message?: string
  /** Seconds. */
  time?: number
  update_time?: string
  msgs?: { time?: number }[]
}

export interface UploadPolicy {
  /** What it was asked for: a fresh one has to be for the same. */
  type?: string
  dir: string
  policy: string
  accessid: string
  signature: string
  host: string
}

/** A short video: one that a broker has published, or one of a listing's own, which has its fields beside `id`. */
export interface VideoRecord {
  id: number | string
  base?: { url?: string; title?: string }
  cover?: { url?: string }
  author?: { nickname?: string }
  /** What is advertised on it, shown when `is_micro`. */
  is_micro?: boolean
  micro_slug?: string
  micro?: { page: string; title: string }
  url?: string
  cover_url?: string
  title?: string
  duration?: string | number
}

/** A code that lies ready for posters. */
export interface PosterCode {
  name: string
  /** What it leads to. */
  code: string
  /** Its picture. */
  img: string
}

export interface CompanyRecord {
  name?: string
  is_trial?: 0 | 1
}
