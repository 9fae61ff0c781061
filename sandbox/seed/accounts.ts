/*
 * Builds the accounts the service starts with, and the empty stores for tokens, SMS messages and
 * member profiles. newAccount merges three layers: the usual values, what kindOf gives for the
 * role, and the seed itself, with later layers winning. The place in seeds gives the id, from
 * which account number, mobile, portrait and code picture are made. Menus and cards are shared
 * constants, so the merged object is cloned before it is handed out.
 */
import type { Account, Card, MemberProfile, Role, SmsMessage, Token } from '../records.ts'
import { dayFromNow, records } from '../store.ts'

/**
 * The picked fields have no usual value and must be named by each seed. Other account fields are
 * optional and replace the usual value where given.
 */
type Seed = Pick<Account, 'username' | 'name' | 'login_prefix' | 'menu' | 'button'> & Partial<Account>

/**
 * Typed as a full Record, so a new role doesn't compile until it has an entry here. The same from
 * can belong to several roles: store and broker share 2, saas and member share 3.
 */
const kindOf: Record<Role, Pick<Account, 'from' | 'role_id' | 'data_scope'>> = {
  saas: { from: 3, role_id: 1, data_scope: 0 },
  store: { from: 2, role_id: 2, data_scope: 2 },
  broker: { from: 2, role_id: 3, data_scope: 3 },
  roc: { from: 4, role_id: 4, data_scope: 1 },
  member: { from: 3, role_id: 5, data_scope: 3 },
}

const financeMenu = [
  'module_finance',
  'finance_work',
  'finance_work:view',
  'finance_work_over:view',
  'finance_work_back:view',
  'finance_work_recycle:view',
  'finance_customer',
]
/**
 * Adds the view of the distribution list to the finance menu; the right to distribute is a button
 * and is given separately.
 */
const distributeMenu = [...financeMenu, 'finance_work_distribute:view']
/**
 * Goes with distributeMenu: the seeds that get this button also get the menu that shows the list.
 */
const distribute = ['finance_work_distribute:distribute']

/**
 * These module names stand apart from the generated entries of houseMenu, because the new_hourse
 * module has no entries built from its kind.
 */
const houseModules = ['module_second_hourse', 'module_rent_hourse', 'module_new_hourse']
// prettier-ignore
const houseMenu = [
  ...houseModules,
  ...['second', 'rent'].flatMap((kind) => [
    `${kind}_hourse:view`, `${kind}_hourse_open:view`, `${kind}_hourse_plat:view`, `${kind}_custom:view`,
    `${kind}_custom_plat:view`, `${kind}_find:view`, `${kind}_see:view`, `${kind}_recycle:view`,
  ]),
  'broker_new_custom:view', 'broker_new_find:view', 'broker_new_see:view', 'broker_new_custom_recycle:view',
]

/**
 * Order matters, because the place in this list becomes the id. The first seed is A10001, the
 * account the seeded leads belong to, and the seventh is the member whose mobile ends in 7, which
 * the tests send. Add new seeds at the end; one put in between would shift the numbers of all that
 * follow.
 */
const seeds: Seed[] = [
  { username: 'broker', name: '林晓峰', login_prefix: 'broker', menu: financeMenu, button: [] },
  {
    username: 'broker2',
    name: '苏雨晴',
    login_prefix: 'broker',
    menu: financeMenu,
    button: [],
    is_shop_active: 0,
  },
  {
    username: 'agent',
    name: '陈嘉树',
    login_prefix: 'broker',
    menu: [...financeMenu, ...houseMenu],
    button: ['*'],
  },
  { username: 'manager', name: '周敏', login_prefix: 'store', menu: distributeMenu, button: distribute },
  {
    username: 'centre',
    name: '何志远',
    login_prefix: 'roc',
    store_no: '',
    menu: distributeMenu,
    button: distribute,
  },
  {
    username: 'platform',
    name: '顾承泽',
    login_prefix: 'saas',
    ffp_no: '',
    store_no: '',
    // Signing in looks for the module by its own name, which "*" doesn't stand for.
    menu: ['*', 'module_finance'],
    button: ['*'],
  },
  {
    username: 'member',
    name: '吴思怡',
    login_prefix: 'member',
    menu: ['module_finance'],
    button: [],
    is_shop_active: 0,
  },
  { username: 'nomodule', name: '郑凯', login_prefix: 'broker', menu: [], button: [] },
  { username: 'noaccess', name: '许文静', login_prefix: 'broker', menu: financeMenu, button: null },
  {
    username: 'independent',
    name: '沈若兰',
    head_portrait: '/static/portrait/4.svg',
    login_prefix: 'store',
    ffp_no: '',
    store_no: 'S9',
    menu: distributeMenu,
    button: distribute,
  },
  {
    username: 'agent2',
    name: '罗依诺',
    head_portrait: '/static/portrait/9.svg',
    login_prefix: 'broker',
    menu: [...financeMenu, ...houseMenu],
    button: ['*'],
  },
  {
    username: 'director',
    name: '方启文',
    head_portrait: '/static/portrait/8.svg',
    login_prefix: 'store',
    menu: [...distributeMenu, ...houseMenu],
    button: ['*'],
  },
]

/** Who says how long they have been in the trade is right in every year. */
const yearsAgo = (count: number) => Number(dayFromNow(0).slice(0, 4)) - count

/**
 * Names every field of a card, so other cards can spread it and give just what differs. It also
 * serves accounts without an entry in cards.
 */
const emptyCard: Card = {
  area_code: [],
  area_name: '',
  share_title: '',
  service_remark: '',
  tag: [],
  tag_business: [],
  work: [],
  product: [],
  weixin_no: '',
  weixin_qrcode: '',
  douyin_no: '',
  douyin_qrcode: '',
  card: {
    template_no: 'italic',
    job: '',
    company_name: '',
    entry_duration: '',
    major_score: '',
    service_num: '',
  },
}

/**
 * The years are worked out from today when the module loads: in a year 2030, yearsAgo(8) gives
 * 2022. The remark speaks of eight years in words, so it and entry_duration have to change
 * together. The inner card replaces the empty one whole, which is why template_no is named again.
 */
const brokerCard: Card = {
  ...emptyCard,
  area_code: ['610000', '610100', '610113'],
  area_name: '陕西省 西安市 雁塔区',
  share_title: '买房贷款，找我聊聊',
  service_remark: '从业八年，熟悉高新与曲江的房源，也熟悉各家银行的按揭政策。先算清楚，再做决定。',
  tag: ['耐心细致', '熟悉政策', '响应及时'],
  tag_business: ['二手房按揭', '抵押经营贷', '赎楼过桥'],
  work: [
    {
      comname: '哈沃拉高新路店',
      job: '高级经纪人',
      time: [`${yearsAgo(6)}-03`, `${yearsAgo(0)}-01`],
      start: `${yearsAgo(6)}-03`,
      end: `${yearsAgo(0)}-01`,
    },
  ],
  weixin_no: 'lin_halvora',
  card: {
    template_no: 'italic',
    job: '贷款顾问',
    company_name: '哈沃拉高新路店',
    entry_duration: `${yearsAgo(8)}-05-08`,
    major_score: 9.6,
    service_num: 326,
  },
}

/**
 * The spread is shallow and comes last. A given inner card replaces the empty one entirely, so it
 * must name all its fields; without one, as for agent2, the blank inner card stays.
 */
const houseCard = (area_name: string, area_code: string[], card: Partial<Card>): Card => ({
  ...emptyCard,
  area_name,
  area_code,
  ...card,
})

/**
 * Keyed by username, which must match the seed's exactly. A name without an entry gets emptyCard.
 */
const cards: Record<string, Card> = {
  broker: brokerCard,
  agent: houseCard('陕西省 西安市 莲湖区', ['610000', '610100', '610104'], {
    tag: ['熟悉学区', '带看及时', '讲真话'],
    weixin_no: 'chen_jiashu',
    card: {
      template_no: 'bgTopCircle',
      job: '经纪人',
      company_name: '哈沃拉高新路店',
      entry_duration: `${yearsAgo(9)}-03-01`,
      major_score: 9.8,
      service_num: 412,
    },
    service_remark:
      '在西安做房产经纪九年，主要服务莲湖、雁塔和高新一带的家庭。每套房源我都亲自看过，优点和不足会一起告诉您。从选房、谈价、贷款到过户交房，全程由我本人陪同；不催签、不压价、不收约定以外的费用。看房请提前半天联系，周末和晚上都可以。',
  }),
  agent2: houseCard('陕西省 西安市 雁塔区 长安区', ['610000', '610100', '610113', '610116'], {
    tag: ['细心负责', '租房专家'],
    service_remark: '专注雁塔与长安的租赁和首次置业，帮您把预算花在刀刃上。',
  }),
  director: houseCard('陕西省 西安市 雁塔区', ['610000', '610100', '610113'], {
    tag: ['门店负责人'],
    weixin_no: 'fang_qiwen',
  }),
}

/** Everybody who has customers can be added by them. */
const codeOf = (id: number, { login_prefix }: Seed) =>
  id <= seeds.length && login_prefix !== 'member' ? `/static/wechat/${id}.svg` : ''

/** A new account of the given kind; what the seed names replaces the usual values. */
export function newAccount(id: number, seed: Seed): Account {
  // Cloning gives the account its own menu, button and card, so a change to one account can't
  // reach the constants or another account. For id 1 this yields A10001 and a mobile of 138
  // followed by 00000001. Portraits exist here for ids up to 9; a later seed names its own or has
  // none. The seed is spread last, so an empty store_no in it replaces S1.
  return structuredClone({
    id,
    account_no: `A${10000 + id}`,
    password: 'Halvora123',
    mobile: `138${String(id).padStart(8, '0')}`,
    ffp_no: 'F1',
    store_no: 'S1',
    head_portrait: id <= 9 ? `/static/portrait/${id}.svg` : '',
    idcard: '',
    is_shop_active: 1,
    is_auth: false,
    is_disabled: false,
    card: { ...(cards[seed.username] ?? emptyCard), weixin_qrcode: codeOf(id, seed) },
    ...kindOf[seed.login_prefix],
    ...seed,
  })
}

/**
 * Ids start at 1, while list positions start at 0. newAccount is exported, so accounts added later
 * can take the same path; codeOf leaves their code picture empty, as their id exceeds the number
 * of seeds.
 */
export const accounts = records<Account>(() => seeds.map((seed, i) => newAccount(i + 1, seed)))
export const tokens = records<Token>()
export const smsMessages = records<SmsMessage>()

/** What members told about themselves when they proved who they are. */
export const memberProfiles = records<MemberProfile>()
