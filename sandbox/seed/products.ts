/*
 * Holds the loan products, their categories and the news headlines, together with the lookups that
 * other code uses on them. Each row of offers becomes a full product whose id, number, pictures
 * and bank follow from its place in the list. Products point to categories by category_no, which
 * is also made from a place in a list. Both sides of that link therefore depend on the order of
 * categories.
 */
import type { Notice, Product, ProductCategory } from '../records.ts'
import { dayFromNow, records } from '../store.ts'

/**
 * The place in this list gives the category number, and the slug names the icon file.
 */
const categories = [
  ['mortgage', '房屋按揭'],
  ['decoration', '家装分期'],
  ['redeem', '赎楼垫资'],
  ['house-loan', '房屋抵押'],
  ['credit', '信用贷款'],
  ['tax', '税票贷款'],
  ['invoice', '发票贷款'],
  ['car', '车辆贷款'],
  ['business', '经营贷款'],
  ['wage', '工薪贷款'],
  ['fund', '公积金贷'],
  ['other', '其他服务'],
] as const

/**
 * Derived from the list, so an offer with a misspelt slug fails to compile.
 */
type Category = (typeof categories)[number][0]

/**
 * Must number the same way as productCategories below. The slug tax is at index 5 and gives C6,
 * which is the category_no its row gets there. The type rules out an unknown slug, so the index is
 * not -1.
 */
const categoryNo = (slug: Category) => `C${categories.findIndex(([name]) => name === slug) + 1}`

export const productCategories = records<ProductCategory>(() =>
  categories.map(([slug, name], i) => ({
    id: i + 1,
    category_no: `C${i + 1}`,
    name,
    icon: `/static/category/${slug}.svg`,
  })),
)

/**
 * What an offer has to say for itself; the rest of a Product is worked out when the store is
 * filled.
 */
interface Offer {
  name: string
  category: Category
  /**
   * Copied for each product, so a change to a stored product leaves the offer as it was.
   */
  labels: string[]
  /** Highest amount, yearly rate, longest term, time to payment. */
  terms: [string, string, string, string]
  /**
   * Left out means 0 in the stored is_hot.
   */
  hot?: boolean
  /**
   * Left out means the platform's own product. Naming an operator also turns the product's prefix
   * from saas to roc.
   */
  ffp_no?: string
}

/**
 * Order matters: the fifth offer is product P2005 with the icon 5.svg, and its place also picks
 * the bank. Append new offers at the end to keep the existing numbers.
 */
const offers: Offer[] = [
  {
    name: '安居按揭贷',
    category: 'mortgage',
    labels: ['首套优惠', '二手房可做', '最长30年'],
    terms: ['500万', '3.1%起', '30年', '10个工作日'],
    hot: true,
  },
  {
    name: '宅易抵押贷',
    category: 'house-loan',
    labels: ['住宅商铺均可', '先息后本', '可二次抵押'],
    terms: ['1000万', '3.45%起', '10年', '7个工作日'],
    hot: true,
  },
  {
    name: '税信快贷',
    category: 'tax',
    labels: ['纯信用', '线上进件', '随借随还'],
    terms: ['300万', '3.85%起', '3年', '1个工作日'],
    hot: true,
  },
  {
    name: '工薪优享贷',
    category: 'wage',
    labels: ['代发工资客户', '免担保', '等额本息'],
    terms: ['50万', '3.6%起', '5年', '2个工作日'],
    hot: true,
  },
  {
    name: '赎楼过桥金',
    category: 'redeem',
    labels: ['当天放款', '按日计息', '交易专用'],
    terms: ['800万', '0.04%/日', '3个月', '1个工作日'],
    hot: true,
    ffp_no: 'F1',
  },
  {
    name: '焕新家装分期',
    category: 'decoration',
    labels: ['专款专用', '无需抵押', '分期灵活'],
    terms: ['60万', '3.9%起', '8年', '3个工作日'],
    hot: true,
  },
  {
    name: '发票经营贷',
    category: 'invoice',
    labels: ['看开票额', '纯信用', '全国可做'],
    terms: ['200万', '4.2%起', '2年', '2个工作日'],
    hot: true,
  },
  {
    name: '公积金信用贷',
    category: 'fund',
    labels: ['连续缴存满一年', '线上审批', '免抵押'],
    terms: ['80万', '3.3%起', '5年', '1个工作日'],
    hot: true,
  },
  {
    name: '车主安心贷',
    category: 'car',
    labels: ['不押车', '绿本可用', '按揭车可做'],
    terms: ['30万', '5.8%起', '3年', '1个工作日'],
    hot: true,
  },
  {
    name: '小微兴业贷',
    category: 'business',
    labels: ['个体户可做', '无还本续贷', '利率优惠'],
    terms: ['500万', '3.55%起', '5年', '5个工作日'],
    hot: true,
  },
  {
    name: '随心信用贷',
    category: 'credit',
    labels: ['手续简单', '额度循环', '提前还款无违约金'],
    terms: ['20万', '4.8%起', '3年', '1个工作日'],
  },
  {
    name: '征信报告咨询',
    category: 'other',
    labels: ['一对一顾问', '报告解读', '方案规划'],
    terms: ['不限', '免费', '长期', '1个工作日'],
    ffp_no: 'F1',
  },
  {
    name: '新居首付优选贷',
    category: 'mortgage',
    labels: ['新房专享', '公积金组合', '线上预审'],
    terms: ['400万', '3.2%起', '30年', '12个工作日'],
  },
  {
    name: '商铺增值贷',
    category: 'house-loan',
    labels: ['商铺写字楼', '先息后本', '可带租约'],
    terms: ['800万', '3.9%起', '10年', '9个工作日'],
  },
  {
    name: '全屋整装分期',
    category: 'decoration',
    labels: ['直付装修公司', '分段放款'],
    terms: ['40万', '4.1%起', '5年', '3个工作日'],
  },
  {
    name: '银税互动贷',
    category: 'tax',
    labels: ['A级企业优先', '全程线上', '无需抵押'],
    terms: ['500万', '3.7%起', '3年', '1个工作日'],
  },
  {
    name: '增票循环贷',
    category: 'invoice',
    labels: ['额度循环', '按日计息'],
    terms: ['150万', '4.5%起', '2年', '1个工作日'],
  },
  {
    name: '新能源车贷',
    category: 'car',
    labels: ['新车二手车', '免手续费'],
    terms: ['35万', '3.9%起', '5年', '2个工作日'],
  },
  {
    name: '个体经营贷',
    category: 'business',
    labels: ['看经营流水', '夫妻可共借'],
    terms: ['100万', '4.3%起', '3年', '3个工作日'],
  },
  {
    name: '公职人员贷',
    category: 'wage',
    labels: ['公务员教师医生', '纯信用', '利率优惠'],
    terms: ['80万', '3.2%起', '5年', '1个工作日'],
  },
  {
    name: '社保信用贷',
    category: 'credit',
    labels: ['连续参保满一年', '线上审批'],
    terms: ['30万', '4.6%起', '3年', '1个工作日'],
  },
  {
    name: '尾款垫资',
    category: 'redeem',
    labels: ['交易专用', '随借随还'],
    terms: ['500万', '0.05%/日', '6个月', '1个工作日'],
  },
  {
    name: '公积金装修贷',
    category: 'fund',
    labels: ['连续缴存满两年', '专款专用'],
    terms: ['50万', '3.5%起', '5年', '3个工作日'],
  },
]

/**
 * Logos are numbered from 1 in the order of the names.
 */
const lenders = ['启明银行', '安居银行', '兴和银行'].map((name, i) => ({
  name,
  logo: `/static/bank/${i + 1}.svg`,
}))
/**
 * Takes the product's id, not its product_no. Product 1 gets the second bank, 2 the third and 3
 * the first, then the round starts again. For whole ids from 0 up the remainder lies inside the
 * list, which is what the non-null mark relies on.
 */
export const lenderOf = (product: number) => lenders[product % lenders.length]!

/** The one catalogue: home, product lists and loan cases all read it. */
export const products = records<Product>(() =>
  offers.map(({ name, category, labels, terms, hot, ffp_no = '' }, i) => ({
    id: i + 1,
    product_no: `P${2001 + i}`,
    prefix: ffp_no ? 'roc' : 'saas',
    ffp_no,
    category_no: categoryNo(category),
    name,
    icon: `/static/product/${i + 1}.svg`,
    bank_logo: lenderOf(i + 1).logo,
    hotpic: `/static/product/wide/${i + 1}.svg`,
    is_hot: hot ? 1 : 0,
    labels: [...labels],
    introduction: ['最高额度', '年化利率', '贷款期限', '放款时间'].map((title, n) => ({
      name: title,
      value: terms[n] ?? '',
    })),
  })),
)

/**
 * Gives undefined for an unknown number, so callers have to handle that case.
 */
export const productOf = (product_no: string) => products.find((product) => product.product_no === product_no)

/**
 * An unknown category_no yields an empty name instead of an error.
 */
export const categoryNameOf = ({ category_no }: Product) =>
  productCategories.find((category) => category.category_no === category_no)?.name ?? ''

/** The platform's products are everybody's; an operator's own are offered by that operator. */
export const isOffered = (product: Product, { ffp_no }: { ffp_no: string }) =>
  product.ffp_no === '' || product.ffp_no === ffp_no

/** And how many days old they are. */
const headlines = [
  ['首套房贷利率下限调整，西安多家银行同步执行', 2],
  ['小微企业续贷政策延续，符合条件可无还本续贷', 8],
  ['公积金异地贷款互认城市再增六地', 15],
  ['二手房“带押过户”全流程线上办理指南', 23],
] as const

/**
 * Dates are counted back from today, so an age of 2 reads as the day before yesterday and the news
 * keeps its age whenever the store is filled.
 */
export const notices = records<Notice>(() =>
  headlines.map(([title, age], i) => ({
    id: i + 1,
    content: { title, time: dayFromNow(-age), cover: `/static/poster/${i + 1}.svg` },
  })),
)
