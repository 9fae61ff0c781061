import { expect, test, type Page } from './test'
import { press } from './gestures'
import { enter } from './signIn'

const cards = (page: Page) => page.getByRole('article')
const card = (page: Page, name: string) => cards(page).filter({ has: page.getByRole('heading', { name }) })
const stage = (page: Page, name: string) => page.getByRole('tab', { name: new RegExp(name) })
const scrollDown = (page: Page) =>
  page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a broker hands a case over, the manager distributes it, both see it move', async ({ browser }) => {
  const [broker, manager] = await Promise.all([enter(browser, 'broker'), enter(browser, 'manager')])
  await broker.goto('/pages/customer/customer')
  await card(broker, '田雨桐').getByRole('button', { name: '去办理' }).click()
  await expect(broker.getByText('请先完善手机号')).toBeVisible()

  await card(broker, '贾明辉').getByRole('button', { name: '去办理' }).click()
  await press(broker, '确定')
  await expect(broker.getByText('请填写办理备注')).toBeVisible()
  await broker.getByRole('textbox', { name: '备注' }).fill('资料齐全')
  await press(broker, '确定')
  await expect(card(broker, '贾明辉')).toContainText('已移交')
  await expect(card(broker, '贾明辉').getByRole('button', { name: '去办理' })).toHaveCount(0)

  await manager.goto('/pages/admin/admin')
  await stage(manager, '待分配').click()
  await expect(card(manager, '贾明辉')).toContainText('资料齐全')
  await card(manager, '贾明辉').getByRole('button', { name: '分配' }).click()
  const dialog = manager.getByRole('dialog', { name: '分配业务' })
  await dialog.getByRole('textbox', { name: '备注' }).fill('本周内联系')
  await press(manager, '确定')
  await expect(manager.getByText('请选择权证经理')).toBeVisible()

  const resident = dialog.getByRole('button', { name: /^驻行专员/ })
  for (const role of ['权证经理', '驻行专员']) {
    const field = dialog.getByRole('button', { name: new RegExp(`^${role}`) })
    await field.click()
    await manager.getByRole('dialog', { name: role, exact: true }).getByRole('button').nth(1).click()
    await expect(field).not.toContainText('请选择')
  }
  // Another product may be another bank's; only the people of the bank are asked for again.
  await dialog.getByRole('button', { name: /^产品/ }).click()
  await press(manager, '确认')
  await expect(resident).toContainText('请选择')
  await expect(dialog.getByRole('button', { name: /^权证经理/ })).not.toContainText('请选择')
  await press(manager, '确定')
  await expect(dialog).toHaveCount(0)
  await expect(card(manager, '贾明辉')).toHaveCount(0)

  // Somebody else handles it now: the manager looks at everybody's cases.
  await stage(manager, '待办理').click()
  await expect(card(manager, '贾明辉')).toHaveCount(0)
  await manager.getByText('筛选').click()
  await press(manager, '全部')
  await press(manager, '确定')
  await card(manager, '贾明辉').getByRole('button', { name: '对接人' }).click()
  const contacts = manager.getByRole('dialog', { name: '对接人' })
  await expect(contacts.getByRole('link', { name: /业务员.*林晓峰/ })).toBeVisible()
  await expect(contacts.getByRole('link', { name: /权证经理/ })).toBeVisible()

  await broker.goto('/pages/customer/customer_work')
  await expect(cards(broker).first()).toBeVisible()
  await expect(card(broker, '贾明辉')).toHaveCount(0)
  await stage(broker, '待办理').click()
  await expect(card(broker, '贾明辉')).toBeInViewport()
})

test('23 cases come as 10, 10 and 3, also when the filter changes midway', async ({ browser, request }) => {
  const broker = await enter(browser, 'broker')
  const asked: (string | null)[] = []
  broker.on('request', (sent) => {
    if (sent.url().includes('/my_customer_list?')) asked.push(new URL(sent.url()).searchParams.get('page'))
  })
  await request.post('/sandbox/delay', { data: { path: '/finance/api/my_customer_list', ms: 500 } })
  await broker.goto('/pages/customer/customer')
  await expect(cards(broker).first()).toBeVisible()

  const secondPage = broker.waitForResponse(/my_customer_list.*page=2/)
  await scrollDown(broker)
  await broker.getByPlaceholder('请输入关键字').fill('段永康')
  await press(broker, '搜索')
  await secondPage
  await expect(cards(broker)).toHaveCount(1)
  await expect(card(broker, '段永康')).toBeVisible()

  asked.length = 0
  await press(broker, '清空')
  // Only the rows near the screen are in the document, so they are gathered on the way down.
  const numbers = new Set<string>()
  await expect
    .poll(
      async () => {
        for (const number of await broker.getByText(/^\d{6}$/).allTextContents()) numbers.add(number)
        await broker.locator('main').evaluate((main) => main.scrollBy(0, 1200))
        return numbers.size
      },
      { intervals: [200] },
    )
    .toBe(23)
  await expect(broker.getByText('没有更多了')).toBeVisible()
  expect(asked.slice(0, 3)).toEqual(['1', '2', '3'])
})

test('the management tab asks for what it shows, once, and again when the user comes back', async ({
  browser,
}) => {
  const broker = await enter(browser, 'broker')
  const asked: string[] = []
  broker.on('request', (sent) => {
    const path = /\/finance\/api\/(work_list\w*|undistributed|getunread|broker|local_\w+)\?/.exec(
      sent.url() + '?',
    )
    if (path) asked.push(path[1]!)
  })
  await broker.goto('/pages/admin/admin')
  await expect(cards(broker).first()).toBeVisible()
  await broker.waitForLoadState('networkidle')
  expect(asked.toSorted()).toEqual(['getunread', 'work_list'])
  await broker.getByRole('button', { name: /公海线索/ }).click()
  await expect(card(broker, '牛志远')).toBeVisible()
  await broker.goBack()
  await expect.poll(() => asked.filter((path) => path === 'work_list').length).toBe(2)
})

test('coming back finds the list in its place', async ({ browser }) => {
  const broker = await enter(browser, 'broker')
  await broker.goto('/pages/customer/customer')
  await expect(cards(broker).first()).toBeVisible()
  await expect(async () => {
    await scrollDown(broker)
    await expect(card(broker, '白文涛')).toBeVisible({ timeout: 500 })
  }).toPass()
  const place = () => broker.locator('main').evaluate((main) => main.scrollTop)
  await card(broker, '白文涛').getByRole('button', { name: '查看详情' }).click()
  await expect(broker).toHaveURL(/details/)
  await broker.goBack()
  await expect(card(broker, '白文涛')).toBeInViewport()
  const before = await place()
  expect(before).toBeGreaterThan(1500)
  await broker.waitForLoadState('networkidle')
  expect(await place()).toBe(before)
})

test('the back key closes a filter panel, and a filter that is on shows', async ({ browser }) => {
  const agent = await enter(browser, 'agent')
  await agent.goto('/subpages/hourse/second/index/second_house')
  await agent.getByText('我的房源').click()
  await expect(cards(agent).first()).toBeVisible()
  const cell = agent.getByRole('button', { name: '筛选' })
  await cell.click()
  await agent.getByRole('textbox', { name: '业主' }).fill('查无此人')
  await agent.goBack()
  await expect(agent.getByRole('dialog', { name: '筛选' })).toHaveCount(0)
  await expect(cards(agent).first()).toBeVisible()
  await cell.click()
  await press(agent, '确定')
  await expect(agent.getByText('已按条件筛选')).toBeVisible()
})

test('quick ranges find the cases of their days', async ({ browser }) => {
  const broker = await enter(browser, 'broker')
  await broker.clock.setFixedTime(new Date('2024-03-13T10:00:00'))
  await broker.goto('/pages/customer/customer')
  for (const [range, days, count] of [
    ['上周', 'start_time=2024-3-4&end_time=2024-3-10', 2],
    ['上月', 'start_time=2024-02-01&end_time=2024-02-29', 1],
  ] as const) {
    await broker.getByText('筛选').click()
    await press(broker, range)
    const asked = broker.waitForRequest((sent) => sent.url().includes(days))
    await press(broker, '确定')
    await asked
    await expect(cards(broker)).toHaveCount(count)
  }
})

test('a lead goes to one of two who claim it at once, and the other reads why', async ({ browser }) => {
  const both = await Promise.all([enter(browser, 'broker'), enter(browser, 'broker2')])
  for (const page of both) {
    await page.goto('/subpkgs/customer/customer_clue')
    await page.getByPlaceholder('请输入姓名/手机号').fill('不便见面')
    await page.keyboard.press('Enter')
    await expect(cards(page)).toHaveCount(1)
    await cards(page).getByRole('button', { name: '认领' }).click()
  }
  await Promise.all(
    both.map((page) =>
      page.getByRole('dialog', { name: '认领客户' }).getByRole('button', { name: '认领' }).click(),
    ),
  )
  const claimed = (page: Page) => page.getByText('前往我的客户进行管理')
  const refused = (page: Page) => page.getByText(/已被/)
  await Promise.all(both.map((page) => expect(claimed(page).or(refused(page))).toBeVisible()))
  const winners = await Promise.all(both.map((page) => claimed(page).isVisible()))
  expect(winners.filter(Boolean)).toHaveLength(1)

  // Also where it was refused, the lead is gone.
  for (const page of both) await expect(card(page, '牛志远')).toHaveCount(0)
  const winner = both[winners.indexOf(true)]!
  await press(winner, '去管理')
  await winner.getByPlaceholder('请输入关键字').fill('牛志远')
  await press(winner, '搜索')
  await expect(card(winner, '牛志远')).toBeVisible()
})

test('the button that adds a customer leaves only while the list is read on', async ({ browser }) => {
  const page = await enter(browser, 'broker')
  await page.goto('/pages/customer/customer')
  await expect(cards(page).first()).toBeVisible()
  const button = page.locator('.floating-buttons')
  const read = async (distance: number) => {
    await page.mouse.move(180, 400)
    await page.mouse.wheel(0, distance)
  }
  await read(300)
  await expect(button).toHaveCSS('opacity', '0')
  await read(-100)
  await expect(button).toHaveCSS('opacity', '1')
  // The page's own jumps send nothing away.
  await page.waitForTimeout(400)
  await page.locator('main').evaluate((main) => main.scrollBy(0, 200))
  await page.waitForTimeout(400)
  await expect(button).toHaveCSS('opacity', '1')

  await expect(async () => {
    await read(5000)
    await expect(page.getByText('没有更多了')).toBeInViewport({ timeout: 500 })
  }).toPass()
  await expect(button).toHaveCSS('opacity', '1')
  const last = (await cards(page).last().boundingBox())!
  expect((await button.boundingBox())!.y).toBeGreaterThan(last.y + last.height)
})
