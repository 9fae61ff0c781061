export type Role = 'member' | 'broker' | 'store' | 'roc' | 'saas'

/**
 * What an account may see: 0 everything, 1 its operator's records, 2 its store's, 3 its own.
 * The app offers the choice between "all" and "my" to everyone but 3.
 */
type DataScope = 0 | 1 | 2 | 3

export interface Account {
  id: number
  account_no: string
  username: string
  password: string
  mobile: string
  /** 2 business account, 3 platform account (members too), 4 operations account. */
  from: 2 | 3 | 4
  login_prefix: Role
  ffp_no: string
  store_no: string
  /** 1 platform, 2 store manager, 3 broker, 4 operation centre, 5 member. */
  role_id: number
  name: string
  head_portrait: string
  idcard: string
  is_shop_active: 0 | 1
  is_auth: boolean
  is_disabled: boolean
  data_scope: DataScope
  /** Permission slugs; "*" grants all. */
  menu: string[]
  /** Permission slugs; null: the account may not enter at all. */
  button: string[] | null
  /** The business card and whatever else its owner may edit freely. */
  card: Card
}

export interface Card {
  area_code: string[]
  area_name: string
  share_title: string
  service_remark: string
  tag: string[]
  tag_business: string[]
  work: unknown[]
  product: unknown[]
  weixin_no: string
  weixin_qrcode: string
  douyin_no: string
  douyin_qrcode: string
  card: {
    template_no: string
    job: string
    company_name: string
    entry_duration: string
    major_score: number | string
    service_num: number | string
  }
}

export interface Token {
  token: string
  account_no: string
  /** Seconds since the epoch. */
  expires: number
  revoked: boolean
}

export interface SmsMessage {
  type: string
  mobile: string
  code: string
  used: boolean
  sent: number
}

/** One site for each tenant; all roles of the tenant see the same. */
export interface Site {
  ffp_no: string
  store_no: string
  name: string
  cover: string
  /** Which home the finance side opens with. */
  temp_no: 0 | 1
  banner: string[]
  cs_tel: string
  cs_qrcode: string
}

/** A member's own profile: what was entered, and the same as texts to show. */
export interface MemberProfile {
  account_no: string
  info: Record<string, unknown>
  infomat: Record<string, unknown>
}

export interface ProductCategory {
  id: number
  category_no: string
  name: string
  icon: string
}

export interface Product {
  id: number
  product_no: string
  /** The tenant that offers it; '' is the platform, whose products everybody sees. */
  prefix: Role
  ffp_no: string
  category_no: string
  name: string
  icon: string
  bank_logo: string
  hotpic: string
  is_hot: 0 | 1
  labels: string[]
  introduction: { name: string; value: string }[]
}

export interface Notice {
  id: number
  content: { title: string; cover: string; time: string }
}

export interface Attribute {
  category: string
  slug: string
  title: string
  unit: string
  /** Options, a range, or an empty list where the value is typed. */
  attr:
    | string[]
    | { id: number; name: string }[]
    | { min: number }
    | { first?: string[]; second: { max: number } }
}

export interface StoredFile {
  key: string
  type: string
  bytes: Uint8Array<ArrayBuffer>
}
