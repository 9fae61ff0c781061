import { expect, test } from './test'
import { loseReply, press } from './gestures'
import { enter, fillIn, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a fault brings its field back into view, and leaving a half-filled form asks', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/customer/customer')
  await page.getByRole('button', { name: '添加客户' }).click()
  await page.getByLabel('手机号').fill('1380000')
  await page.getByRole('button', { name: '展开' }).click()
  await page.getByRole('radiogroup', { name: '是否有保单' }).scrollIntoViewIfNeeded()
  await expect(page.getByLabel('手机号')).not.toBeInViewport()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('请填写正确的手机号')).toBeVisible()
  await expect(page.getByLabel('手机号')).toBeInViewport()

  page.once('dialog', (question) => question.dismiss())
  await page.evaluate(() => location.reload())
  await expect(page.getByLabel('手机号')).toHaveValue('1380000')

  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '继续填写' }).click()
  await expect(page.getByRole('button', { name: '离开' })).toHaveCount(0)
  await expect(page.getByLabel('手机号')).toHaveValue('1380000')
  await page.goBack()
  await page.getByRole('button', { name: '离开' }).click()
  await expect(page).toHaveURL('/pages/customer/customer')
})

test('a call from a half-filled form isn’t taken for leaving it', async ({ page }) => {
  const questions: string[] = []
  page.on('dialog', async (question) => {
    questions.push(question.type())
    await question.dismiss()
  })
  await signIn(page, 'broker')
  await page.goto('/subpkgs/customer/customer_add')
  await page.getByLabel('姓名').fill('谢南风')
  await page.evaluate(() => {
    const link = Object.assign(document.createElement('a'), { href: 'tel:13800000001' })
    document.body.append(link)
    link.click()
  })
  await page.waitForTimeout(500)
  expect(questions).toEqual([])
})

test('what was entered outlives the session, for the same account alone', async ({ page, request }) => {
  const signInAgain = async (username: string) => {
    await expect(page).toHaveURL('/pages/login/login')
    await page.getByText('账号登录', { exact: true }).click()
    await page.getByPlaceholder('请输入登录账号').fill(username)
    await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
    await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
    await page.getByRole('button', { name: '登 录' }).click()
  }
  const save = async () => {
    await request.post('/sandbox/revoke', { data: { username: 'broker' } })
    await page.getByRole('button', { name: '保存' }).click()
    await page.getByRole('button', { name: '确定' }).click()
  }
  await signIn(page, 'broker')
  await page.goto('/subpkgs/customer/customer_add')
  await page.getByLabel('姓名').fill('谢南风')
  await page.getByLabel('手机号').fill('13812340000')
  await save()
  await signInAgain('broker')
  await expect(page).toHaveURL('/subpkgs/customer/customer_add')
  await expect(page.getByLabel('姓名')).toHaveValue('谢南风')

  // Nor does somebody else see it while their home is on its way, or if it never comes.
  await page.route(/assets\/home/, (route) => route.abort())
  await page.reload()
  await page.getByLabel('姓名').fill('谢南风')
  await page.getByLabel('手机号').fill('13812340000')
  await save()
  await page.route(
    (url) => url.pathname === '/',
    (route) => route.abort(),
  )
  await signInAgain('manager')
  await expect(page.getByText('网络出错')).toBeVisible()
  await expect(page.getByRole('button', { name: '登 录' })).toBeVisible()
  await page.unrouteAll()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL('/pages/home/index')
})

for (const [username, address, action] of [
  ['broker', '/pages/customer/customer', '去办理'],
  ['agent', '/subpages/hourse/second/customer/find', '状态处理'],
] as const) {
  test(`the note on ${action} outlives the session, too`, async ({ page, request }) => {
    await signIn(page, username)
    await page.goto(address)
    await page.getByRole('article').first().getByRole('button', { name: action }).click()
    const note = page.getByRole('textbox', { name: '备注' })
    await note.fill('资料齐全')
    await request.post('/sandbox/revoke', { data: { username } })
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page).toHaveURL('/pages/login/login')
    // Whoever doesn't want that stays, and is asked again when they send it.
    await press(page, '返回')
    await expect(note).toHaveValue('资料齐全')
    await page.waitForTimeout(2000)
    await expect(note).toBeVisible()
    await press(page, '确定')
    await expect(page).toHaveURL('/pages/login/login')
    await fillIn(page, username)
    await expect(note).toHaveValue('资料齐全')
    await page.getByRole('button', { name: '确定' }).click()
    await expect(note).toBeHidden()
  })
}

test('the note on a case in front outlives a declined sign-in', async ({ page, request }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/customer/customer')
  const waiting = page.getByRole('article').filter({ hasText: '去办理' }).first()
  await waiting.getByRole('button', { name: '查看详情' }).click()
  await page.getByRole('navigation', { name: '业务操作' }).getByRole('button', { name: '去办理' }).click()
  const note = page.getByRole('dialog').getByRole('textbox', { name: '备注' })
  await note.fill('资料齐全')
  await request.post('/sandbox/revoke', { data: { username: 'broker' } })
  await press(page, '确定')
  await expect(page).toHaveURL('/pages/login/login')
  await press(page, '返回')
  await page.waitForTimeout(2000)
  await expect(note).toHaveValue('资料齐全')
})

test('whoever books a viewing with a session that has run out keeps what they entered', async ({
  page,
  request,
}) => {
  await signIn(page, 'agent')
  await page.goto('/PageB/public/look?id=1')
  await page.getByRole('button', { name: '预约看房' }).click()
  const sheet = page.getByRole('dialog', { name: '预约看房' })
  await sheet.getByLabel('姓名').fill('何女士')
  await sheet.getByRole('button', { name: /看房日期/ }).click()
  await page.getByRole('dialog', { name: '看房日期' }).getByRole('button', { name: '确认' }).click()
  await request.post('/sandbox/revoke', { data: { username: 'agent' } })
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL('/pages/login/login')
  await fillIn(page, 'agent')
  await expect(sheet.getByLabel('姓名')).toHaveValue('何女士')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('预约成功')).toBeVisible()
})

test('a part of a case that could not be loaded says so and can be tried again', async ({ browser }) => {
  const page = await enter(browser, 'broker')
  await page.route('**/work_customer_log*', (route) => route.abort())
  await page.goto('/pages/customer/customer')
  await page.getByRole('article').first().getByRole('button', { name: '查看详情' }).click()
  await page.getByRole('tab', { name: '跟进备注' }).click()
  const again = page.getByRole('button', { name: '重新加载' })
  await expect(again).toBeVisible()
  await page.unroute('**/work_customer_log*')
  await again.click()
  await expect(again).toHaveCount(0)
  await expect(page.getByText('加载失败')).toHaveCount(0)
})

test('option lists that are refused are no empty lists', async ({ page, request }) => {
  const refuse = (path: string) =>
    request.post('/sandbox/refuse', { data: { path, code: '1000000', message: '系统繁忙', times: 1 } })
  await signIn(page, 'director')
  await page.goto('/subpages/hourse/second/hourse/list')
  const distribute = page.getByRole('article').first().getByRole('button', { name: '分配' })
  await expect(distribute).toBeVisible()
  await refuse('/account/api/broker/source')
  await distribute.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await distribute.click()
  await expect(page.getByRole('dialog')).toBeVisible()

  await page.route('**/tools/api/attr', (route) => route.abort())
  await page.evaluate(() => localStorage.removeItem('attrs'))
  await page.goto('/subpages/hourse/second/hourse/info/info?type=add&id=add')
  await expect(page.getByText('加载失败')).toBeVisible()
  await page.unroute('**/tools/api/attr')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page.getByLabel('房屋标题')).toBeVisible()
})

test('a reply that gets lost makes no second record of the first', async ({ page }) => {
  // The phone's clock is wrong.
  await page.clock.install({ time: Date.now() + 2 * 3600_000 })
  await signIn(page, 'broker')
  const customer = (name: string) => page.getByRole('article').filter({ hasText: name })
  const enterCustomer = async (name: string, mobile: string) => {
    await page.goto('/subpkgs/customer/customer_add')
    await press(page, '保存')
    await expect(page.getByText('请填写姓名或手机号')).toBeVisible()
    await page.getByLabel('姓名').fill(name)
    await page.getByLabel('手机号').fill(mobile)
    await press(page, '保存')
    await press(page, '确定')
    await expect(page.getByText('网络出错')).toBeVisible()
  }
  await loseReply(page, '**/customer/add')
  await enterCustomer('谢南枫', '13812340000')
  await press(page, '取消')
  await page.getByLabel('姓名').fill('谢南风')
  await press(page, '保存')
  await press(page, '确定')
  await expect(page.getByText('已有一条相同的记录，但不含之后的修改')).toBeVisible()
  await press(page, '不再提交')
  await expect(page).not.toHaveURL(/customer_add/)
  await page.goto('/pages/customer/customer')
  await expect(customer('谢南')).toHaveCount(1)

  // A record of last month isn't the new one.
  const known = customer('贾明辉')
  await expect(known).toHaveCount(1)
  await page.route('**/customer/add', (route) => route.abort(), { times: 1 })
  await enterCustomer('贾明辉', /1\d{10}/.exec(await known.innerText())![0])
  await press(page, '确定')
  await expect(page).not.toHaveURL(/customer_add/)
  await page.goto('/pages/customer/customer')
  await expect(known).toHaveCount(2)
})
