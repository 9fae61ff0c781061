import { expect, test, type Browser, type Page } from '@playwright/test'

async function signIn(browser: Browser, username: string): Promise<Page> {
  const page = await (await browser.newContext()).newPage()
  await page.goto('/pages/login/login')
  await page.getByText('账号登录').click()
  await page.getByPlaceholder('请输入登录账号').fill(username)
  await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).click()
  const connected = page.waitForEvent('websocket', (socket) => socket.url().includes('/sandbox/messaging'))
  await page.getByRole('button', { name: '登 录' }).click()
  await (await connected).waitForEvent('framereceived')
  return page
}

const messages = (page: Page) =>
  page.getByRole('navigation', { name: '主导航' }).getByRole('link', { name: '消息' })

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a message raises the badge of the others in the team, not of its sender', async ({
  browser,
  request,
}) => {
  const [broker, manager] = [await signIn(browser, 'broker'), await signIn(browser, 'manager')]
  await expect(messages(manager)).toHaveText('消息')
  await request.post('/sandbox/say', { data: { username: 'broker', text: '客户下午到店' } })
  await expect(messages(manager)).toHaveText(/^1\s*消息$/, { timeout: 1000 })
  await expect(messages(broker)).toHaveText('消息')
})

test('a notification opens its page, and no address outside the app', async ({ browser, request }) => {
  const manager = await signIn(browser, 'manager')
  const push = (title: string, path: string) =>
    request.post('/sandbox/push', { data: { username: 'manager', title, content: '请查看', path } })
  await push('外部地址', 'https://example.com/')
  await manager.getByText('外部地址').click()
  await push('业务待分配', '/pages/admin/admin')
  await manager.getByText('业务待分配').click()
  await expect(manager).toHaveURL(/\/pages\/admin\/admin$/)
})
