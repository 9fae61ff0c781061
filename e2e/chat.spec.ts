import { expect, test, type APIRequestContext, type Page } from './test'
import { enter, fillIn, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const conversations = async (page: Page) => {
  await page.getByRole('navigation', { name: '主导航' }).getByRole('link', { name: '消息' }).click()
  await expect(page.getByRole('listitem').first()).toBeVisible()
}
const row = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
const unread = (page: Page, name: string) => row(page, name).locator('.van-badge')
const open = (page: Page, name: string) => row(page, name).getByRole('button').click()
const messages = (page: Page) => page.getByRole('log')
const back = (page: Page) => page.getByRole('button', { name: '返回' }).click()

async function say(page: Page, text: string) {
  await page.getByRole('textbox', { name: '消息' }).fill(text)
  await page.getByRole('button', { name: '发送' }).click()
}

const sandboxSays = (request: APIRequestContext, data: object) => request.post('/sandbox/say', { data })

test('a message is new to the other side until it has been read there', async ({ browser }) => {
  const [broker, member] = [await enter(browser, 'broker'), await enter(browser, 'member')]
  await conversations(broker)
  await conversations(member)
  await open(member, '安居按揭贷')
  await say(member, '你好')
  await expect(messages(member).getByText('你好')).toHaveCount(1)

  await expect(broker.getByRole('listitem').first()).toContainText('吴思怡:你好')
  await expect(unread(broker, '安居按揭贷')).toHaveText('1')
  await open(broker, '安居按揭贷')
  await expect(messages(broker).getByText('你好')).toHaveCount(1)
  await back(broker)
  await expect(unread(broker, '安居按揭贷')).toHaveCount(0)
  await broker.reload()
  await expect(row(broker, '安居按揭贷')).toContainText('吴思怡:你好')
  await expect(unread(broker, '安居按揭贷')).toHaveCount(0)
  await back(member)
  await expect(unread(member, '安居按揭贷')).toHaveCount(0)
})

test('older messages come in above without moving what is being read', async ({ browser, request }) => {
  await sandboxSays(request, { username: 'broker', text: '消息', times: 31 })
  const manager = await (await browser.newContext()).newPage()
  let pages = 0
  manager.on('websocket', (socket) =>
    socket.on('framesent', ({ payload }) => (pages += Number(String(payload).includes('"history"')))),
  )
  await signIn(manager, 'manager')
  await conversations(manager)
  await open(manager, '高新路店群')
  await expect(messages(manager).getByText('消息 31')).toBeInViewport()

  for (const [top, count] of [
    [17, 2],
    [2, 3],
  ] as const) {
    const first = messages(manager).getByText(`消息 ${top}`, { exact: true })
    await messages(manager).evaluate((list) => (list.scrollTop = 0))
    const before = await first.boundingBox()
    await expect(messages(manager).getByText(`消息 ${top - 1}`, { exact: true })).toBeAttached()
    expect(Math.abs((await first.boundingBox())!.y - before!.y)).toBeLessThan(2)
    expect(pages).toBe(count)
  }
  await messages(manager).evaluate((list) => (list.scrollTop = 0))
  await expect(messages(manager).getByText('消息 1', { exact: true })).toBeInViewport()
  expect(pages).toBe(3)
})

test('pictures arrive in order, and can be taken back for seven days', async ({ browser, request }) => {
  const [broker, manager] = [await enter(browser, 'broker'), await enter(browser, 'manager')]
  for (const page of [broker, manager]) {
    await conversations(page)
    await open(page, '高新路店群')
  }
  const reports: string[] = []
  broker.on('request', (sent) => {
    if (sent.url().includes('sendmsg_team')) reports.push((sent.postDataJSON() as { body: string }).body)
  })
  const picture = await broker.screenshot({ clip: { x: 0, y: 0, width: 90, height: 60 } })
  await broker.getByRole('button', { name: '更多' }).click()
  const choosing = broker.waitForEvent('filechooser')
  await broker.getByRole('button', { name: '图片' }).click()
  await (
    await choosing
  ).setFiles([1, 2, 3].map((n) => ({ name: `${n}.png`, mimeType: 'image/png', buffer: picture })))
  await expect(messages(manager).getByRole('button', { name: '查看图片' })).toHaveCount(3)
  await expect.poll(() => reports).toEqual(['[图片]', '[图片]', '[图片]'])

  await back(manager)
  await expect(row(manager, '高新路店群')).toContainText('林晓峰:[图片]')
  await sandboxSays(request, { username: 'broker', text: '说错了' })
  await expect(row(manager, '高新路店群')).toContainText('林晓峰:说错了')
  await messages(broker).getByText('说错了').click({ button: 'right' })
  await broker.getByRole('button', { name: '撤回' }).click()
  await expect(messages(broker).getByText('说错了')).toHaveCount(0)
  await expect(row(manager, '高新路店群')).toContainText('林晓峰:[图片]')

  await sandboxSays(request, { username: 'broker', text: '上周说的', days: 8 })
  await messages(broker).getByText('上周说的').click({ button: 'right' })
  await broker.getByRole('button', { name: '撤回' }).click()
  await expect(broker.getByText('只能撤回7天内的消息')).toBeVisible()
  await expect(messages(broker).getByText('上周说的')).toBeVisible()
})

test('whoever is added to a team is heard there at once', async ({ browser }) => {
  const [manager, newcomer] = [await enter(browser, 'manager'), await enter(browser, 'broker2')]
  await conversations(manager)
  await open(manager, '陶立新业务对接')
  await manager.getByRole('button', { name: '菜单' }).click()
  await manager.getByRole('button', { name: '添加' }).click()
  for (const name of ['苏雨晴', '许文静']) {
    await manager.getByPlaceholder('请输入关键字').fill(name)
    await manager.getByText('搜索', { exact: true }).click()
    await manager.getByRole('checkbox', { name }).click()
  }
  await manager.getByRole('button', { name: '完成(5)' }).click()
  await expect(manager.getByRole('listitem').filter({ hasText: '苏雨晴' })).toBeVisible()
  await back(manager)
  await expect(messages(manager)).toContainText('苏雨晴加入群聊')

  await conversations(newcomer)
  await open(newcomer, '陶立新业务对接')
  await say(newcomer, '我来跟进')
  await expect(messages(manager).getByText('我来跟进')).toBeVisible()
})

test('an interruption loses nothing and repeats nothing', async ({ browser, request }) => {
  const [broker, manager] = [await enter(browser, 'broker'), await enter(browser, 'manager')]
  await conversations(manager)
  await conversations(broker)
  await open(broker, '高新路店群')
  await say(broker, '断线以前')
  await broker.getByRole('textbox', { name: '消息' }).fill('正在写')
  await request.post('/sandbox/hang_up', { data: { username: 'broker' } })
  await sandboxSays(request, { username: 'manager', text: '错过的', times: 16 })
  await broker.getByRole('button', { name: '发送' }).click()
  await expect(messages(broker).getByText('正在写')).toBeVisible()

  await expect(messages(broker).getByText('错过的 16')).toBeVisible()
  await expect(row(manager, '高新路店群')).toContainText('林晓峰:正在写')
  await expect(unread(manager, '高新路店群')).toHaveText('2')
  await expect(messages(broker).getByText('正在写')).toHaveCount(1)
  await expect(messages(broker).getByText('错过的 16')).toHaveCount(1)
})

test('words outlast a restart without a connection, and what was taken back meanwhile goes', async ({
  browser,
  request,
}) => {
  const [broker, manager] = [await enter(browser, 'broker'), await enter(browser, 'manager')]
  for (const page of [broker, manager]) {
    await conversations(page)
    await open(page, '高新路店群')
  }
  await say(broker, '发错群了')
  await expect(messages(manager).getByText('发错群了')).toBeVisible()
  await manager.context().setOffline(true)
  await request.post('/sandbox/hang_up', { data: { username: 'manager' } })
  await messages(broker).getByText('发错群了').click({ button: 'right' })
  await broker.getByRole('button', { name: '撤回' }).click()
  await say(manager, '隧道里写的')
  const again = manager.getByRole('button', { name: '发送失败，点击重新发送' })
  await expect(again).toBeVisible()

  await manager.context().setOffline(false)
  await expect(messages(manager).getByText('发错群了')).toHaveCount(0)
  await manager.reload()
  await again.click()
  await expect(messages(broker).getByText('隧道里写的')).toBeVisible()
  await expect(again).toHaveCount(0)
  await expect(messages(manager).getByText('隧道里写的')).toHaveCount(1)
})

test('who has to sign in again comes back to the conversation, and to the words that were not sent', async ({
  page,
  request,
}) => {
  const again = page.getByRole('button', { name: '发送失败，点击重新发送' })
  let greeting = 0
  const connected = async () => {
    const text = `连上了吗 ${++greeting}`
    await sandboxSays(request, { username: 'broker2', text })
    await expect(messages(page).getByText(text)).toBeVisible()
  }
  const endSession = async (username: string) => {
    // The next news of the team make the app ask for more.
    await connected()
    await request.post('/sandbox/revoke', { data: { username } })
    await sandboxSays(request, { username: 'broker2', text: '在吗' })
    await expect(page).toHaveURL('/pages/login/login')
  }
  await signIn(page, 'broker')
  await conversations(page)
  await open(page, '高新路店群')
  await connected()
  await page.context().setOffline(true)
  await request.post('/sandbox/hang_up', { data: { username: 'broker' } })
  await say(page, '隧道里写的')
  await expect(again).toBeVisible()
  await page.context().setOffline(false)

  await endSession('broker')
  // Leaving the conversation has told the service something, too late.
  await page.waitForTimeout(1500)
  await fillIn(page, 'broker')
  await expect(page).toHaveURL('/subpkgs/message/chat')
  await expect(messages(page).getByText('隧道里写的')).toBeVisible()

  // They are nobody else's words.
  await endSession('broker')
  await fillIn(page, 'manager')
  await conversations(page)
  await open(page, '高新路店群')
  await expect(messages(page).getByText('在吗').first()).toBeVisible()
  await expect(again).toHaveCount(0)
  await endSession('manager')
  await fillIn(page, 'broker')
  await conversations(page)
  await open(page, '高新路店群')
  await again.click()
  await expect(again).toHaveCount(0)
  await expect(messages(page).getByText('隧道里写的')).toHaveCount(1)
})

test('the news show the column that was chosen last', async ({ page, request }) => {
  await page.goto('/pages/news/news')
  await expect(page.getByText('带押过户')).toBeVisible()
  const delay = (ms: number) =>
    request.post('/sandbox/delay', { data: { path: '/finance/api/get_information', ms } })
  await delay(500)
  await page.getByRole('tab', { name: '政策指南' }).click()
  await delay(0)
  await page.getByRole('tab', { name: '服务案例' }).click()
  await expect(page.getByText('三天放款')).toBeVisible()
  await page.waitForTimeout(700)
  await expect(page.getByText('三天放款')).toBeVisible()
  await expect(page.getByText('征信报告怎么读')).toHaveCount(0)
})
