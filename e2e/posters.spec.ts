/*
 * Tests the poster maker from the picture on the screen to the file it yields, the share it saves
 * and the page its code leads to. The broker's tests open the maker in a frame inside the app, so
 * they find its controls through a frame locator and leave mouse, storage and requests to the
 * outer page. finish() hands back the decoded picture, which difference() compares with the canvas
 * and codeIn() searches for its code. Drafts, lost replies, ended sessions, templates and the
 * video preview are tried as well.
 */
import { expect, test, type Browser, type FrameLocator, type Page } from './test'
import { linkIn, loseReply, takesTaps } from './gestures'
import jsQR from 'jsqr'
import { PNG } from 'pngjs'
import { fillIn, signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

/** As many dots as a finished poster has, so that the two can be laid upon each other. */
async function enterWide(browser: Browser, width: number) {
  const context = await browser.newContext({ viewport: { width, height: 880 }, deviceScaleFactor: 3 })
  const page = await context.newPage()
  await signIn(page, 'broker')
  return page
}

/**
 * Returns the frame locator, which finds the maker anew after a reload. The poster has to be
 * visible before the first tap.
 */
async function openPoster(page: Page, name: string) {
  await page.goto('/cornerShop/marketing/poster_list')
  await page.getByRole('button', { name }).click()
  const maker = page.frameLocator('iframe')
  await expect(maker.getByRole('group', { name: '海报', exact: true })).toBeVisible()
  await takesTaps(page)
  return maker
}

/**
 * boundingBox() measures from the corner of the main page even for something inside a frame, so
 * its numbers suit the page's mouse. The grip is 5 pixels inside the box. With x 60 and y -250 the
 * element goes 60 to the right and 250 up, in four steps so that the maker sees a drag and no
 * single jump.
 */
async function move(page: Page, maker: FrameLocator, name: string, x: number, y: number) {
  const box = (await maker.getByRole('button', { name }).boundingBox())!
  await page.mouse.move(box.x + 5, box.y + 5)
  await page.mouse.down()
  await page.mouse.move(box.x + 5 + x, box.y + 5 + y, { steps: 4 })
  await page.mouse.up()
}

async function finish(maker: FrameLocator) {
  await maker.getByRole('button', { name: '下载保存' }).click()
  const picture = maker.getByAltText('制作好的海报')
  await expect(picture).toBeVisible()
  // The picture is fetched inside the frame, where its address is valid, and its bytes come over
  // as a plain array of numbers.
  const bytes = await picture.evaluate(async (img: HTMLImageElement) =>
    Array.from(new Uint8Array(await (await fetch(img.src)).arrayBuffer())),
  )
  // Closed and awaited, so that the maker is free again and a second finish() can't take the old
  // picture for the new one.
  await maker.getByRole('dialog').getByRole('button', { name: '关闭' }).first().click()
  await expect(picture).toBeHidden()
  return PNG.sync.read(Buffer.from(bytes))
}

/** The share of dots that look another way. */
function difference(one: PNG, other: PNG) {
  // Each dot has four bytes: red, green, blue and opacity, the last of which is ignored. A dot
  // counts once if one of its colours is off by more than 40: 100 against 141 differs, 100 against
  // 140 doesn't. Both pictures must have the same size, as one index serves both.
  let differing = 0
  for (let at = 0; at < one.data.length; at += 4)
    if ([0, 1, 2].some((part) => Math.abs(one.data[at + part]! - other.data[at + part]!) > 40)) differing++
  return differing / (one.width * one.height)
}

/**
 * Gives undefined when no code can be read in the picture.
 */
const codeIn = ({ data, width, height }: PNG) => jsQR(new Uint8ClampedArray(data), width, height)?.data

/**
 * Asks the server itself, with the cookies of the page, so it sees what was really saved.
 */
const shares = async (page: Page) =>
  (await (await page.request.get('/marketing/api/share/A10001/list?category=1')).json()).data as {
    share_no: string
    cover: string
    content_json: string
  }[]

for (const width of [375, 430])
  test(`a poster becomes what it looks like on a screen ${width} wide`, async ({ browser }) => {
    const page = await enterWide(browser, width)
    // Read before the maker opens and once more after saving; work in the maker must leave the
    // login entry as it was.
    const session = () => page.evaluate(() => JSON.stringify(localStorage.getItem('login_info_s')))
    const before = await session()
    const maker = await openPoster(page, '经营贷款')
    const name = maker.getByRole('button', { name: '文字：林晓峰' })
    await expect(name).toBeVisible()
    // Going back closes what is open in the maker before the maker itself.
    await maker.getByRole('button', { name: '设置背景' }).click()
    await expect(maker.getByRole('dialog')).toBeVisible()
    await takesTaps(page)
    await page.getByRole('button', { name: '返回' }).click()
    await expect(maker.getByRole('dialog')).toBeHidden()
    await move(page, maker, '文字：林晓峰', 60, -250)
    await maker.getByRole('button', { name: '编辑', exact: true }).click()
    await maker.getByRole('button', { name: '选择颜色' }).click()
    // The sheet below works on after the one above it has been closed.
    await maker.getByRole('button', { name: '取消' }).click()
    await maker.getByRole('button', { name: '选择颜色' }).click()
    await maker.getByRole('button', { name: '#f7c948' }).click()
    await maker.getByRole('button', { name: '确定' }).click()
    await maker.getByRole('dialog', { name: '编辑元素' }).getByRole('button', { name: '关闭' }).click()
    await maker.getByRole('button', { name: '素材库' }).click()
    await maker.getByRole('tab', { name: '二维码' }).click()
    await maker.getByRole('button', { name: '小店主页' }).click()
    // Nothing is chosen any more: what is left is the poster itself.
    await maker.locator('.room .room').click({ position: { x: 5, y: 5 } })
    await expect(maker.getByRole('button', { name: '删除' })).toHaveCount(0)

    const made = await finish(maker)
    // toDataURL() gives a prefix, a comma and the PNG in base64, so the part after the comma is
    // decoded.
    const screen = await maker.locator('canvas').evaluate((canvas: HTMLCanvasElement) => canvas.toDataURL())
    const seen = PNG.sync.read(Buffer.from(screen.split(',')[1]!, 'base64'))
    // The same size is expected from both screens. At three dots to a pixel it is 350 by 607.
    expect([made.width, made.height]).toEqual([1050, 1821])
    expect([seen.width, seen.height]).toEqual([1050, 1821])
    // Of 1,912,050 dots, at most 1,912 may differ.
    expect(difference(made, seen)).toBeLessThan(0.001)
    const address = codeIn(made)
    expect(address).toContain('/share?type=home_page&account_no=A10001')

    // The share may reach the server after the picture has appeared, hence the polling.
    await expect.poll(async () => (await shares(page)).length).toBe(1)
    const [first] = await shares(page)
    await move(page, maker, '文字：林晓峰', 0, 40)
    await finish(maker)
    // The number of shares stays at 1 this time, so a new cover is the sign that the second save
    // has arrived.
    await expect.poll(async () => (await shares(page))[0]!.cover).not.toBe(first!.cover)
    const [second, ...others] = await shares(page)
    expect(others).toEqual([])
    // The same number shows that the share was replaced and not added to.
    expect(second!.share_no).toBe(first!.share_no)
    // Neither does it grow by being saved again.
    expect(Math.abs(second!.content_json.length - first!.content_json.length)).toBeLessThan(20)
    expect(await session()).toBe(before)

    // A fresh context has no session, like the phone of somebody who scans the code.
    const customer = await (await browser.newContext()).newPage()
    await customer.goto(address!)
    await expect(customer.getByText('林晓峰').first()).toBeVisible()
  })

test('a product’s poster leads to the product, and draws all but what can’t be loaded', async ({
  browser,
}) => {
  const page = await enterWide(browser, 375)
  // Both routes are set before the maker opens, so these pictures fail from the start. finish()
  // must still yield a poster with a readable code.
  await page.route('**/nologin.png', (route) => route.abort())
  await page.route('**/portrait/**', (route) => route.abort())
  await page.locator('.icon-pages').getByRole('button', { name: '房屋抵押' }).click()
  await page.getByRole('article', { name: '商铺增值贷' }).getByRole('button', { name: '立即申请' }).click()
  await page.getByRole('button', { name: '分享', exact: true }).click()
  const maker = page.frameLocator('iframe')
  await expect(maker.getByRole('button', { name: '文字：贷款经纪人：林晓峰' })).toBeVisible()
  await takesTaps(page)
  const made = await finish(maker)
  const customer = await (await browser.newContext()).newPage()
  await customer.goto(codeIn(made)!)
  // The product asks for a sign-in first and must then open by itself, without the code being
  // scanned again.
  await expect(customer).toHaveURL('/pages/login/login')
  await signIn(customer, 'member')
  await expect(customer).toHaveURL(/product\/details/)
  await expect(customer.getByText('商铺增值贷').first()).toBeVisible()
  expect(await shares(page)).toEqual([])
})

test('what isn’t finished is still there after a reload', async ({ browser }) => {
  const page = await enterWide(browser, 375)
  const maker = await openPoster(page, '经营贷款')
  await maker.getByRole('button', { name: '添加文字' }).click()
  await page.reload()
  await expect(maker.getByRole('button', { name: '文字：添加文字' })).toBeVisible()
  // 重做 drops the draft once it is confirmed: the added text goes, and the poster's own text stays.
  await maker.getByRole('button', { name: '重做' }).click()
  await maker.getByRole('button', { name: '确定' }).click()
  await expect(maker.getByRole('button', { name: '文字：添加文字' })).toHaveCount(0)
  await expect(maker.getByRole('button', { name: '文字：林晓峰' })).toBeVisible()

  // The answer to its share gets lost. Shared again after a reload, it is still one.
  await maker.getByRole('button', { name: '添加文字' }).click()
  const known = (await shares(page)).length
  await loseReply(page, '**/share/save')
  // The listener has to be there before finish() sends the save.
  const lost = page.waitForEvent('requestfailed')
  await finish(maker)
  // The save must have failed before the reload; otherwise the reload could be what cuts it off.
  await lost
  await page.reload()
  await expect(maker.getByRole('button', { name: '文字：添加文字' })).toBeVisible()
  const saved = page.waitForResponse('**/share/save')
  await finish(maker)
  await saved
  // Two saves went out, but the list may grow by one only.
  expect(await shares(page)).toHaveLength(known + 1)
})

test('a poster that is opened after the session has ended asks to sign in, and opens then', async ({
  page,
  request,
}) => {
  await signIn(page, 'broker')
  await page.goto('/cornerShop/marketing/poster_list')
  // It is the frame that is to learn of the end, and no request of the list.
  await page.waitForLoadState('networkidle')
  await request.post('/sandbox/revoke', { data: { username: 'broker' } })
  await page.getByRole('button', { name: '经营贷款' }).click()
  // The frame shows up before the login page does, so it was the maker that ran into the ended
  // session.
  await expect(page.locator('iframe')).toBeVisible()
  await expect(page).toHaveURL('/pages/login/login')
  await fillIn(page, 'broker')
  await expect(page.frameLocator('iframe').getByRole('button', { name: '文字：林晓峰' })).toBeVisible()
})

test('a template keeps its places for others', async ({ browser }) => {
  const page = await (await browser.newContext()).newPage()
  await signIn(page, 'platform')
  // The list of posters is put into storage before its page is opened, with the template as its
  // one entry. This page is visited directly, so no frame locator is needed from here on.
  await page.evaluate(() => {
    const poster = { id: 2, name: '房屋抵押贷款', type: 'system', url: '/static/poster/2.svg' }
    localStorage.setItem('localPageList', JSON.stringify([poster]))
  })
  await page.goto('/subpkgs/poster/more-poster/index')
  await page.getByRole('button', { name: '房屋抵押贷款' }).click()

  const added = page.getByRole('button', { name: '文字：添加文字' })
  await page.getByRole('button', { name: '添加文字' }).click()
  await page.reload()
  await expect(added).toBeVisible()
  await page.getByRole('button', { name: '重做' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(added).toHaveCount(0)
  // A second reload shows that the dropped draft doesn't come back from storage.
  await page.reload()
  // The place for the name must stand there unfilled, though somebody is signed in.
  await expect(page.getByRole('button', { name: '文字：{{name}}' })).toBeVisible()
  await expect(added).toHaveCount(0)

  for (let times = 0; times < 2; times++) {
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('保存完成')).toBeVisible()
    // Waits for the message to go, or the second round could take the first one's message for its
    // own.
    await expect(page.getByText('保存完成')).toBeHidden()
  }
  const { content_json } = (await (await page.request.get('/marketing/api/source/M3002/info')).json()).data
  // content_json is text within the JSON answer and needs parsing a second time.
  const { content } = JSON.parse(content_json) as { content: { type: string; detail: { url?: string } }[] }
  // Elements with an address are listed by it, the others by their type. Two saves must not put
  // the platform's own portrait or home page in the marked places.
  expect(content.map(({ type, detail }) => detail.url ?? type)).toEqual([
    '{{head_portrait}}',
    'text',
    'text',
    '{{home_page}}',
    // The poster's copy of itself.
    'system',
  ])
})

test('a stranger sees the first five seconds of a video', async ({ browser }) => {
  const page = await enterWide(browser, 375)
  await page.goto('/cornerShop/marketing/video_list')
  await page.locator('.post .box').first().click()
  const share = page.frameLocator('iframe').getByRole('button', { name: '分享' }).first()
  await expect(share).toBeVisible()
  await takesTaps(page)
  await share.click()
  const link = await linkIn(page.getByRole('dialog'))
  const stranger = await (await browser.newContext()).newPage()
  await stranger.goto(link)
  // The notice comes after five seconds of film, so the wait is longer than usual.
  await expect(stranger.getByText('游客仅支持预览前五秒，认证登录观看完整视频')).toBeVisible({
    timeout: 20_000,
  })
  const film = stranger.locator('video').first()
  // Copies two plain values out of the browser, as the video element itself can't leave it. Each
  // call reads them anew.
  const state = () => film.evaluate(({ currentTime, paused }: HTMLVideoElement) => ({ currentTime, paused }))
  expect(await state()).toMatchObject({ paused: true })
  // The film must have stopped between 5 and 6 seconds, neither at the start nor far beyond the
  // limit.
  expect((await state()).currentTime).toBeGreaterThan(5)
  expect((await state()).currentTime).toBeLessThan(6)
  await stranger.getByRole('button', { name: '认证' }).click()
  await stranger.getByPlaceholder('请输入手机号').fill('13912345678')
  await stranger.getByRole('button', { name: '允许' }).click()
  // Past 7 seconds the film has clearly gone on from where the preview held it.
  await expect.poll(async () => (await state()).currentTime).toBeGreaterThan(7)
})
