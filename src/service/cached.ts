import { storage } from '@/platform/storage'

const lasts = 10 * 60_000

/** For what seldom changes, such as dictionaries: a session asks for it once, and again after ten minutes. */
export function cached<T>(read: () => Promise<T>): () => Promise<T> {
  let latest: { reply: Promise<T>; token?: string; time: number } | undefined
  return () => {
    const token = storage.token_s
    if (!latest || latest.token !== token || Date.now() - latest.time > lasts) {
      const asked = { reply: read(), token, time: Date.now() }
      latest = asked
      asked.reply.catch(() => latest === asked && (latest = undefined))
    }
    return latest.reply
  }
}
