/**
 * Messages on their way. They show in their conversation from the first moment, go on while the user does other
 * things, and stay, marked, when they couldn't be sent.
 */
import { shallowReactive } from 'vue'
import type { Attachment, ChatMessage, MediaKind } from '@/platform/messaging'
import { playSound } from '@/platform/sound'
import { storage, tenantStorage } from '@/platform/storage'
import { Aapi_s } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { mediaTexts, nim } from '@/session/conversations'
import { emit, listen } from '@/shell/events'

export interface Outgoing extends ChatMessage {
  status: 'sending' | 'failed'
  /** Of a text: who is mentioned in it, and the pauses before it is tried again by itself. */
  at?: string[]
  pauses: number[]
  /** Of a picture, video or file; `uploaded` once the messaging service has it. */
  file?: File
  uploaded?: Attachment
  /** The message as the messaging service knows it. */
  begun?: ChatMessage
  /** What goes out one after another: when one fails, those behind it wait as well. */
  run: Outgoing[]
}

export const outbox = shallowReactive<Outgoing[]>([])
const writer = () => storage.login_info_s?.account_no

/** Words outlast the session and a restart of the app. Pictures and files are still where they were chosen. */
function keepWords() {
  const account = writer()
  if (!account) return
  const words = outbox
    .filter(({ type }) => type === 'text')
    .map(({ from, to, body, at, pauses, time, begun }) => ({ from, to, body, at, pauses, time, begun }))
  storage.unsent = { ...storage.unsent, [account]: words.length ? words : undefined }
}

const drop = (item: Outgoing) => {
  const index = outbox.indexOf(item)
  if (index < 0) return
  outbox.splice(index, 1)
  keepWords()
}

/** What failed may have arrived all the same, without an answer that said so. */
export function dropArrived(messages: ChatMessage[]) {
  const arrived = new Set(messages.map(({ idClient }) => idClient))
  for (const item of outbox.filter(({ status }) => status === 'failed'))
    if (arrived.has(item.idClient)) drop(item)
}

async function deliver(item: Outgoing) {
  const client = nim()
  if (!client) throw new Error('No messaging connection')
  if (item.begun) return client.resend(item.begun)
  const type = item.type as MediaKind
  if (item.file && !item.uploaded) {
    item.uploaded = { ...(await client.upload(type, item.file)), name: item.file.name }
    // Still shown from this device, in the size that the service has found.
    item.attach = { ...item.uploaded, url: item.attach?.url }
  }
  return client.send(
    item.to,
    item.uploaded ? { type, attach: item.uploaded } : { type: 'text', body: item.body },
    (message) => {
      item.begun = message
      item.idClient = message.idClient
      keepWords()
    },
  )
}

function report({ to: team, type, body, at }: Outgoing) {
  if (type === 'text') playSound('msg_out')
  inBackground(Aapi_s.sendmsg_team({ team, body: mediaTexts[type] ?? body, ...(at && { at }) }))
}

async function send(item: Outgoing) {
  for (const pause of [...item.pauses, undefined]) {
    // Another account may have signed in meanwhile, and must not say it.
    if (!outbox.includes(item)) return false
    try {
      const sent = await deliver(item)
      report(item)
      emit('msg_list_push', { res: sent, com: false })
      return true
    } catch (failure) {
      console.warn('Not sent:', failure)
    }
    if (pause === undefined) return false
    await new Promise((resolve) => setTimeout(resolve, pause))
    // The service may have taken the user out of the team's messaging.
    inBackground(Aapi_s.add_team(item.to))
  }
}

async function start(run: Outgoing[]) {
  for (const item of run) item.status = 'sending'
  for (const [index, item] of run.entries()) {
    if (!outbox.includes(item)) continue
    if (!(await send(item))) {
      for (const waiting of run.slice(index)) waiting.status = 'failed'
      return
    }
    drop(item)
  }
}

let count = 0
type Content = Pick<Outgoing, 'type' | 'pauses'> & Partial<Outgoing>

function prepare(to: string, contents: Content[]) {
  const run: Outgoing[] = []
  for (const content of contents) {
    run.push(
      shallowReactive<Outgoing>({
        body: '',
        from: tenantStorage.yx_token?.accid ?? '',
        ...content,
        idClient: `outgoing ${++count}`,
        to,
        time: Date.now(),
        flow: 'out',
        status: 'sending',
        run,
      }),
    )
  }
  outbox.push(...run)
  keepWords()
  return run
}

/** What the account has left unsent, before a restart or in an earlier session: it decides whether to say it still. */
function startOver() {
  outbox.splice(0)
  for (const { to, ...content } of storage.unsent?.[writer() ?? ''] ?? []) {
    for (const item of prepare(to, [{ type: 'text', pauses: [], ...content }])) {
      item.status = 'failed'
      item.time = content.time
      item.idClient = content.begun?.idClient ?? item.idClient
    }
  }
}
listen('session_opened', startOver)
listen('session_ended', startOver)
startOver()

interface TextOptions {
  at?: string[]
  pauses?: number[]
}

/** Words arrive in the order in which they were written, also when the first has to be tried twice. */
let words: Promise<unknown> = Promise.resolve()

export function sendText(team: string, body: string, { at, pauses = [] }: TextOptions = {}) {
  const run = prepare(team, [{ type: 'text', body, at, pauses }])
  return (words = words.then(() => start(run)))
}

export const sendFiles = (team: string, files: { kind: MediaKind; file: File }[]) =>
  start(
    prepare(
      team,
      files.map(({ kind: type, file }) => ({
        type,
        file,
        attach: { url: URL.createObjectURL(file), name: file.name, size: file.size },
        pauses: [],
      })),
    ),
  )

export const sendAgain = ({ run }: Outgoing) => start(run.filter((item) => item.status === 'failed'))
