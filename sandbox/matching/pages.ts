/*
 * Renders the pages for tax consent, its outcome and a completed payment; the consent form has no
 * action, so it posts back to its own address with agreed as 1 or 0.
 */
import { html, htmlPage } from '../htmlPage.ts'

/** The outside pages of a match: the tax office's, and the payment's. */
export const consentPage = (company: string) =>
  htmlPage(
    '税务数据授权',
    html`<p class="note">演示环境的税务授权页面</p>
      <p>${company}授权查询本企业近四年的纳税申报、发票和财务报表数据，仅用于生成本次融资方案。</p>
      <form method="post">
        <button name="agreed" value="1">同意</button>
        <button name="agreed" value="0" class="quiet">拒绝</button>
      </form>`,
  )

/**
 * The link opens in the top window, so it also leads out of a frame.
 */
export const answeredPage = (agreed: boolean, back: string) =>
  htmlPage(
    agreed ? '授权成功' : '已拒绝授权',
    html`<p>${agreed ? '税务数据已开始传输，匹配结果稍后生成。' : '未获取任何税务数据。'}</p>
      <a class="button" href="${back}" target="_top">返回</a>`,
  )

export const paidPage = (amount: number, name: string) =>
  htmlPage('支付成功', html`<p>${name}的匹配方案已支付${amount}元，请返回查看。</p>`)
