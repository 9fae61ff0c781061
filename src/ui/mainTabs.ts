/** Which main tabs an account has, and what their badges count. */
import { staffRoles, type RoleName } from '@/platform/records'
import { power_button } from '@/session/permissions'
import type { Route } from '@/shell/routes'
import type { UnreadCounters } from './unread'

export interface MainTab {
  name: string
  url: Route
  icon: 'index' | 'marketing' | 'product' | 'message' | 'admin' | 'my'
}

export function mainTabs(role: RoleName | '', menu: readonly string[]): MainTab[] {
  const manages =
    (staffRoles as readonly string[]).includes(role) &&
    ['finance_work', 'finance_customer'].some((slug) => power_button(slug, menu))
  const middle: MainTab =
    role === 'saas'
      ? { name: '产品', url: '/pages/product/product', icon: 'product' }
      : { name: '营销', url: '/cornerShop/marketing/index', icon: 'marketing' }
  return [
    { name: '首页', url: '/pages/home/index', icon: 'index' },
    ...(manages ? [middle] : []),
    { name: '消息', url: '/pages/message/message', icon: 'message' },
    ...(manages ? [{ name: '管理', url: '/pages/admin/admin', icon: 'admin' } as const] : []),
    { name: '我的', url: '/pages/my/my', icon: 'my' },
  ]
}

const managementCounters: [slug: string, ...counters: string[]][] = [
  ['finance_work_distribute:view', 'undistributed'],
  ['finance_work:view', 'new'],
  ['finance_work_over:view', 'over'],
  ['finance_work_back:view', 'back'],
  ['finance_work_recycle:view', 'recycle'],
  ['finance_customer', 'my_customer_0', 'my_customer_1', 'sea_customer'],
]

export function managementUnread(unread: UnreadCounters, role: RoleName | '', menu: readonly string[]) {
  return managementCounters
    .filter(([slug]) => power_button(slug, menu) && !(slug === 'finance_customer' && role === 'saas'))
    .flatMap(([, ...counters]) => counters)
    .reduce((sum, counter) => sum + Number(unread[counter] ?? 0), 0)
}

/** The user's new leads in finance, whether they have only looked or are customers. The service counts them by side. */
export const newLeads = (sides: { no_read?: number }[][] = []) =>
  (sides[0] ?? []).reduce((sum, { no_read }) => sum + Number(no_read ?? 0), 0)
