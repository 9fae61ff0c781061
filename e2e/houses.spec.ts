import { expect, test, type Page } from '@playwright/test'
import { enter } from './signIn'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const cards = (page: Page) => page.getByRole('article')
const card = (page: Page, title: string) => cards(page).filter({ hasText: title })
const choose = (page: Page, label: string, option: string) =>
  page
    .getByRole('radiogroup', { name: label, exact: true })
    .getByRole('radio', { name: option, exact: true })
    .check()
async function pickFrom(page: Page, label: string, option: string) {
  await page.getByRole('button', { name: new RegExp(`^(\\* )?${label}`) }).click()
  await page.getByRole('dialog', { name: label }).getByRole('button', { name: option }).click()
}
const openSection = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(title) }).click()

const trades = [
  {
    name: 'a sale',
    root: '/subpages/hourse/second',
    ask: { label: '期望售价(万)', price: '120', shown: '120万' },
    lower: '底价(万)',
    refusal: '佣金不得大于售价',
    sum: { typed: '1300000', most: '1200000' },
    basics: [],
    other: [
      ...[['建筑结构', '钢混'], ['看房方式', '提前预约'], ['学区', '无学区'], ['房源等级', 'A类']],
      ...[['房产证', '有房产证'], ['标签', '满两年'], ['产权性质', '商品房'], ['是否抵押', '否']],
      ...[['是否凶宅', '否'], ['是否漏水', '否']],
    ],
    papers: true,
  },
  {
    name: 'a letting',
    root: '/rentRoom',
    ask: { label: '期望租金(元/月)', price: '3000', shown: '3000元/月' },
    lower: '底价(元/月)',
    refusal: '佣金不得大于租金',
    sum: { typed: '3500', most: '3000' },
    basics: [['出租类型', '整租'], ['用途', '普通住宅']],
    other: [['学区', '无学区'], ['供水类型', '民水'], ['供电类型', '民电'], ['供暖类型', '集中供暖']],
    papers: false,
  },
] // prettier-ignore

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

for (const trade of trades) {
  test(`${trade.name} is entered section by section, left halfway and taken up again`, async ({
    browser,
  }) => {
    const page = await enter(browser, 'agent')
    await page.goto(`${trade.root}/hourse/list`)
    await page.getByText('新增房源').click()

    await choose(page, '来源', '自主录入')
    await choose(page, '房屋类型', '住宅')
    await page.getByPlaceholder('请输入房源标题').fill('阳光三室')
    await page.getByRole('button', { name: /小区名称/ }).click()
    await expect(page.getByText('请先选择房屋区域')).toBeVisible()
    await page.getByRole('button', { name: /地址/ }).click()
    const region = page.getByRole('dialog', { name: '地址' })
    await region.getByRole('button', { name: '陕西省' }).dispatchEvent('click')
    await expect(region.getByText('新城区')).toBeVisible()
    await press(page, '确认')
    await page.getByRole('button', { name: /小区名称/ }).click()
    await page.getByRole('option', { name: /锦业华庭/ }).click()
    await press(page, '确定')
    await expect(page.getByText('锦业华庭')).toBeVisible()

    await openSection(page, '基本信息')
    await press(page, '保存')
    await expect(page.getByText('必填项未填写！').first()).toBeVisible()
    await page.getByRole('button', { name: /添加标签/ }).click()
    await page.getByRole('checkbox', { name: '近地铁' }).check()
    await press(page, '确定')
    const basics = [['房屋户型', '三室'], ['房屋朝向', '南'], ['装修情况', '精装'], ['有无电梯', '有'], ['房屋现状', '空置']] // prettier-ignore
    for (const [label, option] of [...basics, ...trade.basics]) await choose(page, label!, option!)
    await page.getByPlaceholder('请输入房屋面积').fill('98.5')
    await pickFrom(page, '房屋年代', '2020')
    await pickFrom(page, '所在第几层', '第6层')
    await pickFrom(page, '共几层', '共18层')
    for (const label of ['楼栋号', '单元号', '房号'])
      await page.getByRole('textbox', { name: label }).fill('2')
    await press(page, '保存')

    await openSection(page, '业主信息')
    await page.getByRole('textbox', { name: '业主姓名' }).fill('王先生')
    await page.getByRole('textbox', { name: '手机号' }).fill('13900000000')
    await page.getByLabel(trade.ask.label).fill(trade.ask.price)
    await choose(page, '期望周期', '三个月内')
    await page.getByLabel(trade.lower).fill(trade.ask.price + '0')
    await expect(page.getByLabel(trade.lower)).toHaveValue(trade.ask.price)
    await press(page, '保存')

    // The phone ends the app: what was entered is offered again.
    await expect(page.getByRole('button', { name: /业主信息/ })).toContainText('已完善')
    await page.reload()
    await expect(page.getByText('是否加载之前的草稿?')).toBeVisible()
    await press(page, '确定')
    await expect(page.getByPlaceholder('请输入房源标题')).toHaveValue('阳光三室')
    await expect(page.getByRole('button', { name: /业主信息/ })).toContainText('已完善')

    await openSection(page, '经纪人信息')
    await choose(page, '佣金设置', '佣金固定值')
    await page.getByLabel('一级佣金(元)').fill(trade.sum.typed)
    await expect(page.getByText(trade.refusal)).toBeVisible()
    await expect(page.getByLabel('一级佣金(元)')).toHaveValue(trade.sum.most)
    await page.getByLabel('二级佣金(元)').fill('100')
    await press(page, '保存')

    await press(page, '立即提交')
    await expect(page.getByText('请完善信息').first()).toBeVisible()
    await openSection(page, '其他信息')
    await pickFrom(page, '共多少电梯', '2梯')
    await pickFrom(page, '一层多少户', '共4户')
    for (const [label, option] of trade.other) await choose(page, label!, option!)
    if (trade.papers) {
      await pickFrom(page, '产权日期', '确认')
      await page.getByLabel('产权年限').fill('70')
    }
    await press(page, '保存')

    await press(page, '立即提交')
    await expect(page.getByText('添加完成')).toBeVisible()
    await press(page, '确定')
    await expect(page).toHaveURL(/list$/)
    await expect(card(page, '阳光三室')).toContainText(trade.ask.shown)
  })
}
