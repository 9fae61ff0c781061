import type { MessagingToken, TeamRecord, UploadPolicy } from '@/platform/records'
import type { AssetKind, StoredAssets } from '@/areas/work/assets'
import type { MarketingFigures } from '@/areas/marketing/marketingFigures'
import type { SourceType } from '@/areas/marketing/useContentList'
import type { MatchDetail } from '@/areas/matching/matches'
import type { Product } from '@/areas/products/product'
import type { Application } from '@/areas/products/useApplication'
import type { CustomerAttribute } from '@/ui/case/customer/customerRecord'
import type { HandlingRole, Handler } from '@/ui/case/distribution'
import type { CategoryNode } from '@/ui/case/productTree'
import type { FormField } from '@/ui/form/fields'
import type { ProductItem } from '@/ui/product/products'
import type { TimelineEntry } from '@/ui/Timeline.vue'
import type { UnreadCounters } from '@/ui/unread'
import type {
  CaseCustomerReply,
  CaseReply,
  ContentDetail,
  FlowReply,
  FoundAccount,
  RegisteredCompany,
} from '../replies'
import { reply, type Methods } from '../row'

/** What the signed-in roles use for loans: work orders, customers, chat teams, matching and marketing. */
// prettier-ignore
export const backOfficeMethods = {
  // Account, site, tools and products
  subinfo: ['post', '/finance/api/subinfo', 'body'],
  get_index: ['get', '/finance/api/get_index', 'query'],
  CodeMa: ['post', '/tools/api/sms/code', 'body'],
  login: ['post', '/account/api/site/login', 'body'],
  userinfo: ['get', '/account/api/info', 'query'],
  account_update: ['put', '/account/api/info', 'body'],
  account_active: ['put', '/account/api/active', 'body'],
  get_mp_openid: ['post', '/account/api/site/login/check', 'body'],
  search_member: ['get', '/account/api/search_member', 'query', reply<FoundAccount[] | null>()],
  sign: ['get', '/tools/api/oss/sign', 'query', reply<UploadPolicy>()],
  upload: ['uploadFile', '/oss_proxy', 'file'],
  douyin_capacity: ['get', '/tools/api/sys/douyin/capacity', 'query'],
  get_index_product: ['get', '/finance/api/get_index_product', 'query'],
  get_product: ['get', '/finance/api/get_product', 'query', reply<Product>()],
  productdetail: ['get', '/finance/api/{product_no}/productdetail', 'product_no'],
  company_app: ['get', '/company/api/site/app', 'query'],
  message_device_status: ['get', '/message/api/notice/device/status', 'query', reply<{ status?: string } | null>()],

  // Chat teams and their messages
  get_yx_token: ['get_login', '/finance/api/get_yx_token', 'query', reply<MessagingToken>()],
  get_teams: ['get', '/finance/api/get_teams', 'query', reply<TeamRecord[] | null>()],
  get_team_detail: ['get', '/finance/api/{tid}/get_team_detail', 'tid', reply<TeamRecord | null>()],
  team_add_member: ['post', '/finance/api/{tid}/team_add_member', 'tid', 'body'],
  set_team: ['post', '/finance/api/{tid}/set_team', 'tid', 'body', reply<TeamRecord | null>()],
  setdescmessage: ['post', '/finance/api/{tid}/setdescmessage', 'tid', 'body'],
  sendmsg_team: ['post', '/finance/api/sendmsg_team', 'body'],
  add_team: ['post', '/finance/api/{tid}/add_team', 'tid'],
  read_team: ['get', '/finance/api/{tid}/read_team', 'tid'],
  request_jump_url: ['post', '/finance/api/request_jump_url', 'body', reply<{ info?: { key?: string } } | null>()],

  // Matching and payment
  get_tax_list: ['get', '/tax/api/list', 'query'],
  get_tax_type: ['get', '/tax/api/type', 'query'],
  select_pay_tax: ['post', '/pay/api/tax/{id}/pay', 'id', 'body'],
  select_match_personal: ['post', '/tax/api/match/personal', 'body', reply<{ match_id: string }>()],
  select_tax_info: ['get', '/tax/api/match/info/{id}', 'id', 'query', reply<MatchDetail>()],
  select_tax_product: ['get', '/tax/api/match/product/{id}', 'id', 'query', reply<ProductItem[] | null>()],
  select_personal_append: ['post', '/tax/api/personal/append/{id}', 'id', 'body'],
  match_tax: ['post', '/tax/api/match/tax', 'body', reply<{ url: string }>()],
  max_detection: ['post', '/tax/api/match/detection', 'body', reply<{ url: string }>()],
  match_info: ['get', '/tax/api/match/info/{id}', 'id', 'query', reply<MatchDetail>()],
  tax_company_search: ['get', '/tax/api/company/search/', 'query', reply<RegisteredCompany[] | null>()],
  tax_match_business: ['post', '/tax/api/match/business/', 'body', reply<{ match_id: string }>()],
  industry_tax_info: ['get', '/tax/api/match/info/{id}', 'id', 'query', reply<MatchDetail>()],
  product_tax_match: ['get', '/tax/api/match/product/{id}', 'id', 'query', reply<ProductItem[] | null>()],
  pay_tax_auth: ['get', '/pay/api/tax/auth', 'query'],

  // Marketing
  source_list: ['get', '/marketing/api/client/source/list', 'query', reply<ContentDetail[]>()],
  source_type: ['get', '/marketing/api/source/type', 'query', reply<SourceType[]>()],
  source_detail: ['get', '/marketing/api/source/{source_no}/info', 'source_no', 'query', reply<ContentDetail>()],
  share_list: ['get', '/marketing/api/share/list', 'query'],
  share_detail: ['get', '/marketing/api/share/{share_no}/info', 'share_no', 'query', reply<ContentDetail>()],
  share_main: ['get', '/marketing/api/share/main', 'query', reply<null, MarketingFigures>()],
  wacth_list: ['get', '/marketing/api/share/customer', 'query'],
  wacth_read: ['get', '/marketing/api/share/{id}/customer_read', 'id', 'query'],
  share_save: ['post', '/marketing/api/share/save', 'body', reply<null, { share_no: string }>()],

  // Work order lists and counters
  work_list: ['get', '/finance/api/work_list', 'query'],
  undistributed: ['get', '/finance/api/undistributed', 'query'],
  work_list_over: ['get', '/finance/api/work_list_over', 'query'],
  work_list_back: ['get', '/finance/api/work_list_back', 'query'],
  work_list_recycle: ['get', '/finance/api/work_list_recycle', 'query'],
  getunread: ['get', '/finance/api/getunread', 'query', reply<UnreadCounters | null>()],
  local_product: ['get', '/finance/api/local_product', 'query'],
  local_product_tree: ['get', '/finance/api/local_product_tree', 'query', reply<CategoryNode[] | null>()],
  get_work_config: ['get', '/finance/api/get_work_config', 'query'],

  // One work order
  work_details: ['get', '/finance/api/{work_no}/work_details', 'work_no', reply<CaseReply | null>()],
  work_customer_info: ['get', '/finance/api/work_customer_info', 'query', reply<CaseCustomerReply | null>()],
  customer_save: ['post', '/finance/api/customer/save', 'body'],
  intoinfo: ['post', '/finance/api/intoinfo', 'body'],
  get_work_customer_log: ['get', '/finance/api/work_customer_log', 'query', reply<TimelineEntry[] | null>()],
  work_customer_log: ['post', '/finance/api/work_customer_log', 'body'],
  get_work_customer_qual: ['get', '/finance/api/{work_no}/work_customer_qual', 'work_no', reply<StoredAssets[] | null>()],
  qualall: ['get', '/finance/api/qual/all', 'query', reply<AssetKind[] | null>()],
  work_qual_val: [
    'get',
    '/finance/api/work_qual_val',
    'query',
    reply<{ data?: AssetKind & { maxorder?: number } } | null>(),
  ],
  work_qual_submit: ['post', '/finance/api/work_qual_submit', 'body'],
  work_form_info: ['get', '/finance/api/{work_no}/work_form_info', 'work_no', reply<{ data?: FormField[] } | null>()],
  set_work_form_info: ['put', '/finance/api/{work_no}/work_form_info', 'work_no', 'body'],
  work_flow_info: ['get', '/finance/api/{work_no}/work_flow_info', 'work_no', reply<FlowReply | null>()],
  flow_submit: ['put', '/finance/api/{work_no}/work_flow_info', 'work_no', 'body'],
  work_change_tag: ['post', '/finance/api/work_change_tag', 'body'],
  work_change_product: ['post', '/finance/api/work_change_product', 'body'],
  work_readd: ['get', '/finance/api/{work_no}/work_readd', 'work_no'],

  // Hand-over, distribution, public pool and recycle bin
  submit_work: ['post', '/finance/api/submit_work', 'body', reply<null, Application>()],
  submit_devolve: ['post', '/finance/api/submit_devolve', 'body'],
  local_role: ['get', '/finance/api/local_role', 'query', reply<HandlingRole[] | null>()],
  local_resident: ['get', '/finance/api/local_resident', 'query', reply<Handler[] | null>()],
  broker: ['post', '/account/api/broker', 'body', reply<Handler[] | null>()],
  admin: ['post', '/account/api/admin', 'body', reply<Handler[] | null>()],
  distribute: ['post', '/finance/api/distribute', 'body'],
  common_customer_list: ['get', '/finance/api/common_customer_list', 'query'],
  claim: ['get', '/finance/api/{work_no}/claim', 'work_no'],
  submit_sea: ['post', '/finance/api/submit_sea', 'body'],
  unrecycle_work: ['get', '/finance/api/{work_no}/unrecycle_work', 'work_no', 'query'],
  recycle_work: ['get', '/finance/api/{work_no}/recycle_work', 'work_no'],
  workDel: ['get', '/finance/api/{work_no}/workDel', 'work_no'],
  work_del: ['post', '/finance/api/work_del', 'body'],

  // Finance customers
  my_customer_list: ['get', '/finance/api/my_customer_list', 'query', reply<unknown[] | null>()],
  identify_customer: ['get', '/finance/api/identify_customer', 'query'],
  add_customer: ['post', '/finance/api/add_customer', 'body'],
  customer_add: ['post', '/finance/api/customer/add', 'body'],
  get_attr: ['post', '/tools/api/attr', 'body', reply<CustomerAttribute[]>()],
  product_tree: ['get', '/finance/api/product_tree', 'query', reply<{ data?: CategoryNode[] } | null>()],
  get_config: ['get', '/finance/api/get_config', 'query'],
  set_customer_info: ['put', '/finance/api/work_customer_info', 'body'],
  customer_log: ['post', '/finance/api/{id}/customer_log', 'id', 'body'],
  get_customer_log: ['get', '/finance/api/{id}/customer_log', 'id', 'query'],
  get_customer_qual: ['get', '/finance/api/{id}/customer_qual', 'id'],
  qual_val: ['get', '/finance/api/qual_val', 'query'],
  qual_submit: ['post', '/finance/api/qual_submit', 'body'],
} as const satisfies Methods
