import { Hono } from 'hono'
import { crypt } from '../../src/session/crypt.ts'
import { caller, forThisMachine, forVisitors, officeRoles } from '../access.ts'
import { placeOf } from '../cases/progress.ts'
import type { Case } from '../cases/records.ts'
import { canOpen } from '../cases/rights.ts'
import { cases } from '../cases/seed.ts'
import { devices } from '../devices.ts'
import { fields, ok, refuse, text } from '../reply.ts'
import { keepFile } from '../routers/files.ts'
import { keyOf } from '../routers/finance.ts'
import { accounts } from '../seed/accounts.ts'
import { randomKey } from '../store.ts'
import { hangUp, tell } from './online.ts'
import './sources.ts'
import * as teams from './teams.ts'

/** The back office's side of the team conversations, and what tests can say in them. */
export const messaging = new Hono()

messaging.get('/finance/api/get_yx_token', (c) => ok(teams.credentialOf(caller(c))))

messaging.get('/finance/api/get_teams', (c) => ok(teams.listTeams(caller(c), text(c.req.query('type')))))

messaging.get('/finance/api/:tid/get_team_detail', (c) => {
  const account = caller(c)
  return ok(teams.teamRecord(teams.teamOf(account, c.req.param('tid')), account))
})

messaging.post('/finance/api/:tid/team_add_member', async (c) => {
  const { members } = await fields(c)
  teams.invite(caller(c, ...officeRoles), c.req.param('tid'), Array.isArray(members) ? members.map(text) : [])
  return ok()
})

/** One setting of the caller's own view of the team: {name}, {top} or {undisturb}. */
messaging.post('/finance/api/:tid/set_team', async (c) => {
  const account = caller(c)
  const team = teams.teamOf(account, c.req.param('tid'))
  const own = teams.membership(account, team.tid)
  const { name, top, undisturb } = await fields(c)
  if (text(name).length > 16) refuse('4220000', '群备注名最多16个字')
  if (name !== undefined) own.set_title = text(name)
  if (top !== undefined) own.top = Number(top) ? 1 : 0
  if (undisturb !== undefined) own.undisturb = Number(undisturb) ? 1 : 0
  return ok(teams.teamRecord(team, account))
})

messaging.post('/finance/api/:tid/setdescmessage', async (c) => {
  const team = teams.teamOf(caller(c), c.req.param('tid'))
  teams.describe(team.tid, text((await fields(c)).descmsg))
  teams.announceChange(team)
  return ok()
})

/** The message itself has gone through the messaging service; this tells who was mentioned in it. */
messaging.post('/finance/api/sendmsg_team', async (c) => {
  const { team, at } = await fields(c)
  const found = teams.teamOf(caller(c), text(team))
  const mentioned = found.members.filter(
    (account_no) => Array.isArray(at) && at.includes(teams.accidOf({ account_no })),
  )
  for (const account_no of mentioned) teams.membership({ account_no }, found.tid).at = 1
  if (mentioned.length) teams.announceChange(found)
  return ok()
})

messaging.post('/finance/api/:tid/add_team', (c) => {
  teams.teamOf(caller(c), c.req.param('tid'))
  return ok()
})

messaging.get('/finance/api/:tid/read_team', (c) => {
  const account = caller(c)
  const { tid } = teams.teamOf(account, c.req.param('tid'))
  Object.assign(teams.membership(account, tid), { unread: 0, at: 0 })
  return ok()
})

/** The page on which a customer goes on with the application, as a short key. */
messaging.post('/finance/api/request_jump_url', async (c) => {
  const account = caller(c)
  const { workid } = await fields(c)
  const work = cases.find(({ work_no }) => work_no === workid)
  const isOpen = work?.member && work.product_no && canOpen(work, account) && placeOf(work) === 'own'
  return ok({ info: isOpen ? { key: keyOf(applicationContext(work)) } : {} })
})

const applicationContext = ({ ffp_no, store_no, work_no }: Case) =>
  crypt.encrypt(
    JSON.stringify({
      prefix: 'member',
      ffp_no,
      store_no,
      path: '/subpkgs/my/apply_detail',
      params: JSON.stringify({ work_no }),
    }),
  )

messaging.get('/account/api/search_member', (c) => {
  const search = text(c.req.query('search'))
  const colleagues = teams
    .colleaguesOf(caller(c, ...officeRoles))
    .filter(({ name, mobile }) => (name + mobile).includes(search))
  return ok(
    colleagues.map(({ account_no, name, mobile, head_portrait }) => ({
      account_no,
      name,
      mobile,
      head_portrait,
    })),
  )
})

/** The messaging service's own cloud storage. */
messaging.post('/sandbox/messaging/files', forVisitors, async (c) => {
  const form = await c.req.formData().catch(() => refuse('414', '请选择文件'))
  const [account, token, file] = [form.get('account'), form.get('token'), form.get('file')]
  if (!teams.signedIn(text(account), text(token))) refuse('403', '未登录')
  if (!(file instanceof File)) return refuse('414', '请选择文件')
  const ext = /\.(\w+)$/.exec(file.name)?.[1] ?? ''
  const key = `chat/${randomKey(20)}${ext && `.${ext}`}`
  await keepFile(key, file)
  return ok({ url: `${new URL(c.req.url).origin}/oss/${key}`, name: file.name, size: file.size, ext })
})

const named = (username: unknown) =>
  accounts.find((account) => account.username === username) ?? refuse('4040000', '账号不存在')

/**
 * {username, text, tid, days, times}: the account says something, some days ago if need be, and as often as told;
 * without a team, in that of its store.
 */
messaging.post('/sandbox/say', forThisMachine, async (c) => {
  const sent = await fields(c)
  const account = named(sent.username)
  const tid = text(sent.tid) || `S${account.ffp_no}_${account.store_no}`
  const time = Date.now() - Number(sent.days ?? 0) * 24 * 3600_000
  const times = Number(sent.times ?? 1)
  for (let count = 1; count <= times; count++) {
    const body = text(sent.text) + (times > 1 ? ` ${count}` : '')
    teams.post(account, tid, { type: 'text', body, time })
  }
  return ok()
})

/** {username}: breaks the account's messaging connection off, as a tunnel would. */
messaging.post('/sandbox/hang_up', forThisMachine, async (c) => {
  hangUp(teams.accidOf(named((await fields(c)).username)))
  return ok()
})

/** {username, title, content, path, query}: notifies the devices that work with the account. */
messaging.post('/sandbox/push', forThisMachine, async (c) => {
  const { username, ...payload } = await fields(c)
  const reached = devices.of(named(username).account_no).map((device) => tell(device, { payload }))
  return ok({ reached: reached.reduce((sum, count) => sum + count, 0) })
})
