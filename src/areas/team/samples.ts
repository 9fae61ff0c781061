/** What the team pages show: the service keeps no teams yet. */
import { settings } from '@/app/settings'
import { fixedList } from '@/ui/list/usePagedList'

/** The lists repeat one record each. */
export const copies = <Sample extends object>(sample: Sample) =>
  fixedList(
    Array.from({ length: 55 }, (_, id) => ({ ...sample, id })),
    ({ id }) => id,
  )

/**
 * The unit is kept apart from the value. `fresh` may be 0 or absent, and these are different data:
 * the team's counts carry a 0, its results leave the field out.
 */
export interface Figure {
  label: string
  value: string | number
  unit?: string
  /** How many of them are new. */
  fresh?: number
}

/**
 * The constants below call this while the module loads, so the picture host is read once, at that
 * moment.
 */
const portrait = (id: number) => `${settings.pictureHost}/static/portrait/${id}.svg`
const poster = (id: number) => `${settings.pictureHost}/static/poster/${id}.svg`

/**
 * `satisfies` checks the figures without widening them to Figure[], so the type taken from this
 * object still knows the fields each list really has.
 */
export const team = {
  name: '林晓峰团队',
  rating: '5.0',
  nature: '异业',
  commission: '5%',
  leader: '林晓峰',
  created: '2023-05-18 10:24',
  joined: '2023-06-02 09:15:36',
  introduction:
    '专注住房按揭、抵押与赎楼过桥业务，与本地多家银行长期合作。从资料准备、面签到放款全程有人跟进，推荐的每位客户都能随时查到进度，成交后按约定比例结算佣金。',
  counts: [
    { label: '成员总数', value: 26, fresh: 0 },
    { label: '客户总数', value: 138, fresh: 0 },
    { label: '客户成交', value: 1260, unit: '万', fresh: 0 },
    { label: '评价数', value: 42, fresh: 0 },
  ] satisfies Figure[],
  results: [
    { label: '推荐客户总数', value: 18 },
    { label: '客户成交总额', value: 320, unit: '万' },
  ] satisfies Figure[],
}
export type Team = typeof team

/**
 * Copied by fields into `member`, but shared as one object by the team case and the applicant, so
 * changing it in place would show in both.
 */
const recommender = { name: '周雨桐', mobile: '13900000021' }

export const member = {
  ...recommender,
  portrait: portrait(7),
  created: '2023-06-02 09:15',
  note: '已沟通分佣方式，本周推荐两位有按揭需求的客户',
  results: [
    { label: '客户数', value: 18 },
    { label: '客户成交总额', value: 320, unit: '万' },
  ] satisfies Figure[],
}
export type Member = typeof member

/**
 * A new array, though its first two figures are the same objects as in member.results.
 */
export const ownResults: Figure[] = [...member.results, { label: '加入团队数', value: 3 }]

/** A loan case that came in through a team. */
export interface TeamCase {
  name: string
  mobile: string
  product: string
  number: string
  created: string
  recommender?: typeof recommender
  unread?: boolean
  /** By which its case and its conversation open. */
  work_no?: string
  role_tid?: string
}
export const memberCase: TeamCase = {
  name: '陈思远',
  mobile: '13900000035',
  product: '赎楼过桥金（华信银行）',
  number: 'GD202306120018',
  created: '2023-06-12 14:32',
}
/**
 * Differs from memberCase just by the recommender, which is optional in TeamCase; code that shows
 * a case has to allow for its absence.
 */
export const teamCase: TeamCase = { ...memberCase, recommender }

/**
 * Newest first, so a new note belongs at the top.
 */
export const memberNotes = [
  {
    content: { content: '电话回访，成员反馈客户资料已备齐', color: '#2463e8' },
    create_time: '2023-06-15 16:20',
  },
  {
    content: { content: '加入团队，已介绍推荐流程与分佣比例', color: '#12a37a' },
    create_time: '2023-06-02 09:30',
  },
]

const refusal = '目前客户主要在外地，暂时无法对接'
export const states = {
  waiting: { text: '待处理', tone: 'waiting' },
  accepted: { text: '合作中', tone: 'accepted' },
  refused: { text: '拒绝合作', tone: 'refused', reason: refusal },
}
/**
 * Wider than the entries of `states`: `tone` is any string, and `reason` is optional because just
 * the refused state has one.
 */
export type CooperationState = { text: string; tone: string; reason?: string }

export const applicant = {
  name: '吴佳宁',
  mobile: '13900000047',
  portrait: portrait(8),
  recommender,
  remark: '从事家装行业六年，手上有装修贷款需求的业主',
}
export type Applicant = typeof applicant

/**
 * The figures add up to 1 + 28 + 9 + 4 = 42, the number of evaluations in the team's counts.
 * Change both together.
 */
export const evaluationKinds = [
  { text: '差评', figure: 1 },
  { text: '优秀', figure: 28 },
  { text: '喜欢', figure: 9 },
  { text: '其他', figure: 4 },
]

export const evaluation = {
  name: '陈思远',
  portrait: '',
  business: '金融 赎楼过桥金（华信银行）',
  day: '5月16日',
  text: '朋友推荐过来办理赎楼，资料交上去以后等了三天才有人联系。\n中间问过两次进度，都说在排队。\n希望以后跟进能及时一些。',
  pictures: { cubeStyle: 'style1', imgUrls: [poster(1), poster(1), poster(1)] },
  reply: '非常抱歉让您久等了，我们已安排专人跟进，今后会在当天与您联系。',
}

export const invitations = [poster(2), poster(3), poster(4)]
