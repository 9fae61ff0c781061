import { expect, test, type Page } from './test'
import { loseReply, press } from './gestures'
import { enter, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

async function leaveNumber(page: Page, mobile: string) {
  await page.getByLabel('联系方式').fill('12812345678')
  await press(page, '发送验证码')
  await expect(page.getByText('手机号码格式不正确!')).toBeVisible()
  await page.getByLabel('联系方式').fill(mobile)
  await press(page, '发送验证码')
  await expect(page.getByRole('button', { name: /重新发送/ })).toBeDisabled()
  await page.getByRole('textbox', { name: '验证码' }).fill('123456')
}

const trades = [
  { name: 'to let', link: '/rentRoom/details?id=1', asked: '2800元/月', work: '/rentRoom' },
  { name: 'for sale', link: '/PageA/duties/details?id=1', asked: '153万', work: '/subpages/hourse/second' },
]
for (const { name, link, asked, work } of trades) {
  test(`a stranger books to see a house ${name}, and its broker finds the appointment`, async ({
    browser,
    page,
  }) => {
    await page.goto(link)
    await expect(page.getByText(asked).first()).toBeVisible()
    await expect(page.getByRole('heading', { name: '同小区房源' })).toBeVisible()
    await press(page, '预约看房')
    await expect(page.getByText('您还未登录是否去登录?')).toBeVisible()
    await press(page, '确定')
    // Whoever doesn't want that gets back.
    await press(page, '返回')
    await expect(page).toHaveURL(link)
    await press(page, '预约看房')
    await press(page, '确定')
    await page.getByText('账号登录', { exact: true }).click()
    await page.getByPlaceholder('请输入登录账号').fill('member')
    await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
    await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
    await press(page, '登 录')

    // Signed in, they go on where they were.
    await page.getByLabel('你的称呼').fill('路过的钱先生')
    await press(page, '提交')
    await expect(page.getByText('请勾选个人信息保护声明')).toBeVisible()
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
    await press(page, '修改电话')
    await page.getByLabel('联系方式').clear()
    await press(page, '提交')
    await expect(page.getByText('请完善表单信息再提交！')).toBeVisible()
    await press(page, '确定')
    await leaveNumber(page, '13912345678')
    // Its answer gets lost. The code has served, but not for anything else.
    await loseReply(page, '**/my/see/1')
    const sent = page.waitForRequest('**/my/see/1')
    await press(page, '提交')
    expect((await sent).postDataJSON()).toMatchObject({ broker_id: expect.anything() as unknown })
    await expect(page.getByText('网络出错')).toBeVisible()
    await press(page, '提交')
    await expect(page.getByText('预约成功')).toBeVisible()
    await expect(page).toHaveURL(link)

    const agent = await enter(browser, 'agent')
    await agent.goto(`${work}/customer/see`)
    const card = agent.getByRole('article').filter({ hasText: '路过的钱先生' })
    await expect(card).toContainText('13912345678')
    await card.getByRole('button', { name: /锦业华庭/ }).click()
    await expect(agent.getByRole('heading', { name: '房源详情' })).toBeVisible()
    await expect(agent.getByRole('main')).toContainText('锦业华庭 二室南向')
  })
}

test('a listing opened by link is asked for once, to the credit of whoever has sent it', async ({ page }) => {
  const credited: (string | undefined)[] = []
  page.on('request', (request) => {
    if (/home\/1\/show/.test(request.url())) credited.push(request.headers()['x-promo'])
  })
  for (const { link, asked } of trades)
    for (const name of ['promo', 'broker_promo_code']) {
      await page.goto(`${link}&${name}=PA10003`)
      await expect(page.getByText(asked).first()).toBeVisible()
    }
  expect(credited).toEqual(Array(4).fill('PA10003'))
})

test('an old session keeps nobody from reading what brokers share', async ({ page, request }) => {
  await signIn(page, 'agent')
  await page.goto('/pages/match/personal/index')
  await page.getByText('发给客户').click()
  const sent = page.getByRole('dialog').getByText(/https?:/)
  const personalMatch = /https?:\S+/.exec(await sent.first().innerText())![0]
  const pages = [
    ['/PageA/duties/details?id=1', '同小区房源'],
    ['/PageB/public/look?id=1', '楼盘'],
    ['/share?type=home_page&account_no=A10001', '贷款顾问'],
    ['/subpages/my/index/index?broker=3', '陈嘉树'],
    ['/subpages/clue/finance/customer', '输入关键字'],
    [personalMatch, '开始测额'],
  ] as const
  const session = await page.evaluate(() => ({ ...localStorage }))
  const ends = {
    'by the clock': () => page.evaluate(() => localStorage.setItem('token_expired_time_s', '1000')),
    'at the service': () => request.post('/sandbox/revoke', { data: { username: 'agent' } }),
  }
  for (const [where, end] of Object.entries(ends)) {
    for (const [link, text] of pages) {
      await page.evaluate((kept) => Object.assign(localStorage, kept), session)
      await end()
      await page.goto(link)
      await expect(page.getByText(text).first(), `${link}, run out ${where}`).toBeVisible()
      // Whoever is to sign in is asked a second later.
      await page.waitForTimeout(1500)
      await expect(page.getByText(text).first(), `${link}, run out ${where}`).toBeVisible()
    }
  }
})

test('a visitor searches the listings, opens one and comes back to what was found', async ({ page }) => {
  await page.goto('/subpages/clue/finance/customer')
  await page.getByPlaceholder('请输入关键字').fill('锦业华庭')
  await press(page, '搜索')
  const found = page.getByRole('article')
  await found.first().getByRole('heading').click()
  await expect(page).toHaveURL(/duties\/details/)
  await page.goBack()
  await expect(found.first()).toContainText('锦业华庭')
})

test('a visitor without an account books to see a project, but not for yesterday', async ({
  browser,
  page,
}) => {
  await page.clock.setFixedTime(new Date())
  await page.goto('/PageB/public/look?id=1')
  await press(page, '预约看房')
  const sheet = page.getByRole('dialog', { name: '预约看房' })
  await press(page, '确定')
  await expect(page.getByText('请选择日期', { exact: true })).toBeVisible()
  await sheet.getByLabel('姓名').fill('看楼盘的何女士')
  await press(page, '修改电话')
  await leaveNumber(page, '13912345679')

  await sheet.getByRole('button', { name: /看房日期/ }).click()
  await page.getByRole('dialog', { name: '看房日期' }).getByRole('button', { name: '确认' }).click()

  // What was chosen today is yesterday after midnight.
  const today = Date.now()
  await page.clock.setFixedTime(today + 24 * 3600_000)
  await press(page, '确定')
  await expect(page.getByText('选择日期,不能小于当前日期')).toBeVisible()
  await page.clock.setFixedTime(today)
  await press(page, '确定')
  await expect(page.getByText('预约成功')).toBeVisible()
  await expect(sheet).toBeHidden()

  const agent = await enter(browser, 'agent')
  await agent.goto('/new_hourse/customer/see_new')
  const card = agent.getByRole('article').filter({ hasText: '看楼盘的何女士' })
  await card.getByRole('button', { name: '曲江云境' }).click()
  await expect(agent.getByRole('heading', { name: '楼盘信息' })).toBeVisible()
  await expect(agent.getByText('西安云境置业有限公司')).toBeVisible()
})

test('a listing that is gone is left again', async ({ page }) => {
  await page.goto('/rentRoom/details?id=999')
  await expect(page.getByText('当前房源已被删除或不存在')).toBeVisible()
  await expect(page).toHaveURL(/login/)
})

test('a house is valued once, however often the button is tapped', async ({ browser }) => {
  const page = await enter(browser, 'agent')
  await page.goto('/PageB/public/evaluate')
  await page.getByLabel('小区').fill('曲江')
  await page.getByRole('option', { name: /曲江池畔/ }).click()
  await expect(page.getByText('陕西省 西安市 雁塔区')).toBeVisible()
  await page.getByLabel('建筑面积').fill('100')
  await page.getByRole('button', { name: /^户型/ }).click()
  await page.getByRole('dialog', { name: '户型' }).getByRole('button', { name: '确认' }).click()
  await press(page, '立即估价')
  await expect(page.getByText('未同意协议')).toBeVisible()
  await page.getByRole('checkbox', { name: /已阅读并接受/ }).check()
  await loseReply(page, '**/ass/api/add')
  await page.getByRole('button', { name: '立即估价' }).dblclick()
  await expect(page.getByText('网络出错')).toBeVisible()
  await press(page, '立即估价')
  await press(page, '不再提交')
  await expect(page.getByText('248.00万')).toBeVisible()
  await expect(page.getByText('1室0厅0卫')).toBeVisible()

  await page.goto('/PageB/public/my_evaluate')
  await expect(page.getByRole('article')).toHaveCount(2)
  await expect(page.getByRole('article').last()).toContainText('12.50万')
})

test('a broker books a slot on the front page and gives it up again', async ({ browser }) => {
  const page = await enter(browser, 'agent')
  await page.goto('/subpages/hourse/second/index/reservation')
  const slot = (name: string) => page.getByRole('button', { name })
  // Today can only be looked at.
  await slot('11:00-13:00').click()
  await expect(page.getByText('直播间封面不清晰')).toBeVisible()
  await expect(slot('删除预约')).toBeHidden()

  await page.getByRole('tab', { name: '后天' }).click()
  await slot('09:00-11:00').click()
  await slot('立即预约').click()
  await page.getByRole('dialog').getByRole('button').click()
  await expect(slot('09:00-11:00')).toContainText('待审核')
  await slot('09:00-11:00').click()
  await slot('取消预约').click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(slot('09:00-11:00')).toContainText('可约')
})

test('a visitor looks around and finds back to the broker who has sent the link', async ({ page }) => {
  await page.goto('/subpages/my/index/index?promo=PA10003&broker=3&redirect=index')
  const broker = page.getByRole('heading', { name: '陈嘉树' })
  for (const name of ['数据中心', '管理中心', '个人主页'])
    await page.getByRole('link', { name, exact: true }).click()
  await expect(broker).toBeVisible()
  await page.getByRole('button', { name: '回到首页' }).click()
  await expect(page).toHaveURL(/login/)
  await page.getByRole('button', { name: '返回' }).click()
  await expect(broker).toBeVisible()
})
