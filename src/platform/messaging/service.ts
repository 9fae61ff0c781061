/** The messaging service of the live system, through its own client. */
import sdk from 'nim-web-sdk-ng'
import { settings } from '@/app/settings'
import type { ChatMessage, MessagingAccount, MessagingClient, MessagingEvents } from './index'

/** The package describes its newer interface; the calls that this one shares with older clients are these. */
type Nim = InstanceType<typeof sdk> & {
  connect(): Promise<void>
  destroy(): Promise<void>
  on<E extends keyof MessagingEvents>(event: E, handler: (record: MessagingEvents[E]) => void): void
}

// An older kind of module: the production build hands it over whole, the development server unpacked.
const NIM = (sdk as typeof sdk & { default?: typeof sdk }).default ?? sdk

const senders = { image: 'sendImageMsg', video: 'sendVideoMsg', file: 'sendFileMsg' } as const

export function createClient({ account, token }: MessagingAccount): MessagingClient {
  const nim = NIM.getInstance({
    appkey: settings.messagingAppKey,
    account,
    token,
    debugLevel: 'error',
  }) as Nim
  const to = (team: string) => ({ scene: 'team', to: team }) as const

  return {
    on: (event, handler) => nim.on(event, handler),
    connect: () => nim.connect(),
    destroy: () => nim.destroy(),
    send(team, draft, begun) {
      const way = { ...to(team), onSendBefore: (message: unknown) => begun(message as ChatMessage) }
      const sent =
        draft.type === 'text'
          ? nim.msg.sendTextMsg({ ...way, body: draft.body })
          : nim.msg[senders[draft.type]]({ ...way, attach: draft.attach as never })
      return sent as Promise<ChatMessage>
    },
    resend: (message) => nim.msg.resendMsg({ msg: message as never }) as Promise<ChatMessage>,
    upload: async (type, file) => ({ ...(await nim.cloudStorage.uploadFile({ type, file })) }),
    async recall(message, notice) {
      await nim.msg.recallMsg({ msg: message as never, ps: notice })
    },
    history: (team, page) =>
      nim.msgLog.getHistoryMsgs({ ...to(team), beginTime: 0, ...page }) as Promise<ChatMessage[]>,
  }
}
