/*
 * Turns a role and its granted menu into the title, heading and list of the management centre, and
 * sums unread counters into the badge of each tile. The layout and the tiles don't depend on each
 * other.
 */
import type { RoleName } from '@/platform/records'
import type { Route } from '@/shell/routes'
import { power_button } from '@/session/permissions'
import type { UnreadCounters } from '@/ui/unread'
import { badgeText } from '@/text/numbers'

/** What the management centre shows an account: the back office's cases win over the broker's customers. */
export function managementLayout(role: RoleName | '', menu: readonly string[]) {
  const is_work = power_button('finance_work', menu)
  // `saas` never takes the customer branch, whatever its menu holds, so its heading stays empty
  // and only the work right gives it a list.
  const is_customer = role !== 'saas' && power_button('finance_customer', menu)
  return {
    is_customer,
    title: is_customer ? '管理中心' : '订单管理',
    heading: is_customer ? (is_work ? '订单管理' : '客户管理') : '',
    list: is_work ? 'work' : is_customer ? 'customer' : undefined,
  }
}

interface Tile {
  title: string
  text: string
  icon: 'pool' | 'customer' | 'handling'
  route: Route
  params?: object
  /**
   * Keys of the unread counters, added up for the badge; one key may serve several tiles.
   */
  counters: string[]
}

export const tiles: Tile[] = [
  {
    title: '公海线索',
    text: '公海客户线索，快一步抢先认领，成为自己的客户。',
    icon: 'pool',
    route: '/subpkgs/customer/customer_clue',
    params: { type: 'sea' },
    counters: ['sea_customer'],
  },
  {
    title: '客户管理',
    text: '新增、跟进、办理',
    icon: 'customer',
    route: '/pages/customer/customer',
    counters: ['my_customer_0', 'my_customer_1'],
  },
  {
    title: '业务办理',
    text: '客户办理业务进度',
    icon: 'handling',
    route: '/pages/customer/customer_work',
    counters: ['my_customer_1'],
  },
]

/**
 * A missing counter adds nothing: with 3 and 0 the customer tile shows 3, and a sum of 0 shows no
 * badge.
 */
export const tileBadge = ({ counters }: Pick<Tile, 'counters'>, unread: UnreadCounters) =>
  badgeText(counters.reduce((sum, counter) => sum + Number(unread[counter] ?? 0), 0))
