/*
 * Checks in a real browser what the home shows to different accounts: tabs, category pages,
 * figures and products. Before each test the sandbox is asked to reset, so no test builds on
 * another's data. Some tests sign in and look at the home directly, while others go through an
 * encrypted link whose context names the page to open, once signed in and once as a visitor.
 */
import { expect, test, type Page } from './test'
import { crypt } from '../src/session/crypt'
import { signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

/** The way the broker centre opens the home, as a link. */
const appletLink = () => {
  const context = {
    prefix: 'broker',
    ffp_no: 'F1',
    store_no: 'S1',
    type: 'applet',
    path: '/pages/home/index',
  }
  // The encrypted context is the whole path, so `page.goto` resolves it against the base address
  // like any other route.
  return `/${crypt.encrypt(JSON.stringify(context))}/`
}

const products = (page: Page) => page.getByRole('article')

for (const [username, tabs] of [
  ['broker', ['首页', '营销', '消息', '管理', '我的']],
  ['platform', ['首页', '产品', '消息', '管理', '我的']],
  ['member', ['首页', '消息', '我的']],
] as const) {
  test(`the main tabs of ${username}`, async ({ page }) => {
    await signIn(page, username)
    const bar = page.getByRole('navigation', { name: '主导航' })
    await expect(bar.getByRole('link')).toHaveCount(tabs.length)
    // Given an array, `toContainText` accepts links beyond those listed, so the count above is
    // what rules out an extra tab.
    await expect(bar.getByRole('link')).toContainText([...tabs])
    // Posters are for those who share them.
    await expect(page.getByText('热门产品')).toBeVisible()
    await expect(page.getByText('精选素材')).toHaveCount(username === 'broker' ? 1 : 0)
  })
}

test('twelve categories take three pages, and one opens its products', async ({ page }) => {
  await signIn(page, 'broker')
  const grid = page.locator('.icon-pages')
  const pages = grid.locator('.van-swipe-item')
  await expect(pages).toHaveCount(3)
  // Twelve buttons at five to a page give 5, 5 and 2; `entries()` supplies the page index 0, 1, 2.
  for (const [place, size] of [5, 5, 2].entries()) {
    await expect(pages.nth(place).locator('button')).toHaveCount(size)
  }
  await grid.getByRole('button', { name: '房屋按揭' }).click()
  await expect(page).toHaveURL('/pages/product/product')
  await expect(products(page)).toContainText(['安居按揭贷', '新居首付优选贷'])
  await expect(products(page)).toHaveCount(2)
})

test('a site of its own shows its figures', async ({ page }) => {
  await signIn(page, 'independent')
  await expect(page.getByText('审批金额')).toBeVisible()
  // The figure must not start with zero: "12项" matches, "0项" doesn't.
  await expect(page.getByText(/^[1-9]\d*项$/).first()).toBeVisible()
  await expect(page.getByText('热门产品')).toBeVisible()
  await expect(page.getByText('常用工具')).toHaveCount(0)
})

test('opened from the broker centre, the home offers loans by kind', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto(appletLink())
  await expect(page.getByText('常用应用')).toBeVisible()
  await page.getByRole('button', { name: '发圈素材' }).click()
  await expect(page.getByText('正在开发中.....')).toBeVisible()

  await page.getByRole('button', { name: '房屋按揭' }).click()
  await expect(page).toHaveURL('/pages/product/product')
  await expect(products(page)).toContainText(['安居按揭贷', '新居首付优选贷'])
  await expect(products(page)).toHaveCount(2)
})

test('from the broker centre a visitor must sign in, and nothing is asked for before', async ({ page }) => {
  // Listening starts before the page is opened, otherwise the first requests would be missed.
  const asked: string[] = []
  page.on('request', (request) => asked.push(new URL(request.url()).pathname))
  await page.goto(appletLink())
  await expect(page).toHaveURL('/pages/login/login')
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible()
  // Checked only once the sign-in form stands, when the home has had its chance to ask.
  expect(asked.filter((path) => /get_index_|get_roll|source\/list/.test(path))).toEqual([])
})
