import { lastYear } from '../sandbox/companies/ledger'
import { ask, cards, choose, company, consent, followShare, openHome } from './matches'
import { expect, test, type Page } from './test'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const content = (page: Page) => page.getByRole('tabpanel')
const chart = (page: Page, name: string) => page.getByRole('img', { name: `图表 ${name}`, exact: true })

test('a company consents, and its report is read, shared and kept', async ({ page, browser }) => {
  test.slow()
  await openHome(page, 'broker')
  await page.getByRole('button', { name: '税务检测' }).first().click()
  await choose(page)
  await ask(page)
  const newest = await consent(page, '匹配完成')
  // It looks for no products, so that none found would read like a refusal.
  await expect(newest).not.toContainText('可做产品')
  await newest.getByRole('button', { name: '查看方案' }).click()

  await expect(page.getByRole('tab')).toHaveCount(9)
  await expect(page.getByRole('heading', { name: company })).toBeVisible()
  await chart(page, '1.2').scrollIntoViewIfNeeded()
  await expect(chart(page, '1.2').locator('canvas')).toBeVisible()

  await page.getByRole('button', { name: '分享方案' }).click()
  const stranger = await followShare(browser, page)
  await expect(stranger.getByRole('heading', { name: company })).toBeVisible()
  await openTab(stranger, '财务报表分析')
  await expect(stranger.getByRole('row', { name: /^毛利 / })).toContainText('3000000')
  await expect(stranger.getByRole('button', { name: '分享方案' })).toHaveCount(0)

  const file = stranger.waitForEvent('download')
  await stranger.getByRole('button', { name: '下载方案' }).click()
  expect((await file).suggestedFilename()).toBe(`${company}.pdf`)
  await expect(stranger.getByText('报告已保存到本地')).toBeVisible()
})

async function openReport(page: Page, name: string) {
  await openHome(page, 'broker')
  await page.getByRole('tab', { name: /税务检测/ }).click()
  await cards(page, name).getByRole('button', { name: '查看方案' }).first().click()
  await expect(page.getByRole('heading', { name })).toBeVisible()
}

test('the tabs tell the same of the company', async ({ page }) => {
  await openReport(page, company)
  const row = (cells: string) => content(page).getByRole('row', { name: cells }).first()
  for (const [tab, ...rows] of [
    ['发票数据', `${lastYear}-12 1386000元`, 'top10 商品明细'],
    ['财务涉税风险评估', `${lastYear} 3000000元 12000000元 25%`],
    ['税务风险评估', `${lastYear} 520000元 12000000元 12000000元 4.33%`, `${lastYear} 520000元 36400元 7%`],
    [
      '财税票综合风险评估',
      `${lastYear} 12000000元 12000000元 12000000元 12600000元`,
      `${lastYear} 520000元 3000000元`,
    ],
    ['经营能力状况分析', '销售毛利率 25 24'],
  ] as const) {
    await openTab(page, tab)
    for (const cells of rows) await expect(row(cells)).toBeVisible()
  }

  await openTab(page, '财税票综合风险评估')
  await expect(content(page).getByText('高风险').first()).toBeVisible()
  // A tap on the tab in front leads back to its beginning.
  await content(page).getByText('6.6').scrollIntoViewIfNeeded()
  await expect(page.getByRole('heading', { name: company })).not.toBeInViewport()
  await openTab(page, '财税票综合风险评估')
  await expect(page.getByRole('heading', { name: company })).toBeInViewport()
})

test('a small company has a short report, and one that is not ready has none', async ({ page }) => {
  const errors: Error[] = []
  page.on('pageerror', (error) => errors.push(error))
  await openReport(page, '西安晨露花艺有限公司')
  for (const tab of await page.getByRole('tab').all()) {
    await tab.click()
    await expect(content(page).getByRole('heading').first()).toBeVisible()
  }
  await openTab(page, '财务涉税风险评估')
  await expect(content(page).getByText('暂无数据')).toHaveCount(28)
  await expect(content(page).getByText(/^[高中低]风险$/)).toHaveCount(0)
  expect(errors).toEqual([])

  await page.goBack()
  const reply = page.waitForResponse(/match_nologin\/info/)
  await cards(page, '西安云岭电子科技有限公司').getByRole('button', { name: '查看方案' }).click()
  await reply
  await page.waitForTimeout(500)
  await expect(page).toHaveURL('/pages/match/index')
})

test('the sample shows pictures of every tab', async ({ page }) => {
  await openHome(page, 'broker')
  await page.goto('/pages/match/tax-eg3')
  for (const tab of await page.getByRole('tab').all()) {
    await tab.click()
    const first = page.getByAltText('报告示例').first()
    await expect.poll(() => first.evaluate((one: HTMLImageElement) => one.naturalWidth)).toBeGreaterThan(0)
  }
  await page.getByRole('button', { name: '分享方案' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})
