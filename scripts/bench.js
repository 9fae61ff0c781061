/**
 * `npm run bench`: size, start and page times of the production build on a slow phone's processor, each
 * beside the same figure of a bare page with the same form. Made with headless Chromium, slowed four times;
 * the median of several runs. Other work on the machine makes all times longer: compare the two columns.
 */
import { availableParallelism, loadavg } from 'node:os'
import { gzipSync } from 'node:zlib'
import { chromium } from '@playwright/test'
import { build, preview } from 'vite'
import { needChromium } from './run.js'

const runs = Number(process.env.RUNS) || 5
const openings = 100
const longList = 1000
const longChat = 10_000

/** What browsers' own tools call slow 4G. */
const slow4G = { offline: false, latency: 562.5, downloadThroughput: 180_000, uploadThroughput: 84_375 }

const app = {
  path: '/pages/login/login',
  async signIn(page) {
    await page.getByText('账号登录').click()
    await page.getByPlaceholder('请输入登录账号').fill('broker')
    await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
    await page.getByRole('checkbox', { name: '已阅读并同意' }).click()
    await page.getByRole('button', { name: '登 录' }).click()
    await page.getByRole('link', { name: '我的' }).click()
    await page.getByText('设置', { exact: true }).waitFor()
  },
  opener: () =>
    [...document.querySelectorAll('button, a, [role=button]')].find(
      (one) => one.textContent.trim() === '设置',
    ),
  opened: () => location.pathname === '/subpkgs/my/setting' && document.querySelector('.body')?.textContent,
  closer: () => document.querySelector('[aria-label="返回"]'),
}
const barePage = {
  path: '/',
  signIn: async () => {},
  opener: () => document.querySelector('button'),
  opened: () => document.querySelector('.van-nav-bar'),
  closer: () => document.querySelector('.van-nav-bar__left'),
}

const median = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** From the tap until the change has been painted, measured inside the page. */
function timeTap(page, tapped, until) {
  const source = `(async () => {
    const target = (${tapped})()
    const start = performance.now()
    target.click()
    while (!(${until})()) {
      if (performance.now() - start > 30_000) throw new Error('Nothing came of the tap')
      await new Promise((next) => setTimeout(next))
    }
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)))
    return performance.now() - start
  })()`
  return page.evaluate(source)
}

async function openPhone(browser) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  const slow = (rate) => session.send('Emulation.setCPUThrottlingRate', { rate })
  await slow(4)
  return { context, page, session, slow }
}

/** From the first byte until somebody could type into the form. */
async function timeStart(page, address) {
  await page.addInitScript(() => {
    const watch = () => {
      const input = document.querySelector('input')
      if (!input) return requestAnimationFrame(watch)
      input.focus()
      setTimeout(() => (window.typeable = performance.now()))
    }
    requestAnimationFrame(watch)
  })
  await page.goto(address)
  // Asking for it sooner would keep the page from its work.
  await page.waitForTimeout(3000)
  return page.evaluate(() => window.typeable)
}

async function heap(session) {
  await session.send('HeapProfiler.collectGarbage')
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  return usedSize / 1024 / 1024
}

/** On a load of its own: reading the files' bodies would slow the one that is timed. */
async function sizeOf(browser, address, { path }) {
  const page = await browser.newPage()
  const files = []
  page.on('response', (response) => {
    if (['script', 'stylesheet'].includes(response.request().resourceType())) files.push(response)
  })
  await page.goto(address + path)
  await page.locator('input').first().waitFor()
  const bodies = await Promise.all(files.map((file) => file.body()))
  const size = bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024
  await page.close()
  return size
}

async function measure(browser, address, subject) {
  const size = await sizeOf(browser, address, subject)
  const { context, page, session } = await openPhone(browser)
  const start = await timeStart(page, address + subject.path)

  await subject.signIn(page)
  await page.waitForTimeout(1000)
  const { opener, opened, closer } = subject
  const closed = `() => !(${opened})() && (${opener})()`
  const cold = await timeTap(page, opener, opened)
  await page.waitForTimeout(300)
  await timeTap(page, closer, closed)
  const heapBefore = await heap(session)
  const [there, back] = [[], []]
  for (let opening = 0; opening < openings; opening++) {
    there.push(await timeTap(page, opener, opened))
    back.push(await timeTap(page, closer, closed))
  }
  const heapAfter = await heap(session)
  await context.close()
  const network = await measureNetwork(browser, address, subject)
  return { size, start, cold, warm: median(there), back: median(back), heapBefore, heapAfter, ...network }
}

async function measureNetwork(browser, address, subject) {
  const { context, page, session } = await openPhone(browser)
  const network = (conditions) => session.send('Network.emulateNetworkConditions', conditions)
  await network(slow4G)
  const start4G = await timeStart(page, address + subject.path)
  await network({ offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 })
  await subject.signIn(page)
  await page.waitForTimeout(2000)
  await network(slow4G)
  const cold4G = await timeTap(page, subject.opener, subject.opened)
  await context.close()
  return { start4G, cold4G }
}

/** A broker's customers, all loaded: opening one of the last, and coming back. */
async function measureLongList(browser, address) {
  const { context, page, slow } = await openPhone(browser)
  await slow(1)
  await page.goto(address + app.path)
  await app.signIn(page)
  await page.evaluate(async (count) => {
    const headers = { 'content-type': 'application/json', 'x-token': JSON.parse(localStorage.token_s) }
    for (let n = 0; n < count; n++) {
      const info = { name: `客户${n}`, mobile: String(13_900_000_000 + n) }
      const body = JSON.stringify({ info, infomat: info })
      await fetch('/finance/api/customer/add', { method: 'POST', headers, body })
    }
  }, longList)
  await page.goto(`${address}/pages/customer/customer`)
  await page.getByText('加载更多').waitFor()
  await page.evaluate(async () => {
    const body = document.querySelector('.body')
    while (!body.textContent.includes('没有更多了')) {
      body.scrollTop = body.scrollHeight
      const more = [...body.querySelectorAll('button')].findLast((one) => one.textContent === '加载更多')
      more?.click()
      await new Promise((next) => setTimeout(next, 20))
    }
  })
  const nodes = await page.evaluate(() => document.querySelectorAll('*').length)
  await slow(4)
  const opener = () =>
    [...document.querySelectorAll('button')].findLast((one) => one.textContent.trim() === '查看详情')
  const opened = () =>
    location.pathname === '/subpkgs/work/details' && document.querySelector('.body')?.textContent
  const [there, back] = [[], []]
  for (let run = 0; run < runs; run++) {
    there.push(await timeTap(page, opener, opened))
    await page.waitForTimeout(1000)
    back.push(await timeTap(page, app.closer, `() => !(${opened})() && (${opener})()`))
    await page.waitForTimeout(3000)
  }
  await context.close()
  return { nodes, there: median(there), back: median(back) }
}

/** A conversation read back to its first message, and what it is like to go on in it. */
async function measureChat(browser, address) {
  const post = (path, data) => page.request.post(address + path, { data })
  const { context, page, session, slow } = await openPhone(browser)
  await slow(1)
  // Without the thousand customers, each of whom has conversations of their own.
  await post('/sandbox/reset')
  await post('/sandbox/say', { username: 'manager', text: '客户资料已经收齐', times: longChat })
  await page.goto(address + app.path)
  await app.signIn(page)
  await page.getByRole('link', { name: '消息' }).click()
  await page.getByText(`客户资料已经收齐 ${longChat}`).waitFor()
  await slow(4)
  const shows = (text) => `() => [...document.querySelectorAll('.bubble')].some(
    (one) => one.textContent === '${text}' && one.checkVisibility({ visibilityProperty: true }))`
  const opener = () => document.querySelector('.conversation')
  const opening = await timeTap(page, opener, shows(`客户资料已经收齐 ${longChat}`))

  await slow(1)
  await page.evaluate(async () => {
    const list = document.querySelector('[role=log]')
    const first = () => [...list.querySelectorAll('.bubble')].some((one) => one.textContent.endsWith(' 1'))
    while (!first()) {
      list.scrollTop = 0
      await new Promise((next) => setTimeout(next, 5))
    }
  })
  const size = await heap(session)
  await slow(4)
  const frames = await page.evaluate(async () => {
    const list = document.querySelector('[role=log]')
    const times = []
    for (let frame = 0; frame < 240; frame++) {
      const start = performance.now()
      list.scrollTop += 60
      await new Promise((next) => requestAnimationFrame(next))
      times.push(performance.now() - start)
    }
    return times.toSorted((a, b) => a - b)
  })
  await page.getByRole('textbox', { name: '消息' }).fill('收到')
  const send = () => document.querySelector('.send')
  const sending = await timeTap(page, send, shows('收到'))
  await context.close()
  return { opening, size, frame: frames[120], slowFrame: frames[228], sending }
}

const figures = [
  ['size', 'JS and CSS until the form shows, kB gzipped'],
  ['start', 'Form can be typed into, ms'],
  ['start4G', 'Form can be typed into on slow 4G, ms'],
  ['cold', 'Tap to painted page, first time, ms'],
  ['cold4G', 'Tap to painted page, first time on slow 4G, ms'],
  ['warm', 'Tap to painted page, again, ms'],
  ['back', 'Back to the page below, ms'],
  ['heapBefore', 'Heap before the openings, MB'],
  ['heapAfter', `Heap after ${openings} openings, MB`],
]

const logLevel = 'warn'
const load = () => loadavg()[0].toFixed(1)
await build({ logLevel })
const bare = new URL('./bench/bare/', import.meta.url).pathname
const bareConfig = { root: bare, configFile: `${bare}vite.config.ts`, logLevel }
await build(bareConfig)
const servers = [
  await preview({ preview: { port: 5301, host: 'localhost' } }),
  await preview({ ...bareConfig, preview: { port: 5302, host: 'localhost' } }),
]
const browser = await chromium.launch({ executablePath: needChromium() })

const before = load()
const results = { app: [], bare: [] }
for (let run = 0; run < runs; run++) {
  results.app.push(await measure(browser, 'http://localhost:5301', app))
  results.bare.push(await measure(browser, 'http://localhost:5302', barePage))
}
const long = await measureLongList(browser, 'http://localhost:5301')
const chat = await measureChat(browser, 'http://localhost:5301')
await browser.close()

const row = (label, ...cells) =>
  console.log(label.padEnd(48) + cells.map((cell) => cell.padStart(10)).join(''))
console.log(
  `\nLoad of the machine ${before} before and ${load()} after, on ${availableParallelism()} processors\n`,
)
row(`median of ${runs} runs`, 'app', 'bare page', 'ratio')
for (const [figure, label] of figures) {
  const [ours, bares] = ['app', 'bare'].map((one) => median(results[one].map((result) => result[figure])))
  row(label, ours.toFixed(1), bares.toFixed(1), (ours / bares).toFixed(2))
}
console.log(`\nA list with ${longList} customers loaded, ${long.nodes} elements`)
row('Tap to painted page, ms', long.there.toFixed(1))
row('Back to the list, ms', long.back.toFixed(1))
console.log(`\nA conversation with ${longChat} messages`)
row('Tap to its newest message, ms', chat.opening.toFixed(1))
row('Frame while scrolling, all loaded, ms', chat.frame.toFixed(1))
row('One frame in twenty takes longer than, ms', chat.slowFrame.toFixed(1))
row('Own message in sight after the tap, ms', chat.sending.toFixed(1))
row('Heap, MB', chat.size.toFixed(1))
await Promise.all(servers.map((server) => server.close()))
process.exit(0)
