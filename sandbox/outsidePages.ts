/*
 * Renders a placeholder page for a named outside service, telling which page would open there and
 * what it is for. The wording comes from one table, so a further service needs just another entry.
 */
import { html, htmlPage, type Html } from './htmlPage.ts'

/** Stand for the outside pages that a real build opens. */
const services: Record<string, { title: string; provider: string; use: string }> = {
  'property-check': {
    title: '房权核验',
    provider: '城市住建部门的合同备案查询页面',
    use: '核对房屋的买卖合同与备案状态',
  },
  'tax-status': {
    title: '税局状态',
    provider: '税务部门的状态查询页面',
    use: '查看税务系统当前能否办理业务',
  },
  notary: { title: '在线公证', provider: '公证机构的线上办理页面', use: '提交公证申请并预约办理' },
  enforcement: { title: '执行查询', provider: '法院的执行信息查询页面', use: '查询被执行人和限制消费信息' },
  credit: { title: '信用信息', provider: '公共信用信息查询页面', use: '查询企业和个人的公开信用记录' },
  'house-price': { title: '查房价', provider: '房价查询页面', use: '了解小区近期的成交价和挂牌价' },
  company: { title: '查企业', provider: '企业信息查询页面', use: '查询企业的工商登记信息' },
  console: { title: '客服工作台', provider: '短视频平台的客服登录页面', use: '在电脑上回复私信' },
  lender: { title: '资方进件', provider: '贷款机构的线上申请页面', use: '继续完成授信申请' },
  calculator: { title: '计算器', provider: '银行的贷款计算器页面', use: '估算月供和利息总额' },
}

export function outsidePage(name: string): Html | undefined {
  // A plain lookup would also find inherited names such as 'constructor'; the check admits the
  // table's own keys alone.
  const service = Object.hasOwn(services, name) && services[name]
  // The caller has to decide what an unknown name leads to.
  if (!service) return undefined
  const { title, provider, use } = service
  return htmlPage(
    '外部服务',
    html`<p class="note">外部服务</p>
      <p>正式版本会在这里打开${provider}，用来${use}。</p>
      <h2>当前是演示环境</h2>
      <p>演示环境不连接外部网站，因此这里没有可以查询的内容。</p>`,
    title,
  )
}
