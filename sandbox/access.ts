import type { HttpBindings } from '@hono/node-server'
import type { Context, Handler, MiddlewareHandler } from 'hono'
import { matchedRoutes } from 'hono/route'
import { accounts, tokens } from './seed/accounts.ts'
import type { Account, Role, Token } from './records.ts'
import { refuse } from './reply.ts'
import { randomKey } from './store.ts'
import { sessionSeconds } from './settings.ts'

const now = () => Math.floor(Date.now() / 1000)

export function issueToken(account: Account): Token {
  const token = {
    token: randomKey(40),
    account_no: account.account_no,
    expires: now() + sessionSeconds,
    revoked: false,
  }
  tokens.push(token)
  return token
}

/** The roles that work in the back office; members are its customers. */
export const officeRoles = ['broker', 'store', 'roc', 'saas'] as const satisfies Role[]

/** The account behind the request, or undefined for a visitor. A token that is over is always refused. */
export function visitor(c: Context): Account | undefined {
  const sent = c.req.header('x-token')
  if (!sent) return undefined
  const token = tokens.find((t) => t.token === sent)
  if (!token || token.revoked || token.expires < now()) refuse('4010003', '登录已过期，请重新登录')
  const account = accounts.find((a) => a.account_no === token.account_no)
  if (!account || account.is_disabled) refuse('4010001', '您的账号已禁用或者不存在')
  return account
}

const forbid = () => refuse('4030000', '您没有权限进行此操作')

/** The signed-in account, which may not be allowed to do anything yet. */
export const signedIn = (c: Context): Account => visitor(c) ?? refuse('4010000', '请先登录')

/** The signed-in account, if it may work here, and is of one of the given roles. */
export function caller(c: Context, ...roles: readonly Role[]): Account {
  const account = signedIn(c)
  if (!account.button || (roles.length && !roles.includes(account.login_prefix))) forbid()
  return account
}

/** Opens a route to everybody: `area.get(path, forVisitors, handler)`. The handler looks at who it is itself. */
export const forVisitors: MiddlewareHandler = (_, next) => next()

/**
 * Opens a route to whoever sits at the machine that the sandbox runs on: tests, and somebody who tries things out.
 * A request without a connection comes from a test within the same process.
 */
export const forThisMachine: MiddlewareHandler = (c, next) => {
  const { incoming } = (c.env ?? {}) as Partial<HttpBindings>
  const isHere = !incoming || incoming.socket.remoteAddress === incoming.socket.localAddress
  // A proxy on this machine passes on what others ask.
  if (!isHere || c.req.header('x-forwarded-for')) refuse('4030000', '只能在运行沙盒的电脑上使用')
  return next()
}

/** What an area asks of its callers before any of its routes runs. */
export const guard =
  (moduleOf: (route: Handler | MiddlewareHandler) => string | undefined): MiddlewareHandler =>
  (c, next) => {
    const route = matchedRoutes(c).find(({ method }) => method !== 'ALL')?.handler
    if (route && route !== forVisitors && route !== forThisMachine) {
      const account = caller(c)
      const module = moduleOf(route)
      if (module && !maySee(account, module)) forbid()
    }
    return next()
  }

const grants = (list: string[] | null, slug: string) => !!list && (list.includes(slug) || list.includes('*'))

export const mayPress = (account: Account, slug: string) => grants(account.button, slug)
export const maySee = (account: Account, slug: string) => grants(account.menu, slug)

/** An operator's stores are one house; a store without an operator is a house of its own, as the platform is. */
export const sameHouse = (
  one: { ffp_no: string; store_no: string },
  other: { ffp_no: string; store_no: string },
) => one.ffp_no === other.ffp_no && (!!one.ffp_no || one.store_no === other.store_no)

/** Whether a record of the given owner lies within what the account may see. */
export function inScope(
  account: Account,
  owner: { account_no?: string; ffp_no: string; store_no: string },
): boolean {
  switch (account.data_scope) {
    case 0:
      return true
    case 1:
      return owner.ffp_no === account.ffp_no
    case 2:
      return owner.ffp_no === account.ffp_no && owner.store_no === account.store_no
    case 3:
      return owner.account_no === account.account_no
  }
}
