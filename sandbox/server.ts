import { serve } from '@hono/node-server'
import type { AddressInfo } from 'node:net'
import { createSandbox } from './app.ts'
import { openSockets } from './messaging/sockets.ts'

/** Starts the service by itself, for HTTP tests: on a free port unless one is given. */
export function startSandbox(port = 0): Promise<{ url: string; close: () => Promise<void> }> {
  return new Promise((resolve, reject) => {
    const server = serve(
      { fetch: createSandbox().fetch, port, hostname: '127.0.0.1' },
      (address: AddressInfo) =>
        resolve({
          url: `http://127.0.0.1:${address.port}`,
          close: () => new Promise((done) => server.close(() => done())),
        }),
    )
    openSockets(server)
    server.on('error', reject)
  })
}
