/** Sends what `request` asks, with the headers of its client. Nothing here needs a page. */
import { settings } from '@/app/settings'
import type { Operation } from './clients'
import { buildHeaders, type Identity } from './headers'

const timeLimit = 60_000

/** Replies to what a start has asked ahead of its page, by address and headers. */
const askedAhead = new Map<string, Promise<Response>>()

interface SendOptions {
  /** Goes on when the page is closed meanwhile. */
  lasting?: boolean
  /** The reply is for whoever asks the very same next, headers included. */
  ahead?: boolean
}

export function send(
  { method, headers: names }: Operation,
  who: Identity,
  path: string,
  payload?: object,
  { lasting, ahead }: SendOptions = {},
): Promise<Response> {
  const headers = { ...buildHeaders(names, who), Accept: 'application/json' }
  const signal = AbortSignal.timeout(timeLimit)
  if (method !== 'GET')
    return fetch(settings.serviceUrl + path, {
      method,
      headers: { ...headers, 'Content-Type': 'application/json;charset=UTF-8' },
      body: payload && JSON.stringify(payload),
      signal,
      keepalive: lasting,
    })

  const address = settings.serviceUrl + withQuery(path, payload)
  const question = JSON.stringify([address, headers])
  // Caches keep identical questions waiting for one another's answer.
  const reply = askedAhead.get(question) ?? fetch(address, { headers, signal, cache: 'no-store' })
  askedAhead.delete(question)
  if (ahead) {
    askedAhead.set(question, reply)
    // The page tries for itself, then.
    reply.catch(() => askedAhead.delete(question))
  }
  return reply
}

function withQuery(path: string, query: object = {}) {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : String(value)])
  if (!pairs.length) return path
  return `${path}${path.includes('?') ? '&' : '?'}${new URLSearchParams(pairs)}`
}
