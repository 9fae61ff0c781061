/*
 * Follows listings for sale and to let through their life: entered, saved as a draft, claimed from
 * the pool, handed on, put on sale and edited. Most tests run over `trades`, which holds what
 * differs between the two kinds, so the steps are written once. Several tests cut a page off on
 * purpose, by a reload, a lost answer or a failed upload, and then check what survives. Others use
 * several sessions at once to see what one person's change means for another. The sandbox is asked
 * to reset before each test.
 */
import { expect, test, type Page } from './test'
import { loseReply, press } from './gestures'
import { enter } from './signIn'

const cards = (page: Page) => page.getByRole('article')
const card = (page: Page, title: string) => cards(page).filter({ hasText: title })
/**
 * Matches the label exactly, since one label can be part of another, as 学区 or 标签 might be of a
 * longer one.
 */
const choose = (page: Page, label: string, option: string) =>
  page
    .getByRole('radiogroup', { name: label, exact: true })
    .getByRole('radio', { name: option, exact: true })
    .check()
async function pickFrom(page: Page, label: string, option: string) {
  // A field's name may begin with "* "; the pattern allows for it and still starts at the label,
  // so a button that merely contains the label isn't taken. The label goes into the pattern
  // unescaped and must not hold characters special to it.
  await page.getByRole('button', { name: new RegExp(`^(\\* )?${label}`) }).click()
  await page.getByRole('dialog', { name: label }).getByRole('button', { name: option }).click()
}
const openSection = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(title) }).click()

/**
 * `ask.price` is typed and `ask.shown` is what the card makes of it. `sum` is a commission above
 * the price and the amount it is cut down to: 120万 is 1200000 yuan, so 1300000 becomes 1200000,
 * while a rent of 3000 turns 3500 into 3000. `basics` and `other` hold the choices that only this
 * trade asks for in those sections, and `papers` tells whether the deed's date and term are asked
 * for too.
 */
const trades = [
  {
    name: 'a sale',
    root: '/subpages/hourse/second',
    ask: { label: '期望售价(万)', price: '120', shown: '120万' },
    lower: '底价(万)',
    refusal: '佣金不得大于售价',
    sum: { typed: '1300000', most: '1200000' },
    basics: {},
    other: {
      建筑结构: '钢混',
      看房方式: '提前预约',
      学区: '无学区',
      房源等级: 'A类',
      房产证: '有房产证',
      标签: '满两年',
      产权性质: '商品房',
      是否抵押: '否',
      是否凶宅: '否',
      是否漏水: '否',
    },
    papers: true,
  },
  {
    name: 'a letting',
    root: '/rentRoom',
    ask: { label: '期望租金(元/月)', price: '3000', shown: '3000元/月' },
    lower: '底价(元/月)',
    refusal: '佣金不得大于租金',
    sum: { typed: '3500', most: '3000' },
    basics: { 出租类型: '整租', 用途: '普通住宅' },
    other: { 学区: '无学区', 供水类型: '民水', 供电类型: '民电', 供暖类型: '集中供暖' },
    papers: false,
  },
]

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('who may not see the lists is told so at their tiles', async ({ browser }) => {
  const page = await enter(browser, 'broker')
  for (const menu of ['/subpages/hourse/second/index/second_house', '/rentRoom/index/rent_house']) {
    await page.goto(menu)
    const tiles = page.locator('main button')
    await expect(tiles).toHaveCount(8)
    // It says that it is disabled, and answers all the same.
    await tiles.last().click({ force: true })
    await expect(page.getByText('无权限')).toBeVisible()
    // The address is unchanged, so the tap has only brought the message.
    await expect(page).toHaveURL(menu)
  }
})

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
    // The estate depends on the address, so asking for it first must be answered with a hint.
    await page.getByRole('button', { name: /小区名称/ }).click()
    await expect(page.getByText('请先选择地址')).toBeVisible()
    await page.getByRole('button', { name: /地址/ }).click()
    const region = page.getByRole('dialog', { name: '地址' })
    await region.getByRole('button', { name: '陕西省' }).dispatchEvent('click')
    // The districts have to be there before the address is confirmed.
    await expect(region.getByText('新城区')).toBeVisible()
    await press(page, '确认')
    await page.getByRole('button', { name: /小区名称/ }).click()
    await page.getByRole('option', { name: /锦业华庭/ }).click()
    await press(page, '确定')
    await expect(page.getByText('锦业华庭')).toBeVisible()

    await openSection(page, '基本信息')
    // Saving an untouched section shows that its required fields are checked.
    await press(page, '保存')
    await expect(page.getByText('必填项未填写！').first()).toBeVisible()
    await page.getByRole('button', { name: /添加标签/ }).click()
    for (const tag of ['近地铁', '满两年']) await page.getByRole('checkbox', { name: tag }).check()
    await press(page, '确定')
    // Ticked in one order, the tags are shown in another: 近地铁 was first, yet 满两年 leads.
    await expect(page.getByRole('button', { name: /添加标签/ })).toContainText('满两年、近地铁')
    const basics = { 房屋户型: '三室', 房屋朝向: '南', 装修情况: '精装', 有无电梯: '有', 房屋现状: '空置' }
    for (const [label, option] of Object.entries({ ...basics, ...trade.basics }))
      await choose(page, label, option)
    await page.getByPlaceholder('请输入房屋面积').fill('98.5')
    await pickFrom(page, '房屋年代', '2020')
    // Floor 6 of 3 can't be, so the section refuses to save until the total is raised to 18.
    await pickFrom(page, '所在第几层', '第6层')
    await pickFrom(page, '共几层', '共3层')
    for (const label of ['楼栋号', '单元号', '房号'])
      await page.getByRole('textbox', { name: label }).fill('2')
    await press(page, '保存')
    await expect(page.getByText('楼层不能高于总楼层').first()).toBeVisible()
    await pickFrom(page, '共几层', '共18层')
    await press(page, '保存')

    await openSection(page, '业主信息')
    await page.getByRole('textbox', { name: '业主姓名' }).fill('王先生')
    await page.getByRole('textbox', { name: '手机号' }).fill('13900000000')
    await page.getByLabel(trade.ask.label).fill(trade.ask.price)
    await choose(page, '期望周期', '三个月内')
    // One more digit makes the lowest price ten times the asking price, 1200 against 120 or 30000
    // against 3000, and the field falls back to the asking price.
    await page.getByLabel(trade.lower).fill(trade.ask.price + '0')
    await expect(page.getByLabel(trade.lower)).toHaveValue(trade.ask.price)
    await press(page, '保存')

    // The phone ends the app: what was entered is offered again.
    await expect(page.getByRole('button', { name: /业主信息/ })).toContainText('已完善')
    // Nothing has been submitted yet, so whatever returns after this comes from the draft.
    await page.reload()
    await expect(page.getByText('是否加载之前的草稿?')).toBeVisible()
    await press(page, '确定')
    await expect(page.getByPlaceholder('请输入房源标题')).toHaveValue('阳光三室')
    await expect(page.getByRole('button', { name: /业主信息/ })).toContainText('已完善')

    await openSection(page, '经纪人信息')
    await choose(page, '佣金设置', '佣金固定值')
    // The commission may not exceed the price; the field says so and then holds the highest sum
    // allowed.
    await page.getByLabel('一级佣金(元)').fill(trade.sum.typed)
    await expect(page.getByText(trade.refusal)).toBeVisible()
    await expect(page.getByLabel('一级佣金(元)')).toHaveValue(trade.sum.most)
    await page.getByLabel('二级佣金(元)').fill('100')
    await press(page, '保存')

    // One section is still open, so the form as a whole is refused.
    await press(page, '立即提交')
    await expect(page.getByText('请完善信息').first()).toBeVisible()
    await openSection(page, '其他信息')
    await pickFrom(page, '共多少电梯', '2梯')
    await pickFrom(page, '一层多少户', '共4户')
    for (const [label, option] of Object.entries(trade.other)) await choose(page, label, option)
    if (trade.papers) {
      // 确认 is the picker's own button: it takes the date on which the picker opens.
      await pickFrom(page, '产权日期', '确认')
      await page.getByLabel('产权年限').fill('70')
    }
    await press(page, '保存')

    // The answer gets lost, and the app ends: the draft knows that the listing may be there.
    await loseReply(page, '**/sale/add')
    await press(page, '立即提交')
    await expect(page.getByText('网络出错')).toBeVisible()
    await page.reload()
    // Accepts the draft, as after the first reload.
    await press(page, '确定')
    await press(page, '立即提交')
    // The form doesn't simply send again but asks, and the answer here is not to.
    await press(page, '不再提交')
    await expect(page.getByText('添加完成')).toBeVisible()
    await press(page, '确定')
    await expect(page).toHaveURL(/list$/)
    await expect(card(page, '阳光三室')).toContainText(trade.ask.shown)
    // Exactly one card: the service had stored the first submission although its answer never
    // came.
    await expect(card(page, '阳光三室')).toHaveCount(1)

    await page.getByText('新增房源').click()
    // A finished listing leaves nothing behind for the next one.
    await expect(page.getByPlaceholder('请输入房源标题')).toHaveValue('')
  })
}

for (const { name, root } of trades) {
  test(`${name}: a lead is claimed, distributed by the store and put on sale`, async ({ browser }) => {
    // The three sign in at the same time, and `Promise.all` keeps the order of the names.
    const [agent, agent2, director] = await Promise.all(
      ['agent', 'agent2', 'director'].map((username) => enter(browser, username)),
    )
    // This list is opened before the claim and not reloaded, so it still shows the lead when its
    // turn comes.
    await agent2!.goto(`${root}/hourse/clue`)
    await agent!.goto(`${root}/hourse/clue`)
    // The number is kept because "the first card" will be another one after the claim. It is E or
    // Z, then F and eight digits.
    const number = /[EZ]F\d{8}/.exec(await cards(agent!).first().innerText())![0]
    await cards(agent!).first().getByRole('button', { name: '抢单' }).click()
    await press(agent!, '确定')
    await expect(agent!.getByText('可前往房源列表进行管理！')).toBeVisible()
    await expect(card(agent!, number)).toHaveCount(0)

    // Whoever comes second is told so, and sees what is left.
    await card(agent2!, number).getByRole('button', { name: '抢单' }).click()
    await press(agent2!, '确定')
    await expect(agent2!.getByText('该线索已被其他经纪人认领')).toBeVisible()
    await expect(card(agent2!, number)).toHaveCount(0)

    await press(agent!, '去管理')
    // A claimed lead arrives off the market and needs a step of its own to go on sale.
    await expect(card(agent!, number)).toContainText('已下架')

    await director!.goto(`${root}/hourse/list`)
    const waiting = card(director!, number).locator('footer')
    // An array in `toHaveText` fixes number and order: these two buttons and no others.
    await expect(waiting.getByRole('button')).toHaveText(['上架', '分配'])
    await waiting.getByRole('button', { name: '分配' }).click()
    // Confirmed without a choice first, to see that nobody is left out unnoticed.
    await press(director!, '确定')
    await expect(director!.getByText('您还未选择移交的对象')).toBeVisible()
    await director!.getByRole('button', { name: /^经纪人/ }).click()
    await director!.getByRole('button', { name: /罗依诺/ }).click()
    await press(director!, '确定')
    await director!.getByRole('tab', { name: '已分配' }).click()
    await expect(cards(director!)).toHaveCount(1)
    // Once given away, the listing can't be distributed a second time from here.
    await expect(card(director!, number).getByRole('button', { name: '分配' })).toHaveCount(0)

    await agent2!.goto(`${root}/hourse/list`)
    const mine = card(agent2!, number)
    // Four things can be done with it: two stand on the card.
    await expect(mine.getByRole('button', { name: /^(编辑|上架|更多)$/ })).toHaveCount(3)
    await mine.getByRole('button', { name: '更多' }).click()
    const handOver = agent2!.getByRole('button', { name: '移交他人' })
    await expect(handOver).toBeVisible()
    await press(agent2!, '取消')
    await expect(handOver).toHaveCount(0)
    await mine.getByRole('button', { name: '上架' }).click()
    await expect(agent2!.getByText('是否要上架?')).toBeVisible()
    // Looked for within the dialog, because the card behind it has a button of the same name.
    await agent2!.getByRole('dialog').getByRole('button', { name: '上架' }).click()
    await expect(mine).toContainText('已上架')
  })
}

/**
 * The content shared by all six uploads below.
 */
const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

test('pictures that fail can be tried again, and saving a listing twice changes nothing', async ({
  browser,
}) => {
  const page = await enter(browser, 'agent')
  // Asks from inside the page, because the token lies in its local storage. It is stored as JSON,
  // so it has to be parsed before it goes into the header.
  const detail = (base: string) =>
    page.evaluate(async (address) => {
      const headers = { 'x-token': JSON.parse(localStorage.getItem('token_s')!) as string }
      const reply = await fetch(address, { headers })
      return ((await reply.json()) as { data: Record<string, unknown> }).data
    }, `${base}/sale/25/detail`)
  const save = async () => {
    await press(page, '立即提交')
    await expect(page.getByText('编辑完成')).toBeVisible()
    await press(page, '确定')
  }

  for (const { root } of trades) {
    // Each trade has a service of its own, and listing 25 is read from the one that belongs to the
    // root.
    const base = root === '/rentRoom' ? '/renthourse/api' : '/secondhourse/api'
    const { address, img, imgs, channel, channel_style, area_name, ec } = await detail(base)
    // The second round starts from what the first has written, so a value converted differently on
    // the way in and out would show.
    for (let round = 0; round < 2; round++) {
      await page.goto(`${root}/hourse/info/info?type=update&id=25`)
      await save()
    }
    const same = { address, img, imgs, channel, channel_style, area_name, ec }
    // Only the fields picked out above are compared; others may change with a save.
    expect(await detail(base)).toMatchObject(same)
  }

  await page.goto('/rentRoom/hourse/info/info?type=update&id=25')
  await openSection(page, '房源相册')
  const album = page.getByRole('list', { name: '房源相册' })
  const tiles = album.getByRole('button', { name: /查看图片/ })
  await expect(tiles).toHaveCount(3)
  let sent = 0
  // Counts the uploads and cuts off the third; the retry comes later in the count and goes
  // through.
  await page.route(/oss_proxy/, (route) => (++sent === 3 ? route.abort() : route.continue()))
  const files = Array.from({ length: 6 }, (_, n) => ({
    name: `${n}.png`,
    mimeType: 'image/png',
    buffer: picture,
  }))
  await album.locator('input[type=file]').setInputFiles(files)
  // Three pictures were there and five of six have arrived, which makes 8; the retry brings the
  // ninth.
  await expect(tiles).toHaveCount(8)
  await album.getByRole('button', { name: '点击重试' }).click()
  await expect(tiles).toHaveCount(9)
  await press(page, '保存')
  await expect(page.getByRole('button', { name: /房源相册/ })).toContainText('已完善')
  await save()
  // Asks the service itself, since the tiles show only what the page believes.
  expect((await detail('/renthourse/api')).imgs).toHaveLength(9)
})

test('changes of a listing that were not sent are offered again', async ({ browser }) => {
  // Both sessions belong to the same agent: one keeps unsent changes while the other changes the
  // listing behind its back.
  const [page, elsewhere] = [await enter(browser, 'agent'), await enter(browser, 'agent')]
  const title = page.getByPlaceholder('请输入房源标题')
  const question = page.getByText('是否加载之前的草稿?')
  for (const { root, ask } of trades) {
    const list = `${root}/hourse/list`
    // Works for either session, since the page is taken from the card that was passed in.
    const edit = async (listing = cards(page).first()) => {
      await listing.getByRole('button', { name: '编辑' }).click()
      await expect(listing.page()).toHaveURL(/type=update/)
    }
    const submit = async (on: Page) => {
      await press(on, '立即提交')
      await expect(on.getByText('编辑完成')).toBeVisible()
      await press(on, '确定')
    }
    await page.goto(list)
    await edit()
    // The form fills in after it opens; reading the title any sooner could give an empty string.
    await expect(title).not.toHaveValue('')
    const before = await title.inputValue()
    // Whoever has only looked isn't asked.
    await page.reload()
    await expect(title).toHaveValue(before)
    await title.fill('急售，价格可谈')
    await openSection(page, '业主信息')
    // The section's first text field is the owner's name.
    const owner = page.getByRole('textbox').first()
    await owner.fill('魏东篱')
    await page.reload()
    await expect(owner).toHaveValue('魏东篱')
    await page.goBack()
    // Going back from the section must not lose the title, which was never saved.
    await expect(title).toHaveValue('急售，价格可谈')

    // This time the form itself is reloaded, and the draft is offered and accepted.
    await page.reload()
    await press(page, '确定')
    await expect(title).toHaveValue('急售，价格可谈')
    await page.goBack()
    // Another listing has nothing to do with it.
    const other = await cards(page).nth(1).getByRole('heading').innerText()
    await edit(card(page, other))
    await expect(title).toHaveValue(other)
    await expect(question).toHaveCount(0)
    await page.goBack()
    // The list still carries the old title, as the draft has not been sent; this time it is
    // declined.
    await edit(card(page, before))
    await press(page, '取消')
    await expect(title).toHaveValue(before)
    // Declining is final: after another reload the question must not return.
    await page.reload()
    await expect(title).toHaveValue(before)
    await expect(question).toHaveCount(0)

    // Neither a draft nor an open form undoes what was changed on another device.
    await title.fill('急售，价格可谈')
    await page.goBack()
    // Changes only the price, from the other session, and sends it. It takes the first card, so
    // the listing under test must stay at the top of the list.
    const setPrice = async (price: string) => {
      await elsewhere.goto(list)
      await edit(cards(elsewhere).first())
      await openSection(elsewhere, '业主信息')
      await elsewhere.getByLabel(ask.label).fill(price)
      await press(elsewhere, '保存')
      await submit(elsewhere)
    }
    await setPrice('4321')
    await edit(card(page, before))
    await press(page, '确定')
    await expect(title).toHaveValue('急售，价格可谈')
    await openSection(page, '业主信息')
    // The draft is older than this price, yet it brings back only the title that was changed in
    // it.
    await expect(page.getByLabel(ask.label)).toHaveValue('4321')
    await press(page, '保存')
    // The form is open and has just saved its section with 4321 when the price becomes 4322.
    await setPrice('4322')
    await submit(page)
    // Both changes have survived: the title from this form and the price from the other session.
    await expect(card(page, '急售，价格可谈')).toContainText('4322')
  }
})
