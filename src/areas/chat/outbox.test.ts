import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { settings } from '@/app/settings'
import type { SignInReply } from '@/platform/records'
import { storage } from '@/platform/storage'
import { kept } from '@/platform/testStorage'
import { Aapi } from '@/service/api'
import { get_yx_token, nim } from '@/session/conversations'
import { emit } from '@/shell/events'
import { startSandbox } from '../../../sandbox/server'
import { outbox, sendText } from './outbox'

vi.stubGlobal('WebSocket', WebSocket)
vi.stubGlobal('Audio', function () {
  return { play: () => Promise.resolve() }
})

const team = 'SF1_S1'
let close: () => Promise<void>
beforeAll(async () => {
  const service = await startSandbox()
  settings.serviceUrl = service.url
  close = service.close
})
afterAll(async () => {
  await nim()?.destroy()
  await close()
})
beforeEach(async () => {
  await nim()?.destroy()
  await fetch(`${settings.serviceUrl}/sandbox/reset`, { method: 'POST' })
  kept.clear()
  const password = btoa(`Halvora123${settings.passwordSuffix}`)
  const { data } = (await Aapi.login<SignInReply>({ username: 'broker', password })).data
  Object.assign(storage, { token_s: data.token, login_info_s: data })
  emit('session_opened', {})
})

const arrived = async () => {
  const messages = await nim()!.history(team, { endTime: 0, limit: 9 })
  return messages.map(({ body }) => body).reverse()
}

it('words arrive in the order in which they were written, though the first had to wait', async () => {
  const first = sendText(team, '一', { pauses: [600] })
  await vi.waitFor(() => expect(outbox).toHaveLength(1))
  await get_yx_token()
  await Promise.all([first, sendText(team, '二'), sendText(team, '三')])
  expect(await arrived()).toEqual(['一', '二', '三'])
  expect(outbox).toEqual([])
})
