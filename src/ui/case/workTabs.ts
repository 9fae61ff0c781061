/** The back office's tabs of cases: who sees them, what their badges count, and what their cards tell. */
import { Aapi_s } from '@/service/api'
import { power_button } from '@/session/permissions'
import { badgeText } from '@/text/numbers'
import type { UnreadCounters } from '@/ui/unread'
import { caseBadge, type CaseBadge } from './caseBadge'
import { hasFailed, type CaseListType, type CaseRecord } from './caseRecord'

type Line = readonly [label: string, text: string]

const product = (work: CaseRecord): Line => ['产品名称', work.product.name]
const number = (work: CaseRecord): Line => ['业务编号', work.work_no]
const created = (work: CaseRecord): Line => ['创建时间', work.create_time]
const followedBy =
  (label: string) =>
  ({ follower }: CaseRecord): Line => [label, `${follower.name} ${follower.mobile}`.trim()]
const ended = (work: CaseRecord): Line => ['终止时间', work.update_time]

const stateBadge = (work: CaseRecord) => caseBadge(work, 'work')

interface WorkTab {
  type: 'undistributed' | 'work' | 'over' | 'back' | 'recycle'
  title: string
  slug: string
  icon: string
  fetch: (query: object) => ReturnType<typeof Aapi_s.work_list>
  /** How the case page calls this list. */
  detail: CaseListType
  lines: (work: CaseRecord) => Line[]
  badge: (work: CaseRecord) => CaseBadge | undefined
}

const allTabs: WorkTab[] = [
  {
    type: 'undistributed',
    title: '待分配',
    slug: 'finance_work_distribute:view',
    icon: 'friends-o',
    fetch: Aapi_s.undistributed,
    detail: 'undistributed',
    lines: (work) => [
      product(work),
      number(work),
      followedBy('移交人')(work),
      ['移交备注', work.notes.devolve],
      created(work),
    ],
    badge: () => undefined,
  },
  {
    type: 'work',
    title: '待办理',
    slug: 'finance_work:view',
    icon: 'todo-list-o',
    fetch: Aapi_s.work_list,
    detail: 'new',
    lines: (work) => [
      product(work),
      number(work),
      followedBy('业务员')(work),
      ['分配备注', work.notes.distribute],
      created(work),
    ],
    badge: stateBadge,
  },
  {
    type: 'over',
    title: '已办结',
    slug: 'finance_work_over:view',
    icon: 'completed-o',
    fetch: Aapi_s.work_list_over,
    detail: 'over',
    lines: (work) => [
      product(work),
      number(work),
      followedBy('业务员')(work),
      ['放款时间', work.update_time],
      created(work),
    ],
    badge: (work) => ({ text: `放款金额：${work.loan_amount}万`, colour: '#53c21d' }),
  },
  {
    type: 'back',
    title: '已回退',
    slug: 'finance_work_back:view',
    icon: 'revoke',
    fetch: Aapi_s.work_list_back,
    detail: 'back',
    lines: (work) => [
      ['来源', work.follower.subname],
      product(work),
      number(work),
      followedBy('业务员')(work),
      work.state === 3
        ? ['失败原因', work.loan_note]
        : ['驳回原因', work.state === 2 ? work.examine_note : ''],
      ended(work),
      created(work),
    ],
    badge: (work) => (hasFailed(work) ? stateBadge(work) : undefined),
  },
  {
    type: 'recycle',
    title: '回收站',
    slug: 'finance_work_recycle:view',
    icon: 'delete-o',
    fetch: Aapi_s.work_list_recycle,
    detail: 'recycle',
    lines: (work) => [
      ['来源', work.follower.subname],
      product(work),
      number(work),
      followedBy('业务员')(work),
      ['终止备注', work.notes.recycle],
      ended(work),
      created(work),
    ],
    badge: stateBadge,
  },
]

export const workTabs = (menu: readonly string[]) => allTabs.filter(({ slug }) => power_button(slug, menu))

/** 待办理 is counted under two names. */
export const workTabBadge = (unread: UnreadCounters, type: WorkTab['type']) =>
  badgeText(Number(unread[type] || (type === 'work' && unread.new) || 0))
