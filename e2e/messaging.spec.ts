/*
 * Checks that chat messages and notifications reach a signed-in page. Messages are said through
 * the sandbox and read back from the badge, which is part of the text of the 消息 link. connect()
 * returns a page whose socket has already received something, so a message sent afterwards finds
 * it listening.
 */
import { expect, test, type Browser, type Page } from './test'
import { tapNotification } from './gestures'
import { signIn } from './signIn'

/** With the line on which messages arrive. */
async function connect(browser: Browser, username: string) {
  const page = await (await browser.newContext()).newPage()
  // Set up before the sign-in, since the socket may open during it. An open socket is not enough:
  // the first frame from the server is awaited too.
  const connected = page
    .waitForEvent('websocket', (socket) => socket.url().includes('/sandbox/messaging'))
    .then((socket) => socket.waitForEvent('framereceived'))
  await signIn(page, username)
  await connected
  return page
}

const messages = (page: Page) =>
  page.getByRole('navigation', { name: '主导航' }).getByRole('link', { name: '消息' })

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a message raises the badge of the others in the team, not of its sender', async ({
  browser,
  request,
}) => {
  const [broker, manager] = [await connect(browser, 'broker'), await connect(browser, 'manager')]
  await expect(messages(manager)).toHaveText('消息')
  await request.post('/sandbox/say', { data: { username: 'broker', text: '客户下午到店' } })
  await expect(messages(manager)).toHaveText(/^1\s*消息$/)
  // Comes after the manager's badge has risen, when the message has demonstrably been delivered.
  await expect(messages(broker)).toHaveText('消息')
})

test('a notification opens its page, and no address outside the app', async ({ browser }) => {
  const manager = await connect(browser, 'manager')
  const username = 'manager'
  await tapNotification(manager, { username, title: '外部地址', path: 'https://example.com/' })
  await tapNotification(manager, { username, title: '业务待分配', path: '/pages/admin/admin' })
  await expect(manager).toHaveURL(/\/pages\/admin\/admin$/)
})

test('messages still arrive when the first tries at them fail', async ({ browser, request }) => {
  const manager = await (await browser.newContext()).newPage()
  await manager.route('**/get_yx_token', (route) => route.abort(), { times: 1 })
  let tries = 0
  const connected = new Promise<void>((resolve) => {
    void manager.routeWebSocket(/sandbox\/messaging/, (socket) => {
      // The first socket is closed at once, and the second is joined to the real server. Only that
      // one resolves connected.
      if (++tries === 1) return void socket.close({ code: 1012 })
      socket.connectToServer()
      resolve()
    })
  })
  await signIn(manager, 'manager')
  await connected
  // Each attempt says one more message, so the badge may show 1 or 3, and any number will do.
  await expect(async () => {
    await request.post('/sandbox/say', { data: { username: 'broker', text: '客户下午到店' } })
    await expect(messages(manager)).toHaveText(/^\d+\s*消息$/, { timeout: 1000 })
  }).toPass()
})
