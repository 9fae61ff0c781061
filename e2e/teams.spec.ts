import { expect, test } from './test'
import { signIn } from './signIn'

const button = (name: string) => ['button', { name, exact: true }] as const

test('a leader narrows the customers of a team to a period', async ({ page }) => {
  await signIn(page, 'broker')
  await page.clock.setFixedTime('2024-03-31T10:00:00')
  await page.goto('/team/my/my')
  await page
    .getByRole(...button('查看详情'))
    .first()
    .click()
  await page.getByRole(...button('更多筛选')).click()
  await page.getByRole(...button('有客户')).click()
  await page
    .getByRole('dialog')
    .getByRole(...button('关闭'))
    .click()

  await page.getByRole('tab', { name: '团队客户' }).click()
  await page.getByRole(...button('更多筛选')).click()
  const filter = page.getByRole('dialog', { name: '更多筛选' })
  await expect(filter.getByRole('button', { pressed: true })).toHaveCount(0)
  await filter.getByRole(...button('办理中')).click()
  await filter.getByRole(...button('上月')).click()
  await expect(filter.getByRole(...button('起始时间：2024-02-01'))).toBeVisible()
  await expect(filter.getByRole(...button('结束时间：2024-02-29'))).toBeVisible()

  await filter.getByRole(...button('起始时间：2024-02-01')).click()
  const days = page.getByRole('dialog', { name: '起始时间' })
  await days.getByText('03月').click()
  await days.getByText('确认').click()
  await expect(page.getByText('开始时间不能大于结束时间')).toBeVisible()
  await expect(filter.getByRole(...button('结束时间：结束时间'))).toBeVisible()

  await filter.getByRole(...button('重置')).click()
  await expect(filter.getByRole('button', { pressed: true })).toHaveText(['上月'])
})

test("a member's page comes back on the tab that it was opened on", async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/team/my/team_manage')
  await page
    .getByRole(...button('添加跟进备注'))
    .first()
    .click()
  await page.getByRole('button', { name: '添加新备注' }).click()
  await page.getByPlaceholder('请输入备注内容').fill('下周回访')
  await page.getByRole(...button('取消')).click()
  await page.getByRole('tab', { name: '成员客户' }).click()
  await page.getByRole(...button('添加客户')).click()
  await expect(page).toHaveURL(/customer_add/)
  await page.goBack()
  await expect(page.getByRole('tab', { name: '跟进备注', selected: true })).toBeVisible()
  await page.getByRole('button', { name: '添加新备注' }).click()
  await expect(page.getByPlaceholder('请输入备注内容')).toHaveValue('下周回访')
})
