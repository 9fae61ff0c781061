import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createSandbox } from '../../sandbox/app'
import type { ChatMessage } from '@/platform/messaging'
import type { LoginFrom } from '@/platform/records'
import type { SharedAddress } from '@/shell/routes'
import { kept } from '@/platform/testStorage'

vi.mock('vant', async (original) => ({
  ...(await original<typeof import('vant')>()),
  showToast: () => ({ close() {} }),
}))

// The browser's part of the app's surroundings; the service is the sandbox itself.
const service = createSandbox()
const ask = (path: string, init?: RequestInit) =>
  Promise.resolve(service.fetch(new Request(new URL(path, 'http://service'), init)))
// It stands below the first page.
const history = { state: { depth: -1 }, pushState: vi.fn(), replaceState: vi.fn(), go: vi.fn() }
vi.stubGlobal('history', history)
const fetched = vi.fn(ask)
vi.stubGlobal('fetch', fetched)

const { storage, tenantStorage } = await import('@/platform/storage')
const { Aapi, Aapi_s, hourse_Aapi_s, ShownError } = await import('@/service/api')
const { OpenPage, stack } = await import('@/shell/openPages')
const { routeOf } = await import('@/shell/routes')
const { context, enterContext, siteRecord } = await import('./context')
const { followSession, message, receive } = await import('./conversations')
const { getlogininfo } = await import('./loginInfo')
const { isLogin_s, session } = await import('./session')
const { followContext, makeShareLink, sharedCard, sharerKeys } = await import('./shareLinks')
const { beginSession, landingSide, readProfile, refreshSession, switchAccount } = await import('./signIn')
const { noteWantedPage, takeWantedPage } = await import('./wantedPage')

const post = (path: string, body: object) =>
  ask(path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) })

async function signIn(username: string) {
  const password = btoa('Halvora123,hvr')
  const reply = (await hourse_Aapi_s.login_login({ username, password })).data.data
  beginSession(reply, { ...(await readProfile(reply.token)), loginTo: 'finance' })
}
const saved = () => storage.AccountList?.map((entry) => entry.login_info_s?.username)

beforeEach(async () => {
  vi.useRealTimers()
  await post('/sandbox/reset', {})
  kept.clear()
  history.pushState.mockClear()
  stack.splice(0)
})

describe('saved accounts', () => {
  it('puts the account in use first, in exchange for the one that was there', async () => {
    for (const name of ['centre', 'manager', 'broker']) await signIn(name)
    expect(saved()).toEqual(['broker', 'manager', 'centre'])

    await switchAccount(storage.AccountList![2]!)
    expect(saved()).toEqual(['centre', 'manager', 'broker'])
    expect(getlogininfo()).toMatchObject({ role: 'roc', roles: ['roc'], info: { account_no: 'A10005' } })
  })

  it('leaves the account in use whole when the other can no longer come in', async () => {
    await signIn('manager')
    await signIn('broker')
    const before = new Map(kept)
    await post('/sandbox/expire', { username: 'manager' })
    await expect(switchAccount(storage.AccountList![1]!)).rejects.toThrow()
    for (const key of ['token_s', '.role', '.broker', 'AccountList'])
      expect(kept.get(key)).toBe(before.get(key))
  })

  it('forgets nobody else when an account that was never saved signs out', async () => {
    await signIn('manager')
    await signIn('broker')
    storage.AccountList = storage.AccountList!.slice(1)
    await session.signOut()
    expect(saved()).toEqual(['manager'])
  })
})

it('brings a former account back with what it changed since its sign-in', async () => {
  await signIn('broker2')
  session.amend({ is_shop_active: 1 })
  const former = storage.AccountList![0]!
  session.end()
  expect(getlogininfo().is_login).toBe(false)
  session.restore(former)
  expect(isLogin_s()).toBeTruthy()
  expect(getlogininfo()).toMatchObject({ role: 'broker', info: { is_shop_active: 1 } })
})

it('finds the role records again after a restart, under whichever prefix they were written', async () => {
  await signIn('manager')
  await session.signOut()
  expect(storage.tenant_prefix).toBe('store_F1_S1')
  await signIn('broker')
  vi.resetModules()
  const restarted = await import('./loginInfo')
  expect(restarted.getlogininfo()).toMatchObject({ role: 'broker', is_login: true })
})

it('learns of rights that the office has changed', async () => {
  await signIn('broker')
  const menu = storage.scanmenu_s
  storage.scanmenu_s = tenantStorage.broker_scanmenu = []
  await refreshSession()
  expect(getlogininfo().scanmenu).toEqual(menu)
  expect(storage.AccountList![0]!.scanmenu_s).toEqual(menu)
})

it('keeps rights that come late out of the session that has begun meanwhile', async () => {
  await signIn('manager')
  await signIn('broker')
  const [, manager] = storage.AccountList!
  const late = refreshSession()
  session.restore(manager!)
  await expect(late).rejects.toThrow(ShownError)
  expect(session.snapshot()).toEqual(manager)
})

describe('the end of a session', () => {
  it('comes once, however many clients are told of it', async () => {
    await signIn('manager')
    await signIn('broker')
    await post('/sandbox/revoke', { username: 'broker' })
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    stack.push(new OpenPage(1, '/pages/my/my', routeOf('/pages/my/my')!, undefined, {}))
    // The second time, the page in front asks as a visitor.
    for (let time = 0; time < 2; time++) {
      const asked = [Aapi_s.getunread(), Aapi.info(), hourse_Aapi_s.login_menu(), Aapi_s.getunread()]
      await Promise.allSettled(asked)
    }
    await vi.runAllTimersAsync()
    expect(saved()).toEqual(['manager'])
    await expect.poll(() => history.pushState).toHaveBeenCalled()
    expect(history.pushState.mock.calls.map(([, , url]) => url)).toEqual(['/pages/login/login'])
    expect(isLogin_s()).toBe(false)
    expect(getlogininfo().is_login).toBe(false)
  })

  it('spares an account that has signed in meanwhile', async () => {
    await signIn('broker')
    await post('/sandbox/revoke', { username: 'broker' })
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    let answer = () => {}
    const signedIn = new Promise<void>((resolve) => (answer = resolve))
    fetched.mockImplementationOnce((...request) => signedIn.then(() => ask(...request)))
    const late = Aapi_s.getunread()
    await signIn('manager')
    answer()
    await expect(late).rejects.toThrow()
    await vi.runAllTimersAsync()
    expect(getlogininfo().role).toBe('store')
    expect(saved()).toEqual(['manager', 'broker'])
  })
})

it.each(['4010003', '4100000'])('a session ended by %s leaves the next one alone', async (code) => {
  await signIn('broker')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await post('/sandbox/refuse', { path: '/permission/api/scan/menu', code })
  await expect(hourse_Aapi_s.login_menu()).rejects.toThrow()
  await signIn('manager')
  await vi.runAllTimersAsync()
  expect(isLogin_s()).toBeTruthy()
  expect(getlogininfo().role).toBe('store')
})

it.each<[LoginFrom, string[], string | undefined]>([
  [2, ['module_finance', 'module_rent_hourse'], 'hourse'],
  [2, ['module_finance'], 'finance'],
  [4, ['module_finance', 'module_rent_hourse'], 'finance'],
  [4, ['module_rent_hourse'], undefined],
])('an account of kind %s with %j works in %s', (kind, menu, side) =>
  expect(landingSide(kind, menu)).toBe(side),
)

it('never stores an account without access', async () => {
  await expect(signIn('noaccess')).rejects.toThrow()
  expect([...kept.keys()]).toEqual([])
})

it('stores 0 and false like any other value; only the empty text is none', () => {
  Object.assign(storage, { latitude: 0, is_showPromo: false, city_name: '' })
  expect([storage.latitude, storage.is_showPromo, storage.city_name]).toEqual([0, false, undefined])
  expect('latitude' in storage).toBe(true)
})

it.each([
  ['QuotaExceededError', 'full'],
  ['SecurityError', 'blocked'],
])('goes on with what the browser refuses to store, and says why: %s', async (name, fault) => {
  vi.resetModules()
  const device = await import('@/platform/storage')
  const told = vi.fn()
  const refusing = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('', name)
  })
  device.storage.token_s = 'T1'
  device.watchStorage(told)
  device.storage.city_name = '西安'
  refusing.mockRestore()
  expect(told.mock.calls).toEqual([[fault]])
  expect([device.storage.token_s, device.storage.city_name]).toEqual(['T1', '西安'])
  delete device.storage.token_s
  expect(device.storage.token_s).toBeUndefined()
})

it("opens another tenant's context with that tenant's keys", async () => {
  enterContext({ prefix: 'broker', ffp_no: 'F1', store_no: 'S1' })
  tenantStorage.nologin_path = '/pages/my/my'
  enterContext({ prefix: 'saas' })
  expect(tenantStorage.nologin_path).toBeUndefined()
  expect(kept.has('broker_F1_S1.nologin_path')).toBe(true)
})

it.each([
  ['member', undefined, true],
  ['broker', undefined, false],
  ['member', 'A10007', true],
  ['member', 'A10099', false],
])('leads a %s back to a page for members that %s was on: %s', async (who, account, back) => {
  const route = '/subpkgs/my/apply'
  const settings = routeOf(route)!
  stack.push(new OpenPage(1, `${route}?type=2&4f6a`, settings, undefined, { id: 5 }))
  noteWantedPage(['member'], account)
  await signIn(who)
  const wanted = { path: `${route}?type=2`, params: { id: 5 } }
  expect(takeWantedPage()).toEqual(back ? wanted : undefined)
  expect(takeWantedPage()).toBeUndefined()
})

it('takes a tenant without a site for an answer', async () => {
  await post('/sandbox/refuse', { path: '/finance/api/subinfo', code: '0000000' })
  await signIn('broker')
  expect(siteRecord()).toEqual({ name: '' })
})

it('rings for messages, but not in a muted team, though neither is stored yet', async () => {
  const play = vi.fn(() => Promise.resolve())
  vi.stubGlobal('Audio', function () {
    return { play }
  })
  await signIn('broker')
  const [muted, loud] = ['SF1_S1', 'customer-service']
  await Aapi_s.set_team(muted, { undisturb: 1 })
  for (const to of [muted, loud]) {
    receive('msg', { from: 'a10006', to, type: 'text', flow: 'in', body: '在吗' } as ChatMessage)
  }
  await expect.poll(() => [muted, loud].every(message.get_message)).toBe(true)
  await new Promise((resolve) => setTimeout(resolve))
  expect(play).toHaveBeenCalledOnce()
})

it.each([
  ['msg', 'in', 1],
  ['updateSession', 'in', 0],
  ['msg', 'out', 0],
  ['updateSession', 'out', 0],
] as const)('%s of a message that goes %s makes %d unread', async (event, flow, unread) => {
  vi.stubGlobal('Audio', function () {
    return { play: () => Promise.resolve() }
  })
  await signIn('broker')
  const to = 'SF1_S1'
  await message.update_team_detail(to)
  receive(event, { from: 'a10004', to, type: 'text', flow, status: 'sent', body: '在吗' } as ChatMessage)
  expect(message.get_message(to)).toMatchObject({ unread, desc_message: '周敏:在吗' })
})

it('leaves a conversation read when an answer from before comes in', async () => {
  await signIn('broker')
  const to = 'SF1_S1'
  await post('/sandbox/say', { username: 'manager', text: '在吗' })
  await message.update_team_detail(to)
  expect(message.get_message(to)!.unread).toBe(1)
  await post('/sandbox/delay', { path: '*get_team_detail', ms: 100 })
  const late = message.update_team_detail(to)
  await new Promise((resolve) => setTimeout(resolve, 80))
  message.message_read(to)
  await late
  expect(message.get_message(to)!.unread).toBe(0)
})

describe('a shared link', () => {
  const follow = (link = '') => {
    context.subkey_key = link.split('/').at(-2)!
    return followContext()
  }

  it.each(['manager', undefined])(
    'opens its page for %s, and names the sharer from then on',
    async (opener) => {
      await signIn('broker')
      const params = { ...sharerKeys('store_no'), id: 5, share_name: '名'.repeat(2500) }
      const link = await makeShareLink('/pages/match/tax?type=2', params, 'https://host')
      await session.signOut()
      if (opener) await signIn(opener)
      expect(await follow(link)).toEqual({ path: '/pages/match/tax?type=2', params })
      expect(tenantStorage.share).toMatchObject({ share_prefix: 'broker', share_account_no: 'A10001' })
      expect(tenantStorage.share!.share_name).toHaveLength(64)
      expect(storage.login_info_s?.username).toBe(opener)
    },
  )

  it('of a member leaves the sharer who was there before', async () => {
    const links: (string | undefined)[] = []
    for (const name of ['broker', 'member', 'manager']) {
      await signIn(name)
      links.push(await makeShareLink('/pages/match/tax', sharerKeys(), 'https://host'))
    }
    for (const link of links.slice(0, 2)) await follow(link)
    expect(tenantStorage.share).toMatchObject({ share_account_no: 'A10001' })
  })

  it.each([
    '/pages/login/login',
    '/pages/index/index',
    '/components/webview?url=https://example.com/',
    '/nowhere',
  ])('leads nowhere but to the pages that are open to links: not to %s', async (path) => {
    await signIn('broker')
    const link = await makeShareLink(path as SharedAddress, {})
    session.end()
    expect(await follow(link)).toBeUndefined()
    expect(isLogin_s()).toBe(false)
  })

  it.each(['manager', undefined])("never signs %s in to the sender's account", async (opener) => {
    await signIn('broker')
    const link = await makeShareLink('/pages/my/my' as SharedAddress, { login_token: storage.token_s })
    session.end()
    if (opener) await signIn(opener)
    expect(await follow(link)).toEqual({ path: '/pages/my/my', params: {} })
    expect(storage.login_info_s?.username).toBe(opener)
  })

  it.each([
    ['/share?type=home_page&account_no=A1', { type: 'share', category: '-1', account_no: 'A1' }],
    ['/pages/index/index?account_no=A1&category=0', { account_no: 'A1', category: '0' }],
    ['/pages/index/index', undefined],
    ['/pages/home/index?account_no=A1', undefined],
  ])('may be a card of the shop: %s', (address, query) => expect(sharedCard(address)).toEqual(query))
})

it("starts without the former account's conversations", async () => {
  vi.stubGlobal('addEventListener', vi.fn())
  vi.stubGlobal('document', { addEventListener: vi.fn() })
  await signIn('broker')
  followSession()
  await message.update_team_detail('SF1_S1')
  await signIn('broker2')
  expect(message.all()).toEqual([])
  session.end()
})
