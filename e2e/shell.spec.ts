import { expect, test, type Page } from './test'
import { tapNotification } from './gestures'
import { fillIn, openWebPage, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const accounts = (page: Page) =>
  page.evaluate(() =>
    (JSON.parse(localStorage.getItem('AccountList') ?? '[]') as { login_info_s: { username: string } }[]).map(
      (entry) => entry.login_info_s.username,
    ),
  )

/** Opens a page the way a tapped notification does. */
async function openPushed(page: Page, path: string, query: object = {}) {
  await tapNotification(page, { username: 'broker', title: `通知${Math.random()}`, path, query })
  await expect(page).toHaveURL(path)
}

test('a reload keeps the page and the session', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveURL('/pages/my/my')
  await page.reload()
  await expect(page.getByText('13800000001')).toBeVisible()
  await page.goto('/')
  await expect(page).toHaveURL('/pages/home/index')
})

test('pages keep their scroll position and their input, however deep', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/my/my')
  const body = page.locator('main')
  const depth = 20
  for (let level = 1; level <= depth; level++) {
    // Pushed notifications open pages of every kind, also the same one again.
    const path = level % 2 ? '/pages/customer/customer' : '/subpkgs/customer/customer_add'
    await openPushed(page, path, { level })
    if (level % 2) {
      await expect(page.getByRole('article').nth(5)).toBeVisible()
      await body.evaluate((element, top) => {
        element.scrollTo(0, top)
        // The browser reports it with the next frame.
        return new Promise(requestAnimationFrame)
      }, level * 10)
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

test('who signs in again goes on where the session ran out; somebody else starts at home', async ({
  page,
  request,
}) => {
  await signIn(page, 'broker')
  for (const [username, address] of [
    ['broker', /work\/details/],
    ['manager', /home\/index/],
  ] as const) {
    await page.goto('/pages/customer/customer')
    await page.getByRole('article').first().getByRole('button', { name: '查看详情' }).click()
    await expect(page.getByRole('tab', { name: '业务进度' })).toBeVisible()
    await request.post('/sandbox/expire', { data: { username: 'broker' } })
    await page.getByRole('button', { name: '去办理' }).click()
    await expect(page).toHaveURL('/pages/login/login')
    await fillIn(page, username)
    await expect(page).toHaveURL(address)
  }
})

test('a session that ran out while the app was closed says so, and leads nobody else to its page', async ({
  page,
}) => {
  for (const [username, address] of [
    ['broker', '/pages/customer/customer'],
    ['manager', '/pages/home/index'],
  ] as const) {
    await signIn(page, 'broker')
    await page.goto('/pages/customer/customer')
    await page.evaluate(() => localStorage.setItem('token_expired_time_s', '1000'))
    await page.reload()
    await expect(page.getByText('登录已失效，请重新登录')).toBeVisible()
    // Nor does another reload make a visitor's page of it.
    await page.goto('/pages/customer/customer')
    await expect(page).toHaveURL('/pages/login/login')
    await fillIn(page, username)
    await expect(page).toHaveURL(address)
    await page.evaluate(() => localStorage.clear())
  }
})

test('nobody goes forward to the pages of an account that was here before', async ({ page, request }) => {
  await signIn(page, 'broker')
  await openPushed(page, '/pages/customer/customer')
  await openPushed(page, '/subpkgs/my/setting')
  await page.goBack()
  await request.post('/sandbox/revoke', { data: { username: 'broker' } })
  await page.reload()
  await fillIn(page, 'manager')
  await expect(page).toHaveURL('/pages/home/index')
  await page.evaluate(() => history.forward())
  await page.waitForTimeout(1000)
  await expect(page).toHaveURL('/pages/home/index')
})

test('coming forward into the app again finds the page that was left', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page).toHaveURL('/pages/my/my')
  await page.goBack()
  await expect(page).toHaveURL('about:blank')
  await page.goForward()
  await expect(page).toHaveURL('/pages/my/my')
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

test('on a main tab too, going back closes what lies over the page', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '管理' }).click()
  await page.getByText('筛选', { exact: true }).click()
  await expect(page.getByRole('button', { name: '重置' })).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: '重置' })).toBeHidden()
  await expect(page).toHaveURL('/pages/admin/admin')
  await expect(page.getByRole('article').first()).toBeVisible()
})

test('more pages than the browser remembers lead back one by one, or home at once', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  const paths = ['/subpkgs/aboutUs/aboutUs', '/subpkgs/my/setting']
  for (let level = 0; level < 52; level++) await openPushed(page, paths[level % 2]!)
  for (const [step, back] of [
    () => page.goBack(),
    () => page.getByRole('button', { name: '返回' }).click(),
    () => page.goBack(),
  ].entries()) {
    await back()
    await expect(page).toHaveURL(paths[step % 2]!)
  }
  await openPushed(page, '/pages/home/index', { route_type: 'reLaunch' })
  await expect(page.getByText('常用工具')).toBeVisible()
})

test('the second of two taps hits nothing that has come up meanwhile', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByText('设置', { exact: true }).click()
  await page.getByText('切换账号').click()
  await expect(page).toHaveURL('/brock/info/accounts')
  const { x, y } = (await page.getByRole('button', { name: '返回' }).boundingBox())!
  for (const pause of [0, 60]) {
    await page.waitForTimeout(400)
    // On a busy machine, waiting for the first one's end would make the pause longer.
    const first = page.touchscreen.tap(x + 10, y + 10)
    await page.waitForTimeout(pause)
    await Promise.all([first, page.touchscreen.tap(x + 10, y + 10)])
    await expect(page).toHaveURL('/subpkgs/my/setting')
    await page.waitForTimeout(400)
    await expect(page).toHaveURL('/subpkgs/my/setting')
    await page.getByText('切换账号').click()
    await expect(page).toHaveURL('/brock/info/accounts')
  }
})

test('nobody walks away from a save that is under way', async ({ page, request }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '管理' }).click()
  await page.getByText('客户管理', { exact: true }).click()
  await page.getByRole('button', { name: '去办理' }).first().click()
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('textbox').fill('下周面谈')
  await request.post('/sandbox/delay', { data: { path: '/finance/*', ms: 1500 } })
  await dialog.getByRole('button', { name: '确定' }).click()
  await page.goBack()
  // Going back while the app is still returning would make the browser stop all loading.
  await expect(page).toHaveURL('/pages/customer/customer')
  await page.goBack()
  await expect(page).toHaveURL('/pages/customer/customer')
  await expect(dialog).toBeVisible()
  await request.post('/sandbox/delay', { data: { path: '/finance/*', ms: 0 } })
  await expect(dialog).toHaveCount(0)
})

test('a page that loads slowly keeps nobody from going elsewhere, and then stays away', async ({ page }) => {
  let arrive = () => {}
  const slow = new Promise<void>((resolve) => (arrive = resolve))
  // From the start: after signing in, pages load by themselves.
  await page.route(/SettingsPage.*js$/, async (route) => {
    await slow
    await route.continue()
  })
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByText('设置', { exact: true }).click()
  await page.getByRole('link', { name: '首页' }).click()
  await expect(page.getByText('常用工具')).toBeVisible()
  const loaded = page.waitForResponse(/SettingsPage.*js$/)
  arrive()
  await loaded
  await page.waitForTimeout(300)
  await expect(page).toHaveURL('/pages/home/index')
})

test('a page whose file went with an old release opens all the same, and leads back', async ({ page }) => {
  let isOld = true
  await page.route(/ProductPage.*js$/, (route) => (isOld ? route.fulfill({ status: 404 }) : route.continue()))
  await signIn(page, 'broker')
  await page.getByRole('button', { name: '在线预约' }).click()
  const product = page.getByRole('article', { name: '安居按揭贷' })
  await expect(product).toBeVisible()
  page.on('request', (request) => request.isNavigationRequest() && (isOld = false))
  await product.getByRole('button', { name: '立即申请' }).click()
  await expect(page).toHaveURL('/subpkgs/product/details')
  await expect(page.getByText('安居按揭贷').first()).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(product).toBeVisible()
})

test('a question goes with the page it was asked on', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByText('设置', { exact: true }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  const question = page.getByRole('dialog')
  await expect(question).toBeVisible()
  await openPushed(page, '/subpkgs/aboutUs/aboutUs')
  await expect(question).toHaveCount(0)
})

test('keys stay within what lies on top', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByText('我的客服').click()
  await expect(page.getByRole('dialog')).toBeVisible()
  for (let step = 0; step < 12; step++) {
    await page.keyboard.press('Tab')
    expect(await page.evaluate(() => !!document.activeElement?.closest('#app'))).toBe(false)
  }
  await page.goBack()
  await page.keyboard.press('Tab')
  expect(await page.evaluate(() => !!document.activeElement?.closest('#app'))).toBe(true)
})

test('after a confirmed sheet, keys go on from what has opened it', async ({ page }) => {
  await signIn(page, 'agent')
  await page.goto('/subpages/hourse/second/customer/find')
  const opener = page.getByRole('article').first().getByRole('button', { name: '状态处理' })
  await opener.click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(opener).toBeFocused()
})

test('signing in as somebody else in another tab changes this one too', async ({ page, context }) => {
  await signIn(page, 'broker')
  await openPushed(page, '/pages/customer/customer')
  await openPushed(page, '/pages/my/my')
  await expect(page.getByText('13800000001')).toBeVisible()
  const other = await context.newPage()
  await other.goto('/')
  await other.evaluate(() => localStorage.removeItem('token_s'))
  await signIn(other, 'manager')
  await page.getByRole('link', { name: '我的' }).click()
  await expect(page.getByText('13800000004')).toBeVisible()
  // Below it lies nothing of the former account, but the way out.
  await page.evaluate(() => history.back())
  await expect(page).toHaveURL('about:blank')
})

test('what is half entered survives a sign-out in another tab, until somebody else signs in', async ({
  page,
  context,
}) => {
  await signIn(page, 'broker')
  const other = await context.newPage()
  const signOut = async () => {
    await other.bringToFront()
    await other.goto('/subpkgs/my/setting')
    await other.getByRole('button', { name: '退出登录' }).click()
    await other.getByRole('button', { name: '退出', exact: true }).click()
    await expect(other).toHaveURL('/pages/login/login')
    await page.bringToFront()
    await expect(page).toHaveURL('/pages/login/login')
    await other.bringToFront()
  }
  await page.bringToFront()
  await page.goto('/subpkgs/customer/customer_add')
  await page.getByLabel('姓名').fill('谢南风')
  await signOut()
  await fillIn(other, 'broker')
  await page.bringToFront()
  await expect(page).toHaveURL('/subpkgs/customer/customer_add')
  await expect(page.getByLabel('姓名')).toHaveValue('谢南风')

  await signOut()
  await fillIn(other, 'manager')
  await page.bringToFront()
  await expect(page).toHaveURL('/pages/home/index')
})

test('an outside page stays in its frame, and the way out is there before it answers', async ({ page }) => {
  await signIn(page, 'broker')
  let answer = () => {}
  const slow = new Promise<void>((resolve) => (answer = resolve))
  await page.context().route('http://outside.test/', async (route) => {
    await slow
    const body = '<h1>外部网页</h1><script>top.location = "http://outside.test/taken"</script>'
    await route.fulfill({ contentType: 'text/html; charset=utf-8', body })
  })
  await page.goto('/components/webview?url=http://outside.test/')
  await expect(page.getByText('无法打开该网页')).toBeVisible()
  await openWebPage(page, 'http://outside.test/')
  await expect(page.getByText('在浏览器中打开')).toBeVisible()
  answer()
  await expect(page.frameLocator('iframe').getByText('外部网页')).toBeVisible()
  await expect(page).toHaveURL(/components\/webview/)
})

test('returning to the app is returning to its page', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('link', { name: '管理' }).click()
  await page.getByText('客户管理', { exact: true }).click()
  await expect(page.getByRole('article').first()).toBeVisible()
  const turn = (state: string) =>
    page.evaluate((visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  await turn('hidden')
  const asked = page.waitForRequest(/my_customer_list/)
  await turn('visible')
  await asked
})

test('labels stay whole where the phone enlarges all text', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/product/product')
  await page.addStyleTag({ content: 'body { -webkit-text-size-adjust: 130% !important }' })
  const labels = page.getByText('最高额度', { exact: true })
  await expect(labels.first()).toBeVisible()
  const lines = () =>
    labels.first().evaluate(({ firstChild }) => {
      const words = document.createRange()
      words.selectNode(firstChild!)
      return words.getClientRects().length
    })
  await expect.poll(lines).toBe(1)
})
