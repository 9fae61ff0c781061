/*
 * Walks a broker, a customer and a stranger through the match pages: finding a company, giving
 * consent, paying, reading the report and passing on a link. The repeated steps come from the
 * matches helpers, so a test reads as choose, then ask, then what must appear. Accounts and
 * matches live in the sandbox behind the app, which the tests steer with posts to its reset,
 * revoke and refuse addresses. A second person gets a browser context of their own, so no session
 * leaks from the broker's page into theirs.
 */
import { expect, test } from './test'
import { loseReply, press } from './gestures'
import { agree, ask, cards, choose, company, consent, followShare, openHome } from './matches'
import { enter, fillIn, signIn } from './signIn'

// Counts such as 搜企业(2) and 全部(0) hold only from a known start. The arrow returns the promise, so
// the reset is finished before the test begins.
test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a company is found by name, and its result opens only for those who wait', async ({ page }) => {
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '搜企业' }).first().click()
  // A plus, an ampersand and spaces change their meaning in an address unless they are encoded.
  // The heading must show the name whole.
  const other = 'A + B & Co 公司'
  // Filled in directly, as choose() would wait for the one company it knows to be offered.
  await page.getByRole('combobox').fill(other)
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
  await ask(page)
  await expect(page.getByRole('heading', { name: other })).toBeVisible()
  await page.goBack()
  // There is no event for a result that stays closed, so a fixed wait gives a late jump the time
  // to happen. The address must then still be that of the form.
  await page.waitForTimeout(3500)
  await expect(page).toHaveURL('/pages/match/industry')

  // check() leaves a ticked box alone, so choose() works whether or not the form has kept the
  // consent from above.
  await choose(page)
  // The wait has to begin before the click, or the request could pass unnoticed. It is awaited
  // further down, once the account number is at hand.
  const sent = page.waitForRequest(/match\/business/)
  await ask(page)
  // Whoever works here makes the match in their own name.
  const own = await page.evaluate(() => JSON.parse(localStorage.getItem('login_info_s')!) as object)
  // toMatchObject compares the listed field alone, so the request may carry others.
  expect((await sent).postDataJSON()).toMatchObject({
    share_account_no: (own as { account_no: string }).account_no,
  })
  await expect(page.getByText('统一信用代码')).toBeVisible()
  await page.getByRole('tab', { name: '产品匹配' }).click()
  await expect(page.getByRole('article').first()).toContainText('最高额度')
})

test('a match whose answer got lost is found again, and what was typed outlives the session', async ({
  page,
  request,
}) => {
  // One company match and one tax match are made here, each with its first reply lost. Asking
  // again must lead to the match that exists instead of making another.
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '搜企业' }).first().click()
  await choose(page)
  await loseReply(page, '**/match/business/')
  await ask(page)
  await expect(page.getByText('网络出错')).toBeVisible()
  // The session ends on the server while the page still believes in it. The next ask finds out and
  // leads to the login page, where fillIn() carries on without opening it anew.
  await request.post('/sandbox/revoke', { data: { username: 'broker' } })
  await ask(page)
  await expect(page).toHaveURL('/pages/login/login')
  await fillIn(page, 'broker')
  await expect(page.getByRole('combobox')).toHaveValue(company)
  // This is the third ask. It meets the match left by the first one, and 不再提交 opens that match
  // without a new submission.
  await ask(page)
  await press(page, '不再提交')
  await expect(page.getByText('统一信用代码')).toBeVisible()

  // The consent is asked for with the match alone.
  await page.goto('/pages/match/tax?type=3')
  await choose(page)
  // The tax check goes to another address than the company match, so its reply has to be lost
  // separately.
  await loseReply(page, '**/match/detection')
  await ask(page)
  await expect(page.getByText('网络出错')).toBeVisible()
  await ask(page)
  await press(page, '不再提交')
  // One match is there after the reset and one was made above, which gives 2. A repeated
  // submission would have made it 3.
  await expect(page.getByRole('tab', { name: '搜企业(2)' })).toBeVisible()
  await expect(cards(page).first()).toContainText('待授权')
})

test('a result that was opened after the session ended is shown to no other account', async ({
  page,
  request,
}) => {
  await signIn(page, 'broker')
  // The first round signs in again as the broker and lands on the result that was asked for. The
  // second takes the manager, who must land on the home page instead.
  for (const [username, address] of [
    ['broker', /personal\/individual/],
    ['manager', /home\/index/],
  ] as const) {
    await page.goto('/pages/match/index')
    // It is the result that is to learn of the end, and no request of the list.
    await page.waitForLoadState('networkidle')
    // Both rounds start as the broker: the first from the sign-in above, the second from the one
    // that ended the first round. That is why the manager has to come last.
    await request.post('/sandbox/revoke', { data: { username: 'broker' } })
    await cards(page, '贾明辉').getByRole('button', { name: '查看方案' }).click()
    await expect(page).toHaveURL('/pages/login/login')
    await fillIn(page, username)
    await expect(page).toHaveURL(address)
  }
})

test('consent, payment and the bank-tax report with its file', async ({ page }) => {
  // Triples the time limit, as this test goes through consent, payment, charts and a download.
  test.slow()
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '银税互动' }).first().click()
  // Asked before anything is chosen or ticked, the page has to demand the consent first.
  await ask(page)
  await expect(page.getByText('请勾选授权书协议')).toBeVisible()
  await choose(page)
  await ask(page)
  // The locator looks its card up afresh at each use, so it outlasts the reloads in consent() and
  // the return from the payment.
  const newest = await consent(page, '待支付')
  const code = page.waitForResponse(/qrcode_pay/)
  await newest.getByRole('button', { name: '待支付' }).click()
  await expect(page.getByRole('img', { name: '支付二维码' })).toBeVisible()
  // Fetching the address inside the payment code takes the place of scanning it. page.request
  // shares its cookies with the page.
  await page.request.get(((await (await code).json()) as { data: { code_url: string } }).data.code_url)
  await page.getByRole('button', { name: '返回' }).click()
  await expect(newest).toContainText('匹配完成')

  await newest.getByRole('button', { name: '查看方案' }).click()
  await page.getByRole('tab', { name: '开票分析' }).click()
  await expect(page.getByRole('row', { name: /合计/ })).toContainText('12600000.0元')
  await page.getByText('近24个月').click()
  // Accepts 200张 to 299张 and nothing longer, because the pattern is tied to both ends of the text.
  await expect(page.getByText(/^2\d\d张$/)).toBeVisible()
  await page.getByText('异常开票月度统计').click()
  await expect(page.getByRole('img', { name: '异常开票月度统计' }).locator('canvas')).toBeVisible()
  await page.getByRole('tab', { name: '产品匹配' }).click()
  await expect(page.getByRole('article', { name: '税信快贷' })).toBeVisible()
  // getByText matches parts of texts by default; exact keeps longer sentences containing these
  // words out.
  await page.getByText('不符合', { exact: true }).click()
  await expect(page.getByText(/近12个月开票金额比申报收入高5%/).first()).toBeVisible()

  // Listening starts before the click, since the download may begin at once.
  const file = page.waitForEvent('download')
  await page.getByRole('button', { name: '下载方案' }).click()
  expect((await file).suggestedFilename()).toBe(`${company}.pdf`)
  await expect(page.getByText('报告已保存到本地')).toBeVisible()
})

test("a stranger submits by a broker's link, and only that broker gets the result", async ({
  page,
  browser,
}) => {
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '搜企业' }).first().click()
  await page.getByText('发给客户').click()
  const stranger = await followShare(browser, page)
  await choose(stranger)
  await ask(stranger)
  await expect(stranger.getByText('提交完成，匹配结果已经发至您得客户经理')).toBeVisible()

  await page.goto('/pages/match/index')
  // The stranger's match counts for the broker: one from the reset and this one make 2.
  await expect(page.getByRole('tab', { name: '搜企业(2)' })).toBeVisible()
  // Somebody else's list must stay empty, which shows that the match went to the sender of the
  // link alone.
  const colleague = await enter(browser, 'broker2')
  await colleague.goto('/pages/match/index')
  await expect(colleague.getByRole('tab', { name: '全部(0)' })).toBeVisible()

  // The same by the tax office's page, which brings the stranger back.
  await page.getByRole('button', { name: '银税互动' }).first().click()
  await page.getByText('发给客户').click()
  const second = await followShare(browser, page)
  await second.getByRole('button', { name: '《税务授权协议》' }).click()
  await expect(second.getByText(/^Halvora 高新路店是/)).toBeVisible()
  await second.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await choose(second)
  await ask(second)
  // agree() is enough here. consent() would go on to wait for a card in a list of matches, which
  // this form doesn't show.
  await agree(second)
  await second.getByRole('button', { name: '确定' }).click()
  await expect(second.getByText('提交完成')).toHaveCount(0)
  await second.reload()
  // The form is awaited first, because a count of zero also holds on a page that is still blank.
  // Only then does the next line prove that the reload brings no old message back.
  await expect(second.getByRole('combobox')).toBeVisible()
  await expect(second.getByText('提交完成')).toHaveCount(0)
})

test('a shared report shows a stranger the same, and can be shared by nobody without a store', async ({
  page,
  browser,
}) => {
  await openHome(page, 'broker')
  await cards(page).first().getByRole('button', { name: '分享方案' }).click()
  const stranger = await followShare(browser, page)
  await expect(stranger.getByRole('heading', { name: company })).toBeVisible()
  // Means something only after the heading above has appeared; before that the button would be
  // missing anyway.
  await expect(stranger.getByRole('button', { name: '分享方案' })).toHaveCount(0)
})

test('a person is matched by the mobile alone, and once more with further answers', async ({
  page,
  browser,
  request,
}) => {
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '个人匹配' }).first().click()
  await page.getByText('发给客户').click()
  const stranger = await followShare(browser, page)
  await stranger.getByPlaceholder('请输入手机号').fill('13900005678')
  await stranger.getByRole('button', { name: '开始测额' }).click()
  await stranger.getByRole('button', { name: '确定' }).click()
  await expect(stranger.getByText('提交完成，匹配结果已经发至您得客户经理')).toBeVisible()
  await page.goto('/pages/match/index')
  // The card goes by the mobile, as no name was given.
  await expect(cards(page, '13900005678')).toBeVisible()
  await page.getByRole('button', { name: '个人匹配' }).first().click()

  await page.getByRole('button', { name: '开始匹配' }).click()
  await expect(page.getByText('请填写正确的手机号').first()).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill('13900001234')
  await page.getByRole('button', { name: '开始匹配' }).click()
  // Refuses one request to the product address and lets the next through. It is set before the
  // confirmation that sets off the matching, so the error shows first and 重新加载 then succeeds.
  await request.post('/sandbox/refuse', {
    data: { path: '/tax/api/match/product/*', code: '1000000', message: '系统繁忙', times: 1 },
  })
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('alert').getByText('系统繁忙').last()).toBeVisible()
  await page.getByRole('button', { name: '重新加载' }).click()
  // The first digit must be 1 to 9, so a list of (0) products fails.
  await expect(page.getByText(/匹配可做产品\([1-9]/)).toBeVisible()

  await page.getByRole('button', { name: '去补充' }).click()
  await page.getByRole('radiogroup', { name: '社保' }).getByText('3年以上').click()
  const sent: string[] = []
  // Attached before the double click so that both clicks are counted. Requests to other addresses
  // are passed over.
  page.on('request', (request) => request.url().includes('/append/') && sent.push(request.url()))
  const deeper = page.getByRole('button', { name: '深度匹配' })
  await loseReply(page, '**/append/*')
  await deeper.dblclick()
  await expect(page.getByText('网络出错')).toBeVisible()
  await deeper.click()
  await press(page, '不再提交')
  await expect(deeper).toHaveCount(0)
  await expect(page.getByText('3年以上')).toBeVisible()
  await expect(page.getByRole('button', { name: '去补充' })).toHaveCount(0)
  // A double click, a lost reply and a further click together may send the answers just once.
  expect(sent).toHaveLength(1)
})

test('without an adviser a visitor must sign in', async ({ page }) => {
  await page.goto('/pages/match/tax?type=3')
  await expect(page).toHaveURL('/pages/login/login')
  await signIn(page, 'member')
  await page.goto('/pages/match/tax?type=3')
  await expect(page.getByRole('heading', { name: '税务检测' })).toBeVisible()
  // Customers have nobody to send it to.
  await expect(page.getByText('查看样例')).toBeVisible()
  // Checked after 查看样例 is visible, so the page has been drawn by then.
  await expect(page.getByText('发给客户')).toHaveCount(0)
})
