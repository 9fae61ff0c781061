/** The sandbox's conversations, with the events that the live service's client raises. */
import { settings } from '@/app/settings'
import { sandboxLine } from '../sandboxLine'
import type { Attachment, ChatMessage, MessagingAccount, MessagingClient, MessagingEvents } from './index'

interface Answer {
  id?: number
  result?: unknown
  error?: string
  event?: keyof MessagingEvents
  record?: never
}

/** The live service measures pictures as well. */
async function pictureSize(file: File) {
  try {
    const image = await createImageBitmap(file)
    const size = { w: image.width, h: image.height }
    image.close()
    return size
  } catch {
    return {}
  }
}

export function createClient({ account, token }: MessagingAccount): MessagingClient {
  const handlers: { [E in keyof MessagingEvents]?: (record: MessagingEvents[E]) => void } = {}
  const waiting = new Map<number, (answer: Answer) => void>()
  let count = 0
  let line: ReturnType<typeof sandboxLine> | undefined

  const raise = <E extends keyof MessagingEvents>(event: E, record: MessagingEvents[E]) =>
    handlers[event]?.(record)

  async function call<T>(name: string, args: object): Promise<T> {
    const id = ++count
    const answer = await new Promise<Answer>((resolve) => {
      waiting.set(id, resolve)
      if (!line?.send({ id, call: name, args })) resolve({ error: 'not connected' })
    })
    waiting.delete(id)
    if (answer.error) throw new Error(answer.error)
    return answer.result as T
  }

  async function resend(message: ChatMessage) {
    const { to, idClient, type, body, attach } = message
    raise('updateSession', { lastMsg: message })
    const stored = await call<ChatMessage>('send', { to, idClient, type, body, attach })
    const sent: ChatMessage = { ...stored, flow: 'out', status: 'sent' }
    raise('updateSession', { lastMsg: sent })
    return sent
  }

  return {
    on: (event, handler) => void Object.assign(handlers, { [event]: handler }),

    connect: () =>
      new Promise((resolve, reject) => {
        const lost = (refused: boolean) => {
          if (refused) reject(new Error('The messaging service has refused the account'))
          for (const answer of waiting.values()) answer({ error: 'disconnected' })
        }
        line = sandboxLine(`/sandbox/messaging?${new URLSearchParams({ account, token })}`, lost, (news) => {
          const { id, event, record, ...answer } = news as Answer
          if (id) waiting.get(id)?.(answer)
          else if (event) raise(event, record!)
          if (event === 'logined') resolve()
        })
      }),

    async destroy() {
      line?.close()
    },

    send(to, draft, begun) {
      const idClient = crypto.getRandomValues(new Uint32Array(4)).join('')
      const own = { idClient, from: account, to, time: Date.now(), flow: 'out', status: 'sending' } as const
      const message = { body: '', ...draft, ...own }
      begun(message)
      return resend(message)
    },
    resend,

    async upload(kind, file) {
      const form = new FormData()
      Object.entries({ account, token, file }).forEach(([name, value]) => form.append(name, value))
      const reply = await fetch(`${settings.serviceUrl}/sandbox/messaging/files`, {
        method: 'POST',
        body: form,
      })
      const { data } = (await reply.json()) as { data: Attachment | null }
      if (!data) throw new Error('The file was not taken')
      return kind === 'image' ? { ...data, ...(await pictureSize(file)) } : data
    },

    recall: ({ idClient }) => call('recall', { idClient }),
    history: (to, page) => call('history', { to, ...page }),
  }
}
