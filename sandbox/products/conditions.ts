/*
 * Holds the questions of the product search together with the rule behind each answer. The groups
 * are the single source: `conditionTree` turns them into plain data for display, and `fits` looks
 * up the rule for an answer that comes back. Both derive an option's id from its position, so the
 * two calculations must stay in step.
 */
import type { Product } from '../records.ts'
import { categoryNameOf } from '../seed/products.ts'

/** What a customer is asked for, and which products the answer leaves. */

const figure = (product: Product, name: string) =>
  product.introduction.find((entry) => entry.name === name)?.value ?? ''
/** 万元; a product without a limit takes any. */
const mostAmount = (product: Product) => parseFloat(figure(product, '最高额度')) || Infinity
/**
 * The term in years: '36个月' gives 36 / 12 = 3, while '30年' stays 30. A text that doesn't begin
 * with a number counts as unlimited.
 */
const mostYears = (product: Product) => {
  const term = figure(product, '贷款期限')
  return (parseFloat(term) || Infinity) / (term.includes('月') ? 12 : 1)
}
const isOf = (product: Product, ...categories: string[]) => categories.includes(categoryNameOf(product))

/**
 * A condition has either `options` or `admits`; `fits` asks `admits` first.
 */
interface Condition {
  /**
   * Option ids are this times ten plus the position, so an eleventh option of 101 would get 1020,
   * the first id of 102.
   */
  id: number
  name: string
  value_type: 'check' | 'district' | 'city'
  /** The options of a "check", each with the products that it leaves. */
  options?: [name: string, admits: (product: Product) => boolean][]
  /** The same for a region's code. */
  admits?: (product: Product, code: string) => boolean
}

const all = () => true
/**
 * Leaves out the products of the named categories, those that need what the customer lacks.
 */
const needs =
  (...categories: string[]) =>
  (product: Product) =>
    !isOf(product, ...categories)

/** An operator's own products are for the province that it works in. */
const servesRegion = (product: Product, code: string) => !product.ffp_no || code.startsWith('61')

/**
 * Option order is part of the ids, so moving an option changes what an id means. The bounds matter
 * as well: a product that ends at exactly 100 passes '30-100万' but not '100-300万', and one of
 * exactly five years passes '3-5年' but not '5年以上'.
 */
const groups: { name: string; conditions: Condition[] }[] = [
  {
    name: '贷款需求',
    conditions: [
      {
        id: 101,
        name: '贷款金额',
        value_type: 'check',
        options: [
          ['30万以内', all],
          ['30-100万', (product) => mostAmount(product) > 30],
          ['100-300万', (product) => mostAmount(product) > 100],
          ['300万以上', (product) => mostAmount(product) > 300],
        ],
      },
      {
        id: 102,
        name: '贷款期限',
        value_type: 'check',
        options: [
          ['1年以内', all],
          ['1-3年', (product) => mostYears(product) >= 3],
          ['3-5年', (product) => mostYears(product) >= 5],
          ['5年以上', (product) => mostYears(product) > 5],
        ],
      },
    ],
  },
  {
    name: '个人情况',
    conditions: [
      {
        id: 201,
        name: '年龄',
        value_type: 'check',
        options: [
          ['18-22岁', needs('房屋按揭', '房屋抵押', '经营贷款', '税票贷款', '发票贷款')],
          ['23-55岁', all],
          ['56-65岁', needs('工薪贷款', '公积金贷', '信用贷款')],
        ],
      },
      {
        id: 202,
        name: '征信记录',
        value_type: 'check',
        options: [
          ['良好', all],
          ['偶有逾期', needs('信用贷款', '工薪贷款')],
          ['当前逾期', (product) => isOf(product, '赎楼垫资', '其他服务')],
        ],
      },
      {
        id: 203,
        name: '公积金',
        value_type: 'check',
        options: [
          ['连续缴存', all],
          ['未缴存', needs('公积金贷')],
        ],
      },
    ],
  },
  {
    name: '资产情况',
    conditions: [
      {
        id: 301,
        name: '名下房产',
        value_type: 'check',
        options: [
          ['有房', all],
          ['无房', needs('房屋抵押', '赎楼垫资', '家装分期')],
        ],
      },
      {
        id: 302,
        name: '名下企业',
        value_type: 'check',
        options: [
          ['有', all],
          ['无', needs('税票贷款', '发票贷款', '经营贷款')],
        ],
      },
    ],
  },
  {
    name: '所在地区',
    conditions: [
      { id: 401, name: '居住地', value_type: 'district', admits: servesRegion },
      { id: 402, name: '工作城市', value_type: 'city', admits: servesRegion },
    ],
  },
]

/**
 * The rules are functions and stay behind; only names and ids go out. Region conditions have no
 * options and get an empty `children`.
 */
export const conditionTree = groups.map(({ name, conditions }) => ({
  name,
  children: conditions.map(({ id, name, value_type, options = [] }) => ({
    id,
    name,
    value_type,
    children: options.map(([name], i) => ({ id: id * 10 + i, name, parent: id })),
  })),
}))

/**
 * Keyed by strings, since the ids come back as the keys of an object.
 */
const conditions = new Map(groups.flatMap((group) => group.conditions.map((one) => [String(one.id), one])))

/** Unknown questions and answers leave nothing out. */
export function fits(product: Product, id: string, answer: string): boolean {
  const condition = conditions.get(id)
  // A region's answer is the code itself, not an option id, so it must not reach the arithmetic
  // below.
  if (condition?.admits) return condition.admits(product, answer)
  // Answer '1011' to condition 101 gives 1011 - 1010 = 1, the second option, which asks for more
  // than 30. An answer that is no number or out of range finds no option and counts as a fit.
  return condition?.options?.[Number(answer) - condition.id * 10]?.[1](product) ?? true
}
