/** What the samples of the marketing area show. Nothing of it is anybody's work. */
import { settings } from '@/app/settings'
import { toCard, type WorkEntry } from '@/session/brokerCard'

/**
 * The constants below call this while the module loads, so they keep the picture host that was set
 * at that moment.
 */
export const picture = (name: string) => `${settings.pictureHost}/static/${name}.svg`

const person = { author: '周雨桐', portrait: picture('portrait/7') }

/**
 * A post carries either a `poster` or a `linked` piece of content, or neither when it is words
 * alone.
 */
interface SamplePost {
  name: string
  author: string
  portrait: string
  words: string
  topics?: string[]
  poster?: string
  /**
   * `isFilm` is set by `film` alone; the linked articles leave it out.
   */
  linked?: { title: string; picture: string; isFilm?: boolean }
  time: string
}

/**
 * The second post spreads this one and replaces name, words, topics and link. A field added here
 * shows up there too unless it is overridden, as `time` does now.
 */
const articlePost: SamplePost = {
  ...person,
  name: '银行下调房贷利率，你的月供能省多少？',
  words: '利率又降了！按揭还在还的朋友，花两分钟看看自己能省多少',
  topics: ['房贷利率'],
  linked: { title: '银行下调房贷利率，你的月供能省多少？', picture: picture('house/1') },
  time: '2小时前',
}
export const posts: SamplePost[] = [
  articlePost,
  {
    ...articlePost,
    name: '征信上有逾期记录，还能申请贷款吗？',
    words: '很多人都问过我这个问题，答案都在这篇文章里',
    topics: ['征信知识'],
    linked: { title: '征信上有逾期记录，还能申请贷款吗？', picture: picture('house/2') },
  },
  {
    ...person,
    name: '手上的房子也能帮你周转吗？',
    words: '手上的房子也能帮你周转吗？',
    poster: picture('poster/2'),
    time: '2小时前',
  },
  {
    ...person,
    name: '申请贷款前的准备',
    words:
      '申请贷款前，先做好三件事：一是查一次征信，确认没有未结清的逾期；二是准备近半年的银行流水；三是算清每月能承担的还款额。准备充分，审批更快，额度也更合适。有不清楚的地方，随时来问我。',
    time: '2小时前',
  },
]

/**
 * The name doubles as the title of the linked video, and `house` picks the picture: 3 gives
 * `house/3`.
 */
const film = (name: string, words: string, topic: string, house: number, time: string): SamplePost => ({
  ...person,
  name,
  words,
  topics: [topic],
  linked: { title: name, picture: picture(`house/${house}`), isFilm: true },
  time,
})
export const films = [
  film('一分钟看懂等额本息和等额本金', '选错还款方式，利息可能多出十几万', '贷款知识', 3, '2小时前'),
  film('小微企业主怎样拿到低息贷款', '开公司的朋友一定要看', '企业贷', 4, '5小时前'),
  film('提前还款，什么时候最划算', '手里有闲钱，先别急着还', '提前还款', 5, '1天前'),
]
/** The video that the first of them leads to. */
export const filmNo = 'SP20230712000001'

export const postTypes = ['全部', '贷款热点', '逾期', '征信', '企业贷', '抵押', '抵押1']

export interface SampleArticle {
  title: string
  cover: string
  time: string
  count: string
}
/**
 * `house` is the number of the cover picture, not a count; the reads come last, as text.
 */
const articleOf = (title: string, house: number, time: string, count: string): SampleArticle => ({
  title,
  cover: picture(`house/${house}`),
  time,
  count,
})
export const articles = [
  articleOf('多家银行上调信用卡分期优惠，持卡人该怎么选？', 1, '2小时前', '1280'),
  articleOf('公积金贷款额度提高，首套购房者迎来利好', 2, '5小时前', '826'),
  articleOf('经营贷续贷新规落地，小微企业还款压力减轻', 3, '1天前', '415'),
]

/**
 * One object stands twice in `ownArticles`, so neither title nor identity can serve as a unique
 * key there, and a change to it shows in both places.
 */
const repeated = articleOf('银行推出线上按揭预审，最快当天出结果', 1, '2小时前', '8')
export const ownArticles = [
  repeated,
  articleOf('信用卡最低还款背后的利息，你算过吗？', 2, '5小时前', '15'),
  repeated,
  articleOf('房屋抵押贷款需要哪些材料？一张清单说清楚', 3, '1小时前', '36'),
  articleOf('贷款被拒的五个常见原因，第三个最容易忽视', 4, '3小时前', '228'),
  articleOf('存量房贷利率调整，银行将统一批量办理…', 5, '5小时前', '83333'),
]

export const shopArticles = [
  articleOf('信用卡逾期一天会影响征信吗？', 6, '2023-07-12', '12'),
  articleOf('信用卡额度越高越好吗？', 7, '2023-07-12', '1'),
  articleOf('不用的信用卡，要不要注销？', 8, '2023-07-12', '0'),
]

/** Of a broker who has entered nothing yet. */
export const blankCard = toCard({})

/**
 * The three visitors get the portraits 3, 5 and 8; `views` is a figure of its own and isn't
 * derived from them.
 */
export const shop = {
  visitors: [3, 5, 8].map((id) => picture(`portrait/${id}`)),
  views: 10,
  areas: '雁塔区 碑林区 长安区',
  tags: ['专业', '耐心', '守时', '热情', '放款快', '经验丰富', '值得信赖', '方案清晰', '全程陪同', '售后好'],
  businesses: ['房屋按揭', '抵押贷款', '信用贷款', '企业融资', '赎楼过桥', '公积金贷款'],
  introduction:
    '从事贷款服务八年，熟悉本地各家银行的产品与审批要求，擅长为客户匹配成本更低的方案，从咨询到放款全程陪同。',
  work: [
    { comname: '华信金融服务有限公司', start: '2019-03', end: '至今', job: '客户经理' },
    { comname: '安居置业顾问有限公司', start: '2015-07', end: '2019-02', job: '贷款顾问' },
  ] satisfies WorkEntry[],
  product: {
    id: 1,
    product_no: '',
    name: '安居按揭贷',
    icon: picture('product/1'),
    labels: ['额度高', '审批快', '利率低'],
    introduction: [
      { name: '最高额度', value: '100万' },
      { name: '贷款期限', value: '5年' },
    ],
  },
}

export const orders = ['默认排序（创建时间）', '转发量由高到低', '转发量由低到高']

export const posterTypes = [
  '自定义海报',
  '喜报战报',
  '励志正能量',
  '节日海报',
  '百科小知识',
  '贷款',
  '放款原图',
  '智慧开单',
]
/**
 * The place in the list decides the picture, counted from 1: the second title gets `poster/2`,
 * which a post above shows as well. A title inserted in the middle shifts the pictures of those
 * after it.
 */
export const posters = ['安心置业', '房子会帮忙', '早安问候', '焕新家装', '赎楼垫资'].map((title, place) => ({
  title,
  picture: picture(`poster/${place + 1}`),
}))

/**
 * Shared by `visitor` and `applicant`, which differ only in the lines they add after the common
 * source.
 */
const customer = { name: '陈思远', mobile: '139****0035', portrait: picture('portrait/5'), time: '5分钟前' }
/**
 * Shortens the title of the first article by hand, so a new title has to be changed here too.
 */
const source = '来源 访问文章《银行下调房贷利率...》'
export const visitor = {
  ...customer,
  lines: [source, '留言内容：想了解一下二套房的首付和利率...', '停留时长：3分钟20秒　人脉关系：2度人脉'],
}
export const applicant = {
  ...customer,
  lines: [source, '产品名称：安居按揭贷（华信银行）', '创建时间：2023-07-12 10:24'],
}
export const productTypes = [
  '房屋按揭',
  '家装分期',
  '消费分期',
  '赎楼垫资',
  '汽车分期',
  '企业融资',
  '三农融资',
  '资金业务',
]

/**
 * Repeats the title of the first post, which links to an article of that name; the two are
 * separate literals and must be kept equal.
 */
export const article = {
  title: '银行下调房贷利率，你的月供能省多少？',
  time: '2023-07-12 10:24:36',
}
