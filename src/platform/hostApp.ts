/** The app that shows this page in its web-page host. It does what only it can, such as reaching the album. */

import { settings } from '@/app/settings'

export const isHosted = typeof window !== 'undefined' && window.parent !== window

/** Tells whether there is one. */
export function tellHost(message: { action: string } & Record<string, string>): boolean {
  if (!isHosted) return false
  // The phone app's origin is its own; whoever frames the page is that app or the same build.
  window.parent.postMessage(message, '*')
  return true
}

let hostToken: string | undefined
let answer: Promise<void> | undefined

const askHost = () =>
  new Promise<void>((resolve) => {
    addEventListener('message', ({ source, origin, data }: MessageEvent<{ token?: string } | null>) => {
      if (source !== window.parent || !settings.appOrigins.includes(origin) || !data || !('token' in data))
        return
      hostToken = data.token
      resolve()
    })
    tellHost({ action: 'session' })
    // Strangers who frame the page don't answer.
    setTimeout(resolve, 10_000)
  })

/**
 * The session of the app that has opened this page for its user, as it is now. Undefined outside, and where anybody
 * else frames the page.
 */
export async function hostsToken() {
  if (isHosted) await (answer ??= askHost())
  return hostToken
}

/** Whether the page works in the session of the app around it. */
export const isHostsToken = (token: unknown) => !!token && token === hostToken
