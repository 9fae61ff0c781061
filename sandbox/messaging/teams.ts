import type { WebSocket } from 'ws'
import { sameHouse } from '../access.ts'
import { unreadCounters } from '../counters.ts'
import type { Account } from '../records.ts'
import { isRecord, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { add, randomKey, records, remove } from '../store.ts'
import { tell } from './online.ts'

/** A conversation. The areas that know why people talk supply them; nobody keeps a second list of members. */
export interface Team {
  tid: string
  type: 'group' | 'customer' | 'work'
  title: string
  /** Two people see each other when the team has no picture of its own. */
  cover?: string
  work_no: string
  work_state?: { recycle: 0 | 1; state: number; examine: number; loan: number }
  /** Account numbers. */
  members: string[]
  /** Who may come in besides. Whoever does is a member from then on. */
  admits?: (account: Account) => boolean
  /** When it came to be, in seconds. */
  time: number
}

interface Message {
  id: number
  idClient: string
  idServer: string
  scene: 'team'
  from: string
  /** The team. */
  to: string
  /** Milliseconds. */
  time: number
  type: 'text' | 'image' | 'video' | 'file' | 'tip' | 'notification'
  body: string
  attach?: Record<string, unknown>
  ext?: string
}

/** What a team is to one of its members. */
interface Membership {
  tid: string
  account_no: string
  unread: number
  at: 0 | 1
  top: 0 | 1
  undisturb: 0 | 1
  set_title: string
}

export const teamSources: (() => Team[])[] = []

const invited = records<{ tid: string; account_no: string }>()
const memberships = records<Membership>()
const messages = records<Message>()
/** Last-message texts, which senders may correct after they took a message back. */
const previews = records<{ tid: string; text: string }>()

/** On the messaging service an account is known by its number in small letters. */
export const accidOf = ({ account_no }: Pick<Account, 'account_no'>) => account_no.toLowerCase()
const accountBy = (accid: string) => accounts.find((account) => accidOf(account) === accid)

function allTeams(): Team[] {
  return teamSources
    .flatMap((source) => source())
    .map((team) => {
      const guests = invited.filter(({ tid }) => tid === team.tid).map(({ account_no }) => account_no)
      return { ...team, members: [...new Set([...team.members, ...guests])] }
    })
}

const teamsWith = ({ account_no }: Account) => allTeams().filter((team) => team.members.includes(account_no))

export function teamOf(account: Account, tid: string): Team {
  const team = allTeams().find((one) => one.tid === tid)
  if (team?.members.includes(account.account_no)) return team
  if (!team?.admits?.(account)) return refuse('4030000', '您不在该群聊中')
  invited.push({ tid, account_no: account.account_no })
  team.members.push(account.account_no)
  announceChange(team)
  return team
}

export function membership({ account_no }: Pick<Account, 'account_no'>, tid: string): Membership {
  const known = memberships.find((one) => one.tid === tid && one.account_no === account_no)
  if (known) return known
  const made: Membership = { tid, account_no, unread: 0, at: 0, top: 0, undisturb: 0, set_title: '' }
  memberships.push(made)
  return made
}

unreadCounters.msg = (account) =>
  teamsWith(account).reduce((sum, { tid }) => sum + membership(account, tid).unread, 0)

const memberRecord = ({ id, account_no, name, head_portrait, mobile }: Account) => ({
  id,
  account_no,
  name,
  head_portrait,
  mobile,
})

export function teamRecord(team: Team, viewer: Account) {
  const people = team.members.flatMap((no) => accounts.filter((account) => account.account_no === no))
  const { unread, at, top, undisturb, set_title } = membership(viewer, team.tid)
  const last = messages.findLast(({ to }) => to === team.tid)
  return {
    tid: team.tid,
    type: team.type,
    title: set_title || team.title,
    set_title,
    cover: team.cover ?? people.find(({ id }) => id !== viewer.id)?.head_portrait ?? '',
    work_no: team.work_no,
    work_state: team.work_state,
    members: people.map(accidOf),
    members_info: Object.fromEntries(people.map((account) => [accidOf(account), memberRecord(account)])),
    unread,
    at,
    top,
    undisturb,
    desc_message: previews.find(({ tid }) => tid === team.tid)?.text ?? '',
    time: last ? Math.floor(last.time / 1000) : team.time,
  }
}

/** The same team is a customer's conversation for the broker and the member's own for the member. */
const listOf = (team: Team, { login_prefix }: Account) =>
  login_prefix === 'member' ? 'my' : team.type === 'customer' ? 'customer' : 'work'

export const listTeams = (account: Account, list: string) =>
  teamsWith(account)
    .filter((team) => listOf(team, account) === list)
    .map((team) => teamRecord(team, account))
    .sort((a, b) => b.time - a.time)

export function describe(tid: string, text: string): void {
  remove(previews, (preview) => preview.tid === tid)
  previews.push({ tid, text })
}

/** Lets everybody in the team fetch its record again. The word about it is no part of the conversation. */
export function announceChange({ tid, members }: Team): void {
  const tip = {
    type: 'tip',
    to: tid,
    body: '',
    status: 'sent',
    ext: JSON.stringify({ type: 'change_team_info' }),
  }
  for (const account_no of members)
    tell(accidOf({ account_no }), { event: 'updateSession', record: { id: `team-${tid}`, lastMsg: tip } })
}

const mediaTexts: Partial<Record<Message['type'], string>> = {
  image: '[图片]',
  video: '[视频]',
  file: '[文件]',
}

type Draft = Pick<Message, 'type'> & Partial<Pick<Message, 'idClient' | 'body' | 'attach' | 'ext' | 'time'>>

/** What somebody may say; notifications come from the service alone. */
export function draftIn({ type, idClient, body, attach, ext }: Fields): Draft {
  const known = (['text', 'image', 'video', 'file', 'tip'] as const).find((one) => one === type)
  return {
    type: known ?? refuse('414', '不支持的消息类型'),
    ...(text(idClient) && { idClient: text(idClient) }),
    ...(text(body) && { body: text(body) }),
    ...(isRecord(attach) && { attach }),
    ...(text(ext) && { ext: text(ext) }),
  }
}

/** Says something in a team. `socket` is the connection that sent it: it hears of its own message by reply. */
export function post(from: Account, tid: string, draft: Draft, socket?: WebSocket): Message {
  const team = teamOf(from, tid)
  const sender = accidOf(from)
  // Sent again because the answer was lost on the way.
  const known = draft.idClient && messages.findLast(({ idClient }) => idClient === draft.idClient)
  if (known && known.from === sender && known.to === tid) return known
  const message = add(messages, {
    body: '',
    idClient: randomKey(32),
    time: Date.now(),
    ...draft,
    idServer: `${Date.now()}${randomKey(6)}`,
    scene: 'team',
    from: sender,
    to: tid,
  })
  const counts = ['text', 'image', 'video', 'file'].includes(draft.type)
  if (counts) describe(tid, `${from.name}:${mediaTexts[draft.type] ?? message.body}`)
  for (const account_no of team.members) {
    const own = account_no === from.account_no
    if (counts && !own) membership({ account_no }, tid).unread++
    const seen = { ...message, flow: own ? 'out' : 'in', status: own ? 'sent' : 'unread' }
    const accid = accidOf({ account_no })
    if (!own) tell(accid, { event: 'msg', record: seen })
    tell(accid, { event: 'updateSession', record: { id: `team-${tid}`, lastMsg: seen } }, socket)
  }
  return message
}

const recallMs = 7 * 24 * 3600_000

export function recall(by: Account, idClient: string, socket?: WebSocket): void {
  const message = messages.find((one) => one.idClient === idClient)
  if (message?.from !== accidOf(by) || message.time + recallMs < Date.now()) refuse('508', '无法撤回')
  remove(messages, (one) => one === message)
  const record = {
    type: 'recallMsgTeam',
    to: message.to,
    from: message.from,
    recallMessageInfo: { idClient },
  }
  for (const account_no of teamOf(by, message.to).members)
    tell(accidOf({ account_no }), { event: 'sysMsg', record }, socket)
}

interface Page {
  to: string
  endTime: number
  lastMsgId?: string
  limit: number
}

/** Newest first: before the named message, or up to a moment. */
export function history(reader: Account, { to, endTime, lastMsgId, limit }: Page) {
  teamOf(reader, to)
  // Several messages may share a millisecond, so the message itself marks the place.
  const before = (lastMsgId && messages.find(({ idServer }) => idServer === lastMsgId)?.id) || Infinity
  return messages
    .filter((one) => one.to === to && one.id < before && (!endTime || one.time <= endTime))
    .reverse()
    .slice(0, Math.min(limit, 100))
    .map((one) => ({ ...one, flow: one.from === accidOf(reader) ? 'out' : 'in', status: 'sent' }))
}

export const colleaguesOf = (account: Account) =>
  accounts.filter((other) => other.login_prefix !== 'member' && sameHouse(account, other))

export function invite(by: Account, tid: string, members: string[]): void {
  const team = teamOf(by, tid)
  const newcomers = colleaguesOf(by).filter(
    ({ account_no }) => members.includes(account_no) && !team.members.includes(account_no),
  )
  if (!newcomers.length) refuse('4220000', '请选择要添加的联系人')
  invited.push(...newcomers.map(({ account_no }) => ({ tid, account_no })))
  post(by, tid, {
    type: 'notification',
    attach: { type: 'addTeamMembers', accounts: newcomers.map(accidOf) },
  })
}

/** Accounts of the messaging service, made when first asked for. */
const credentials = records<{ accid: string; token: string }>()

export function credentialOf(account: Account) {
  const accid = accidOf(account)
  let known = credentials.find((one) => one.accid === accid)
  if (!known) credentials.push((known = { accid, token: randomKey(32) }))
  return known
}

export const signedIn = (accid: string, token: string) =>
  credentials.some((one) => one.accid === accid && one.token === token) ? accountBy(accid) : undefined
