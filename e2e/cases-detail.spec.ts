import { expect, test, type Page } from './test'
import { pick, press } from './gestures'
import { enter } from './signIn'

const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text }).first()
const action = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '业务操作' }).getByRole('button', { name, exact: true })

async function openStage(page: Page, stage: string, customer: string) {
  await page.goto('/subpkgs/work/work_list')
  await page.getByRole('tab', { name: stage }).click()
  await page.getByRole('search').getByRole('textbox').fill(customer)
  await page.getByRole('search').getByRole('textbox').press('Enter')
  await card(page, customer).getByRole('button', { name: '查看详情' }).click()
}

/** Approves 50万 on the case that is open. */
async function approve(page: Page) {
  await action(page, '进度').click()
  await pick(page, '业务状态', '审批完成')
  await page.getByRole('radio', { name: '通过', exact: true }).click()
  await page.getByLabel('审批金额（万元）').fill('50')
  await press(page, '保存')
  await expect(page.getByText('请仔细检查确保无误，点击确定即提交')).toBeVisible()
  await press(page, '确定')
  await expect(page.getByText('审批金额：50万元')).toBeInViewport()
}

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a case travels from a new customer to the disbursed loan', async ({ browser }) => {
  const name = '路小满'
  const broker = await enter(browser, 'broker')
  await broker.goto('/pages/customer/customer')
  await press(broker, '添加客户')
  await broker.getByLabel('姓名').fill(name)
  await press(broker, '保存')
  await expect(broker.getByText('未填写手机号，将无法办理业务，确认提交吗？')).toBeVisible()
  await press(broker, '确定')

  await card(broker, name).getByRole('button', { name: '查看详情' }).click()
  await action(broker, '去办理').click()
  await expect(broker.getByText('请先完善手机号')).toBeVisible()
  await action(broker, '编辑信息').click()
  await broker.getByLabel('手机号').fill('13800000007')
  await press(broker, '保存')
  await press(broker, '确定')
  await action(broker, '去办理').click()
  await broker.getByRole('textbox', { name: '备注' }).fill('资料齐全')
  await press(broker, '确定')
  await expect(action(broker, '去办理')).toHaveCount(0)

  const manager = await enter(browser, 'manager')
  await openStage(manager, '待分配', name)
  await action(manager, '分配').click()
  const dialog = manager.getByRole('dialog', { name: '分配业务' })
  await dialog.getByRole('button', { name: /产品/ }).click()
  await press(manager, '确认')
  await expect(manager.getByRole('dialog', { name: '产品', exact: true })).toBeHidden()
  await pick(manager, '权证经理', '13800000004')
  await dialog.getByRole('textbox', { name: '备注' }).fill('尽快')
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(manager.getByRole('heading', { name: '业务管理' })).toBeVisible()

  await openStage(manager, '待办理', name)
  await action(manager, '进度').click()
  await pick(manager, '业务状态', '审批完成')
  await expect(manager.getByLabel('审批金额（万元）')).toHaveCount(0)
  await manager.getByRole('radio', { name: '通过', exact: true }).click()
  await expect(manager.getByLabel('不通过原因')).toHaveCount(0)
  await manager.getByLabel('审批金额（万元）').fill('12.345')
  await press(manager, '保存')
  await expect(manager.getByText('审批金额（万元）请输入正确的金额（数字单位万）！')).toBeVisible()
  await manager.getByLabel('审批金额（万元）').fill('50')
  await press(manager, '保存')
  await press(manager, '确定')
  await expect(manager.getByRole('tab', { name: '业务进度' })).toHaveAttribute('aria-selected', 'true')
  await expect(manager.getByText('审批金额：50万元')).toBeInViewport()

  const member = await enter(browser, 'member')
  await member.goto('/subpkgs/my/apply')
  await card(member, '审批通过').click()
  await expect(member.getByText('审批金额：50万元')).toBeVisible()

  await action(manager, '进度').click()
  await pick(manager, '业务状态', '放款完成')
  await manager.getByRole('radio', { name: '成功', exact: true }).click()
  await manager.getByLabel('放款金额（万元）').fill('48')
  await press(manager, '保存')
  await press(manager, '确定')
  await expect(manager.getByText('放款金额：48万元')).toBeInViewport()
  await openStage(manager, '已办结', name)
  await expect(manager.getByRole('heading', { name })).toBeVisible()
})

test('what a handler changes on a case is there for its broker', async ({ browser }) => {
  const manager = await enter(browser, 'manager')
  await openStage(manager, '待办理', '秦浩然')

  // A value that differs from the customer file goes into it.
  const update = manager.getByRole('button', { name: '更新婚姻状态' })
  await update.click()
  await press(manager, '确定')
  await expect(update).toHaveCount(0)

  await action(manager, '写新跟进').click()
  await manager.getByRole('textbox', { name: '跟进内容' }).fill('客户周五签约')
  const pixel = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  )
  const pictures = ['a.png', 'b.png', 'c.png'].map((name) => ({ name, mimeType: 'image/png', buffer: pixel }))
  await manager.locator('input[type=file]').setInputFiles(pictures)
  // Saving waits for the pictures that are still on their way.
  await press(manager, '保存')
  await expect(manager.getByText('提交完成')).toBeVisible()
  await press(manager, '确定')
  await expect(manager.getByRole('listitem').filter({ hasText: '客户周五签约' })).toBeInViewport()

  await manager.getByRole('tab', { name: '客户资产' }).click()
  const cars = manager.getByRole('button', { name: /^车辆信息/ })
  await cars.click()
  for (const [way, plate] of [
    ['新增车辆信息', '陕A12345'],
    ['编辑第1条车辆信息', '陕A54321'],
  ] as const) {
    await manager.getByRole('button', { name: way }).click()
    await manager.getByLabel('车牌号').fill(plate)
    await manager.getByRole('radio', { name: '全款' }).check()
    await press(manager, '保存')
    await press(manager, '确定')
    await expect(manager.getByText(plate)).toBeVisible()
    await expect(cars).toContainText('1条')
  }

  const broker = await enter(browser, 'broker')
  await broker.goto('/pages/customer/customer')
  await broker.getByPlaceholder('请输入关键字').fill('秦浩然')
  await press(broker, '搜索')
  await expect(broker.getByRole('article')).toHaveCount(1)
  await card(broker, '秦浩然').getByRole('button', { name: '查看详情' }).click()
  await broker.getByRole('tab', { name: '跟进备注' }).click()
  const note = broker.getByRole('listitem').filter({ hasText: '客户周五签约' })
  await expect(note.getByRole('button', { name: /查看图片/ })).toHaveCount(3)

  await press(broker, '编辑标签')
  await press(broker, '重要客户')
  await press(broker, '确定')
  await expect(broker.getByRole('list', { name: '标签' })).toContainText('重要客户')
})

test('a refused save leaves the form and what was typed', async ({ browser, request }) => {
  const manager = await enter(browser, 'manager')
  await openStage(manager, '待办理', '秦浩然')
  await action(manager, '写新跟进').click()
  await manager.getByRole('textbox', { name: '跟进内容' }).fill('不能丢的话')
  await request.post('/sandbox/refuse', {
    data: { path: '/finance/api/work_customer_log', code: '4220000', message: '系统繁忙', times: 1 },
  })
  await press(manager, '保存')
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  await expect(manager.getByRole('textbox', { name: '跟进内容' })).toHaveValue('不能丢的话')
  await press(manager, '保存')
  await expect(manager.getByText('提交完成')).toBeVisible()
  // The back key answers the message; it mustn't leave the case as well.
  await manager.goBack()
  await expect(manager.getByRole('heading', { name: '秦浩然' })).toBeVisible()
  await manager.waitForTimeout(500)
  await expect(manager).toHaveURL(/work\/details/)
})

test('two people at the same step lose nothing of what they entered', async ({ browser }) => {
  const [manager, helper] = [await enter(browser, 'manager'), await enter(browser, 'agent')]
  for (const page of [manager, helper]) {
    await openStage(page, '待办理', '秦浩然')
    await action(page, '进度').click()
  }
  await manager.getByLabel('说明').fill('流水待补')
  await press(manager, '保存')
  await press(manager, '确定')
  await expect(manager.getByText('流水待补')).toBeInViewport()

  await helper.getByRole('button', { name: '已收资料' }).click()
  await helper.getByRole('checkbox', { name: '收入证明' }).click()
  await press(helper, '确定')
  await press(helper, '保存')
  await press(helper, '确定')
  await expect(helper.getByText('流水待补')).toBeInViewport()
  await expect(helper.getByText(/收入证明/)).toBeInViewport()

  // An approval isn't taken back by somebody who hasn't seen it.
  await action(helper, '进度').click()
  await expect(helper.getByLabel('说明')).toHaveValue('流水待补')
  await approve(manager)
  await press(helper, '保存')
  await expect(helper.getByText('业务已推进到“审批完成”，确定改回“资料收集”吗？')).toBeVisible()
  // Nor is a result overturned unseen, or what was typed for another step lost.
  await helper.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await helper.getByLabel('说明').fill('流水已补')
  await pick(helper, '业务状态', '审批完成')
  await expect(helper.getByText('填写的内容还没有保存，确定切换吗？')).toBeVisible()
  await press(helper, '确定')
  await helper.getByRole('radio', { name: '不通过', exact: true }).click()
  await helper.getByLabel('不通过原因').fill('流水不足')
  await press(helper, '保存')
  await expect(helper.getByText('其他人已更新“审批完成”的结果，确定改为您填写的吗？')).toBeVisible()
})

test('a save from an old case page says that it would take an approval back', async ({ browser }) => {
  const [manager, agent] = [await enter(browser, 'manager'), await enter(browser, 'agent')]
  await openStage(agent, '待办理', '秦浩然')
  await action(agent, '进度').click()
  await pick(agent, '业务状态', '征信查询')
  await agent.getByRole('radio', { name: '良好' }).click()
  await press(agent, '保存')
  await press(agent, '确定')
  await expect(action(agent, '进度')).toBeVisible()
  await expect(agent.getByText('良好')).toBeInViewport()

  await openStage(manager, '待办理', '秦浩然')
  await approve(manager)

  // The editor opens after the approval, but at the step that the old page shows.
  await action(agent, '进度').click()
  await agent.getByRole('radio', { name: '一般' }).click()
  await press(agent, '保存')
  await expect(agent.getByText('业务已推进到“审批完成”，确定改回“征信查询”吗？')).toBeVisible()
})
