import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import { isRecord, Refusal, refuse, text, type Fields } from '../reply.ts'
import { join } from './online.ts'
import { draftIn, history, post, recall, signedIn } from './teams.ts'

function sentIn(message: string): Fields {
  try {
    const sent: unknown = JSON.parse(message)
    return isRecord(sent) ? sent : {}
  } catch {
    return {}
  }
}

/** Connections that stay open: one for conversations, one for notifications to the running page. */
const lines: Record<string, (socket: WebSocket, query: URLSearchParams) => void> = {
  '/sandbox/messaging'(socket, query) {
    const account = signedIn(query.get('account') ?? '', query.get('token') ?? '')
    if (!account) return socket.close(4001, 'wrong account or token')
    const calls: Record<string, (args: Fields) => unknown> = {
      send: (args) => post(account, text(args.to), draftIn(args), socket),
      recall: ({ idClient }) => recall(account, text(idClient), socket),
      history: ({ to, endTime, lastMsgId, limit }) =>
        history(account, {
          to: text(to),
          endTime: Number(endTime) || 0,
          lastMsgId: text(lastMsgId),
          limit: Number(limit) || 0,
        }),
    }

    socket.on('message', (data) => {
      const { id, call, args } = sentIn(String(data))
      try {
        const answer = Object.hasOwn(calls, text(call)) ? calls[text(call)] : undefined
        if (!answer || !isRecord(args)) return refuse('414', '参数错误')
        socket.send(JSON.stringify({ id, result: answer(args) ?? null }))
      } catch (failure) {
        if (!(failure instanceof Refusal)) console.error(failure)
        socket.send(JSON.stringify({ id, error: String(failure) }))
      }
    })
    join(account.account_no.toLowerCase(), socket)
    socket.send(JSON.stringify({ event: 'logined' }))
  },

  '/sandbox/notifications'(socket, query) {
    join(query.get('device') ?? '', socket)
  },
}

const sockets = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 })

interface HttpServer {
  listenerCount(event: 'upgrade'): number
  on(event: 'upgrade', listener: (request: IncomingMessage, socket: Duplex, head: Buffer) => void): unknown
}

/** Lets the server that answers the service's requests carry its lasting connections as well. */
export function openSockets(server: HttpServer): void {
  server.on('upgrade', (request, socket, head) => {
    // Nobody else listens to it from here on, and a failure that nobody hears ends the process.
    socket.on('error', () => socket.destroy())
    const [path = '', query] = (request.url ?? '').split('?')
    if (!Object.hasOwn(lines, path)) {
      // The development server has a connection of its own; elsewhere nobody else will answer.
      if (server.listenerCount('upgrade') === 1) socket.destroy()
      return
    }
    sockets.handleUpgrade(request, socket, head, (opened) => {
      // A message beyond the limit closes the connection by itself.
      opened.on('error', () => {})
      lines[path]?.(opened, new URLSearchParams(query))
    })
  })
}
