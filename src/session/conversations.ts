/** The team conversations of the signed-in account: their stored list, and the connection that keeps it fresh. */
import { shallowRef } from 'vue'
import {
  createMessagingClient,
  type ChatMessage,
  type MessagingClient,
  type MessagingEvents,
} from '@/platform/messaging'
import type { TeamRecord } from '@/platform/records'
import { playSound } from '@/platform/sound'
import { storage, tenantStorage } from '@/platform/storage'
import { Aapi_s, ShownError } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { emit, listen } from '@/shell/events'
import { setTimeWeChat } from '@/text/dates'
import { recordIn } from '@/text/json'

/**
 * A busy team changes its record several times a second, and the whole list is one stored value. So the list is
 * kept here, where pages can also watch it, and stored when it has come to rest. Undefined until it first changes.
 */
const changed = shallowRef<TeamRecord[]>()
const teams = () => changed.value ?? tenantStorage.team_info ?? []
let storing: ReturnType<typeof setTimeout> | undefined

function store() {
  clearTimeout(storing)
  if (storing) tenantStorage.team_info = changed.value
  storing = undefined
}

function change(list: TeamRecord[]) {
  changed.value = list
  storing ??= setTimeout(store, 1000)
  return list
}

/** Another account's session has begun, with a stored list of its own. */
function startOver() {
  clearTimeout(storing)
  storing = undefined
  changed.value = undefined
  asked.clear()
  gathering.clear()
}

/** Of the records asked for one team, only the newest answer counts. */
const asked = new Map<string, number>()
/** After an interruption hundreds of messages want the records of a few teams. What comes at once asks once. */
const gathering = new Map<string, Promise<void>>()

async function readDetail(tid: string) {
  const turn = (asked.get(tid) ?? 0) + 1
  asked.set(tid, turn)
  const { data } = (await Aapi_s.get_team_detail(tid)).data
  if (data && asked.get(tid) === turn) message.message_update(data, tid)
}

/** The stored conversations, the one that changed last in front. */
export const message = {
  get_message: (tid: string) => teams().find((team) => team.tid === tid),

  all: teams,

  message_update_all: change,

  /** Which list a team stands in is known only here, so it outlives the service's newer record. */
  message_update(team: TeamRecord, tid = team.tid) {
    const team_type = team.team_type ?? message.get_message(tid)?.team_type
    return change([{ ...team, team_type }, ...teams().filter((known) => known.tid !== tid)])
  },

  message_read(tid: string) {
    // What is still being asked was counted before.
    asked.set(tid, (asked.get(tid) ?? 0) + 1)
    change(teams().map((team) => (team.tid === tid ? { ...team, unread: 0, at: 0 } : team)))
  },

  /** Takes over the service's record. */
  update_team_detail(tid: string): Promise<void> {
    const shared =
      gathering.get(tid) ??
      new Promise((resolve) => setTimeout(resolve, 50)).then(() => {
        // Another session may have begun.
        if (gathering.get(tid) !== shared) return
        gathering.delete(tid)
        return readDetail(tid)
      })
    gathering.set(tid, shared)
    return shared
  },

  /** For pages that are about one team: fails when the account has no such team. */
  async need(tid: string) {
    if (!message.get_message(tid)?.members_info) await message.update_team_detail(tid)
    if (!message.get_message(tid)) throw new ShownError(`No team ${tid}`, false, '没有找到这个群聊')
  },
}

let client: MessagingClient | undefined
/** Grows with every connection and disconnection: what an earlier one still has under way comes to nothing. */
let connection = 0

/**
 * The live service's client weighs more than the app's first pages together. It lets them load, unless somebody
 * is waiting for messages.
 */
let awaited = false
let hurry = () => {}
const firstPageLoaded = () =>
  new Promise<void>((resolve) => {
    hurry = resolve
    setTimeout(resolve, awaited ? 0 : 1500)
  })

/** For the chat pages, which send, recall and read histories themselves. */
export function nim() {
  if (!client) {
    awaited = true
    hurry()
  }
  return client
}

async function disconnect() {
  connection++
  const former = client
  client = undefined
  await former?.destroy().catch(() => {})
}

/** Connects the signed-in account, in place of whoever was connected. */
export async function yx_login() {
  const account = tenantStorage.yx_token
  if (!storage.token_s || !account?.token) return
  const turn = connection + 1
  await disconnect()
  await firstPageLoaded()
  if (turn !== connection) return
  const made = await createMessagingClient({ account: account.accid, token: account.token })
  if (turn !== connection) return made.destroy()
  client = made
  awaited = false
  const on = <E extends keyof MessagingEvents>(event: E, handle: (record: MessagingEvents[E]) => void) =>
    made.on(event, (record) => void (turn === connection && handle(record)))
  on('msg', (record) => receive('msg', record))
  on('updateSession', ({ lastMsg }) => lastMsg && receive('updateSession', lastMsg))
  on('sysMsg', ({ type, to, recallMessageInfo }) => {
    const idClient = recallMessageInfo?.idClient
    if (type === 'recallMsgTeam' && idClient) emit('msg_recall', { idClient, tid: to })
  })
  let interrupted = false
  on('logined', () => {
    emit('initlo', {})
    if (interrupted) emit('update_unread', { msg: '' })
    interrupted = true
  })
  await made.connect()
}

/** Asks for the messaging account of whoever is signed in now, and connects it. */
export async function get_yx_token() {
  const { code, data } = (await Aapi_s.get_yx_token()).data
  if (code !== '2000000') return
  tenantStorage.yx_token = data
  await yx_login()
}

const patience = 5000
let nextTry: ReturnType<typeof setTimeout> | undefined

/** One failure must not leave the user without messages until the next start. */
async function stayConnected(connect = get_yx_token) {
  clearTimeout(nextTry)
  const token = storage.token_s
  try {
    await connect()
  } catch (failure) {
    // A refusal stays one, and whoever signs in or out sees to the connection anew.
    if (failure instanceof ShownError || !token || storage.token_s !== token) return
    nextTry = setTimeout(() => inBackground(stayConnected()), patience)
  }
}

export const mediaTexts: Partial<Record<ChatMessage['type'], string>> = {
  image: '[图片]',
  video: '[视频]',
  file: '[文件]',
}

/** The service tells of each message twice: `msg` counts it, `updateSession` brings it into the conversation. */
export function receive(event: 'msg' | 'updateSession', received: ChatMessage) {
  const { to: tid, from, type, status, flow, body } = received
  if (status === 'sending') return
  const tip = type === 'tip' ? recordIn(received.ext) : undefined
  if (tip && !tip.is_msg) {
    if (tip.type === 'change_team_info') inBackground(message.update_team_detail(tid))
    return
  }

  const team = message.get_message(tid)
  const incoming = event === 'msg' && flow === 'in'
  if (team?.members_info && type !== 'notification') {
    const text = type === 'text' ? body : mediaTexts[type]
    const sender = team.members_info[from]?.name ?? ''
    const now = Date.now()
    message.message_update({
      ...team,
      desc_message: text === undefined ? team.desc_message : `${sender}:${text}`,
      time: Math.floor(now / 1000),
      update_time: setTimeWeChat(now, true),
      unread: (team.unread ?? 0) + (incoming ? 1 : 0),
    })
  }

  if (event === 'updateSession' && (status === 'sent' || status === 'unread')) {
    emit('msg_list_push', { res: received, com: false })
  }
  if (incoming) emit('update_unread', { msg: '' })
  const renewed = message.update_team_detail(tid)
  inBackground(renewed)
  if (incoming && type !== 'notification') inBackground(ring(tid, renewed))
}

/** A muted team stays silent. Of one that isn't stored yet, only the service's record tells. */
async function ring(tid: string, renewed: Promise<void>) {
  if (!message.get_message(tid)) await renewed
  if (message.get_message(tid)?.undisturb !== 1) playSound('msg_in')
}

/** From now on the connection follows the session. */
export function followSession() {
  listen('session_opened', () => {
    startOver()
    delete tenantStorage.yx_token
    inBackground(disconnect().then(() => stayConnected()))
  })
  listen('session_ended', () => {
    startOver()
    clearTimeout(nextTry)
    delete tenantStorage.yx_token
    inBackground(disconnect())
  })
  addEventListener('pagehide', store)
  document.addEventListener('visibilitychange', store)
  if (storage.token_s) inBackground(stayConnected(tenantStorage.yx_token ? yx_login : get_yx_token))
}
