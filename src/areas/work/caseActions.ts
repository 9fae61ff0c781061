/** What can be done with a case, and to whom each action is offered. The service checks it all again. */
import type { CaseScope } from '@/ui/case/caseFilters'
import { hasFailed, type CaseListType, type CasePower, type CaseRecord } from '@/ui/case/caseRecord'

interface Situation {
  /** The list that the case was opened from. */
  type: CaseListType
  work: Pick<CaseRecord, 'state' | 'examine' | 'loan' | 'can_del' | 'can_sea' | 'can_devolve'>
  power: CasePower
  /** Whose cases the viewer's lists show. */
  scope: CaseScope
}

const handles = ({ power }: Situation) => power.is_main || power.is_power
const isFrom =
  (...types: CaseListType[]) =>
  (situation: Situation) =>
    types.includes(situation.type)
const own = isFrom('my')
const recycled = isFrom('recycle')
const undistributed = isFrom('undistributed')

/** Whoever looks at everybody's cases only looks. */
const writes = (situation: Situation) =>
  situation.scope !== 'all' && isFrom('my', 'undistributed', 'new', 'back', 'over')(situation)

const actions = [
  {
    event: 'work_del',
    text: '删除',
    icon: 'delete-o',
    danger: true,
    when: (s: Situation) => recycled(s) || (own(s) && s.work.can_del),
  },
  {
    event: 'work_stop',
    text: '终止',
    icon: 'stop-circle-o',
    danger: true,
    when: (s: Situation) => undistributed(s) || (isFrom('new', 'back')(s) && (s.work.can_del || handles(s))),
  },
  {
    event: 'work_sea',
    text: '投放线索',
    icon: 'share-o',
    when: (s: Situation) => own(s) && s.work.state === 0 && s.work.can_sea,
  },
  {
    event: 'work_devolve',
    text: '去办理',
    icon: 'guide-o',
    when: (s: Situation) => own(s) && s.work.state === 0 && s.work.can_devolve,
  },
  {
    event: 'work_role',
    text: '对接人',
    icon: 'friends-o',
    when: (s: Situation) => recycled(s) || ![0, 6].includes(s.work.state),
  },
  { event: 'work_distributed', text: '分配', icon: 'cluster-o', when: undistributed },
  {
    event: 'work_readd',
    text: '重新办理',
    icon: 'replay',
    when: (s: Situation) => own(s) && hasFailed(s.work),
  },
  {
    event: 'add_flow',
    text: '进度',
    icon: 'bar-chart-o',
    when: (s: Situation) =>
      s.scope !== 'all' && (isFrom('new')(s) || (isFrom('over', 'back')(s) && handles(s))),
  },
  { event: 'work_log', text: '写新跟进', icon: 'comment-o', when: writes },
  { event: 'customer_details', text: '编辑信息', icon: 'edit', when: writes },
  { event: 'work_recycle', text: '恢复', icon: 'revoke', when: recycled },
] as const

/** Tags belong to the broker's own view of a customer. */
export const canTag = ({ type, power }: Pick<Situation, 'type' | 'power'>) => type === 'my' && power.is_broker

export type CaseAction = (typeof actions)[number]

/** The action bar, in its order. */
export const caseActions = (situation: Situation): CaseAction[] =>
  actions.filter(({ when }) => when(situation))
