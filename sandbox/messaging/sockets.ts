import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer, type WebSocket } from 'ws'
import { Refusal } from '../reply.ts'
import { join } from './online.ts'
import { history, post, recall, signedIn, type Draft, type Page } from './teams.ts'

/** Connections that stay open: one for conversations, one for notifications to the running page. */
const lines: Record<string, (socket: WebSocket, query: URLSearchParams) => void> = {
  '/sandbox/messaging'(socket, query) {
    const account = signedIn(query.get('account') ?? '', query.get('token') ?? '')
    if (!account) return socket.close(4001, 'wrong account or token')
    const calls: Record<string, (args: never) => unknown> = {
      send: ({ to, ...draft }: Draft & { to: string }) => post(account, to, draft, socket),
      recall: ({ idClient }: { idClient: string }) => recall(account, idClient, socket),
      history: (page: Page) => history(account, page),
    }

    socket.on('message', (data) => {
      const { id, call, args } = JSON.parse(String(data)) as { id: number; call: string; args: never }
      try {
        socket.send(JSON.stringify({ id, result: calls[call]?.(args) ?? null }))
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
  on(event: 'upgrade', listener: (request: IncomingMessage, socket: Duplex, head: Buffer) => void): unknown
}

/** Lets the server that answers the service's requests carry its lasting connections as well. */
export function openSockets(server: HttpServer): void {
  server.on('upgrade', (request, socket, head) => {
    const { pathname, searchParams } = new URL(request.url ?? '', 'http://sandbox')
    // The server may have other users: the development server's own connection is one.
    const line = lines[pathname]
    if (line) sockets.handleUpgrade(request, socket, head, (opened) => line(opened, searchParams))
  })
}
