/** The connection that carries the team conversations, whichever service is behind it. */
import { settings } from '@/app/settings'

export type MediaKind = 'image' | 'video' | 'file'

export interface Attachment {
  url: string
  name: string
  /** Bytes. */
  size?: number
  /** Of a picture, in pixels. */
  w?: number
  h?: number
  [more: string]: unknown
}

export interface ChatMessage {
  /** The sender's id of the message, and the service's. */
  idClient: string
  idServer?: string
  /** The account that sent it, and the team it went to. */
  from: string
  to: string
  /** Milliseconds. */
  time: number
  type: MediaKind | 'text' | 'tip' | 'notification' | (string & {})
  flow: 'in' | 'out'
  status: 'sending' | 'sent' | 'unread' | (string & {})
  body: string
  /** Of a picture, video or file; of a notification its `type` and `accounts`. */
  attach?: Partial<Attachment> & { type?: string; accounts?: string[] }
  /** JSON text. */
  ext?: string
}

/** What the service tells by itself. A sender hears of the own message only through `updateSession`. */
export interface MessagingEvents {
  /** Signed in, also after each interruption. */
  logined: unknown
  msg: ChatMessage
  updateSession: { lastMsg?: ChatMessage | null }
  sysMsg: { type: string; to: string; recallMessageInfo?: { idClient: string } }
}

export type Draft = { type: 'text'; body: string } | { type: MediaKind; attach: Attachment }

export interface HistoryPage {
  /** Milliseconds; 0 is now. */
  endTime: number
  /** `idServer` of the oldest known message, which is left out. */
  lastMsgId?: string
  limit: number
}

export interface MessagingClient {
  on<E extends keyof MessagingEvents>(event: E, handler: (record: MessagingEvents[E]) => void): void
  /** Resolves once signed in. */
  connect(): Promise<void>
  destroy(): Promise<void>
  /** `begun` gets the message before it leaves, for another attempt in case that this one fails. */
  send(team: string, draft: Draft, begun: (message: ChatMessage) => void): Promise<ChatMessage>
  /** Arrives once, even if an earlier attempt got through without an answer. */
  resend(message: ChatMessage): Promise<ChatMessage>
  upload(kind: MediaKind, file: File): Promise<Attachment>
  /** Rejects when the message is too old or somebody else's. */
  recall(message: ChatMessage, notice: string): Promise<void>
  /** Newest first. */
  history(team: string, page: HistoryPage): Promise<ChatMessage[]>
}

export interface MessagingAccount {
  account: string
  token: string
}

export async function createMessagingClient(account: MessagingAccount): Promise<MessagingClient> {
  const { createClient } =
    settings.messagingKind === 'service' ? await import('./service') : await import('./sandbox')
  return createClient(account)
}
