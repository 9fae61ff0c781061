/*
 * Supplies the columns of the news area and the articles in them. The article rows are put
 * together from the imported notices, a list of guide titles and a list of cases, each source
 * feeding one column, and are numbered once all three are joined. An article points to its column
 * by id, which nothing here checks.
 */
import { notices } from '../seed/products.ts'
import { dayFromNow, records } from '../store.ts'

/** `style` 0 lays a column's articles out one per row, 1 two per row. */
export const columns = records(() => [
  { id: 1, name: '新闻中心', style: 0 },
  { id: 2, name: '政策指南', style: 1 },
  { id: 3, name: '服务案例', style: 0 },
])

interface Article {
  id: number
  column: number
  title: string
  /** As it is shown. */
  time: string
  cover: string
  /**
   * A 'news' row carries its text in `content`; an 'image' row leaves that empty and lists its
   * pictures in `image`.
   */
  type: 'news' | 'image'
  /** HTML. */
  content: string
  image: string[]
}

/**
 * The texts go in as HTML without escaping, which lets a body contain its own `<strong>`.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')

/**
 * Dealt out to the notices by position and used again from the start when they run out: with four
 * bodies, the fifth notice gets the first one.
 */
const bodies = [
  paragraphs(
    '记者从西安多家银行获悉，自本月起新发放的首套住房贷款利率下限随政策同步调整，实际利率由银行按客户资质确定。',
    '<strong>已有贷款的客户怎么办？</strong>存量贷款在重定价日自动调整，不需要申请；固定利率的合同可到贷款行咨询转换。',
    '业内人士提醒，利率之外还要看清提前还款的约定，比较总成本后再作决定。',
  ),
  paragraphs(
    '符合条件的小微企业在贷款到期前一个月可以申请无还本续贷，资金不必先还后借。',
    '<strong>需要准备：</strong>近一年的纳税记录、经营流水和有效的营业执照。续贷后的贷款期限一般不超过三年。',
  ),
  paragraphs(
    '新增的六个城市与西安互认公积金缴存年限。在当地缴存、回西安购房的职工，可以直接在线申请异地贷款。',
    '办理时先在缴存地开具电子缴存证明，证明三个月内有效。',
  ),
  '<h3>办理步骤</h3><ol><li>买卖双方和银行线上签约</li><li>买方贷款获批，资金进入监管账户</li><li>抵押变更与过户同时登记</li><li>银行放款，卖方收款</li></ol><p>全程不需要卖方先还清贷款，一般七个工作日可以办完。</p>',
]

/**
 * The position picks the pictures, wrapping after poster 8: the fourth guide (index 3) gets
 * posters 1, 2 and 3.
 */
const guides = ['经营贷材料清单', '公积金提取一图看懂', '征信报告怎么读', '首付比例速查', '提前还款怎么算']
const cases = [
  [
    '三天放款：餐饮店主的周转难题',
    '一家开了六年的面馆要换新店，差四十万周转。顾问按纳税记录匹配了信用经营贷，三天到账。',
  ],
  [
    '换房不断档：先买后卖的过桥方案',
    '老房还没卖出，新房定金已付。用过桥资金还清旧贷，四十天后老房成交，利息不到一万元。',
  ],
]

export const articles = records<Article>(() => {
  // Ids follow from the order here, so new rows belong at the end; one put in earlier shifts the
  // id of every row after it.
  const rows: Omit<Article, 'id'>[] = [
    ...notices.map(({ content }, index) => ({
      ...content,
      column: 1,
      type: 'news' as const,
      content: bodies[index % bodies.length]!,
      image: [],
    })),
    ...guides.map((title, index) => ({
      column: 2,
      title,
      time: dayFromNow(-31 - index),
      cover: `/static/house/${index + 3}.svg`,
      type: 'image' as const,
      content: '',
      image: [5, 6, 7].map((picture) => `/static/poster/${((picture + index) % 8) + 1}.svg`),
    })),
    ...cases.map(([title, text], index) => ({
      column: 3,
      title: title!,
      time: dayFromNow(-63 - index),
      cover: `/static/house/${index + 1}.svg`,
      type: 'news' as const,
      content: paragraphs(text!) + `<img src="/static/house/${index + 1}.svg">`,
      image: [],
    })),
  ]
  // The notices on the home name their articles by these ids.
  return rows.map((row, index) => ({ id: index + 1, ...row }))
})
