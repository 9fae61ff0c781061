import type { AccountRecord, LoginFrom, SignInReply, SiteRecord, UploadPolicy } from '@/platform/records'
import type { MemberProfile } from '@/areas/authentication/memberProfile'
import type { Notice, SiteFigures } from '@/areas/home/homeRecords'
import type { MarketingFigures } from '@/areas/marketing/marketingFigures'
import type { MatchDetail } from '@/areas/matching/matches'
import type { Article, ArticleEntry, NewsColumn } from '@/areas/news/news'
import type { QuestionGroup } from '@/areas/products/admission'
import type { AttributeItem } from '@/session/attributes'
import type { ProductCategory, ProductItem } from '@/ui/product/products'
import type { ContentDetail, PlannedProduct, Visitor } from '../replies'
import { reply, type Methods } from '../row'

/** What members and visitors use: sign-in, finance home, matching, payment and marketing. */
// prettier-ignore
export const memberMethods = {
  // Sign-in, the account and its permissions
  login: ['post', '/account/api/site/login', 'body', reply<SignInReply>()],
  loginFrom: ['post', '/account/api/site/login/from', 'body'],
  login_loginFrom: ['login_post', '/account/api/site/login/from', 'body', reply<{ from: LoginFrom }[]>()],
  userinfo: ['get_login', '/account/api/info', reply<AccountRecord>()],
  info: ['get', '/account/api/info'],
  authPut: ['put', '/account/api/auth', 'body'],
  account_update: ['put', '/account/api/update', 'body', 'silent'],
  account_detail: ['get', '/account/api/card/detail', 'query', reply<AccountRecord>()],
  login_account_detail: ['get_login', '/account/api/card/detail', 'query', reply<AccountRecord & { prefix: AccountRecord['login_prefix'] }>()],
  account_info: ['get', '/account/api/card/info', 'query'],
  putInfo: ['put', '/account/api/info/part', 'body'],
  logout: ['post', '/account/api/site/logout', 'body'],
  account_active: ['put', '/account/api/active', 'body'],
  account_mobile: ['post', '/account/api/third/mobile', 'body', reply<{ mobile: string }>()],
  get_mp_openid: ['post', '/account/api/site/login/check', 'body'],
  menu: ['get', '/permission/api/scan/menu'],
  button: ['get', '/permission/api/scan/button'],

  // Text messages, uploads and settings
  CodeMa: ['post', '/tools/api/sms/code', 'body'],
  sign: ['get', '/tools/api/oss/sign', 'query', reply<UploadPolicy>()],
  upload: ['uploadFile', '/oss_proxy', 'file'],
  hourse: ['post', '/tools/api/attr', 'body', reply<AttributeItem[]>()],
  wechat_mp_share_sign: ['post', '/tools/api/wechat/mp/share_sign', 'body', 'silent'],
  key2token: ['get', '/tools/api/get_url_token', 'query'],
  config_tech: ['get', '/tools/api/sys/config/tech', 'query'],

  // Finance home, news and products
  subinfo: ['post', '/finance/api/subinfo', 'body', reply<SiteRecord | null>()],
  login_subinfo: ['login_post', '/finance/api/subinfo', 'body', reply<SiteRecord | null>()],
  get_index: ['get', '/finance/api/get_index', 'query'],
  get_broker_info: ['get', '/finance/api/{account_no}/get_broker_info', 'account_no', 'query', reply<{ account_no?: string } | null>()],
  get_index_product: ['get', '/finance/api/get_index_product', 'query', reply<null, ProductItem[] | null>()],
  get_index_category: ['get', '/finance/api/get_index_category', 'query', reply<null, ProductCategory[] | null>()],
  product_list: ['get', '/finance/api/product_list', 'query'],
  productdetail: ['get', '/finance/api/{product_no}/productdetail', 'product_no'],
  get_product: ['get', '/finance/api/get_product', 'query'],
  savecustomerinfo: ['put', '/finance/api/savecustomerinfo', 'body'],
  get_url_token: ['post', '/finance/api/get_url_token', 'body', reply<null, { token?: string }>()],
  set_url_token: ['post', '/finance/api/set_url_token', 'body', reply<null, { key?: string }>()],
  get_column: ['get', '/finance/api/get_column', 'query', reply<NewsColumn[] | null>()],
  get_information: ['get', '/finance/api/get_information', 'query', reply<ArticleEntry[] | null>()],
  get_information_detail: ['get', '/finance/api/get_information_detail', 'query', reply<null, Article | null>()],
  get_roll: ['get', '/finance/api/get_roll', 'query', reply<Notice[]>()],
  get_subdata: ['get', '/finance/api/get_subdata', 'query', reply<SiteFigures>()],
  get_my_cus: ['get', '/finance/api/get_my_cus', 'query', reply<Partial<MemberProfile> | null>()],
  get_product_attr: ['get', '/finance/api/get_product_attr', 'query', reply<{ tree?: QuestionGroup[] } | null>()],
  select_product: ['post', '/finance/api/select_product', 'body'],
  select_details: ['post', '/finance/api/select_details', 'body', reply<ProductItem[] | null>()],
  submit_work_nologin: ['post', '/finance/api/submit_work_nologin', 'body'],
  work_product_list: ['get', '/finance/api/work/{work_no}/work_product_list', 'work_no', reply<null, PlannedProduct[]>()],

  // Matching; the `nologin` ones serve visitors
  get_tax_list: ['get', '/tax/api/list', 'query'],
  get_tax_type: ['get', '/tax/api/type', 'query', reply<{ name: string; num: number }[] | null>()],
  select_match_personal: ['post', '/tax/api/match/personal', 'body'],
  select_tax_info: ['get', '/tax/api/match/info/{id}', 'id', 'query', reply<MatchDetail>()],
  select_tax_product: ['get', '/tax/api/match/product/{id}', 'id', 'query'],
  select_personal_append: ['post', '/tax/api/personal/append/{id}', 'id', 'body', reply<{ match_id: string }>()],
  match_tax: ['post', '/tax/api/match/tax', 'body'],
  max_detection: ['post', '/tax/api/match/detection', 'body'],
  match_info: ['get', '/tax/api/match/info/{id}', 'id', 'query'],
  match_info_nologin: ['get', '/tax/api/match_nologin/info/{id}', 'id', 'query', reply<MatchDetail>()],
  tax_company_search: ['get', '/tax/api/company/search/', 'query'],
  tax_match_business: ['post', '/tax/api/match/business', 'body'],
  industry_tax_info: ['get', '/tax/api/match/info/{id}', 'id', 'query', reply<MatchDetail>()],
  product_tax_match: ['get', '/tax/api/match/product/{id}', 'id', 'query', reply<ProductItem[] | null>()],
  select_match_nologin_personal: ['post', '/tax/api/match_nologin/personal', 'body', reply<{ match_id: string }>()],
  match_tax_nologin: ['post', '/tax/api/match_nologin/tax', 'body', reply<{ url: string }>()],
  max_detection_nologin: ['post', '/tax/api/match_nologin/detection', 'body', reply<{ url: string }>()],
  tax_match_business_nologin: ['post', '/tax/api/match_nologin/business/', 'body', reply<{ match_id: string }>()],

  // Payment
  select_pay_tax: ['post', '/pay/api/tax/{id}', 'id', 'body'],
  payMonry: ['post', '/pay/api/tax/{id}/qrcode_pay', 'id', reply<{ code_url?: string } | null>()],
  pay_tax_auth: ['get', '/pay/api/tax/auth/', 'query'],

  // Marketing
  marketing_customer: ['get', '/marketing/api/share/customer', 'query', reply<Visitor[] | null>()],
  marketing_main: ['get', '/marketing/api/share/main', 'query', reply<null, MarketingFigures>()],
  marketing_watch: ['post', '/marketing/api/share/watch', 'body', 'silent', 'lasting'],
  marketing_list: ['get', '/marketing/api/client/source/list', 'query'],
  marketing_share_list: ['get', '/marketing/api/share/{account_no}/list', 'query', 'account_no'],
  get_source_info: ['get', '/marketing/api/source/{source_no}/info', 'source_no', 'query', reply<ContentDetail>()],
  source_detail: ['get', '/marketing/api/source/{source_no}/info', 'source_no', 'query'],
  source_list: ['get', '/marketing/api/client/source/list', 'query'],
  source_type: ['get', '/marketing/api/source/type', 'query'],
  share_list: ['get', '/marketing/api/share/list', 'query'],
  share_detail: ['get', '/marketing/api/share/{share_no}/info', 'share_no', 'query', reply<ContentDetail>()],
  share_main: ['get', '/marketing/api/share/main', 'query'],
  wacth_list: ['get', '/marketing/api/share/customer', 'query'],
  wacth_read: ['get', '/marketing/api/share/{id}/customer_read', 'id', 'query'],
  share_save: ['post', '/marketing/api/share/save', 'body', reply<null, { share_no: string }>()],
  poster_edit_info: ['get', '/marketing/api/poster/{id}/info', 'id', 'query', reply<{ content?: string }>()],
  poster_edit_set: ['put', '/marketing/api/poster/{id}/set', 'id', 'body'],
} as const satisfies Methods
