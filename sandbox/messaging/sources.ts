import { cases } from '../cases/seed.ts'
import { placeOf, standing } from '../cases/progress.ts'
import type { Case } from '../cases/records.ts'
import { teamsOf } from '../cases/view.ts'
import { accounts } from '../seed/accounts.ts'
import { sites } from '../seed/sites.ts'
import { teamSources, type Team } from './teams.ts'

/** Everybody of a store talks in one standing team. */
teamSources.push(() =>
  sites
    .filter(({ store_no }) => store_no)
    .map(({ ffp_no, store_no, name }) => ({
      tid: `S${ffp_no}_${store_no}`,
      type: 'group',
      title: `${name}群`,
      work_no: '',
      members: accounts
        .filter((one) => one.ffp_no === ffp_no && one.store_no === store_no && one.login_prefix !== 'member')
        .map(({ account_no }) => account_no),
      time: 0,
    })),
)

/** The customer service answers one broker. */
teamSources.push(() => [
  {
    tid: 'customer-service',
    type: 'group',
    title: '联系客服',
    work_no: '',
    members: ['A10001', 'A10006'],
    time: 0,
  },
])

function teamsAbout(work: Case): Team[] {
  const { customer_tid, role_tid } = teamsOf(work)
  const { state, examine, loan } = standing(work)
  const common = {
    work_no: work.work_no,
    work_state: {
      recycle: placeOf(work) === 'recycle' ? (1 as const) : (0 as const),
      state,
      examine: Number(examine.result),
      loan: Number(loan.result),
    },
    time: Math.floor(Date.parse(`${work.create_time.replace(' ', 'T')}+08:00`) / 1000),
  }
  const name = String(work.info.name ?? '')
  const handlers = [work.follower, ...work.holders.map(({ account_no }) => account_no)]
  const teams: Team[] = [
    { ...common, tid: customer_tid, type: 'customer', title: name, members: [work.member, work.follower] },
    { ...common, tid: role_tid, type: 'work', title: `${name}业务对接`, members: handlers },
  ]
  return teams.filter(({ tid }) => tid)
}

/** A customer talks with the broker, and the broker with those who handle the case. */
teamSources.push(() => cases.flatMap(teamsAbout))
