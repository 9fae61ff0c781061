import { expect, test, type Browser, type Locator, type Page } from './test'
import { linkIn, pick, press } from './gestures'
import { enter } from './signIn'

const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text })
const action = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '业务操作' }).getByRole('button', { name, exact: true })

/** What a record's card has no room for lies behind 更多. */
async function act(record: Locator, name: string) {
  const [button, more] = [name, '更多'].map((text) => record.getByRole('button', { name: text, exact: true }))
  await expect(button!.or(more!).first()).toBeVisible()
  if (await button!.isVisible()) return button!.click()
  await more!.click()
  await press(record.page(), name)
}

/** Somebody whom nobody here knows yet. */
async function stranger(browser: Browser, link: string) {
  const page = await (await browser.newContext()).newPage()
  await page.goto(link)
  return page
}

/** The link that a page offers to be sent. */
async function linkFrom(page: Page) {
  const dialog = page.getByRole('dialog')
  const link = await linkIn(dialog)
  await press(page, '取消')
  return link
}

/** Where a page asks for it: a number that is new here becomes a member's. */
async function signUp(page: Page, mobile: string) {
  await page.getByPlaceholder('请输入登录手机号').fill(mobile)
  await press(page, '获取验证码')
  await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
  await press(page, '登 录')
}

test.use({ actionTimeout: 15_000 })
test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a day: from a shared article to the loan, and from a claimed flat to its next broker', async ({
  browser,
}) => {
  test.setTimeout(300_000)
  const [name, mobile] = ['沈知夏', '13912345678']

  // Morning. A broker shares an article; a stranger reads it and leaves a number.
  const broker = await enter(browser, 'broker')
  await broker.getByRole('link', { name: '营销' }).click()
  await press(broker, '文章获客')
  await broker.locator('.article-row').first().click()
  await press(broker, '分享获客')
  const customer = await stranger(browser, await linkFrom(broker))
  await customer.getByRole('button', { name: '展开全文' }).click()
  await customer.getByPlaceholder('请输入手机号').fill(mobile)
  await press(customer, '允许')
  await expect(customer.getByRole('button', { name: '展开全文' })).toHaveCount(0)
  await customer.goto('about:blank')

  // The broker makes a customer of them and looks for products that fit.
  await broker.goto('/cornerShop/marketing/watch_list')
  await press(broker, '转为客源')
  await press(broker, '确定')
  await expect(broker.getByText('操作完成，可在进件客户中查看')).toBeVisible()
  await press(broker, '确定')
  await broker.goto('/pages/match/personal/index')
  await broker.getByLabel('姓名').fill(name)
  await broker.getByLabel('手机号').fill(mobile)
  await press(broker, '开始匹配')
  await press(broker, '确定')
  await expect(broker.getByText(/匹配可做产品\([1-9]/)).toBeVisible()
  await broker.goto('/pages/match/index')
  await card(broker, name).getByRole('button', { name: '分享方案' }).click()

  // The customer signs up to see them, proves who they are, and applies for one.
  await customer.goto(await linkFrom(broker))
  await signUp(customer, mobile)
  await card(customer, '安居按揭贷').click()
  await press(customer, '立即申请')
  await press(customer, '确定')
  await customer.getByRole('checkbox', { name: '我已阅读并同意' }).click()
  await customer.getByLabel('真实姓名').fill(name)
  await customer.getByLabel('身份证号').fill('11010519491231002X')
  await press(customer, '提交')
  await customer.getByRole('button', { name: /安居按揭贷/ }).click()
  await press(customer, '立即申请')
  await customer.getByLabel('姓名').fill(name)
  await customer.getByLabel('手机号').fill(mobile)
  await customer.getByLabel('融资金额（万元）').fill('88')
  await customer.getByRole('radio', { name: '5年以上' }).click()
  await customer.getByRole('radio', { name: '购房' }).click()
  await press(customer, '确定')
  await customer.getByRole('dialog').getByRole('button', { name: '确定', exact: true }).click()
  await press(customer, '立即联系')
  await customer.getByRole('textbox', { name: '消息' }).fill('您好，我刚提交了申请')
  await press(customer, '发送')

  // It has come to the broker who had shared the article.
  await broker.goto('/pages/message/message')
  await broker.getByRole('listitem').filter({ hasText: '我刚提交了申请' }).getByRole('button').click()
  await broker.getByRole('textbox', { name: '消息' }).fill('马上为您处理')
  await press(broker, '发送')
  await expect(customer.getByRole('log').getByText('马上为您处理')).toBeVisible()

  // Noon. The manager distributes the case and takes it through approval and disbursement.
  const manager = await enter(browser, 'manager')
  await manager.goto('/subpkgs/work/work_list')
  await manager.getByRole('tab', { name: '待分配' }).click()
  await card(manager, name).getByRole('button', { name: '查看详情' }).click()
  await action(manager, '分配').click()
  await pick(manager, '权证经理', '13800000004')
  const dialog = manager.getByRole('dialog', { name: '分配业务' })
  await dialog.getByRole('textbox', { name: '备注' }).fill('尽快联系')
  await press(manager, '确定')
  await expect(manager.getByRole('heading', { name: '业务管理' })).toBeVisible()
  await manager.getByRole('tab', { name: '待办理' }).click()
  await card(manager, name).getByRole('button', { name: '查看详情' }).click()
  for (const [state, result, label, amount] of [
    ['审批完成', '通过', '审批金额', '80'],
    ['放款完成', '成功', '放款金额', '78'],
  ] as const) {
    await action(manager, '进度').click()
    await pick(manager, '业务状态', state)
    await manager.getByRole('radio', { name: result, exact: true }).click()
    await manager.getByLabel(`${label}（万元）`).fill(amount)
    await press(manager, '保存')
    await press(manager, '确定')
    await expect(manager.getByText(`${label}：${amount}万元`)).toBeInViewport()
  }

  // The customer sees it.
  await customer.goto('/subpkgs/my/apply')
  await card(customer, '放款完成').click()
  await expect(customer.getByText('放款金额：78万元')).toBeVisible()

  // Afternoon. A house broker claims a flat and puts it on sale; a stranger finds it on the broker's homepage.
  const agent = await enter(browser, 'agent')
  await agent.goto('/subpages/hourse/second/hourse/clue')
  const lead = agent.getByRole('article').first()
  const flat = await lead.getByRole('heading').innerText()
  const number = /EF\d{8}/.exec(await lead.innerText())![0]
  await lead.getByRole('button', { name: '抢单' }).click()
  await press(agent, '确定')
  await press(agent, '去管理')
  await card(agent, number).getByRole('button', { name: '上架' }).click()
  await agent.getByRole('dialog').getByRole('button', { name: '上架' }).click()
  await expect(card(agent, number)).toContainText('已上架')
  const visitor = await stranger(browser, '/subpages/my/index/index?broker=3')
  await card(visitor, flat).first().getByRole('button').first().click()
  await expect(visitor.getByText(number)).toBeVisible()

  // They sign up to book a viewing, and go on where they were.
  await press(visitor, '预约看房')
  await press(visitor, '确定')
  await signUp(visitor, '13912345679')
  await visitor.getByLabel('你的称呼').fill('韩女士')
  await expect(visitor.getByLabel('联系方式')).toHaveValue('13912345679')
  await visitor.getByRole('checkbox', { name: '我已阅读并同意' }).check()
  await press(visitor, '提交')
  await expect(visitor.getByText('预约成功')).toBeVisible()

  // Evening. The broker notes what was agreed and hands the viewing over to a colleague.
  await agent.goto('/subpages/hourse/second/customer/see')
  const viewing = card(agent, '韩女士')
  await act(viewing, '状态处理')
  await agent.getByRole('radio', { name: '待跟进', exact: true }).check()
  await agent.getByRole('textbox', { name: '备注内容' }).fill('周六上午十点看房')
  await press(agent, '确定')
  await expect(viewing).toContainText('周六上午十点看房')
  await act(viewing, '移交他人')
  await agent.getByRole('button', { name: /^经纪人/ }).click()
  await agent.getByRole('button', { name: /罗依诺/ }).click()
  await press(agent, '确定')
  await expect(agent.getByText('操作成功')).toBeVisible()
  const colleague = await enter(browser, 'agent2')
  await colleague.goto('/subpages/hourse/second/customer/see')
  await expect(card(colleague, '韩女士')).toContainText('周六上午十点看房')
})
