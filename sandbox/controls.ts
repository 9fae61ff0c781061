import { Hono, type MiddlewareHandler } from 'hono'
import { forThisMachine } from './access.ts'
import { publish, voidPolicies } from './routers/files.ts'
import { fields, ok, Refusal, refuse, text } from './reply.ts'
import { accounts, tokens } from './seed/accounts.ts'
import { records, remove, reset } from './store.ts'

/**
 * What tests can do to the service: start over, make it slow or unwilling, end sessions. The real service has
 * none of this. A path may hold one "*" for any characters.
 */
export const controls = new Hono()

interface Disturbance {
  path: string
  ms: number
  refusal?: { code: string; message: string; times: number }
}

const disturbances = records<Disturbance>()
export const unanswered = records<{ method: string; path: string }>()

function matches(pattern: string, path: string): boolean {
  const star = pattern.indexOf('*')
  if (star < 0) return path === pattern
  const [start, end] = [pattern.slice(0, star), pattern.slice(star + 1)]
  return path.length >= start.length + end.length && path.startsWith(start) && path.endsWith(end)
}

export const disturb: MiddlewareHandler = async (c, next) => {
  const { path } = c.req
  if (path.startsWith('/sandbox/')) return next()
  for (const disturbance of disturbances.filter((d) => matches(d.path, path))) {
    if (disturbance.ms) await new Promise((done) => setTimeout(done, disturbance.ms))
    const { refusal } = disturbance
    if (refusal && refusal.times > 0) {
      refusal.times--
      throw new Refusal(refusal.code, refusal.message)
    }
  }
  return next()
}

controls.post('/sandbox/reset', forThisMachine, () => {
  reset()
  return ok()
})

/** {path, ms}: ms 0 ends the delay. */
controls.post('/sandbox/delay', forThisMachine, async (c) => {
  const body = await fields(c)
  const [path, ms] = [text(body.path), Number(body.ms) || 0]
  remove(disturbances, (d) => d.path === path && !d.refusal)
  if (ms) disturbances.push({ path, ms })
  return ok()
})

/** {path, code, message, times = 1} */
controls.post('/sandbox/refuse', forThisMachine, async (c) => {
  const { path, code, message, times = 1 } = await fields(c)
  disturbances.push({
    path: text(path),
    ms: 0,
    refusal: { code: text(code), message: text(message), times: Number(times) },
  })
  return ok()
})

function tokensOf(username: unknown) {
  const account = accounts.find((a) => a.username === username) ?? refuse('4040000', '账号不存在')
  return tokens.filter((token) => token.account_no === account.account_no)
}

/** {username}: ends all of the account's sessions. */
controls.post('/sandbox/revoke', forThisMachine, async (c) => {
  for (const token of tokensOf((await fields(c)).username)) token.revoked = true
  return ok()
})

/** {username}: the same sessions, but run out instead of ended. */
controls.post('/sandbox/expire', forThisMachine, async (c) => {
  for (const token of tokensOf((await fields(c)).username)) token.expires = 0
  return ok()
})

controls.post('/sandbox/void_policies', forThisMachine, () => {
  voidPolicies()
  return ok()
})

/** {version, version_code, package_type} */
controls.post('/sandbox/publish', forThisMachine, async (c) => ok(publish(await fields(c))))

/** Requests that nothing answered since the last start-over. */
controls.get('/sandbox/unanswered', forThisMachine, () => ok(unanswered))
