import type { AccountRecord, CompanyRecord, SignInReply, UploadPolicy } from '@/platform/records'
import type { HomeBroker } from '@/areas/brokerCentre/brokerRecord'
import type { HomeTemplate } from '@/areas/brokerCentre/homeTemplate'
import type { BindingRecord, Capacity } from '@/areas/profile/bindingKinds'
import type { ValuationOptions } from '@/areas/valuation/valuationForm'
import type { BrokerCapacity, Colleague, Community, District, SlotDay, ValuingCompany } from '../replies'
import type { AttributeItem } from '@/session/attributes'
import type { ValuationReply } from '@/areas/valuation/valuationRecord'
import { reply, type Methods } from '../row'

/** What a broker's house work needs in every trade: the account, its homepage, uploads and valuation. */
// prettier-ignore
export const houseBackOfficeMethods = {
  // Sign-in and sign-out
  login_login: ['login_post', '/account/api/site/login', 'body', reply<SignInReply>()],
  login: ['post', '/account/api/site/login', 'body', reply<SignInReply>()],
  login_from: ['post', '/account/api/site/login/from', 'body'],
  is_login_form: ['post', '/account/api/site/login/from', 'body'],
  login_CodeMa: ['post', '/tools/api/sms/code', 'body'],
  CodeMa: ['login_post', '/tools/api/sms/code', 'body'],
  logouts: ['post', '/account/api/site/logout', 'body'],
  account_login_change: ['put', '/account/api/site/login/change', 'body'],

  // Permissions and the account record
  login_button: ['login_get', '/permission/api/scan/button', reply<string[]>()],
  button: ['get', '/permission/api/scan/button'],
  login_menu: ['login_get', '/permission/api/scan/menu', reply<string[]>()],
  menu: ['get', '/permission/api/scan/menu'],
  login_info: ['login_get', '/account/api/info', reply<AccountRecord>()],
  info: ['get', '/account/api/info', reply<AccountRecord | null>()],
  infoBroke: ['getBroke', '/account/api/info'],
  update_info: ['put', '/account/api/info', 'body'],
  update_info_part: ['put', '/account/api/info/part', 'body'],
  pwd: ['post', '/account/api/site/pwd', 'body'],
  company_info: ['get', '/company/api/info', 'query', reply<CompanyRecord>()],

  // The device
  device_update: ['put', '/account/api/site/device', 'body'],
  message_device_status: ['get', '/message/api/notice/device/status', 'query'],

  // Attributes and system settings
  login_getattr: ['login_post', '/tools/api/attr', 'body', reply<AttributeItem[]>()],
  getattr: ['post', '/tools/api/attr', 'body'],
  config_support: ['get', '/tools/api/sys/config/support', 'query', reply<{ jump_finance?: string; dy_video?: number }>()],
  login_config_tech: ['login_get', '/tools/api/sys/config/tech', 'query', reply<{ hotline: string }>()],
  config_tech: ['get', '/tools/api/sys/config/tech', 'query'],
  modules_grant: ['get', '/tools/api/sys/modules/grant', 'query'],

  // Uploads
  sign: ['get', '/tools/api/oss/sign', 'query', reply<UploadPolicy>()],
  base_sign: ['get', '/tools/api/oss/base_sign', 'query'],
  upload: ['uploadFile', '/oss_proxy', 'file'],

  // The brokers to choose from, and the business districts of a county
  source: ['get', '/account/api/broker/source', 'query', reply<Colleague[]>()],
  cbd_source: ['get', '/tools/api/area/cbd/source', 'query', reply<District[] | null>()],

  // Broker homepage and broker centre
  broker_info: ['get', '/account/api/home/broker/{id}/info', 'id', reply<HomeBroker>()],
  page_style_info: ['get', '/account/api/home/page_style/info', 'query', reply<{ template_no?: string } | null>()],
  is_curren: ['get', '/account/api/home/broker/douyin/room/is_current', 'query'],
  ffp_info: ['get', '/company/api/home/ffp/auth/info', 'query'],
  api_douyin: ['post', '/video/api/home/douyin/broker', 'body'],
  capacity_id: ['get', '/account/api/home/broker/{id}/capacity', 'id', reply<BrokerCapacity | null>()],
  videoi_douyin: ['get', '/account/api/my/douyin/im_auth', 'query'],

  // Homepage style
  page_style: ['get', '/account/api/my/page_style', 'query', reply<{ list?: HomeTemplate[] }>()],
  my_page_default: ['post', '/account/api/my/page_style/setting', 'body'],

  // Binding a short-video account
  broker_douyin_detail: ['get', '/account/api/broker/douyin/detail?account_no={account_no}', 'account_no', reply<BindingRecord | null>()],
  douyin_capacity: ['get', '/tools/api/sys/douyin/capacity', 'query', reply<Capacity[]>()],
  sys_template: ['get', '/tools/api/sys/template', 'query', reply<Record<string, string>>()],
  coop_apply: ['post', '/account/api/broker/douyin/add', '_', 'body'],
  coop_apply_update: ['put', '/account/api/broker/douyin/update', '_', 'body'],
  coop_apply_del: ['del', '/account/api/broker/douyin', '_', 'body'],

  // Recommendation slots
  video_get_top: ['get', '/video/api/douyin/room/top', 'query', reply<SlotDay[]>()],
  video_post_add: ['posts', '/video/api/douyin/room/top/add', 'body'],
  video_del_add: ['del', '/video/api/douyin/room/top', 'body'],

  // House valuation
  config: ['get', '/ass/api/config', 'query', reply<[ValuationOptions, ValuingCompany[]]>()],
  queryname: ['post', '/ass/api/queryname', 'body', reply<Community[]>()],
  add: ['post', '/ass/api/add', 'body', reply<{ id?: ValuationReply['id'] }>()],
  edit: ['post', '/ass/api/edit', 'body'],
  detail: ['get', '/ass/api/{id}/detail', 'id', 'query'],
  valist: ['get', '/ass/api/valist', 'query', reply<ValuationReply[]>()],
  searchHourse: ['get', '/ass/api/searchHourse', 'query'],
  searchHourse_for_map: ['get', '/mapfind/api/searchHourse_for_map', 'query'],
} as const satisfies Methods
