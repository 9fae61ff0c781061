import { getRequestListener } from '@hono/node-server'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { createSandbox, servicePath } from './app.ts'
import { openSockets } from './messaging/sockets.ts'

/** Lets Vite's dev and preview server answer the service's paths, so that one port serves all. */
export function sandbox(): Plugin {
  const mount = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    if (httpServer) openSockets(httpServer)
    const listener = getRequestListener(createSandbox().fetch, { overrideGlobalObjects: false })
    middlewares.use((req, res, next) => {
      if (servicePath.test(req.url ?? '')) void listener(req, res)
      else next()
    })
  }
  return { name: 'sandbox', configureServer: mount, configurePreviewServer: mount }
}
