import { readFile } from 'node:fs/promises'
import { expect, test, type APIRequestContext, type Page } from './test'
import readCode from 'jsqr'
import { PNG } from 'pngjs'
import { enter, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const field = (page: Page, label: string) => page.getByRole('textbox', { name: label, exact: true })

test('a broker changes the profile field by field, and signs in with a new password only', async ({
  page,
  request,
}) => {
  await signIn(page, 'agent')
  await page.goto('/brock/info/my')
  await page.getByText('主营区域').click()
  for (const district of ['新城区', '碑林区', '灞桥区', '未央区', '雁塔区'])
    await page.getByRole('checkbox', { name: district }).click()
  await expect(page.getByText('最多选择五个区域')).toBeVisible()
  await button(page, '保存').click()
  await expect(page.getByText('莲湖区、新城区、碑林区、灞桥区、未央区')).toBeVisible()

  await page.getByText('微信号').click()
  await field(page, '微信号').fill('jiashu_2025')
  // The app goes to the background and comes back.
  for (const state of ['hidden', 'visible'])
    await page.evaluate((visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  await expect(field(page, '微信号')).toHaveValue('jiashu_2025')
  await field(page, '微信号').press('Enter')
  await expect(page.getByText('莲湖区、新城区')).toBeVisible()
  await page.reload()
  await expect(page.getByText('jiashu_2025')).toBeVisible()

  await page.goto('/brock/info/my_password')
  await page.getByLabel('新密码').fill('Neues-密码8')
  await page.getByLabel('确认密码').fill('Neues-密码8')
  const message = '新密码不能与近期使用过的相同'
  await request.post('/sandbox/refuse', {
    data: { path: '/account/api/site/pwd', code: '4220004', message },
  })
  await button(page, '保存').click()
  await expect(page.getByText(message)).toBeVisible()
  await expect(page).toHaveURL(/my_password/)
  const password = Buffer.from('Halvora123,hvr').toString('base64')
  const signInElsewhere = () =>
    request.post('/account/api/site/login', { data: { username: 'agent', password } })
  const { token } = (await (await signInElsewhere()).json()).data
  await button(page, '保存').click()
  await expect(page).toHaveURL(/login/)
  const elsewhere = await request.get('/account/api/info', { headers: { 'x-token': token } })
  expect(await elsewhere.json()).toMatchObject({ code: '4010003' })
  const former = await signInElsewhere()
  expect(await former.json()).toMatchObject({ message: '账号或密码错误' })
  await signIn(page, 'agent', 'Neues-密码8')
})

/** What the platform makes of the application, and how its broker finds it afterwards. */
async function decide(page: Page, request: APIRequestContext, status: number, remark: string) {
  const reply = await request.post('/sandbox/binding', { data: { username: 'agent', status, remark } })
  expect(await reply.json()).toMatchObject({ code: '2000000' })
  await page.getByText('关联抖音号').click()
  await expect(page.getByText(remark)).toBeVisible()
}

test('a broker applies for binding an account, mends the application and withdraws it', async ({
  page,
  request,
}) => {
  const sent: string[] = []
  page.on('request', (one) => {
    if (one.url().includes('/broker/douyin') && one.method() !== 'GET') sent.push(one.method())
  })
  const submit = async (name: string) => {
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()
    await button(page, name).click()
    await expect(page.getByText('提交完成，请等待审核')).toBeVisible()
    await button(page, '确定').click()
    await expect(page).toHaveURL(/store\/my\/my/)
  }

  await signIn(page, 'agent')
  await page.clock.setFixedTime('2025-05-15T10:00:00+08:00')
  await page.goto('/subpages/store/my/my')
  await page.getByText('关联抖音号').click()
  await page.getByText('请选择授权能力').click()
  const sheet = page.getByRole('dialog', { name: '授权能力' })
  await sheet.getByRole('button', { name: '短视频挂载' }).click()
  await sheet.getByRole('button', { name: '关闭' }).click()
  await field(page, '抖音号').fill('jiashu.fang')
  await field(page, '公司名称').fill('安居房产')
  const picture = { name: 'contract.png', mimeType: 'image/png', buffer: await page.screenshot() }
  await page.getByLabel('添加图片').setInputFiles(picture)
  await submit('提交申请')

  await page.getByText('关联抖音号').click()
  await expect(page.getByText('合作号平台审核中')).toBeVisible()
  await expect(page.getByText('2025-08-14')).toBeVisible()
  await expect(page.getByRole('textbox')).toHaveCount(0)
  await button(page, '返回').click()

  await decide(page, request, 4, '合同未盖章')
  await submit('重新提交申请')
  await decide(page, request, 2, '未在24小时内确认')
  await submit('重新提交申请')
  expect(sent).toEqual(['POST', 'PUT', 'POST'])

  await decide(page, request, 2, '账号已注销')
  await field(page, '抖音号').fill('changed')
  await button(page, '删除').click()
  await button(page, '确定').click()
  await expect(page.getByText('完成', { exact: true })).toBeVisible()
  await button(page, '确定').click()
  await page.getByText('关联抖音号').click()
  await expect(field(page, '抖音号')).toHaveValue('')
  await expect(button(page, '提交申请')).toBeVisible()
})

test('the code on a broker’s poster opens the homepage', async ({ browser }) => {
  const page = await enter(browser, 'agent')
  await page.goto('/brock/info/my_poster')
  const download = page.waitForEvent('download')
  await button(page, '保存海报').click()
  const { data, width, height } = PNG.sync.read(await readFile(await (await download).path()))
  const code = readCode(new Uint8ClampedArray(data), width, height)

  const stranger = await (await browser.newContext()).newPage()
  await stranger.goto(code!.data)
  await expect(stranger.getByRole('heading', { name: '陈嘉树' })).toBeVisible()
})
