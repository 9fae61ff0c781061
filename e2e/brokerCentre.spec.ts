import { expect, test, type Page } from './test'
import { enter } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const cards = (page: Page) => page.getByRole('article')
const kind = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).check()
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const cover = (page: Page) =>
  page.locator('.home-card').evaluate((element) => getComputedStyle(element).backgroundImage)

test('a homepage shows everybody one trade at a time, its own listings or those of the city', async ({
  page,
}) => {
  await page.goto('/subpages/my/index/index?broker=3')
  await expect(page.getByRole('heading', { name: '陈嘉树' })).toBeVisible()
  await expect(cards(page).first()).toContainText(/㎡.*万.*碑林区·南门公馆/s)
  await expect(page.getByText('没有更多了')).toBeAttached()
  expect(await cards(page).count()).toBe(6)

  await tab(page, '更多房源')
  await expect(cards(page).nth(7)).toBeAttached()
  await page.getByRole('button', { name: '加载更多' }).scrollIntoViewIfNeeded()
  await expect(page.getByText(/锦业华庭/).first()).toBeAttached()

  // The slower reply of the two must not get in among the other's rows.
  await page.route(/secondhourse.*online/, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 800))
    await route.continue()
  })
  await kind(page, '租房')
  await kind(page, '二手房')
  await kind(page, '租房')
  await expect(cards(page).first()).toContainText('元/月')
  await page.waitForTimeout(1000)
  await expect(cards(page).filter({ hasText: '万' })).toHaveCount(0)

  const community = (await cards(page).first().getAttribute('aria-label'))!.split(' ')[0]!
  await cards(page).first().getByRole('button').first().click()
  await expect(page).toHaveURL(/rentRoom\/details\?id=\d+&broker_promo_code=PA10003/)
  await expect(page.getByText(community).first()).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByRole('radio', { name: '租房' })).toBeChecked()
  await expect(cards(page).first()).toContainText('元/月')

  await tab(page, '更多房源')
  await kind(page, '新房')
  await expect(page.getByText('暂无新房房源')).toBeVisible()
  await tab(page, '主推房源')
  await expect(page.getByRole('radio', { name: '二手房' })).toBeChecked()
})

test('a broker gives the homepage another look, passes by the finance side and signs out', async ({
  browser,
}) => {
  const page = await enter(browser, 'agent')
  await expect(page.getByRole('heading', { name: '陈嘉树' })).toBeVisible()
  const before = await cover(page)

  const open = (name: string) => page.getByRole('link', { name, exact: true }).click()
  await open('管理中心')
  await page.getByText('切换主页效果').click()
  await page.getByRole('button', { name: /清新绿意/ }).click()
  await page.getByRole('button', { name: '应用模版' }).nth(2).click()
  await expect(page.getByRole('button', { name: /当前使用/ })).toHaveText(/清新绿意/)
  await page.getByRole('button', { name: '返回' }).click()
  await open('个人主页')
  await expect(page.getByText('chen_jiashu')).toHaveCount(0)
  expect(await cover(page)).not.toBe(before)

  await open('金融服务')
  await open('管理中心')
  await page.waitForTimeout(1800)
  await expect(page).toHaveURL(/store\/my\/my/)
  // Home is on the side that the broker works on, and the finance side has a way back to it.
  await page.getByRole('button', { name: '回到首页' }).click()
  await expect(page.getByRole('heading', { name: '陈嘉树' })).toBeVisible()
  await open('金融服务')
  await expect(page).toHaveURL(/pages\/home\/index/)
  await page.reload()
  await page.getByRole('button', { name: /房产中心/ }).click()
  await expect(page.getByRole('heading', { name: '陈嘉树' })).toBeVisible()

  await page.goto('/subpages/my/set/index')
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '退出', exact: true }).click()
  await expect(page).toHaveURL(/login/)
})
