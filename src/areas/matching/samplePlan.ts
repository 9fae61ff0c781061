/** Made-up figures that show what a complete plan for a company looks like. */
import type { EChartsCoreOption } from 'echarts/core'

/** The latest year that is over. */
const year = new Date().getFullYear() - 1
const years = [year, year - 1, year - 2].map(String)

interface Table {
  title?: string
  note?: string
  head: string[]
  rows: string[][]
}

export const companyTables: Table[] = [
  {
    head: ['银行名称', '申请时间', '状态', '申请(授信) 金额'],
    rows: [
      ['长安商业银行', `${year}-03-12`, '已授信', '-'],
      ['秦岭农村商业银行', `${year - 1}-11-05`, '审批中', '-'],
    ],
  },
  { title: '股东明细', head: ['股东名称', '参股数额(元)', '参股比例(%)'], rows: [['王**', '3000000', '60']] },
  {
    title: '对外投资明细',
    head: ['企业名称', '注册资本', '出资比列', '状态'],
    rows: [['西安**贸易有限公司', '200万人民币', '30%', '存续']],
  },
]

export const taxTables: Table[] = [
  {
    title: '多头统计',
    note: '该数据仅供采购',
    head: ['时间统计', '授权总次数', '授权成功数', '授权机构数', '银行授权机构数', '非银行授权机构数'],
    rows: [['近12个月', '6', '5', '4', '3', '1']],
  },
  {
    title: '三方司法信息',
    note: '目前有 10 条立案信息',
    head: [
      '立案日期',
      '原告/上诉人/再审申请人/申请人/公诉人',
      '被告/被上诉人/再审被申请人/被申请人/被告人',
      '操作',
    ],
    rows: [[`${year - 1}-08-16`, '西安**物流有限公司', '西安**机械有限公司', '详情']],
  },
]

export const taxFacts = Object.entries({
  纳税信用等级: 'B',
  纳税人种类: '一般纳税人',
  历史有无欠税记录: '无',
  '近12个月纳税销售额(元)': '8652300',
  '近24个月纳税销售额(元)': '16238900',
  '近12个月增值税应纳税额(元)': '286400',
  '近12个月纳税总额(元)': '342150',
  '去年所得税申报利润总额(元)': '612800',
  '今年所得税申报利润总额(元)': '-38600',
  '近12个月企业所得税已缴税额 (元)': '30640',
  '近24个月纳税总额(元)': '655720',
  '近2年资产负债率的增长率（纳税）(%)': '4.2',
  '借款与股东权益占比(%)': '38.5',
  是否有连续6个月以上0申报: '否',
  是否有连续10个月以上0申报: '否',
  '近12月0申报月数(月)': '0',
  '近12月连续0申报月数(月)': '0',
  滞纳金: '无',
  税务处罚: '无',
  当前欠税: '-',
}).map(([label, value]) => ({ label, value }))

export const laterTaxTables: Table[] = [
  {
    title: '近三年已缴税额',
    head: ['时间统计', ...years],
    rows: [['1月', '28600', '25300', '21800']],
  },
  {
    title: '财务报表',
    head: ['日期', '应收账款', '预付账款', '存货', '应付账款', '预收账款', '短期借款', '资产负债率(%)'],
    rows: [[`${year}-12`, '1562000', '326000', '984000', '867000', '215000', '1000000', '42.6']],
  },
]

export const salesFacts = Object.entries({
  '近12个月下游客户数量(家)': '36',
  '最早开票时长(月)': '58',
  近45日是否有开票记录: '是',
  近12个月是否断票: '否',
}).map(([label, value]) => ({ label, value }))

const partners = (title: string, name: string, amount: string): Table => ({
  title,
  head: ['排名', name, amount, '金额占比(%)', '是否关联方'],
  rows: [['1', '西安**设备有限公司', '1286500', '14.9', '否']],
})
export const invoiceTables: Table[] = [
  { title: '开票金额', head: ['月份', ...years], rows: [['1月', '18600', '15200', '12400']] },
  partners('近一年前十大客户信息', '客户名称', '销售额(元)'),
  partners('近一年前十大供应商信息', '供应商名称', '采购额(元)'),
]

const sales = [
  [18600, 9800, 21500, 19800, 23600, 24100, 22800, 25900, 27300, 26100, 30200, 32900],
  [15200, 8100, 17900, 18300, 19600, 20800, 19100, 21700, 22900, 21400, 25600, 27800],
  [12400, 120, 13800, 14600, 16100, 15800, 16900, 17400, 18800, 17200, 20100, 22300],
]
export const salesChart: EChartsCoreOption = {
  grid: { top: 40, right: '2%', bottom: '2%', left: '2%', containLabel: true },
  legend: { top: 0, right: 0, data: years },
  tooltip: { trigger: 'axis', confine: true },
  xAxis: {
    type: 'category',
    data: Array.from({ length: 12 }, (_, month) => `${month + 1}月`),
    axisLabel: { interval: 0, margin: 8, fontSize: 10 },
  },
  yAxis: { type: 'value', axisLabel: { fontSize: 10 } },
  series: sales.map((data, age) => ({ name: years[age], data, type: 'line', smooth: true })),
}
