/**
 * `npm run samples`: draws the pictures of the sample reports anew, from the sandbox's first report of each
 * kind. Names and numbers of the company are masked.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import png from 'upng-js'
import { createServer } from 'vite'
import { needChromium } from './run.js'

/** The page around the pictures has it, too. */
const edge = 12
const folder = 'sandbox/static/app/static/images/report'
const masks = [
  [/西安禾川精密机械/g, '西安**精密机械'],
  [/91610131MA6U3K7T2X/g, '9161************2X'],
  [/许立川/g, '许**'],
  [/冯月华/g, '冯**'],
]

/**
 * Where the tab may be cut: between its cards if there are enough of them, otherwise through nothing that belongs
 * together, and as near as can be to equal heights. Runs in the page.
 */
function cuts(panel, { count, edge }) {
  const { top, height } = panel.getBoundingClientRect()
  const parts = 'tr, p, h2, h3, h4, li, article, canvas, [role=radiogroup], dl > div'
  const whole = panel.childElementCount >= count ? panel.children : panel.querySelectorAll(parts)
  const rows = [...whole].map((one) => one.getBoundingClientRect())
  const isFree = (y) => rows.every((row) => y <= row.top - top || y >= row.bottom - top)
  const free = Array.from({ length: Math.floor(height) }, (_, y) => y).filter(isFree)
  // The page has that room above the first picture, too.
  const places = [edge]
  for (let place = 1; place < count; place++) {
    const wanted = (place * height) / count
    // The card in between belongs to one of the pictures.
    const left = free.filter((y) =>
      rows.some((row) => row.top - top >= places.at(-1) && row.bottom - top <= y),
    )
    places.push(
      left.reduce((best, y) => (Math.abs(y - wanted) < Math.abs(best - wanted) ? y : best), left[0]),
    )
  }
  return [...places, Math.floor(height)]
}

/** Texts and tables need few colours, and so a quarter of the bytes. */
function compact(picture) {
  const read = png.decode(picture)
  return Buffer.from(png.encode(png.toRGBA8(read), read.width, read.height, 16))
}

const server = await createServer({ server: { port: Number(process.env.PORT) || 5198 } })
await server.listen()
const { bankTaxTabs } = await server.ssrLoadModule('/src/areas/matching/bankTaxTabs.ts')
const { taxReportTabs } = await server.ssrLoadModule('/src/areas/taxReport/tabs.ts')
const samples = [
  { name: 'tax2', kind: '银税互动', tabs: bankTaxTabs },
  { name: 'tax3', kind: '税务检测', tabs: taxReportTabs },
]

const browser = await chromium.launch({ executablePath: needChromium() })
const address = server.resolvedUrls.local[0].replace(/\/$/, '')
const page = await browser.newPage({
  baseURL: address,
  viewport: { width: 375, height: 812 },
  deviceScaleFactor: 2,
  reducedMotion: 'reduce',
})
await page.route('**/match_nologin/info/*', async (route) => {
  const reply = await route.fetch()
  const body = masks.reduce((text, [from, to]) => text.replace(from, to), await reply.text())
  await route.fulfill({ response: reply, body })
})

await page.goto('/pages/login/login')
await page.getByText('账号登录').click()
await page.getByPlaceholder('请输入登录账号').fill('broker')
await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
await page.getByRole('checkbox', { name: '已阅读并同意' }).check()
await page.getByRole('button', { name: '登 录' }).click()
await page.getByRole('link', { name: '我的' }).waitFor()
await mkdir(folder, { recursive: true })

for (const { name, kind, tabs } of samples) {
  await page.setViewportSize({ width: 375, height: 812 })
  await page.goto('/pages/match/index')
  await page.getByRole('tab', { name: kind }).click()
  await page.getByRole('button', { name: '查看方案' }).first().click()
  const panel = page.getByRole('tabpanel')
  await panel.waitFor()
  // Its shadow would be drawn into the first picture, and nobody can scroll a table there.
  const plain = '[role=tablist] { box-shadow: none !important } .scroller { background: none !important }'
  await page.addStyleTag({ content: plain })
  for (const [tab, { pictures: count }] of tabs.entries()) {
    await page.setViewportSize({ width: 375, height: 812 })
    await page.getByRole('tablist').getByRole('tab').nth(tab).click()
    // Long tabs come bit by bit.
    await page.waitForTimeout(1000)
    const { height } = await panel.boundingBox()
    await page.setViewportSize({ width: 375, height: Math.ceil(height) + 400 })
    // Charts draw themselves anew for the larger screen.
    await page.waitForTimeout(1000)
    const { x, y, width } = await panel.boundingBox()
    const places = await panel.evaluate(cuts, { count, edge })
    for (const [place, from] of places.slice(0, -1).entries()) {
      const height = places[place + 1] - from
      const clip = { x: x + edge, y: Math.ceil(y) + from, width: width - 2 * edge, height }
      await writeFile(
        `${folder}/${name}-${tab + 1}-${place + 1}.png`,
        compact(await page.screenshot({ clip })),
      )
    }
  }
}
await browser.close()
await server.close()
