import { expect, type Browser, type Page } from '@playwright/test'

/** Signs in as one of the demo accounts, the way its user would. */
export async function signIn(page: Page, username: string, password?: string) {
  await page.goto('/pages/login/login')
  await fillIn(page, username, password)
}

export async function fillIn(page: Page, username: string, password = 'Halvora123') {
  await page.getByText('账号登录', { exact: true }).click()
  await page.getByPlaceholder('请输入登录账号').fill(username)
  await page.getByPlaceholder('请输入登录密码').fill(password)
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
  await page.getByRole('button', { name: '登 录' }).click()
  await expect(page).not.toHaveURL(/login/)
}

/** A browser of their own for each user, so that what one does shows up at the other's. */
export async function enter(browser: Browser, username: string) {
  const page = await (await browser.newContext()).newPage()
  await signIn(page, username)
  return page
}

/** Shows a web page in the app, as after a reload: an address alone opens none. One of our own is hosted. */
export async function openWebPage(page: Page, url: string, isHosted?: true) {
  await page.evaluate(
    (given) =>
      history.replaceState({ given }, '', `/components/webview?url=${encodeURIComponent(given.url)}`),
    { url, isHosted },
  )
  await page.reload({ waitUntil: 'commit' })
}
