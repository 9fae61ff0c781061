/*
 * Runs the outbox against a sandbox service over real connections. Each test starts with a reset
 * service, emptied storage and a fresh sign-in as broker, then compares what the outbox still
 * holds with what the team's history has received. Lost answers, failed uploads and a change of
 * account are brought about on purpose.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { settings } from '@/app/settings'
import { storage } from '@/platform/storage'
import { kept } from '@/platform/testStorage'
import { Aapi, Aapi_s } from '@/service/api'
import { get_yx_token, nim } from '@/session/conversations'
import { emit } from '@/shell/events'
import { startSandbox } from '../../../sandbox/server'
import { outbox, sendAgain, sendFiles, sendText } from './outbox'

/** A connection whose answers can get lost. */
let deaf = false
class Line extends WebSocket {
  emit(event: string, ...told: unknown[]) {
    // While deaf, incoming messages are swallowed before any listener hears them; what the client
    // sends still goes out.
    return (deaf && event === 'message') || super.emit(event, ...told)
  }
}
vi.stubGlobal('WebSocket', Line)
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
// The sign-in comes last: its event makes the outbox start over from storage, which has to be
// empty by then.
beforeEach(async () => {
  await nim()?.destroy()
  await control('reset')
  kept.clear()
  await signIn('broker')
})

async function signIn(username: string) {
  const password = btoa(`Halvora123${settings.passwordSuffix}`)
  const { data } = (await Aapi.login({ username, password })).data
  // Stored before the event, because the outbox looks up the account there to find its unsent
  // words.
  Object.assign(storage, { token_s: data.token, login_info_s: data })
  emit('session_opened', {})
}

const arrived = async () => {
  const messages = await nim()!.history(team, { endTime: 0, limit: 9 })
  // History comes newest first, so it is turned round to read in the order of arrival.
  return messages.map(({ body, attach }) => attach?.name ?? body).reverse()
}
const control = (name: string, body: object = {}) =>
  fetch(`${settings.serviceUrl}/sandbox/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

/** Goes on trying until the connection stands, however long that takes. */
const pauses = Array.from({ length: 600 }, () => 50)

it('words arrive in the order in which they were written, though the first had to wait', async () => {
  const first = sendText(team, '一', { pauses })
  expect(outbox).toHaveLength(1)
  await get_yx_token()
  // The later texts queue behind the first, which is still going through its pauses.
  await Promise.all([first, sendText(team, '二'), sendText(team, '三')])
  expect(await arrived()).toEqual(['一', '二', '三'])
  expect(outbox).toEqual([])
})

it('what arrived without an answer is not said twice when it is sent again', async () => {
  await get_yx_token()
  deaf = true
  const sent = sendText(team, '一')
  const latest = async () => (await Aapi_s.get_team_detail(team)).data.data?.desc_message
  // The service must have the text before the line is cut; otherwise this would test a message
  // that never arrived.
  await expect.poll(latest).toMatch('一')
  await control('hang_up', { username: 'broker' })
  await sent
  deaf = false
  expect(outbox).toMatchObject([{ status: 'failed' }])
  expect(storage.unsent!.A10001).toMatchObject([{ body: '一' }])

  await get_yx_token()
  // The message had begun, so it is resent under its old identity instead of being created anew.
  await sendAgain(outbox[0]!)
  expect(await arrived()).toEqual(['一'])
  expect([...outbox, storage.unsent!.A10001]).toEqual([undefined])
})

it('files behind one that fails wait, and follow it', async () => {
  await get_yx_token()
  // One rejected request is enough: the first file has no pauses to retry after, and the second is
  // marked failed without being tried.
  const lost = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new Error('no reply'))
  await sendFiles(
    team,
    ['一.pdf', '二.pdf'].map((name) => ({ kind: 'file', file: new File(['x'], name) })),
  )
  lost.mockRestore()
  expect(outbox.map(({ status }) => status)).toEqual(['failed', 'failed'])
  // Sending the second again takes up the failed items of its whole run, so the first goes out
  // before it.
  await sendAgain(outbox[1]!)
  expect(await arrived()).toEqual(['一.pdf', '二.pdf'])
})

it('unsent words wait for their writer, and nobody else says them', async () => {
  const sent = sendText(team, '一', { pauses })
  // The change of account empties the outbox; the waiting send finds its item gone and gives up.
  await signIn('manager')
  await get_yx_token()
  await sent
  expect([...outbox, ...(await arrived())]).toEqual([])
  await signIn('broker')
  expect(outbox).toMatchObject([{ body: '一', status: 'failed' }])
  // They are as patient as before when the connection isn't there yet.
  await nim()!.destroy()
  // The pauses were stored with the words, so the restored text can wait for a connection again.
  const again = sendAgain(outbox[0]!)
  await get_yx_token()
  await again
  expect(await arrived()).toEqual(['一'])
})
