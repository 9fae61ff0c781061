import type { ReportTab } from '@/ui/report/ReportFrame.vue'

export const bankTaxTabs: ReportTab[] = [
  { name: '企业信息', icon: 'shop-o', pictures: 3 },
  { name: '开票分析', icon: 'bill-o', pictures: 4 },
  { name: '纳税分析', icon: 'balance-list-o', pictures: 4 },
  { name: '产品匹配', icon: 'gold-coin-o', pictures: 1 },
]
