import { expect, type Page } from '@playwright/test'

/** Signs in as one of the demo accounts, the way its user would. */
export async function signIn(page: Page, username: string) {
  await page.goto('/pages/login/login')
  await page.getByText('账号登录', { exact: true }).click()
  await page.getByPlaceholder('请输入登录账号').fill(username)
  await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
  await page.getByRole('button', { name: '登 录' }).click()
  await expect(page).not.toHaveURL(/login/)
}
