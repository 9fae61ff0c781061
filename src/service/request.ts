/** The one road of every request: sending, the reply's code, and what a refusal leads to. */
import { alert, loading, toast } from '@/shell/dialogs'
import type { Client, SessionEnd } from './clients'
import { setClock } from './clock'
import { NetworkError, ShownError } from './errors'
import { currentIdentity, type Identity } from './headers'
import { send } from './send'

export interface Envelope<Data = unknown, Ext = unknown> {
  code: string
  message: string
  data: Data
  meta?: { last_page: number; total: number; hasMorePages: boolean }
  ext?: Ext
}

export interface Response<Data = unknown, Ext = unknown> {
  statusCode: number
  header: Record<string, string>
  data: Envelope<Data, Ext>
}

export interface Bytes extends Omit<Response, 'data'> {
  data: ArrayBuffer
}

export interface RequestOptions {
  /** Refused codes are neither shown nor do they end the session. */
  silent?: boolean
  /** Goes on when the page is closed meanwhile. */
  lasting?: boolean
  /** Speaks for somebody else than the stored session, such as an account that is just signing in. */
  identity?: Identity
}

/** The session module says what happens; the clients only report. */
export const sessionEvents: { expired(end: SessionEnd): void; closed(): void } = {
  expired: () => {},
  closed: () => {},
}

const passing = ['0000000', '4000000']
const expiry = ['4010000', '4010003']

export async function request(
  client: Client,
  operationName: string,
  path: string,
  payload?: object,
  { silent, lasting, identity }: RequestOptions = {},
): Promise<unknown> {
  const operation = client.operations[operationName]!
  const who = identity ?? currentIdentity(client.token)
  /** Whether it speaks for the session in use, which its refusal may end. */
  const isOwn = !identity || (!!identity.token && identity.token === currentIdentity(client.token).token)
  const cover = operation.bytes && loading()
  try {
    const reply = await send(operation, who, path, payload, { lasting })
    setClock(reply.headers)
    const { status } = reply
    const body = status === 200 ? await (operation.bytes ? reply.arrayBuffer() : reply.json()) : undefined

    // When another session has begun since, the answer to the former one is nobody's any more. Whoever was a
    // visitor then may still use an answer, but must not be shown a refusal.
    const late = isOwn && who.token !== currentIdentity(client.token).token
    if (late && who.token) throw new ShownError('The session has changed')

    if (status !== 200) {
      if (!silent && !late) {
        if (!operation.tellsStatus) throw new NetworkError(`HTTP ${status}`, '网络请求错误')
        void alert('网络请求错误')
      }
      throw new ShownError(`HTTP ${status}`)
    }
    const response = { statusCode: status, header: Object.fromEntries(reply.headers) }
    if (operation.bytes) return operation.bytes === 'body' ? body : { ...response, data: body }
    const data = body as Envelope
    if (operation.accepts === 'all' || operation.accepts.includes(data.code)) return { ...response, data }

    if (!silent && !late) {
      const expired = expiry.includes(data.code)
      if (operation.dialog === true || (operation.dialog && !expired)) void alert(data.message)
      else refuse(client, data, isOwn)
    }
    if (operation.alwaysResolves) return { ...response, data }
    throw new ShownError(data.message || data.code, expiry.includes(data.code), data.message)
  } catch (failure) {
    throw failure instanceof ShownError || failure instanceof NetworkError
      ? failure
      : new NetworkError(failure)
  } finally {
    cover?.()
  }
}

function refuse(client: Client, { code, message }: Envelope, isOwn: boolean) {
  if (passing.includes(code)) return
  if (expiry.includes(code) && isOwn) return sessionEvents.expired(client.end)
  const closing = client.closing?.[code]
  toast(closing || message)
  if (closing !== undefined && isOwn) sessionEvents.closed()
}
