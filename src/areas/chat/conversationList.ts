/** Which conversations an account has, in which order, and what their rows say. */
import type { RoleName, TeamRecord } from '@/platform/records'
import { getlogininfo } from '@/session/loginInfo'
import { power_button } from '@/session/permissions'

export type ListKind = NonNullable<TeamRecord['team_type']>
export const listKinds: ListKind[] = ['my', 'customer', 'work']

/** The lists that a role works with. */
export function kindsOf(role: RoleName | '', menu: readonly string[]): ListKind[] {
  const customers = power_button('finance_customer', menu)
  const allowed: Record<ListKind, boolean> = {
    my: role === 'member',
    customer: customers && role !== 'saas',
    work: customers || power_button('finance_work', menu),
  }
  return listKinds.filter((kind) => allowed[kind])
}

const lastActivity = ({ msgs, time }: TeamRecord) => msgs?.[0]?.time || time || 0

/** Pinned ones first, and the latest first among them and among the others. */
export const inOrder = (teams: TeamRecord[]) =>
  [...teams].sort((a, b) => Number(b.top === 1) - Number(a.top === 1) || lastActivity(b) - lastActivity(a))

export function unreadByKind(teams: TeamRecord[]) {
  const counts = { my: 0, customer: 0, work: 0 }
  for (const { team_type, unread } of teams) if (team_type) counts[team_type] += Number(unread ?? 0)
  return counts
}

interface Reader {
  role: RoleName | ''
  info: { account_no?: string }
}
/**
 * The service names a borrower's conversations after the borrower. They read the name of whoever answers them, unless
 * they have given the conversation a name of their own.
 */
export function titleFor(team: TeamRecord, { role, info }: Reader = getlogininfo()) {
  const { title = '', set_title, members_info = {} } = team
  const people = Object.values(members_info)
  const isReader = (one: (typeof people)[number]) => one.account_no === info.account_no
  const others = people.filter((one) => !isReader(one)).map(({ name }) => name)
  if (role !== 'member' || set_title || !others.length) return title
  const subject = title.replace(people.find(isReader)?.name ?? '', '').replace(/^[·\s]+/, '')
  return [others.join('、'), subject].filter(Boolean).join('·')
}

type Tone = 'ended' | 'waiting' | 'busy' | 'good' | 'bad'
const tags: Record<string, [text: string, tone: Tone]> = {
  '6': ['[待分配]', 'waiting'],
  '1': ['[处理中]', 'busy'],
  '2-1': ['[审批通过]', 'good'],
  '2-2': ['[审批驳回]', 'bad'],
  '3-1': ['[放款通过]', 'good'],
  '3-2': ['[放款失败]', 'bad'],
}

/** How the case stands that a team works on. */
export function stateTag({ type, work_state }: TeamRecord): [text: string, tone: Tone] | undefined {
  if (type !== 'work' || !work_state) return undefined
  const { recycle, state, examine, loan } = work_state
  if (recycle === 1) return ['[已终止]', 'ended']
  const result = { 2: `-${examine}`, 3: `-${loan}` }[state] ?? ''
  return tags[state + result]
}
