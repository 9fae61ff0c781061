import { expect, test, type Page } from './test'
import { signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

async function openForm(page: Page) {
  await signIn(page, 'member')
  await page.getByRole('link', { name: '我的' }).click()
  await page.getByText('实名认证').click()
  await expect(page.getByLabel('真实姓名')).toBeVisible()
}
const submit = (page: Page) => page.getByRole('button', { name: '提交' }).click()

test('a member authenticates as a person, and stays so after a reload', async ({ page }) => {
  await openForm(page)
  await submit(page)
  await expect(page.getByText('未同意协议！')).toBeVisible()
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()
  await page.getByLabel('真实姓名').fill('吴思怡')
  await page.getByLabel('身份证号').fill('11010519491231002x')
  await submit(page)
  await expect(page.getByText('请输入正确的身份证号')).toBeVisible()
  await page.getByLabel('身份证号').fill('11010519491231002X')
  await submit(page)
  await expect(page.getByText('认证成功')).toBeVisible()
  // The home opens by itself, but not for somebody who has gone on to read something.
  await page.getByText('《个人信息保护声明》').click()
  await expect(page).toHaveURL('/subpkgs/my/userLoginProtocol')
  await page.waitForTimeout(2200)
  await expect(page).toHaveURL('/subpkgs/my/userLoginProtocol')
  await page.goBack()
  await expect(page).toHaveURL('/pages/home/index')

  await page.getByRole('link', { name: '我的' }).click()
  await expect(page.getByText('已认证')).toBeVisible()
  await page.getByText('实名认证').click()
  await expect(page.getByText('11010519491231002X')).toBeVisible()
  await page.reload()
  await expect(page.getByText('11010519491231002X')).toBeVisible()
  await expect(page.getByRole('button', { name: '提交' })).toHaveCount(0)
})

test('an enterprise whose profile is refused sends only that again', async ({ page, request }) => {
  await openForm(page)
  await page.getByRole('radio', { name: '企业' }).click()
  await page.getByLabel('企业名称').fill('西安晴川商贸有限公司')
  await page.getByLabel('统一社会信用代码').fill('91610113MA6TX0000X')
  await page.getByLabel('法人代表').fill('吴思怡')
  await page.getByLabel('法人证件号').fill('11010519491231002X')
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()

  await page.getByRole('button', { name: /所属地区/ }).click()
  const picker = page.getByRole('dialog', { name: '所属地区' })
  await picker.getByText('海淀区').click()
  await expect(picker.locator('.van-picker-column__item--selected')).toHaveText([
    '北京市',
    '北京市',
    '海淀区',
  ])
  // Another province takes city and district away.
  await picker.getByText('山西省').click()
  await expect(picker.locator('.van-picker-column__item--selected')).toHaveText([
    '山西省',
    '太原市',
    '小店区',
  ])
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(page.getByRole('button', { name: /所属地区/ })).toContainText('山西省 太原市 小店区')

  const sent: string[] = []
  page.on('request', (call) => {
    if (call.method() === 'PUT') sent.push(new URL(call.url()).pathname)
  })
  const [auth, profile] = ['/account/api/auth', '/finance/api/savecustomerinfo']
  await request.post('/sandbox/refuse', { data: { path: auth, code: '4010001', message: '姓名与证件不符' } })
  await request.post('/sandbox/refuse', { data: { path: profile, code: '4010001', message: '企业信息有误' } })
  await submit(page)
  await expect(page.getByText('姓名与证件不符')).toBeVisible()
  await submit(page)
  await expect(page.getByText('企业信息有误')).toBeVisible()
  await submit(page)
  await expect(page.getByText('认证成功')).toBeVisible()
  expect(sent).toEqual([auth, auth, profile, profile])

  await expect(page).toHaveURL('/pages/home/index')
  await page.goto('/subpkgs/my/authentic')
  await expect(page.getByText('山西省 太原市 小店区')).toBeVisible()
})

test('another number needs a code, and both kinds share the wait', async ({ page }) => {
  await openForm(page)
  await page.getByRole('button', { name: '修改电话' }).click()
  await page.getByLabel('手机号码').fill('12900000001')
  await page.getByRole('button', { name: '发送验证码' }).click()
  await expect(page.getByText('手机号码格式不正确!')).toBeVisible()
  await page.getByLabel('手机号码').fill('13900000001')
  await page.getByRole('button', { name: '发送验证码' }).click()
  await expect(page.getByText('发送成功')).toBeVisible()
  await page.getByRole('radio', { name: '企业' }).click()
  await expect(page.getByRole('button', { name: /重新发送\(\d+\)/ })).toBeDisabled()
})
