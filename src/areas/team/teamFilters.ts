/** What the lists of a team can be narrowed and ordered by. */
import { shallowRef } from 'vue'
import { inBackground } from '@/service/inBackground'
import { usePage } from '@/shell/page'
import { loadTenantProducts, type CategoryNode, type ProductChoice } from '@/ui/case/productTree'
import { noPeriod, type Period } from '@/ui/case/quickRange'

export interface TeamFilter {
  product?: ProductChoice
  /** One word out of all groups together. */
  tag: string
  /** Position of where the customer comes from; -1 for any. */
  source: number
  period: Period
}
export const noFilter: TeamFilter = { tag: '', source: -1, period: noPeriod }

export interface FilterDefinition {
  groups: readonly { title?: string; texts: readonly string[] }[]
  asksProduct?: boolean
  asksSource?: boolean
  /** Heading of the days; without one they aren't asked. */
  period?: string
}

const memberLevels = ['有投诉', '有客户', '有成交']
const caseStates = { title: '业务状态', texts: ['办理中', '已成交', '潜在', '无效'] }

export const memberFilter: FilterDefinition = { groups: [{ texts: memberLevels }] }
export const caseFilter: FilterDefinition = { groups: [caseStates], period: '创建日期' }
export const memberCaseFilter: FilterDefinition = {
  asksProduct: true,
  groups: [{ title: '客户来源', texts: memberLevels }, caseStates],
  period: '创建日期',
}
export const ownCaseFilter: FilterDefinition = {
  asksProduct: true,
  groups: [
    { title: '状态', texts: ['全部', '潜在', '已进件'] },
    { title: '客户等级', texts: memberLevels },
  ],
  asksSource: true,
  period: '创建时间',
}

export const memberOrders = [
  '默认排序（成员加入时间倒序）',
  '客户数量从大到小',
  '客户数量从小到大',
  '客户成交额从大到小',
  '客户成交额从小到大',
  '客户投诉数从大到小',
  '客户投诉数从小到大',
]
export const caseOrders = ['默认排序（成员加入时间倒序）', '创建时间正序']

/** The products that a filter offers, asked for whenever the page comes to the front. */
export function useProducts() {
  const tree = shallowRef<CategoryNode[]>([])
  const load = async () => void (tree.value = await loadTenantProducts())
  usePage().onShow(() => inBackground(load()))
  return tree
}
