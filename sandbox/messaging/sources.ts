import { mayPress } from '../access.ts'
import { cases } from '../cases/seed.ts'
import { placeOf, standing } from '../cases/progress.ts'
import type { Case } from '../cases/records.ts'
import { canOpen } from '../cases/rights.ts'
import { teamsOf } from '../cases/view.ts'
import { accounts } from '../seed/accounts.ts'
import { products } from '../seed/products.ts'
import { sites } from '../seed/sites.ts'
import { onReset } from '../store.ts'
import { membership, post, teamSources, type Team } from './teams.ts'

/** Everybody of a store talks in one standing team. */
teamSources.push(() =>
  sites
    .filter(({ store_no }) => store_no)
    .map(({ ffp_no, store_no, name }) => ({
      tid: `S${ffp_no}_${store_no}`,
      type: 'group',
      title: `${name}群`,
      cover: '/static/site/logo.svg',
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
  const name = String(work.info.name || work.info.mobile)
  const product = products.find(({ product_no }) => product_no === work.product_no)
  // Until somebody handles the case, the store's managers are there to ask.
  const managers = accounts.filter(
    (one) =>
      one.login_prefix === 'store' &&
      one.ffp_no === work.ffp_no &&
      one.store_no === work.store_no &&
      mayPress(one, 'finance_work_distribute:distribute'),
  )
  const handlers = [
    work.follower,
    ...(work.stage === 6 ? managers : work.holders).map((one) => one.account_no),
  ]
  const teams: Team[] = [
    {
      ...common,
      tid: customer_tid,
      type: 'customer',
      title: [name, product?.name].filter(Boolean).join('·'),
      members: [work.member, work.follower],
    },
    {
      ...common,
      tid: role_tid,
      type: 'work',
      title: `${name}业务对接`,
      members: handlers,
      // Those who supervise the case are offered its conversation in their lists.
      admits: (account) => account.login_prefix !== 'member' && canOpen(work, account),
    },
  ]
  return teams.filter(({ tid }) => tid)
}

/** A customer talks with the broker, and the broker with those who handle the case. */
teamSources.push(() => cases.flatMap(teamsAbout))

const texts = {
  customer: [
    '您好，您的申请我收到了，这边由我为您跟进。',
    '好的，还需要我准备什么吗？',
    '请准备身份证、近半年银行流水和收入证明，拍照发我就行。',
    '明白，我今天整理好发您。',
  ],
  work: ['客户资料已上传，麻烦看一下是否齐全。', '收到，征信授权书还差一份签字页。', '好的，下午补上。'],
}

/** What was said before the demo begins; everybody has read it. */
function talk() {
  const busy = cases.filter((work) => placeOf(work) !== 'recycle' && standing(work).state < 2)
  for (const team of busy.flatMap(teamsAbout)) {
    const people = team.members.flatMap((no) => accounts.filter(({ account_no }) => account_no === no))
    if (people.length < 2) continue
    // The customer stands first in the team, and the broker speaks first in both.
    const speakers = team.type === 'customer' ? [people[1]!, people[0]!] : people
    texts[team.type as keyof typeof texts].forEach((body, place) => {
      const time = (team.time + 1800 * (place + 1)) * 1000
      post(speakers[place % 2]!, team.tid, { type: 'text', body, time: Math.min(time, Date.now() - 60_000) })
    })
    for (const person of people) membership(person, team.tid).unread = 0
  }
}
talk()
onReset(talk)
