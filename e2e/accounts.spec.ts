import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test, type Page } from './test'
import { crypt } from '../src/session/crypt'
import { enter, fillIn, openWebPage, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const sessionKeys = (page: Page) =>
  page.evaluate(() =>
    Object.keys(localStorage).filter((key) => /^(token_s|login_info_s|AccountList|.*\.role)$/.test(key)),
  )

test('a code by SMS opens the app once the agreements are accepted', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '登 录' }).click()
  await expect(page.getByText('请阅读并同意协议')).toBeVisible()

  await page.getByPlaceholder('请输入登录手机号').fill('13800000001')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText('发送成功')).toBeVisible()
  await expect(page.getByRole('button', { name: /^5\ds后重发$/ })).toBeDisabled()
  await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
  await page.getByRole('button', { name: '登 录' }).click()
  await expect(page).toHaveURL('/pages/home/index')
})

test('whoever has signed out and comes back to an old address may sign in', async ({ page }) => {
  await page.goto('/pages/home/index')
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible()
})

test('a remembered password is filled in again, and nobody waits for a key store that keeps silent', async ({
  page,
}) => {
  const password = page.getByPlaceholder('请输入登录密码')
  const remember = async () => {
    await page.goto('/pages/login/login')
    await page.getByRole('tab', { name: '账号登录' }).click()
    await page.getByRole('checkbox', { name: '记住密码' }).check()
    await fillIn(page, 'broker')
    await page.goto('/subpkgs/my/setting')
    await page.getByRole('button', { name: '退出登录' }).click()
    await page.getByRole('button', { name: '退出', exact: true }).click()
    await expect(page).toHaveURL(/login/)
    await page.reload()
    await page.getByRole('tab', { name: '账号登录' }).click()
  }
  await remember()
  await expect(password).toHaveValue('Halvora123')

  await page.addInitScript(() => (indexedDB.open = () => ({}) as IDBOpenDBRequest))
  await remember()
  await expect(password).toHaveValue('')
})

test('an account without a module is told whom to call, and leaves nothing behind', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('tab', { name: '账号登录' }).click()
  await page.getByPlaceholder('请输入登录账号').fill('nomodule')
  await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
  await page.getByRole('button', { name: '登 录' }).click()
  await expect(page.getByText('您暂无权限访问,如有疑问请联系客服400-820-6060')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  expect(await sessionKeys(page)).toEqual([])
})

test('a second account is added, given up half-way, and switched to', async ({ page }) => {
  const add = async () => {
    await page.goto('/brock/info/accounts')
    await page.getByRole('button', { name: '添加账号' }).click()
    await expect(page).toHaveURL(/type=switch/)
  }
  await signIn(page, 'broker')
  await add()
  await page.getByRole('button', { name: '返回首页' }).click()
  await expect(page).toHaveURL('/pages/home/index')
  await expect(page.getByRole('link', { name: '管理' })).toBeVisible()

  await add()
  await signIn(page, 'member')
  await expect(page.getByRole('link', { name: '管理' })).toBeHidden()
  await page.goto('/brock/info/accounts')
  await page.getByRole('button', { name: /13800000001/ }).click()
  await expect(page.getByText('切换成功')).toBeVisible()
  await page.reload()
  await expect(page.getByRole('link', { name: '管理' })).toBeVisible()
})

test('a saved account whose session has run out signs in again, without typing its name', async ({
  page,
  request,
}) => {
  await signIn(page, 'manager')
  await page.goto('/brock/info/accounts')
  await page.getByRole('button', { name: '添加账号' }).click()
  await signIn(page, 'broker')
  await request.post('/sandbox/expire', { data: { username: 'manager' } })
  await page.goto('/brock/info/accounts')
  await page.getByRole('button', { name: /周敏/ }).click()
  await page.getByText('账号登录', { exact: true }).click()
  await expect(page.getByPlaceholder('请输入登录账号')).toHaveValue('manager')
  await page.getByRole('button', { name: '返回首页' }).click()
  await expect(page).toHaveURL('/pages/home/index')
})

test('a shared link opens its page for a stranger, whose requests then name the sharer', async ({
  page,
  request,
}) => {
  const context = {
    prefix: 'broker',
    ffp_no: 'F1',
    store_no: 'S1',
    params: JSON.stringify({ share_prefix: 'broker', share_account_no: 'A10001' }),
    path: '/subpkgs/my/userLoginProtocol',
  }
  const token = crypt.encrypt(JSON.stringify(context))
  const reply = await request.post('/finance/api/set_url_token', { data: { token } })
  const { ext } = (await reply.json()) as { ext: { key: string } }

  await page.goto(`/${ext.key}/`)
  await expect(page).toHaveURL(context.path)
  await expect(page.getByRole('heading', { name: '欢迎使用Halvora 高新路店' })).toBeVisible()
  const next = page.waitForRequest((sent) => sent.headers()['x-share']?.includes('A10001') ?? false)
  await page.goto('/pages/home/index')
  await next
})

test('a link for another role keeps the session, and leads on for whoever signs in to that role', async ({
  page,
}) => {
  await signIn(page, 'broker')
  const context = { prefix: 'member', ffp_no: 'F1', store_no: 'S1', path: '/subpkgs/my/apply' }
  const link = `/${crypt.encrypt(JSON.stringify(context))}/`
  await page.goto(link)
  await expect(page.getByText('当前账号不能查看此页面')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page.getByRole('link', { name: '管理' })).toBeVisible()

  await page.goto(link)
  await page.getByRole('button', { name: '换账号登录' }).click()
  await expect(page.getByRole('button', { name: '返回首页' })).toBeVisible()
  await fillIn(page, 'member')
  await expect(page).toHaveURL(context.path)
  // Members have no homepage for houses.
  await page.goto('/subpages/my/index/index')
  await expect(page.getByText('当前账号不能查看此页面')).toBeVisible()
  await page.goto('/brock/info/accounts')
  await expect(page.getByRole('button', { name: /13800000007.*当前使用/ })).toBeVisible()
  await expect(page.getByRole('button', { name: /13800000001/ })).toBeVisible()
})

test('a link that the network cut short is followed on the next attempt', async ({ page }) => {
  const context = { prefix: 'broker', ffp_no: 'F1', store_no: 'S1', path: '/subpkgs/my/userLoginProtocol' }
  await page.route('**/finance/api/subinfo', (route) => route.abort())
  await page.goto(`/${crypt.encrypt(JSON.stringify(context))}/`)
  await expect(page.getByText('加载失败，请稍后重试')).toBeVisible()
  await page.unroute('**/finance/api/subinfo')
  await page.reload()
  await expect(page).toHaveURL(context.path)
})

test('a page that the app hosts for its user has a session of its own', async ({ browser, page }) => {
  await signIn(page, 'broker')
  const savedTokens = () =>
    page.evaluate(() => localStorage.getItem('AccountList')!.match(/"token_s":"\w+"/g)!)
  const before = await savedTokens()
  const login_token = await page.evaluate(() => JSON.parse(localStorage.getItem('token_s')!) as string)
  const context = { prefix: 'saas', params: { login_token }, path: '/pages/my/my' }
  const hosted = `/${crypt.encrypt(JSON.stringify(context))}/`
  await openWebPage(page, new URL(hosted, page.url()).href, true)
  const frame = page.frameLocator('iframe')
  await expect(frame.getByText('林晓峰')).toBeVisible()

  // An outside page leads to ours: neither into its owner's account nor into what the hosted page has left behind.
  const stranger = await enter(browser, 'manager')
  const token = await stranger.evaluate(() => JSON.parse(localStorage.getItem('token_s')!) as string)
  const trap = `/${crypt.encrypt(JSON.stringify({ ...context, params: { login_token: token } }))}/`
  const app = new URL(page.url()).origin
  // Browsers let nothing but a local page lead to a local address.
  const outside = createServer(({ url }, reply) => reply.writeHead(302, { location: app + url }).end())
  await new Promise<void>((resolve) => outside.listen(0, '127.0.0.1', resolve))
  for (const path of [trap, context.path]) {
    await openWebPage(page, `http://127.0.0.1:${(outside.address() as AddressInfo).port}${path}`)
    await expect(frame.getByRole('button', { name: '登 录' })).toBeVisible()
  }
  outside.close()

  await openWebPage(page, new URL(hosted, page.url()).href, true)
  await expect(frame.getByText('林晓峰')).toBeVisible()
  await frame.getByText('设置', { exact: true }).click()
  await frame.getByRole('button', { name: '退出登录' }).click()
  await frame.getByRole('button', { name: '退出', exact: true }).click()
  await expect(frame.getByRole('button', { name: '登 录' })).toBeVisible()
  expect(await savedTokens()).toEqual(before)
  await page.goto('/brock/info/accounts')
  await page.getByRole('button', { name: /当前使用/ }).click()
  await expect(page.getByText('切换成功')).toBeVisible()
})
