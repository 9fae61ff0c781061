import type { AddressInfo } from 'node:net'
import { test as base } from '@playwright/test'
import { preview } from 'vite'

export * from '@playwright/test'

/** Each worker serves the production build itself, with a sandbox that nobody else changes. */
export const test = base.extend<object, { server: string }>({
  server: [
    async ({}, use) => {
      const app = await preview({ logLevel: 'error', preview: { port: 0, host: 'localhost' } })
      await use(`http://localhost:${(app.httpServer.address() as AddressInfo).port}`)
      await app.close()
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server),
})
