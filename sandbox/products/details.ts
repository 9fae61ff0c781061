/*
 * Adds to a product what its full page needs: descriptive texts, the application form, agreements
 * to accept and what follows the application. `detailsOf` gathers these from tables keyed by
 * category name or product number, with a default where a product has no entry.
 */
import { applicationForm } from '../cases/templates.ts'
import type { Product } from '../records.ts'
import { categoryNameOf, lenderOf } from '../seed/products.ts'

/** What an application leads to. */
const afterwards: Record<string, { jump_mode: 0 | 1 | 2; jump_target?: string }> = {
  // The lender goes on with it on a page of its own, or by a code that the product manager sends.
  P2003: { jump_mode: 1, jump_target: '/website/tools/lender' },
  P2007: { jump_mode: 2 },
}

const list = (items: string[]) => `<ul>${items.map((item) => `<li>${item}</li>`).join('')}</ul>`

/**
 * Comes on top of the identity card and bank statements that `textsOf` lists for everybody; a
 * category without an entry gets proof of income instead.
 */
const materials: Record<string, string[]> = {
  房屋按揭: ['购房合同', '首付款凭证'],
  房屋抵押: ['不动产权证', '房屋评估报告'],
  赎楼垫资: ['不动产权证', '买卖合同', '原贷款余额证明'],
  家装分期: ['装修合同', '房屋权属证明'],
  税票贷款: ['营业执照', '近两年纳税记录'],
  发票贷款: ['营业执照', '近一年开票记录'],
  经营贷款: ['营业执照', '近半年对公流水'],
  车辆贷款: ['机动车登记证', '行驶证'],
}

function textsOf(product: Product) {
  // Taken by position, so the entries of `introduction` must keep this order, whatever they are
  // named.
  const [amount, rate, term, speed] = product.introduction.map(({ value }) => value)
  return [
    {
      title: '产品介绍',
      detail: `<img src="/static/product/steps.svg" style="width:620px"><p>${product.name}由${lenderOf(product.id).name}提供，最高额度<b>${amount}</b>，年化利率${rate}，最长${term}，资料齐全后${speed}内办理完成。</p>${list(product.labels)}`,
    },
    {
      title: '申请条件',
      detail: list([
        '年满18周岁，具有完全民事行为能力',
        '有稳定的收入来源，具备还款能力',
        '征信记录良好，当前没有逾期',
      ]),
    },
    {
      title: '所需资料',
      detail: list(['本人身份证', '近半年银行流水', ...(materials[categoryNameOf(product)] ?? ['收入证明'])]),
    },
  ]
}

/**
 * Decides whether the credit report authorisation is among the agreements.
 */
const isOnline = (product: Product) => ['税票贷款', '公积金贷'].includes(categoryNameOf(product))

/**
 * A product that `afterwards` doesn't list gets `jump_mode` 0 and no target.
 */
export const detailsOf = (product: Product) => ({
  more_details: textsOf(product),
  formdata: applicationForm(product),
  agreements_data: isOnline(product)
    ? [{ name: '个人征信查询授权书', url: '/website/agreements/creditReport.html' }]
    : [],
  ...(afterwards[product.product_no] ?? { jump_mode: 0 }),
})
