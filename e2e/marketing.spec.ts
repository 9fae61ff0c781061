/*
 * Follows marketing material from the broker who shares it to the stranger who opens it, and back
 * to the broker as a lead. The helpers at the top open an article, take the link out of the share
 * dialog and open that link in a browser context without a session. The tests then look at both
 * ends: what the reader sees and may do, and what the broker's lists have recorded. Others cover
 * opening a shop, links that must not act on their own, and content written past the app.
 */
import { crypt } from '../src/session/crypt'
import { expect, test, type Browser, type Page } from './test'
import { linkIn } from './gestures'
import { enter, fillIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

/** Opens the newest article as one to be shared. */
async function openArticle(page: Page) {
  await page.goto('/cornerShop/marketing/article_list')
  await page.locator('.article-row').first().click()
  await expect(page.getByRole('button', { name: '分享获客' })).toBeVisible()
  // The title is returned so that a test can recognise the article later, in a lead or after
  // coming back.
  return page.getByRole('heading', { level: 1 }).last().innerText()
}

/** The link that the sharer sends. */
async function share(page: Page, button = '分享获客') {
  await page.getByRole('button', { name: button, exact: true }).click()
  const dialog = page.getByRole('dialog')
  const link = await linkIn(dialog)
  await dialog.getByRole('button', { name: '取消' }).click()
  // Whoever receives the link must not receive the sender's session with it.
  expect(link).not.toContain('token')
  return link
}

async function stranger(browser: Browser, link: string) {
  // A new context has neither cookies nor local storage, so nobody is signed in.
  const page = await (await browser.newContext()).newPage()
  // The clock is installed before the page loads, so that the page's own times come from it and
  // can be moved later.
  await page.clock.install()
  await page.goto(link)
  return page
}

async function choose(page: Page, count: number) {
  // The box is ticked one product after the other, from the first; the button carries the running
  // count and so confirms that all ticks have registered.
  const products = page.locator('.choosable')
  await expect(products.first()).toBeVisible()
  for (let place = 0; place < count; place++) await products.nth(place).getByRole('checkbox').click()
  await page.getByRole('button', { name: `确定选择(${count})` }).click()
}

test('a stranger reads a shared article, leaves a number, and becomes a customer', async ({ browser }) => {
  const broker = await enter(browser, 'broker')
  const title = await openArticle(broker)
  await broker.getByRole('button', { name: '插入产品', exact: true }).click()
  await choose(broker, 2)
  // The page goes on with the share that it has made.
  await expect(broker.locator('.products .product-tile')).toHaveCount(2)
  // Reloaded, the page must find the share again and not the bare article.
  await broker.reload()
  await expect(broker.locator('.products .product-tile')).toHaveCount(2)
  const reader = await stranger(browser, await share(broker))
  await expect(reader.getByRole('article', { name: '林晓峰的名片' })).toBeVisible()
  await expect(reader.locator('.products .product-tile')).toHaveCount(2)
  await reader.getByRole('button', { name: '展开全文' }).click()
  await reader.getByPlaceholder('请输入手机号').fill('13912345678')
  // Only the first attempt fails, so the same button can be tried again and then succeeds.
  await reader.route('**/wechat/phone', (route) => route.abort(), { times: 1 })
  await reader.getByRole('button', { name: '允许' }).click()
  await expect(reader.getByText('网络出错')).toBeVisible()
  await reader.getByRole('button', { name: '允许' }).click()
  await expect(reader.getByRole('button', { name: '展开全文' })).toHaveCount(0)
  // The number is stored some time after the tap, hence the polling.
  await expect.poll(() => reader.evaluate(() => localStorage.getItem('customerPhone'))).toContain('139')
  const start = await reader.evaluate(() => Number(localStorage.getItem('startTime')))
  // Moves the clock to 61 seconds after the recorded start, which the lead below shows as 1分1秒.
  await reader.clock.pauseAt(start + 61_000)
  // Leaving the page ends the visit.
  await reader.goto('about:blank')

  await broker.goto('/cornerShop/marketing/index')
  const entry = broker.getByRole('button', { name: '线索客户' })
  await expect(entry).toContainText('1')
  await entry.click()
  const lead = broker.locator('.lead')
  await expect(lead).toContainText(`浏览文章：${title}`)
  await expect(lead).toContainText('停留时长：1分1秒')
  await expect(lead.locator('.van-badge')).toBeVisible()
  await lead.getByRole('heading').click()
  // Opening the lead marks it as seen.
  await expect(lead.locator('.van-badge')).toHaveCount(0)

  await lead.getByRole('button', { name: '转为客源' }).click()
  await broker.getByRole('button', { name: '确定' }).click()
  await expect(broker.getByText('操作完成，可在进件客户中查看')).toBeVisible()
  await broker.getByRole('button', { name: '确定' }).click()
  // The lead has moved to the other tab, whose count now includes it.
  await expect(broker.getByRole('tab', { name: '进件客户' })).toContainText('1')
  await broker.getByRole('tab', { name: '进件客户' }).click()
  await broker.getByRole('button', { name: '查看详情' }).click()
  await expect(broker.getByText('13912345678').first()).toBeVisible()
  await broker.goto('/cornerShop/marketing/share_list')
  await expect(broker.getByText('你已分享了1次，共计获客1人')).toBeVisible()
})

test('a card that was hidden just before sharing stays hidden', async ({ browser }) => {
  const broker = await enter(browser, 'broker')
  await openArticle(broker)
  await broker.getByRole('button', { name: '隐藏' }).click()
  // Shared right after hiding, with no wait in between, so the link must already carry the hidden
  // card.
  const reader = await stranger(browser, await share(broker))
  // The article has to be there first; on a page still loading, no card would prove nothing.
  await expect(reader.getByRole('button', { name: '展开全文' })).toBeVisible()
  await expect(reader.getByRole('article', { name: /名片/ })).toHaveCount(0)

  // Nor does it come back when its owner opens the share again.
  await broker.goto('/cornerShop/marketing/share_list')
  await broker.locator('.post .box').click()
  await expect(broker.getByText('名片信息已隐藏')).toBeVisible()
  await broker.getByRole('button', { name: '显示' }).click()
  // The link stays the same: showing the card again reaches readers who already have it.
  await reader.reload()
  await expect(reader.getByRole('article', { name: '林晓峰的名片' })).toBeVisible()
})

test('a colleague sees a shared article as a visitor, and changes nothing', async ({ browser, request }) => {
  const broker = await enter(browser, 'broker')
  await openArticle(broker)
  await share(broker)
  await broker.goto('/cornerShop/my/my')
  const shop = await share(broker, '分享')
  // Reads the broker's share records from the service, to be compared before and after the visit.
  const record = async () => (await request.get('/marketing/api/share/A10001/list')).json()
  const before = await record()

  const colleague = await enter(browser, 'broker2')
  await colleague.goto(shop)
  await colleague.getByRole('tab', { name: '热门资讯' }).click()
  await colleague.locator('.article-row').click()
  await expect(colleague.getByRole('button', { name: '打电话' }).last()).toBeVisible()
  // A signed-in colleague is neither asked for a number nor offered the sharer's button.
  await expect(colleague.getByRole('button', { name: '展开全文' })).toHaveCount(0)
  await expect(colleague.getByRole('button', { name: '分享获客' })).toHaveCount(0)
  // Leaves the shared pages before comparing, so that a report sent on leaving would be noticed
  // too.
  await colleague.goto('/pages/my/my')
  expect(await record()).toEqual(before)
  // The way to the own shop leads there.
  await colleague.getByText('我的小店', { exact: true }).click()
  await expect(colleague.getByText('您启用个人小店')).toBeVisible()
})

test("a link shares nothing in its opener's name before they tap", async ({ browser }) => {
  const broker = await enter(browser, 'broker')
  const saves: string[] = []
  // Notes every save that the page sends, whoever causes it.
  broker.on('request', (sent) => sent.url().endsWith('/share/save') && saves.push(sent.url()))
  const open = async (route: string, source_no: string) => {
    const context = { prefix: 'broker', path: `/cornerShop/marketing/${route}?source_no=${source_no}` }
    const params = { type: 'source', source_no }
    await broker.goto(`/${crypt.encrypt(JSON.stringify({ ...context, params }))}/`)
    await expect(broker.getByRole('button', { name: /分享(获客)?$/ }).first()).toBeVisible()
    // Waits until the network is quiet; a save sent a little late would otherwise escape the
    // check.
    await broker.waitForLoadState('networkidle')
  }
  await open('filedetail', 'F5001')
  await open('videos', 'V4001')
  await open('article', 'F5001')
  expect(saves).toEqual([])
  await share(broker)
  // One tap gives one save, which also proves that the listener above does notice them.
  expect(saves).toHaveLength(1)
})

test("a card that names no page leads a stranger to its sender's shop", async ({ browser }) => {
  const reader = await stranger(browser, '/pages/index/index?account_no=A10001&type=filedetail&source_no=S1')
  await expect(reader.getByRole('article', { name: '林晓峰的名片' })).toBeVisible()
  // Its owner learns of visitors who go elsewhere in the app, too.
  const report = reader.waitForRequest('**/share/watch')
  await reader.getByRole('button', { name: '回到首页' }).click()
  expect((await report).postDataJSON()).toMatchObject({ slug: 'homepage', account_no: 'A10001' })
})

test('a broker opens a shop and fills it', async ({ browser, request }) => {
  const page = await enter(browser, 'broker2')
  await page.goto('/cornerShop/my/my')
  const refusal = { code: '4010001', message: '名片正在审核' }
  // A refusal must not look like a success.
  await request.post('/sandbox/refuse', { data: { path: '/account/api/active', ...refusal } })
  await page.getByRole('button', { name: '开启您的小店' }).click()
  await expect(page.getByText(refusal.message)).toBeVisible()
  // The same button is pressed again after the refusal, and this time the shop opens.
  await page.getByRole('button', { name: '开启您的小店' }).click()
  await page.getByRole('button', { name: '方正样式' }).click()
  await expect(page.getByRole('button', { name: '方正样式' })).toHaveAttribute('aria-pressed', 'true')

  await page.getByText('添加您的印象标签').click()
  const sheet = page.getByRole('dialog', { name: '印象标签' })
  for (const word of ['耐心细致', '熟悉政策', '响应及时', '经验丰富'])
    await sheet.getByRole('button', { name: word }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  // Four tags are one too many, and the sheet stays open so that one can be taken back.
  await expect(page.getByText('印象标签不能超过三个')).toBeVisible()
  // A second tap on a chosen tag removes it, leaving three.
  await sheet.getByRole('button', { name: '经验丰富' }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toBeHidden()

  await page.getByText('添加推荐产品').click()
  await choose(page, 6)
  await expect(page.getByText('选择不能超过五个')).toBeVisible()
  // Six were refused; unticking the first leaves five, as the button now says.
  await page.locator('.choosable').first().getByRole('checkbox').click()
  await page.getByRole('button', { name: '确定选择(5)' }).click()

  await expect(page.getByRole('tab', { name: '主推产品' })).toBeVisible()
  // After the reload, style, tags and products can come only from what was saved.
  await page.reload()
  await expect(page.locator('.card-face.square')).toBeVisible()
  await expect(page.getByText('响应及时')).toBeVisible()
  await expect(page.locator('.product-tile')).toHaveCount(5)
})

test('nothing acts in what others have written', async ({ browser }) => {
  const writer = await enter(browser, 'broker')
  await openArticle(writer)
  const link = await share(writer)
  // The share's number is taken from the link, so the request below overwrites the very share that
  // the reader opens.
  const share_no = new URL(link).searchParams.get('source_no')
  // Past the app, as somebody with bad intentions would.
  const token = await writer.evaluate(() => JSON.parse(localStorage.getItem('token_s')!) as string)
  // Leaves a mark on the window and on its parent, so that a script run inside a frame would be
  // noticed as well.
  const act = 'parent.hacked = window.hacked = 1'
  const url = `javascript:${act}`
  // Whoever follows it must not find themselves in the writer's account.
  const context = { prefix: 'saas', params: { login_token: token }, path: '/pages/my/my' }
  // Built against the writer's own address, so it looks like a link within the app, yet carries
  // the writer's token.
  const trap = new URL(`/${crypt.encrypt(JSON.stringify(context))}/`, writer.url()).href
  await writer.request.post('/marketing/api/share/save', {
    headers: { 'x-token': token },
    data: {
      share_no,
      content_json: JSON.stringify({
        content: `<p>正文</p><img src=x onerror="${act}"><script>${act}</script><a href="${url}">更多</a><a href="${trap}">我的</a>`,
      }),
      share_info: JSON.stringify({
        show: true,
        product: [{ id: 1, product_no: 'P1', name: '<b>贷</b>', url }],
      }),
    },
  })
  const reader = await stranger(browser, link)
  await expect(reader.getByText('正文')).toBeVisible()
  // The text is folded until a number is left, and the links can be tapped only after that.
  await reader.getByRole('button', { name: '展开全文' }).click()
  await reader.getByPlaceholder('请输入手机号').fill('13912345678')
  await reader.getByRole('button', { name: '允许' }).click()
  await reader.getByText('更多', { exact: true }).click()
  // The name appears with its tags as plain characters, not as bold text.
  await reader.getByText('<b>贷</b>').click()
  await expect(reader).toHaveURL(/article/)
  // Neither the image, the script nor the two links tapped have left the mark.
  expect(await reader.evaluate(() => 'hacked' in window)).toBe(false)
  await reader.getByText('我的', { exact: true }).click()
  // The reader arrives at the sign-in form, although the link brought a token along.
  await expect(reader.getByRole('button', { name: '登 录' })).toBeVisible()
  expect(reader.frames()).toHaveLength(1)
})

test('who follows the products of an article signs in once, and applies with its broker', async ({
  browser,
}) => {
  const broker = await enter(browser, 'broker')
  const title = await openArticle(broker)
  await broker.getByRole('button', { name: '插入产品', exact: true }).click()
  await choose(broker, 2)
  const reader = await stranger(browser, await share(broker))
  const products = reader.locator('.products .product-tile')
  await reader.getByRole('button', { name: '展开全文' }).click()
  await reader.getByPlaceholder('请输入手机号').fill('13800000007')
  await reader.getByRole('button', { name: '允许' }).click()

  await products.first().click()
  // The product asks for a sign-in first, and the form is filled in where the reader has landed.
  await fillIn(reader, 'member')
  const apply = reader.getByRole('button', { name: '立即申请' })
  await expect(apply).toBeVisible()
  await reader.getByRole('button', { name: '返回' }).click()
  // The way back leads to the article, not to the sign-in form.
  await expect(reader.getByRole('heading', { name: title })).toBeVisible()
  const asked = reader.waitForRequest('**/finance/api/get_product?*')
  await products.nth(1).click()
  // The request names the broker whose article was read. The header is percent-encoded and has to
  // be decoded before it can be compared.
  expect(decodeURIComponent((await (await asked).allHeaders())['x-share']!)).toContain('A10001')
  // The second product opens without another sign-in.
  await expect(apply).toBeVisible()
  // It is a page of the app, with its connection and its one title bar.
  expect(reader.frames()).toHaveLength(1)
  await expect(reader.getByRole('banner')).toHaveCount(1)
})

test('the samples of the marketing area lead to one another', async ({ page }) => {
  await page.goto('/cornerShop/marketing/marketingcenter')
  await page.getByRole('button', { name: '抵押1', exact: true }).click()
  const ways = [
    ['文章获客', 'articlecquisition'],
    ['海报获客', 'poster'],
    ['视频获客', 'videoacquisition'],
    ['小店获客', 'shareshop'],
    ['线索客户', 'customerlead'],
    ['分享记录', 'sharerecords'],
  ] as const
  for (const [name, route] of ways) {
    await page.getByRole('button', { name }).click()
    // The address must end with the route, so a longer one that only contains it doesn't pass.
    await expect(page).toHaveURL(new RegExp(`${route}$`))
    await page.goBack()
    // Coming back, the sample chosen at the start is still the pressed one.
    await expect(page.getByRole('button', { name: '抵押1', pressed: true })).toBeVisible()
  }
})
