import type { Context } from 'hono'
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

/** The signed-in account, optionally of one of the given roles. */
export function caller(c: Context, ...roles: Role[]): Account {
  const account = visitor(c) ?? refuse('4010000', '请先登录')
  if (roles.length && !roles.includes(account.login_prefix)) refuse('4030000', '您没有权限进行此操作')
  return account
}

const grants = (list: string[] | null, slug: string) => !!list && (list.includes(slug) || list.includes('*'))

export const mayPress = (account: Account, slug: string) => grants(account.button, slug)
export const maySee = (account: Account, slug: string) => grants(account.menu, slug)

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
