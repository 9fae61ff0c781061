import type { Methods } from '../method'

/**
 * A broker's house work: listings, leads, customers, appointments, homepage and valuation.
 *
 * `record` is an object whose `id` goes into the path; `recordBody` is sent as the body too.
 * `_` holds the place of an argument that is not used.
 */
export const houseBackOfficeMethods = {
  // Sign-in and sign-out
  login_login: ['login_post', '/account/api/site/login', 'body'],
  login: ['post', '/account/api/site/login', 'body'],
  login_from: ['post', '/account/api/site/login/from', 'body'],
  is_login_form: ['post', '/account/api/site/login/from', 'body'],
  login_CodeMa: ['post', '/tools/api/sms/code', 'body'],
  CodeMa: ['login_post', '/tools/api/sms/code', 'body'],
  logouts: ['post', '/account/api/site/logout', 'body'],
  account_login_change: ['put', '/account/api/site/login/change', 'body'],

  // Permissions and the account record
  login_button: ['login_get', '/permission/api/scan/button'],
  button: ['get', '/permission/api/scan/button'],
  login_menu: ['login_get', '/permission/api/scan/menu'],
  menu: ['get', '/permission/api/scan/menu'],
  login_info: ['login_get', '/account/api/info'],
  info: ['get', '/account/api/info'],
  infoBroke: ['getBroke', '/account/api/info'],
  update_info: ['put', '/account/api/info', 'body'],
  update_info_part: ['put', '/account/api/info/part', 'body'],
  pwd: ['post', '/account/api/site/pwd', 'body'],
  company_info: ['get', '/company/api/info', 'query'],

  // The device
  device_update: ['put', '/account/api/site/device', 'body'],
  message_device_status: ['get', '/message/api/notice/device/status', 'query'],

  // Attributes and system settings
  login_getattr: ['login_post', '/tools/api/attr', 'body'],
  getattr: ['post', '/tools/api/attr', 'body'],
  config_support: ['get', '/tools/api/sys/config/support', 'query'],
  login_config_tech: ['login_get', '/tools/api/sys/config/tech', 'query'],
  config_tech: ['get', '/tools/api/sys/config/tech', 'query'],
  modules_grant: ['get', '/tools/api/sys/modules/grant', 'query'],

  // Uploads
  sign: ['get', '/tools/api/oss/sign', 'query'],
  base_sign: ['get', '/tools/api/oss/base_sign', 'query'],
  upload: ['uploadFile', '/oss_proxy', 'file'],

  // Second-hand listings
  secondhourse_sale: ['post', '/secondhourse/api/sale', 'body'],
  secondhourse_hourse_add: ['post', '/secondhourse/api/sale/add', 'body'],
  secondhourse_hourse_update: ['put', '/secondhourse/api/sale/{id}/all', 'id', 'body'],
  secondhourse_hourse_detail: ['get', '/secondhourse/api/sale/{id}/detail', 'id'],
  secondhourse_hourse_detail_sea: ['get', '/secondhourse/api/open/{id}/detail', 'id'],
  secondhourse_hourse_detail_see: [
    'get',
    '/secondhourse/api/open/detail/byno?hourse_no={hourse_no}',
    'hourse_no',
  ],
  secondhourse_apply: ['post', '/secondhourse/api/sale/{id}/apply', 'record'],
  secondhourse_publish: ['post', '/secondhourse/api/sale/{id}/publish', 'record'],
  secondhourse_close: ['post', '/secondhourse/api/sale/{id}/close', 'record'],
  secondhourse_hourse_open: ['post', '/secondhourse/api/open', 'body'],

  // Rental listings
  renthourse_sale: ['post', '/renthourse/api/sale', 'body'],
  renthourse_hourse_add: ['post', '/renthourse/api/sale/add', 'body'],
  renthourse_hourse_update: ['put', '/renthourse/api/sale/{id}/all', 'id', 'body'],
  renthourse_hourse_detail: ['get', '/renthourse/api/sale/{id}/detail', 'id'],
  renthourse_hourse_detail_sea: ['get', '/renthourse/api/open/{id}/detail', 'id'],
  renthourse_hourse_detail_see: [
    'get',
    '/renthourse/api/open/detail/byno?hourse_no={hourse_no}',
    'hourse_no',
  ],
  renthourse_apply: ['post', '/renthourse/api/sale/{id}/apply', 'record'],
  renthourse_publish: ['post', '/renthourse/api/sale/{id}/publish', 'record'],
  renthourse_close: ['post', '/renthourse/api/sale/{id}/close', 'record'],
  renthourse_hourse_open: ['post', '/renthourse/api/open', 'body'],

  // Passing a listing on, and the brokers to choose from
  find_first: ['put', '/secondhourse/api/sale/{id}/first', 'body', 'id'],
  find_gave: ['put', '/secondhourse/api/sale/{id}/gave', 'body', 'id'],
  rentfind_first: ['put', '/renthourse/api/sale/{id}/first', 'body', 'id'],
  rentfind_gave: ['put', '/renthourse/api/sale/{id}/gave', 'body', 'id'],
  source: ['get', '/account/api/broker/source', 'query'],

  // Business districts and counters, second-hand
  secondhourse_source: ['get', '/tools/api/area/cbd/source', 'query'],
  secondhourse_hourse_second: ['post', '/secondhourse/api/tracking', 'body'],

  // Business districts and counters, rental
  renthourse_source: ['get', '/tools/api/area/cbd/source', 'query'],
  renthourse_hourse_rent: ['post', '/renthourse/api/tracking', 'body'],

  // Further listing lists
  newhourse_sale: ['post', '/newhourse/api/plat/sale', 'body'],
  newhourse_open: ['post', '/newhourse/api/open', 'body'],
  renthourse_open: ['post', '/renthourse/api/open', 'body'],

  // Listing leads, second-hand
  secondhourse_hourse_salelist: ['post', '/secondhourse/api/plat/sale', 'body'],
  secondhourse_hourse_detail_clue: ['get', '/secondhourse/api/plat/sale/{id}/detail', 'id'],
  secondhourse_hourse_saleclaim: ['post', '/secondhourse/api/plat/sale/{id}/claim', 'recordBody'],

  // Listing leads, rental
  renthourse_hourse_salelist: ['post', '/renthourse/api/plat/sale', 'body'],
  renthourse_hourse_detail_clue: ['get', '/renthourse/api/plat/sale/{id}/detail', 'id'],
  renthourse_hourse_saleclaim: ['post', '/renthourse/api/plat/sale/{id}/claim', 'recordBody'],

  // Customer leads, second-hand
  secondhourse_find: ['get', '/secondhourse/api/plat/find', 'query'],
  secondhourse_claim: ['post', '/secondhourse/api/plat/find/{id}/claim', 'recordBody'],

  // Customer leads, rental
  renthourse_find: ['get', '/renthourse/api/plat/find', 'query'],
  renthourse_claim: ['post', '/renthourse/api/plat/find/{id}/claim', 'recordBody'],

  // Leads given to a store as tasks
  sale_task: ['get', '/secondhourse/api/plat/sale/task', 'query'],
  find_task: ['get', '/secondhourse/api/plat/find/task', 'query'],

  // Second-hand customers and their recycle bin
  secondhourse_custom: ['post', '/secondhourse/api/custom', 'body'],
  secondhourse_custom_post: ['post', '/secondhourse/api/custom/add', 'body'],
  secondhourse_custom_put: ['put', '/secondhourse/api/custom/{id}', 'recordBody'],
  secondhourse_custom_del: ['del', '/secondhourse/api/custom/{id}', 'record'],
  secondhourse_custom_det: ['get', '/secondhourse/api/custom/{id}/detail', 'id'],
  secondhourse_recycle_get: ['get', '/secondhourse/api/custom/recycle', 'query'],
  secondhourse_recycle_put: ['put', '/secondhourse/api/custom/recycle/{id}', 'record'],
  secondhourse_recycle_det: ['get', '/secondhourse/api/custom/recycle/{id}/detail', 'id'],

  // Rental customers and their recycle bin
  renthourse_custom: ['post', '/renthourse/api/custom', 'body'],
  renthourse_custom_post: ['post', '/renthourse/api/custom/add', 'body'],
  renthourse_custom_put: ['put', '/renthourse/api/custom/{id}', 'recordBody'],
  renthourse_custom_del: ['del', '/renthourse/api/custom/{id}', 'record'],
  renthourse_custom_det: ['get', '/renthourse/api/custom/{id}/detail', 'id'],
  renthourse_recycle_get: ['get', '/renthourse/api/custom/recycle', 'query'],
  renthourse_recycle_put: ['put', '/renthourse/api/custom/recycle/{id}', 'record'],
  renthourse_recycle_det: ['get', '/renthourse/api/custom/recycle/{id}/detail', 'id'],

  // New-home customers and their recycle bin
  new_hourse_custom: ['post', '/newhourse/api/custom', 'body'],
  new_hourse_custom_post: ['post', '/newhourse/api/custom/add', 'body'],
  new_hourse_custom_put: ['put', '/newhourse/api/custom/{id}', 'recordBody'],
  new_hourse_custom_del: ['del', '/newhourse/api/custom/{id}', 'record'],
  new_hourse_custom_det: ['get', '/newhourse/api/custom/{id}/detail', 'id'],
  new_hourse_recycle_get: ['get', '/newhourse/api/custom/recycle', 'query'],
  new_hourse_recycle_put: ['put', '/newhourse/api/custom/recycle/{id}', 'record'],
  new_hourse_recycle_det: ['get', '/newhourse/api/custom/recycle/{id}/detail', 'id'],

  // Find-house requests, second-hand
  secondhourse_find_get: ['get', '/secondhourse/api/find', 'query'],
  secondhourse_status_post: ['post', '/secondhourse/api/find/{id}/status', 'id', 'body'],
  secondhourse_turn_post: ['post', '/secondhourse/api/find/{id}/turn', 'id', 'body'],
  secondhourse_find_gets: ['get', '/secondhourse/api/find/{id}', 'id', 'query'],

  // Find-house requests, rental
  renthourse_find_get: ['get', '/renthourse/api/find', 'query'],
  renthourse_status_post: ['post', '/renthourse/api/find/{id}/status', 'id', 'body'],
  renthourse_turn_post: ['post', '/renthourse/api/find/{id}/turn', 'id', 'body'],
  renthourse_find_gets: ['get', '/renthourse/api/find/{id}', 'id', 'query'],

  // Find-house requests, new homes
  new_hourse_find_get: ['get', '/newhourse/api/find', 'query'],
  new_hourse_status_post: ['post', '/newhourse/api/find/{id}/status', 'id', 'body'],
  new_hourse_turn_post: ['post', '/newhourse/api/find/{id}/turn', 'id', 'body'],
  new_hourse_find_gets: ['get', '/newhourse/api/find/{id}', 'id', 'query'],

  // Viewing appointments, second-hand
  secondhourse_see: ['get', '/secondhourse/api/see', 'query'],
  secondhourse_see_post: ['post', '/secondhourse/api/see/{id}/status', 'body', 'id'],
  secondhourse_turn_see_post: ['post', '/secondhourse/api/see/{id}/turn', 'id'],
  secondhourse_see_get: ['get', '/secondhourse/api/see/{id}', 'id'],

  // Viewing appointments, rental
  renthourse_see: ['get', '/renthourse/api/see', 'query'],
  renthourse_see_post: ['post', '/renthourse/api/see/{id}/status', 'body', 'id'],
  renthourse_turn_see_post: ['post', '/renthourse/api/see/{id}/turn', 'id'],
  renthourse_see_get: ['get', '/renthourse/api/see/{id}', 'id'],

  // Viewing appointments, new homes
  new_hourse_see: ['get', '/newhourse/api/see', 'query'],
  new_hourse_see_post: ['post', '/newhourse/api/see/{id}/status', 'body', 'id'],
  new_hourse_turn_see_post: ['post', '/newhourse/api/see/{id}/turn', 'id'],
  new_hourse_see_get: ['get', '/newhourse/api/see/{id}', 'id'],

  // Passing a second-hand appointment on
  see_first: ['put', '/secondhourse/api/see/{id}/first', 'body', 'id'],
  see_gave: ['put', '/secondhourse/api/see/{id}/gave', 'body', 'id'],

  // Follow-up log, second-hand
  secondhourse_custom_follow: ['get', '/secondhourse/api/custom/follow', 'query'],
  secondhourse_follow_add: ['post', '/secondhourse/api/custom/follow/add', 'body'],
  secondhourse_detail_get: ['get', '/secondhourse/api/custom/{id}/detail', 'id'],

  // Follow-up log, rental
  renthourse_custom_follow: ['get', '/renthourse/api/custom/follow', 'query'],
  renthourse_follow_add: ['post', '/renthourse/api/custom/follow/add', 'body'],
  renthourse_detail_get: ['get', '/renthourse/api/custom/{id}/detail', 'id'],

  // Follow-up log, new homes
  new_hourse_custom_follow: ['get', '/newhourse/api/custom/follow', 'query'],
  new_hourse_follow_add: ['post', '/newhourse/api/custom/follow/add', 'body'],
  new_hourse_detail_get: ['get', '/newhourse/api/custom/{id}/detail', 'id'],

  // Broker homepage and broker centre
  broker_info: ['get', '/account/api/home/broker/{id}/info', 'id'],
  page_style_info: ['get', '/account/api/home/page_style/info', 'query'],
  is_curren: ['get', '/account/api/home/broker/douyin/room/is_current', 'query'],
  ffp_info: ['get', '/company/api/home/ffp/auth/info', 'query'],
  api_douyin: ['post', '/video/api/home/douyin/broker', 'body'],
  capacity_id: ['get', '/account/api/home/broker/{id}/capacity', 'id'],
  videoi_douyin: ['get', '/account/api/my/douyin/im_auth', 'query'],

  // Homepage style
  page_style: ['get', '/account/api/my/page_style', 'query'],
  my_page_default: ['post', '/account/api/my/page_style/setting', 'body'],

  // Binding a short-video account
  broker_douyin_detail: ['get', '/account/api/broker/douyin/detail?account_no={account_no}', 'account_no'],
  douyin_capacity: ['get', '/tools/api/sys/douyin/capacity', 'query'],
  sys_template: ['get', '/tools/api/sys/template', 'query'],
  coop_apply: ['post', '/account/api/broker/douyin/add', '_', 'body'],
  coop_apply_update: ['put', '/account/api/broker/douyin/update', '_', 'body'],
  coop_apply_del: ['del', '/account/api/broker/douyin', '_', 'body'],

  // Recommendation slots
  video_get_top: ['get', '/video/api/douyin/room/top', 'query'],
  video_post_add: ['posts', '/video/api/douyin/room/top/add', 'body'],
  video_del_add: ['del', '/video/api/douyin/room/top', 'body'],

  // House valuation
  config: ['get', '/ass/api/config', 'query'],
  queryname: ['post', '/ass/api/queryname', 'body'],
  add: ['post', '/ass/api/add', 'body'],
  edit: ['post', '/ass/api/edit', 'body'],
  detail: ['get', '/ass/api/{id}/detail', 'id', 'query'],
  valist: ['get', '/ass/api/valist', 'query'],
  searchHourse: ['get', '/ass/api/searchHourse', 'query'],
  searchHourse_for_map: ['get', '/mapfind/api/searchHourse_for_map', 'query'],
} as const satisfies Methods
