import { expect, test, type Page } from './test'
import { press } from './gestures'
import { crypt } from '../src/session/crypt'
import { enter, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const answer = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const product = (page: Page, name: string) => page.getByRole('article', { name })

test('the catalogue comes in three pages, and stays as it was left', async ({ page }) => {
  const sizes: number[] = []
  page.on('response', async (reply) => {
    if (!reply.url().includes('product_list')) return
    sizes.push(((await reply.json()) as { ext: { data: unknown[] } }).ext.data.length)
  })
  await signIn(page, 'broker')
  await page.locator('.icon-pages').getByRole('button', { name: '房屋抵押' }).click()
  await expect(page.getByRole('article')).toHaveCount(2)
  await press(page, '产品分类')
  const panel = page.getByRole('dialog', { name: '产品分类' })
  const chip = (name: string) => panel.getByRole('button', { name })
  await expect(chip('房屋抵押')).toHaveAttribute('aria-pressed', 'true')
  // What was marked but not confirmed is forgotten.
  await chip('车辆贷款').click()
  await page.mouse.click(180, 780)
  await expect(panel).toBeHidden()
  await press(page, '产品分类')
  await expect(chip('房屋抵押')).toHaveAttribute('aria-pressed', 'true')
  await press(page, '确定')

  await product(page, '商铺增值贷').getByRole('button', { name: '立即申请' }).click()
  await expect(page.getByText('贷款期限：10年')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('article')).toHaveCount(2)
  await page.goBack()

  // The category was for that one time.
  sizes.length = 0
  await page.getByRole('button', { name: '在线预约' }).click()
  await expect(product(page, '安居按揭贷')).toBeVisible()
  for (const known of [
    [10, 10],
    [10, 10, 3],
  ]) {
    await page.getByRole('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
    await expect.poll(() => sizes).toEqual(known)
  }
  await expect(page.getByText('没有更多了')).toBeVisible()
})

test('a member applies, and the broker answers', async ({ browser }) => {
  const member = await enter(browser, 'member')
  const open = () => member.getByRole('button', { name: /安居按揭贷/ }).click()
  await open()
  await press(member, '立即申请')
  await expect(member.getByText('您还未进行实名认证，是否前往认证')).toBeVisible()
  await answer(member, '确定')
  await member.getByRole('checkbox', { name: '我已阅读并同意' }).click()
  await member.getByLabel('真实姓名').fill('吴思怡')
  await member.getByLabel('身份证号').fill('11010519491231002X')
  await press(member, '提交')
  await expect(member).toHaveURL('/pages/home/index')

  await open()
  await press(member, '立即申请')
  await press(member, '确定')
  await expect(member.getByText('姓名：必填项！')).toBeVisible()
  await member.getByLabel('姓名').fill('吴思怡')
  await member.getByLabel('手机号').fill('13800000007')
  await member.getByLabel('融资金额（万元）').fill('88')
  await member.getByRole('radio', { name: '5年以上' }).click()
  await member.getByRole('radio', { name: '购房' }).click()

  // One of two pictures gets lost: the form says so and sends the other.
  await member.route('**/oss_proxy**', (route) => route.fulfill({ status: 500 }), { times: 1 })
  const picture = {
    mimeType: 'image/svg+xml',
    buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>'),
  }
  await member
    .locator('input[type=file]')
    .setInputFiles(['1.svg', '2.svg'].map((name) => ({ name, ...picture })))
  await expect(member.getByRole('button', { name: '点击重试' })).toBeVisible()
  await press(member, '确定')
  await expect(member.getByText('有1张图片上传失败，确定不带这些图片保存吗？')).toBeVisible()
  await answer(member, '确定')
  await expect(member.getByText('请仔细检查申请资料确认无误，点击确定申请办理')).toBeVisible()
  const sent = member.waitForRequest(/submit_work/)
  await answer(member, '确定')
  const { form_data } = (await sent).postDataJSON() as { form_data: { name: string; val: unknown }[] }
  expect(form_data.find(({ name }) => name === '抵押物照片')?.val).toHaveLength(1)

  await expect(member.getByText('产品进件成功')).toBeVisible()
  await answer(member, '立即联系')
  await member.getByRole('textbox', { name: '消息' }).fill('您好，我刚提交了申请')
  await press(member, '发送')

  const broker = await enter(browser, 'broker')
  await broker.getByRole('link', { name: '消息' }).click()
  await broker.getByRole('listitem').filter({ hasText: '我刚提交了申请' }).getByRole('button').click()
  await broker.getByRole('textbox', { name: '消息' }).fill('马上为您处理')
  await press(broker, '发送')
  await expect(member.getByRole('log').getByText('马上为您处理')).toBeVisible()

  const manager = await enter(browser, 'manager')
  await manager.goto('/subpkgs/work/work_list')
  await manager.getByRole('tab', { name: '待分配' }).click()
  const work = manager.getByRole('article', { name: '吴思怡' }).first()
  await expect(work).toContainText('安居按揭贷')
  await expect(work).toContainText('13800000007')
  await work.getByRole('button', { name: '查看详情' }).click()
  await manager.getByRole('tab', { name: '产品方案' }).click()
  const form = manager.locator('section').filter({ hasText: '申请资料' })
  for (const value of ['88', '5年以上', '购房'])
    await expect(form.getByText(value, { exact: true })).toBeVisible()
})

test('a pick of products reaches a stranger, whose requests then name the broker', async ({ browser }) => {
  const broker = await enter(browser, 'broker2')
  await broker.goto('/subpkgs/product/filter')
  const search = async () => {
    await press(broker, '贷款金额')
    await press(broker, '100-300万')
  }
  await search()
  await broker.getByRole('checkbox', { name: '选择税信快贷' }).click()
  // Starting over forgets the pick as well.
  await press(broker, '重置筛选')
  await press(broker, '分享给客户申请')
  await expect(broker.getByText('请选择产品')).toBeVisible()
  await search()
  for (const name of ['税信快贷', '安居按揭贷', '宅易抵押贷'])
    await broker.getByRole('checkbox', { name: `选择${name}` }).click()
  // A pick stays when the next search no longer finds it.
  await press(broker, '资产情况')
  await press(broker, '名下房产')
  await press(broker, '无房')
  await expect(broker.getByRole('checkbox', { name: '选择宅易抵押贷' })).toHaveCount(0)

  const contexts: { params: { qrname?: string; qrcode: string } }[] = []
  broker.on('request', (request) => {
    if (!request.url().includes('set_url_token')) return
    const { token } = request.postDataJSON() as { token: string }
    contexts.push(JSON.parse(crypt.decode(token)) as (typeof contexts)[0])
  })
  await press(broker, '分享给客户申请')
  await expect(broker).toHaveURL(/components\/webview/)
  const { qrname, qrcode } = contexts[1]!.params
  expect(qrname).toBe('产品筛选：3款产品')

  const stranger = await (await browser.newContext()).newPage()
  await stranger.goto(qrcode)
  const cards = stranger.getByRole('button', { name: /最高额度/ })
  await expect(cards).toContainText(['税信快贷', '安居按揭贷', '宅易抵押贷'])
  await cards.first().click()
  await expect(stranger).toHaveURL('/pages/login/login')
  const sent = stranger.waitForRequest(/get_product\?/)
  await signIn(stranger, 'member')
  // Signed in, they see what they had tapped.
  await expect(stranger).toHaveURL(/product\/details/)
  await expect(stranger.getByRole('button', { name: '立即申请' })).toBeVisible()
  const sharer = (await sent).headers()['x-share']!
  expect(JSON.parse(decodeURIComponent(sharer))).toMatchObject({ share_account_no: 'A10002' })
})

test('an application that went on at the lender’s isn’t sent a second time', async ({ page }) => {
  await signIn(page, 'broker')
  await page.getByRole('button', { name: '在线预约' }).click()
  await product(page, '税信快贷').getByRole('button', { name: '立即申请' }).click()
  await expect(page).toHaveURL(/product\/details/)
  await press(page, '立即申请')
  await page.getByLabel('姓名').fill('谢南风')
  await page.getByLabel('手机号').fill('13812340000')
  await page.getByLabel('融资金额（万元）').fill('20')
  await page.getByRole('radio', { name: '1年以内' }).click()
  await page.getByRole('radio', { name: '装修' }).click()
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()
  await press(page, '确定')
  await answer(page, '确定')
  await expect(page).toHaveURL(/components\/webview/)

  await page.goBack()
  await expect(page.getByText('申请已提交')).toBeVisible()
  await expect(page.getByLabel('姓名')).toHaveValue('谢南风')
  await expect(page.getByRole('button', { name: '已提交' })).toBeDisabled()
  // For somebody else it may go out again.
  await page.getByLabel('姓名').fill('谢北风')
  await page.getByLabel('手机号').fill('13812340001')
  await expect(page.getByRole('button', { name: '确定', exact: true })).toBeEnabled()
  // Without a network it doesn't, and the first one isn't taken for it.
  await page.route('**/submit_work', (route) => route.abort())
  await press(page, '确定')
  await answer(page, '确定')
  await expect(page.getByText('网络出错')).toBeVisible()
  const again = page.waitForRequest('**/submit_work')
  await answer(page, '确定')
  await again
  await answer(page, '取消')
  await expect(page.getByRole('button', { name: '确定', exact: true })).toBeEnabled()
})
