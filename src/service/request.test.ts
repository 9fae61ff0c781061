import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import type { VNode } from 'vue'
import { kept } from '@/platform/testStorage'
import { startSandbox } from '../../sandbox/server'
import type { Response } from './request'

// What the user gets to read is taken where it is handed to the screen; everything of ours is the real thing.
const told = vi.hoisted(() => [] as string[])
vi.mock('vant', async (original) => ({
  ...(await original<typeof import('vant')>()),
  showToast: ({ message }: { message: string }) => (told.push(`toast ${message}`), { close() {} }),
  showLoadingToast: () => ({ close() {} }),
}))
vi.mock('vue', async (original) => ({
  ...(await original<typeof import('vue')>()),
  createApp: (dialog: () => VNode) => ({ mount: () => told.push(`dialog ${dialog().props?.message}`) }),
}))
vi.stubGlobal('document', { createElement: () => ({}), body: { appendChild: () => ({}) } })

/** The browser's way of sending files, which tells how far they are. */
class Sender {
  upload = {}
  status = 0
  url = ''
  onload = () => {}
  onerror = () => {}
  onloadend = () => {}
  open(_: string, url: string) {
    this.url = url
  }
  async send(body: FormData) {
    try {
      this.status = (await fetch(this.url, { method: 'POST', body })).status
      this.onload()
    } catch {
      this.onerror()
    }
    this.onloadend()
  }
}
vi.stubGlobal('XMLHttpRequest', Sender)

const { settings } = await import('@/app/settings')
const { storage } = await import('@/platform/storage')
const { Aapi, Aapi_s, apisFor, brokerHouses, hourse_Aapi_s, publicHouses } = await import('./api')
const clients = await import('./clients')
const { NetworkError, ShownError } = await import('./errors')
const { currentIdentity } = await import('./headers')
const { request, sessionEvents } = await import('./request')
const { send } = await import('./send')
const { dataOf } = await import('./succeeded')

let close: () => Promise<void>
beforeAll(async () => {
  const service = await startSandbox()
  settings.serviceUrl = service.url
  close = service.close
})
afterAll(() => close())
beforeEach(async () => {
  await control('reset')
  kept.clear()
  told.length = 0
  sessionEvents.expired = ({ opensSignIn }) => void told.push(`expired, ${opensSignIn}`)
  sessionEvents.closed = () => void told.push('closed')
})

const control = (name: string, body: object = {}) =>
  fetch(`${settings.serviceUrl}/sandbox/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

type ClientName = keyof typeof clients
const path = '/finance/api/get_roll'

describe('a refusal', () => {
  it.each<[ClientName, operation: string, code: string, resolves: boolean, ...told: string[]]>([
    ['Arequest_broker', 'get', '4010001', true],
    ['Arequest_broker', 'get', '0000000', false],
    ['Arequest_broker', 'post', '0000000', true],
    ['Arequest_broker', 'gets', '4010003', true, 'expired, relaunch'],
    ['Arequest_broker', 'put', '4010003', false, 'dialog 不行'],
    ['Arequest_broker', 'del', '422U014', false, 'toast 不行'],
    ['Arequest', 'get', '0000000', true],
    ['Arequest', 'put', '4010003', false, 'expired, relaunch'],
    ['Arequest', 'put', '4220000', false, 'toast 不行'],
    ['Arequest_s', 'get_login', '0000000', true],
    ['Arequest_s', 'get', '4000000', false],
    ['Arequest_s', 'put', '4010000', false, 'dialog 不行'],
    ['hourse_Arequest', 'get', '4220000', true, 'toast 不行'],
    ['hourse_Arequest', 'gets', '0000000', true],
    ['hourse_Arequest', 'post', '4010000', false, 'expired, push'],
    ['hourse_Arequest_s', 'post', '422U046', true],
    ['hourse_Arequest_s', 'get', '422U046', false, 'toast 不行'],
    ['hourse_Arequest_s', 'get', '4010001', false, 'toast 您的账号已禁用或者不存在', 'closed'],
    ['hourse_Arequest_s', 'get', '4100000', false, 'toast 不行', 'closed'],
    ['hourse_Arequest_s', 'put', '4010006', false, 'dialog 不行'],
    ['hourse_Arequest_s', 'put', '4010003', false, 'expired, push'],
    ['hourse_Arequest_s', 'posts', '4010003', true],
  ])('%s.%s answered %s', async (client, operation, code, resolves, ...expected) => {
    await control('refuse', { path, code, message: '不行' })
    const asked = request(clients[client], operation, path, {})
    if (resolves) expect(await asked).toMatchObject({ statusCode: 200, data: { code, message: '不行' } })
    else await expect(asked).rejects.toThrow(ShownError)
    expect(told).toEqual(expected)
  })

  it.each([
    ['the account in use', 'current', '4010006', 'toast 该门店已关闭', 'closed'],
    ['another account', 'other', '4010006', 'toast 该门店已关闭'],
    ['one that is signing in', '', '4010006', 'toast 该门店已关闭'],
    ['the account in use', 'current', '4010003', 'expired, push'],
    ['another account', 'other', '4010003', 'toast 不行'],
  ])('to %s ("%s"), whose records are read in its own name: %s', async (_, token, code, ...expected) => {
    storage.token_s = 'current'
    await control('refuse', { path: '/permission/api/scan/menu', code, message: '不行' })
    await expect(apisFor({ token }).hourse_Aapi_s.login_menu()).rejects.toThrow(ShownError)
    expect(told).toEqual(expected)
  })

  it('passes in silence where the table says so', async () => {
    await control('refuse', { path: '/account/api/update', code: '4010003', message: '不行' })
    await expect(Aapi.account_update({})).rejects.toThrow(ShownError)
    expect(told).toEqual([])
  })
})

it.each<[operation: string, failure: string, ...told: string[]]>([
  ['post', '网络请求错误'],
  ['put', 'HTTP 501', 'dialog 网络请求错误'],
])('a status other than 200 to %s reaches the user once', async (operation, failure, ...expected) => {
  const asked = request(clients.Arequest_s, operation, '/finance/api/unheard_of')
  await expect(asked).rejects.toThrow(failure)
  await expect(asked).rejects.toBeInstanceOf(expected.length ? ShownError : NetworkError)
  expect(told).toEqual(expected)
})

it.each<[string, () => Promise<unknown>, sent: string]>([
  [
    'its argument',
    () => Aapi_s.claim('7/unrecycle_work?x=y&z='),
    '/finance/api/7%2Funrecycle_work%3Fx%3Dy%26z%3D/claim',
  ],
  ['its record', () => brokerHouses.rent.apply({ id: 'a/b', name: 'n' }), '/renthourse/api/sale/a%2Fb/apply'],
  [
    'the body first',
    () => brokerHouses.rent.sale_first({ first_admin_id: 3 }, 42),
    '/renthourse/api/sale/42/first',
  ],
  ['a way out', () => Aapi_s.claim('..'), ''],
])('a path stays the one its table names, whatever %s holds', async (_, call, sent) => {
  const addresses: string[] = []
  const { fetch } = globalThis
  vi.stubGlobal(
    'fetch',
    (address: string) => (addresses.push(address), Promise.reject(new Error('not sent'))),
  )
  await expect(call()).rejects.toThrow()
  vi.stubGlobal('fetch', fetch)
  expect(addresses.join()).toBe(sent && settings.serviceUrl + sent)
  expect(told).toEqual(sent ? [] : ['toast 没有找到这条记录'])
})

it('rejects with words for the user when no reply comes', async () => {
  const { serviceUrl } = settings
  settings.serviceUrl = 'http://127.0.0.1:1'
  try {
    await expect(Aapi.get_roll()).rejects.toThrow(new NetworkError())
    await expect(Aapi.get_roll()).rejects.toThrow('网络出错')
  } finally {
    settings.serviceUrl = serviceUrl
  }
  expect(told).toEqual([])
})

it.each([
  ['the same question, once', 'P1', 'P1', 2],
  ['nobody whom another broker has sent', 'P1', 'P2', 3],
])('what a start asks ahead of its page answers %s', async (_, before, after, asked) => {
  const sent = vi.spyOn(globalThis, 'fetch')
  const operation = clients.hourse_Arequest.operations.gets!
  storage.therpromo = before
  void send(operation, currentIdentity('token_s'), '/secondhourse/api/home/1/show', {}, { ahead: true })
  storage.therpromo = after
  for (let time = 0; time < 2; time++)
    expect((await publicHouses.second.Houseinfoshow(1)).data).toMatchObject({ data: { id: 1 } })
  expect(sent).toHaveBeenCalledTimes(asked)
  sent.mockRestore()
})

describe('a reply that comes after another account has signed in', () => {
  it.each(['4010003', '4220000', '2000000'])('%s to the former account reaches nobody', async (code) => {
    storage.token_s = 'former'
    await control('delay', { path, ms: 50 })
    await control('refuse', { path, code, message: '不行' })
    const late = Aapi.get_roll()
    storage.token_s = 'current'
    await expect(late).rejects.toThrow(ShownError)
    expect(told).toEqual([])
  })

  it('keeps what a visitor was refused to itself', async () => {
    await control('delay', { path, ms: 50 })
    await control('refuse', { path, code: '4010003', message: '请登录' })
    const late = Aapi.get_roll()
    storage.token_s = 'current'
    await expect(late).rejects.toThrow(ShownError)
    expect(told).toEqual([])
  })
})

describe('an upload', () => {
  beforeEach(async () => {
    const password = btoa(`Halvora123${settings.passwordSuffix}`)
    const { data } = await Aapi.login({ username: 'broker', password })
    storage.token_s = data.data.token
    storage.login_info_s = data.data as typeof storage.login_info_s
  })

  const picture = () => new File([new Uint8Array(3).fill(7)], 'a.b.jpeg')
  const signed = async () => (storage.ossKey = (await Aapi.sign({ type: 'sale' })).data.data)

  it('can be read at the address it resolves with', async () => {
    const { host, dir } = await signed()
    const address = await Aapi_s.upload(picture())
    expect(address.replace(`${host}/${dir}`, '')).toMatch(/^[A-Za-z2-8]{10}\.jpeg$/)
    expect(new Uint8Array(await (await fetch(address)).arrayBuffer())).toEqual(new Uint8Array([7, 7, 7]))
    expect(told).toEqual(['toast 图片上传成功'])
  })

  it('gets a fresh policy for the next try when the old one has run out', async () => {
    storage.ossKey_s = { ...(await signed()), type: 'head_portrait' }
    await control('void_policies')
    await expect(hourse_Aapi_s.upload(picture())).rejects.toThrow(ShownError)
    expect(told).toEqual(['toast 签证过期请重新上传!'])
    await expect(hourse_Aapi_s.upload(picture())).resolves.toContain('/head_portrait/')
  })

  it.each([
    ['with any other status', (url: string) => `${url}/unheard_of`, ShownError, 'toast 图片上传失败'],
    ['without a reply', () => 'http://127.0.0.1:1', NetworkError],
  ])('is no success %s', async (_, addressFrom, failure, ...expected) => {
    await signed()
    const { serviceUrl } = settings
    settings.serviceUrl = addressFrom(serviceUrl)
    try {
      await expect(Aapi.upload(picture())).rejects.toThrow(failure)
    } finally {
      settings.serviceUrl = serviceUrl
    }
    expect(told).toEqual(expected)
  })
})

describe('what was asked for', () => {
  const answer = (code: string, data?: unknown) =>
    ({ data: { code, message: '不行', data } }) as Response<unknown>
  it.each<[string, data: unknown, none: unknown, found: unknown]>([
    ['2000000', [1], [], [1]],
    ['2000000', null, [], []],
    ['0000000', null, [], []],
    ['2000000', null, null, null],
    ['2000000', {}, {}, {}],
    ['2000000', {}, [], NetworkError],
    ['2000000', [null], [], NetworkError],
    ['2000000', {}, undefined, NetworkError],
    ['1000000', null, [], ShownError],
  ])('answered %s with %j, where %j is none', (code, data, none, found) => {
    const read = () => dataOf(answer(code, data), none)
    if (typeof found === 'function') expect(read).toThrow(found as typeof Error)
    else expect(read()).toEqual(found)
  })
})
