/**
 * `npm run bench`: size, start and page times of the production build on a slow phone's processor, each
 * beside the same figure of a bare page with the same form. Made with headless Chromium, slowed four times;
 * the median of several runs.
 */
import { gzipSync } from 'node:zlib'
import { chromium } from '@playwright/test'
import vue from '@vitejs/plugin-vue'
import { build, preview } from 'vite'
import { needChromium } from './run.js'

const runs = Number(process.env.RUNS) || 5
const openings = 100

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
  opened: () =>
    location.pathname === '/subpkgs/my/setting' && document.querySelector('.title-bar + .body')?.textContent,
  closer: () => document.querySelector('[aria-label="返回"]'),
}
const bare = {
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
    while (!(${until})()) await new Promise((next) => setTimeout(next))
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)))
    return performance.now() - start
  })()`
  return page.evaluate(source)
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
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.addInitScript(() => {
    const watch = () => {
      const input = document.querySelector('input')
      if (!input) return requestAnimationFrame(watch)
      input.focus()
      setTimeout(() => (window.typeable = performance.now()))
    }
    requestAnimationFrame(watch)
  })
  await page.goto(address + subject.path)
  // Asking for it sooner would keep the page from its work.
  await page.waitForTimeout(3000)
  const start = await page.evaluate(() => window.typeable)

  await subject.signIn(page)
  await page.waitForTimeout(1000)
  const { opener, opened, closer } = subject
  const closed = `() => !(${opened})() && (${opener})()`
  const cold = await timeTap(page, opener, opened)
  await page.waitForTimeout(300)
  const back = await timeTap(page, closer, closed)
  const heapBefore = await heap(session)
  const warm = await timeTap(page, opener, opened)
  for (let opening = 1; opening < openings; opening++) {
    await timeTap(page, closer, closed)
    await timeTap(page, opener, opened)
  }
  await timeTap(page, closer, closed)
  const heapAfter = await heap(session)
  await context.close()
  return { size, start, cold, warm, back, heapBefore, heapAfter }
}

const figures = [
  ['size', 'JS and CSS until the form shows, kB gzipped'],
  ['start', 'Form can be typed into, ms'],
  ['cold', 'Tap to painted page, first time, ms'],
  ['warm', 'Tap to painted page, again, ms'],
  ['back', 'Back to the page below, ms'],
  ['heapBefore', 'Heap before the openings, MB'],
  ['heapAfter', `Heap after ${openings} openings, MB`],
]

const logLevel = 'warn'
await build({ logLevel })
const bareRoot = new URL('./bench/bare', import.meta.url).pathname
const bareOutput = new URL('../.cache/bare', import.meta.url).pathname
const bareConfig = {
  configFile: false,
  root: bareRoot,
  logLevel,
  build: { outDir: bareOutput, emptyOutDir: true },
}
await build({ ...bareConfig, plugins: [vue()] })
const servers = [
  await preview({ preview: { port: 5301, host: 'localhost' } }),
  await preview({ ...bareConfig, preview: { port: 5302, host: 'localhost' } }),
]
const browser = await chromium.launch({ executablePath: needChromium() })

const results = { app: [], bare: [] }
for (let run = 0; run < runs; run++) {
  results.app.push(await measure(browser, 'http://localhost:5301', app))
  results.bare.push(await measure(browser, 'http://localhost:5302', bare))
}
await browser.close()
await Promise.all(servers.map((server) => server.close()))

console.log(`\n${'median of ' + runs + ' runs'.padEnd(36)}${'app'.padStart(10)}${'bare page'.padStart(12)}`)
for (const [figure, label] of figures) {
  const of = (subject) => median(results[subject].map((result) => result[figure])).toFixed(1)
  console.log(label.padEnd(48) + of('app').padStart(10) + of('bare').padStart(12))
}
process.exit(0)
