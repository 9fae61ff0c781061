/*
 * Walks through sign-in and the identity form and leaves screenshots in /tmp for somebody to look
 * at. It compares nothing itself and fails only if a step or a wait does. The sandbox is reset
 * first, because the walk ends with the member verified.
 */
import { test } from '@playwright/test'
import { signIn } from './signIn'
test('look', async ({ page, request }) => {
  await request.post('/sandbox/reset')
  const s = (n: string) => page.screenshot({ path: `/tmp/au_${n}.png` })
  await signIn(page, 'independent'); await page.waitForTimeout(1500); await s('i1')
  // What the first account stored in the browser would otherwise still be there when the member
  // signs in.
  await page.evaluate(() => localStorage.clear())
  await signIn(page, 'member'); await page.goto('/subpkgs/my/authentic'); await page.getByLabel('真实姓名').waitFor(); await page.waitForTimeout(600); await s('p1')
  await page.getByRole('button', { name: '修改电话' }).click(); await page.getByRole('button', { name: '发送验证码' }).click(); await page.waitForTimeout(400); await s('p2')
  await page.getByRole('radio', { name: '企业' }).click(); await page.waitForTimeout(2500); await s('p3')
  await page.getByRole('button', { name: /所属地区/ }).click(); await page.waitForTimeout(1500); await s('p4')
  await page.getByRole('button', { name: '确认' }).click(); await page.waitForTimeout(600); await page.getByRole('radio', { name: '个人' }).click()
  await page.getByLabel('真实姓名').fill('吴思怡'); await page.getByLabel('身份证号').fill('11010519491231002X'); await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('checkbox').click(); await page.getByRole('button', { name: '提交' }).click(); await page.waitForTimeout(800); await s('p5')
  // The form may be opened again only after its submission has led to the home page.
  await page.waitForURL('**/home/index'); await page.goto('/subpkgs/my/authentic'); await page.getByText('已认证').waitFor(); await page.waitForTimeout(500); await s('p6')
})
