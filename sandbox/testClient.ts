/*
 * Starts a sandbox server for a test file and offers helpers to call it over HTTP. Hooks start it
 * before the first test, reset its data before each test and close it after the last. The helpers
 * share the server's address, which is set only once the first hook has run.
 */
import { afterAll, beforeAll, beforeEach, expect } from 'vitest'
import { startSandbox } from './server.ts'

export interface Reply<T, Ext = T> {
  code: string
  message: string
  data: T
  ext: Ext
  meta: { last_page: number; total: number; hasMorePages: boolean }
}

/** A sandbox of its own for the tests of one file. Each test finds it as it was seeded. */
export function useSandbox() {
  // Empty until beforeAll has finished, so the helpers work inside tests and hooks but not while
  // tests are being collected.
  let url = ''
  let close: () => Promise<void>
  beforeAll(async () => ({ url, close } = await startSandbox()))
  beforeEach(() => call('POST', '/sandbox/reset'))
  afterAll(() => close())

  // The type arguments only describe the expected reply; nothing checks them at run time. Headers
  // given by the caller are spread last and so replace the defaults, x-token included.
  async function call<T = Record<string, unknown>, Ext = T>(
    method: string,
    path: string,
    body?: unknown,
    token = '',
    headers: Record<string, string> = {},
  ) {
    const response = await fetch(url + path, {
      method,
      headers: { 'content-type': 'application/json', 'x-token': token, ...headers },
      body: body === undefined ? undefined : JSON.stringify(body),
    })
    // Refusals are told by the code.
    expect(response.status).toBe(200)
    return (await response.json()) as Reply<T, Ext>
  }

  // The login takes the password as base64 of the typed text followed by a fixed suffix, so a test
  // passes only what a user would type.
  const signIn = (username: string, typed = 'Halvora123') => {
    const password = Buffer.from(`${typed},hvr`).toString('base64')
    const path = '/account/api/site/login'
    return call<{ token: string; account_no: string }>('POST', path, { username, password })
  }

  return {
    // A function rather than a string, because the address is not yet known when useSandbox
    // returns.
    address: (path: string) => url + path,
    call,
    signIn,
    tokenOf: async (username: string) => (await signIn(username)).data.token,
  }
}
