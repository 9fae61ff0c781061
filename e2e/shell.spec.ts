import { expect, test } from '@playwright/test'
import { signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const accounts = (page: import('@playwright/test').Page) =>
  page.evaluate(() =>
    (JSON.parse(localStorage.getItem('AccountList') ?? '[]') as { login_info_s: { username: string } }[]).map(
      (entry) => entry.login_info_s.username,
    ),
  )

test('a reload keeps the page and the session', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveURL('/pages/my/my')
  await page.reload()
  await expect(page.getByText('13800000001')).toBeVisible()
  await page.goto('/')
  await expect(page).toHaveURL('/pages/home/index')
})

test('pages keep their scroll position and their input, however deep', async ({ page, request }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/my/my')
  const body = page.locator('main')
  const depth = 20
  for (let level = 1; level <= depth; level++) {
    // Pushed notifications open pages of every kind, also the same one again.
    const path = level % 2 ? '/pages/customer/customer' : '/subpkgs/customer/customer_add'
    await expect(async () => {
      const reply = await request.post('/sandbox/push', {
        data: { username: 'broker', title: `第${level}层`, content: '打开', path, query: { level } },
      })
      expect((await reply.json()).data.reached).toBeGreaterThan(0)
    }).toPass()
    await page.getByText(`第${level}层`).click()
    await expect(page).toHaveURL(path)
    if (level % 2) {
      await expect(page.getByRole('article').nth(5)).toBeVisible()
      await body.evaluate((element, top) => element.scrollTo(0, top), level * 10)
    } else {
      await page.getByRole('textbox').first().fill(`姓名${level}`)
    }
  }
  for (let level = depth; level >= 1; level--) {
    if (level % 2) {
      await expect.poll(() => body.evaluate((element) => element.scrollTop)).toBe(level * 10)
    } else {
      await expect(page.getByRole('textbox').first()).toHaveValue(`姓名${level}`)
    }
    await page.goBack()
    // What was typed there isn't saved.
    if (level % 2 === 0) await page.getByRole('button', { name: '离开' }).click()
  }
  await expect(page).toHaveURL('/pages/my/my')
})

test('a revoked token ends the session once, and only that account is forgotten', async ({
  page,
  request,
}) => {
  await signIn(page, 'manager')
  await page.evaluate(() => localStorage.removeItem('token_s'))
  await signIn(page, 'broker')
  expect(await accounts(page)).toEqual(['broker', 'manager'])

  await request.post('/sandbox/revoke', { data: { username: 'broker' } })
  // The home asks for several things at once, and each answer says that the session is over.
  await page.getByRole('link', { name: '首页' }).click()
  await expect(page).toHaveURL('/pages/login/login')
  await expect(page.getByRole('button', { name: '登 录' })).toHaveCount(1)
  expect(await accounts(page)).toEqual(['manager'])
})

test('without a network the user is told, and can go on when it is back', async ({ page, context }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '管理' }).click()
  await expect(page.getByRole('article').first()).toBeVisible()
  await context.setOffline(true)
  await page.getByRole('link', { name: '营销' }).click()
  await expect(page.getByText('网络出错').first()).toBeVisible()
  await context.setOffline(false)
  await page.getByRole('link', { name: '首页' }).click()
  await expect(page.getByText('常用工具')).toBeVisible()
})

test('going back leaves a framed page, whichever links were followed in it', async ({ page }) => {
  await page.goto('/')
  for (let visit = 0; visit < 2; visit++) {
    await page.getByRole('link', { name: '《用户服务协议》' }).click()
    const frame = page.frameLocator('iframe')
    for (const link of ['first', 'second']) {
      await frame.locator('body').evaluate((body, name) => {
        const anchor = body.ownerDocument.createElement('a')
        anchor.href = `?${name}`
        body.append(anchor)
        anchor.click()
      }, link)
      await expect.poll(() => page.frames().at(-1)!.url()).toContain(link)
    }
    await page.getByRole('button', { name: '返回' }).click()
    await expect(page.getByRole('button', { name: '登 录' })).toBeVisible()
  }
})

test('the back key closes what lies over a page before it leaves the page', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '管理' }).click()
  await page.getByText('客户管理', { exact: true }).click()
  await page.getByRole('button', { name: '去办理' }).first().click()
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('textbox').fill('下周面谈')
  await page.goBack()
  await expect(dialog).toHaveCount(0)
  await expect(page).toHaveURL('/pages/customer/customer')
  await page.goBack()
  await expect(page).toHaveURL('/pages/admin/admin')
})
