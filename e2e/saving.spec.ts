import { expect, test, type Page } from './test'
import { loseReply, press } from './gestures'
import { enter, signIn } from './signIn'

const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text }).first()

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('a listing: what is taken back after a lost answer is taken back', async ({ browser }) => {
  const page = await enter(browser, 'agent')
  await page.goto('/subpages/hourse/second/hourse/list')
  await page.getByRole('article').first().getByRole('button', { name: '编辑' }).click()
  const price = page.getByLabel('期望售价(万)')
  const enterPrice = async (value?: string) => {
    await page.getByRole('button', { name: /业主信息/ }).click()
    const before = await price.inputValue()
    if (value) await price.fill(value)
    await press(page, '保存')
    return before
  }
  const title = page.getByPlaceholder('请输入房源标题')
  await title.fill('急售 ')
  const before = await enterPrice('9')
  await loseReply(page, '**/sale/*/all')
  await press(page, '立即提交')
  await expect(page.getByText('网络出错')).toBeVisible()
  await enterPrice(before)
  // The phone ends the app: the draft knows what may have arrived.
  await page.reload()
  await press(page, '确定')
  await expect(title).toHaveValue(/急售/)
  await press(page, '立即提交')
  await expect(page.getByText('编辑完成')).toBeVisible()
  await press(page, '确定')
  await expect(page.getByRole('article').first()).toContainText(`${before}万`)

  // Sent without arriving, a change isn't forgotten.
  await page.getByRole('article').first().getByRole('button', { name: '编辑' }).click()
  await enterPrice('8')
  await page.route('**/sale/*/all', (route) => route.abort(), { times: 1 })
  await press(page, '立即提交')
  await expect(page.getByText('网络出错').last()).toBeVisible()
  await press(page, '立即提交')
  await expect(page.getByText('编辑完成')).toBeVisible()
  await press(page, '确定')
  await expect(page.getByRole('article').first()).toContainText('8万')
})

test('two people change one house customer, and one request', async ({ browser }) => {
  const [one, other] = [await enter(browser, 'agent'), await enter(browser, 'agent')]
  const edits = async (page: Page) => {
    await page.goto('/subpages/hourse/second/customer/list')
    await page.getByRole('article').first().getByRole('button', { name: '编辑' }).click()
    await expect(page.getByRole('textbox', { name: '姓名' })).not.toHaveValue('')
  }
  await edits(one)
  await edits(other)
  await one.getByRole('textbox', { name: '姓名' }).fill('改名甲')
  await press(one, '确定')
  await expect(one.getByText('编辑成功')).toBeVisible()
  await other.getByRole('textbox', { name: '备注' }).fill('备注乙')
  await press(other, '确定')
  await expect(other.getByText('编辑成功')).toBeVisible()
  await expect(card(other, '改名甲')).toContainText('备注乙')

  for (const page of [one, other]) {
    await page.goto('/subpages/hourse/second/customer/find')
    await card(page, '潘越').getByRole('button', { name: '状态处理' }).click()
  }
  await one.getByRole('textbox', { name: '备注内容' }).fill('周六十点')
  await press(one, '确定')
  await expect(card(one, '潘越')).toContainText('周六十点')
  await other.getByRole('radiogroup', { name: '状态' }).getByRole('radio').last().check()
  await press(other, '确定')
  await expect(other.getByRole('dialog', { name: '状态处理' })).toBeHidden()
  await expect(card(other, '潘越')).toContainText('周六十点')
})

test('an application form keeps what two people put right', async ({ browser }) => {
  const pages = [await enter(browser, 'manager'), await enter(browser, 'manager')]
  for (const page of pages) {
    await page.goto('/subpkgs/work/work_list')
    await page.getByRole('tab', { name: '待办理' }).click()
    await card(page, '秦浩然').getByRole('button', { name: '查看详情' }).click()
    await page.getByRole('tab', { name: '产品方案' }).click()
    await press(page, '编辑申请资料')
  }
  const save = async (page: Page) => {
    await press(page, '保存')
    await press(page, '确定')
    await expect(page.getByText('完成', { exact: true })).toBeVisible()
    await press(page, '确定')
  }
  const boxes = (page: Page) =>
    page.locator('.application').locator('input[type=text], input:not([type]), textarea')
  await boxes(pages[0]!).nth(0).fill('秦浩')
  await save(pages[0]!)
  await boxes(pages[1]!).last().fill('77')
  await save(pages[1]!)
  await expect(pages[1]!.locator('.application')).toContainText('秦浩')
  await expect(pages[1]!.locator('.application')).not.toContainText('秦浩然')
  await expect(pages[1]!.locator('.application')).toContainText('77')
})

test('who asks nothing of the question loses nothing', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/subpkgs/customer/customer_add')
  await page.getByLabel('姓名').fill(' 谢南枫 ')
  await loseReply(page, '**/customer/add')
  await press(page, '保存')
  await press(page, '确定')
  await expect(page.getByText('网络出错')).toBeVisible()
  await press(page, '取消')
  await page.getByLabel('姓名').fill('谢南枫二')
  await press(page, '保存')
  await press(page, '确定')
  await expect(page.getByText('已有一条相同的记录，但不含之后的修改')).toBeVisible()
  await page.waitForTimeout(600)
  await page.goBack()
  await expect(page.getByText('已有一条相同的记录')).toHaveCount(0)
  await page.waitForTimeout(500)
  await expect(page).toHaveURL(/customer_add/)
  await press(page, '取消')
  await expect(page.getByLabel('姓名')).toHaveValue('谢南枫二')
  await press(page, '保存')
  await press(page, '确定')
  await page.keyboard.press('Escape')
  await page.waitForTimeout(500)
  await expect(page).toHaveURL(/customer_add/)
})

test('a refusal after a lost request keeps the note, unless it is done', async ({ browser, request }) => {
  const page = await enter(browser, 'broker')
  const open = async () => {
    await page.goto('/pages/customer/customer')
    await card(page, '去办理').getByRole('button', { name: '查看详情' }).click()
    await page.getByRole('navigation', { name: '业务操作' }).getByRole('button', { name: '去办理' }).click()
  }
  await open()
  const note = page.getByRole('dialog').getByRole('textbox', { name: '备注' })
  await note.fill('资料齐全，请尽快')
  await page.route('**/submit_devolve', (route) => route.abort(), { times: 1 })
  await press(page, '确定')
  await expect(page.getByText('网络出错')).toBeVisible()
  await request.post('/sandbox/refuse', {
    data: { path: '/finance/api/submit_devolve', code: '4220000', message: '系统繁忙', times: 1 },
  })
  await press(page, '确定')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await page.waitForTimeout(700)
  await expect(note).toHaveValue('资料齐全，请尽快')
  await loseReply(page, '**/submit_devolve')
  await press(page, '确定')
  await expect(page.getByText('网络出错').last()).toBeVisible()
  await expect(note).toBeVisible()
  await press(page, '确定')
  await expect(note).toBeHidden()
  await expect(page.getByRole('button', { name: '去办理' })).toHaveCount(0)
})
