/*
 * Plays through what brokers do with customers, requests and leads in three trades: second-hand
 * homes, lettings and new homes. The same four tests run for each trade, with the root of its
 * routes and the way a house is named as the only differences. Two further tests, about the date
 * filter and about two brokers after one lead, use second-hand homes alone. The sandbox is asked
 * to reset before each test, so names such as 董浩 can be used again in every trade.
 */
import { expect, test, type Page } from './test'
import { press } from './gestures'
import { enter } from './signIn'

/**
 * A locator is looked up anew at each use, so one card can be followed from the list to the
 * recycle bin and back.
 */
const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text })
const choose = (page: Page, label: string, option: string) =>
  page.getByRole('radiogroup', { name: label }).getByRole('radio', { name: option, exact: true }).check()
/** One of a card's actions, wherever it has found room. */
async function act(page: Page, text: string, action: string) {
  const button = card(page, text).getByRole('button', { name: action, exact: true })
  const more = card(page, text).getByRole('button', { name: '更多' })
  // Waits for either button, because `isVisible` below answers at once and would say no while the
  // list is still loading.
  await expect(button.or(more).first()).toBeVisible()
  if (await button.isVisible()) return button.click()
  await more.click()
  // Searched for in the whole page, as the action now stands in the menu and not on the card.
  await press(page, action)
}

/** Where a house is picked from the pool, its beginning; a project is typed. */
const trades = [
  { name: 'second-hand homes', root: '/subpages/hourse/second', house: '南门公馆 三室' },
  { name: 'lettings', root: '/rentRoom', house: '南门公馆 三室' },
  { name: 'new homes', root: '/new_hourse', house: '' },
]

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

for (const { name, root, house } of trades) {
  test.describe(name, () => {
    test('a customer is entered, deleted and brought back', async ({ browser }) => {
      const page = await enter(browser, 'agent')
      await page.goto(`${root}/customer/list`)
      await page.getByText('新增客源').click()
      // Sent while still empty, to see the first required field named in the refusal.
      await press(page, '确定')
      await expect(page.getByRole('alert')).toHaveText('房屋区域不能为空')
      if (house) {
        await page.getByRole('button', { name: /房源名称/ }).click()
        await card(page, house).first().getByRole('button', { name: '选择' }).click()
        // Region and estate are not typed here: picking the house has to fill them in.
        await expect(page.getByRole('button', { name: /房屋区域/ })).toContainText('碑林区')
        await expect(page.getByRole('button', { name: /小区名称/ })).toContainText('南门公馆')
      } else {
        await page.getByRole('button', { name: /房屋区域/ }).click()
        const region = page.getByRole('dialog', { name: '房屋区域' })
        // The event goes straight to the entry, without Playwright's checks that it is in view and
        // holds still.
        await region.getByRole('button', { name: '陕西省' }).dispatchEvent('click')
        // Confirming before the districts are there would leave the region incomplete.
        await expect(region.getByText('新城区')).toBeVisible()
        await press(page, '确认')
        await page.getByRole('textbox', { name: '意向楼盘' }).fill('曲江云境')
      }
      await choose(page, '来源', '自主录入')
      await page.getByRole('textbox', { name: '姓名' }).fill('何晓棠')
      // A number beginning with 129 is refused, while the one beginning with 139 below is
      // accepted.
      await page.getByRole('textbox', { name: '电话' }).fill('12900000001')
      await press(page, '确定')
      await expect(page.getByText('手机号码格式不正确!').first()).toBeVisible()
      await page.getByRole('textbox', { name: '电话' }).fill('13900000001')
      await choose(page, '状态', '待跟进')
      await press(page, '确定')
      await expect(page.getByText('添加成功')).toBeVisible()
      const made = card(page, '何晓棠')
      // An empty `house` falls through to the project typed above.
      await expect(made).toContainText(house || '曲江云境')

      await made.getByRole('button', { name: '删除' }).click()
      await press(page, '确定')
      await expect(made).toHaveCount(0)
      await page.goto(`${root}/recycle/customer`)
      await made.getByRole('button', { name: '恢复' }).click()
      await press(page, '确定')
      // What is restored must leave the bin as well as return to the list.
      await expect(made).toHaveCount(0)
      await page.goto(`${root}/customer/list`)
      await expect(made).toBeVisible()
    })

    test('a request far down is handled where it stands, and becomes a customer once', async ({
      browser,
    }) => {
      const page = await enter(browser, 'agent')
      // The first page after a sign-in may open before the option lists have come.
      await page.evaluate(() => localStorage.removeItem('attrs'))
      await page.goto(`${root}/customer/find`)
      const request = card(page, '潘越')
      await act(page, '潘越', '状态处理')
      await choose(page, '状态', '待跟进')
      await page.getByRole('textbox', { name: '备注内容' }).fill('周末再联系')
      await press(page, '确定')
      await expect(request).toContainText('周末再联系')
      await expect(request).toContainText('待跟进')
      // Handling a request must not throw the list back to its top: the card has to be on screen
      // still, with its new state.
      await expect(request).toBeInViewport()

      await act(page, '潘越', '转为客源')
      await press(page, '确定')
      // The first question must be gone before the second is asked, or the next confirmation could
      // hit the old dialog.
      await expect(page.getByText('您确定要转为客源吗？')).toBeHidden()
      await act(page, '潘越', '转为客源')
      await press(page, '确定')
      // The second attempt is answered with a refusal, so one request yields one customer.
      await expect(page.getByText(/请勿重复操作/)).toBeVisible()

      await page.goto(`${root}/customer/list`)
      const customer = card(page, '(帮我找房)')
      await expect(customer).toContainText('潘越')
      await customer.getByRole('button', { name: '跟进日志' }).click()
      await expect(page.getByText('还没有跟进记录')).toBeVisible()
      await page.getByText('展开').click()
      await expect(page.getByText('陕西省 西安市')).toBeVisible()

      // An appointment, too, under whose number somebody else has sent a request.
      await page.goto(`${root}/customer/${house ? 'see' : 'see_new'}`)
      await act(page, '袁梦', '转为客源')
      await press(page, '确定')
      await expect(page.getByText('您确定要转为客源吗？')).toBeHidden()
      await page.goto(`${root}/customer/list`)
      await expect(card(page, '(预约看房)')).toContainText('袁梦')
    })

    test('a request given to another broker leaves the other trades alone', async ({ browser }) => {
      // Two sessions side by side: the director gives the request away, and the other broker looks
      // at what arrives.
      const [director, agent2] = [await enter(browser, 'director'), await enter(browser, 'agent2')]
      await director.goto(`${root}/customer/find`)
      await act(director, '董浩', '分配')
      await press(director, '经纪人：请选择')
      await press(director, '罗依诺 13800000011')
      await press(director, '确定')
      await expect(director.getByText('操作成功')).toBeVisible()
      // Who has it now isn't offered again, though the choice stays for the next request.
      await act(director, '董浩', '分配')
      await press(director, '经纪人：请选择')
      // This name shows that the choices have loaded; without it, the zero below would also hold
      // for an empty list.
      await expect(director.getByRole('button', { name: '陈嘉树 13800000003' })).toBeVisible()
      await expect(director.getByRole('button', { name: '罗依诺 13800000011' })).toHaveCount(0)
      for (const trade of trades) {
        await agent2.goto(`${trade.root}/customer/find`)
        // Some card must be there first, for the same reason: an unloaded list holds no 董浩 either.
        await expect(card(agent2, '创建时间').first()).toBeVisible()
        // Under the trade being tested the request appears once, and under the other two not at
        // all.
        await expect(card(agent2, '董浩')).toHaveCount(trade.root === root ? 1 : 0)
      }
    })

    test('an entry of the log looks ahead and keeps its pictures', async ({ browser }) => {
      const page = await enter(browser, 'agent')
      await page.goto(`${root}/customer/list`)
      await card(page, '董浩').getByRole('button', { name: '跟进日志' }).click()
      await page.getByText('添加跟进日志').click()
      const sheet = page.getByRole('dialog', { name: '添加跟进日志' })
      const openPicker = () => sheet.getByRole('button', { name: /下次跟进时间/ }).click()
      // The picker is looked for in the page, not within the sheet that opens it.
      const picker = page.getByRole('dialog', { name: '下次跟进时间' })
      // The first day is today.
      await openPicker()
      for (const unit of [/年$/, /月$/, /日$/])
        await picker.getByRole('button', { name: unit }).first().dispatchEvent('click')
      await press(page, '确认')
      await press(page, '确定')
      // Today is refused as the next follow-up, since it has to lie ahead of the present moment.
      await expect(page.getByText('跟进时间必须大于当前时间').first()).toBeVisible()
      await openPicker()
      // Next year is later than today on every day.
      await picker.getByRole('button', { name: /年$/ }).nth(1).dispatchEvent('click')
      await press(page, '确认')
      await choose(page, '跟进方式', '电话')
      await choose(page, '意向级别', '强烈')
      await choose(page, '状态', '跟进中')
      await sheet.getByRole('textbox', { name: '跟进内容' }).fill('约好周六看房')
      // A screenshot serves as a real PNG without a file on disk; sending it twice gives the count
      // of two expected below.
      const picture = { name: 'a.png', mimeType: 'image/png', buffer: await page.screenshot() }
      await sheet.getByLabel('添加图片').setInputFiles([picture, picture])
      await press(page, '确定')
      // The sheet closes only after the entry is accepted, so the list is read after this.
      await expect(sheet).toBeHidden()
      const entry = page.getByRole('article').first()
      await expect(entry).toContainText('约好周六看房')
      await entry.getByRole('button', { name: /2张图片/ }).click()
      await expect(entry.getByRole('button', { name: /查看图片/ })).toHaveCount(2)
    })
  })
}

test('an end date alone is no filter among customers, and says so', async ({ browser }) => {
  const page = await enter(browser, 'agent')
  await page.goto('/subpages/hourse/second/customer/list')
  await page.getByText('筛选', { exact: true }).click()
  await press(page, '结束日期：请选择')
  await press(page, '确认')
  await press(page, '确定')
  await expect(page.getByText('请先选择开始日期')).toBeVisible()
  // The list is still there with its customers: the lone end date has filtered nothing.
  await expect(card(page, '董浩')).toBeVisible()
  await page.getByText('筛选', { exact: true }).click()
  // Opened again, the filter no longer holds the end date that was confirmed before.
  await expect(page.getByRole('button', { name: '结束日期：请选择' })).toBeVisible()
})

test('only who wins the race for a lead is led on to it', async ({ browser }) => {
  const [agent, agent2] = [await enter(browser, 'agent'), await enter(browser, 'agent2')]
  const claim = (page: Page) => page.getByRole('article').first().getByRole('button', { name: '抢单' })
  // Both lists must be loaded before either broker claims, so that both aim at the same first
  // lead.
  for (const page of [agent, agent2]) {
    await page.goto('/subpages/hourse/second/customer/clue')
    await expect(claim(page)).toBeVisible()
  }
  await claim(agent).click()
  await press(agent, '去管理')
  await expect(agent).toHaveURL(/customer\/find/)
  // This page hasn't been reloaded, so it still offers the lead that the other broker took.
  await claim(agent2).click()
  await expect(agent2.getByText('该线索已被其他经纪人认领')).toBeVisible()
  // The loser gets the message alone, without the dialog whose button leads to the requests.
  await expect(agent2.getByRole('dialog')).toHaveCount(0)
})
