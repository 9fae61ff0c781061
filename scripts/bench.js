/**
 * `npm run bench`: size, start and page times of the production build on a slow phone's processor, each
 * beside the same figure of a bare page with the same form, and what the heaviest pages take. Made with
 * headless Chromium, slowed four times. Other work on the machine makes all times longer.
 */
import { availableParallelism, loadavg } from 'node:os'
import { chromium } from '@playwright/test'
import { build, preview } from 'vite'
import { measureChat, messages } from './bench/longChat.js'
import { measureListing } from './bench/listing.js'
import { customers, measureLongList } from './bench/longList.js'
import { median } from './bench/phone.js'
import { measurePoster } from './bench/poster.js'
import { measureReport } from './bench/report.js'
import { app, barePage, measureStart, openings } from './bench/start.js'
import { needChromium } from './run.js'

/**
 * Unset, 0 or anything that is no number gives 5. An odd count has a true middle; of an even one,
 * `median` takes the upper of the two middle values.
 */
const runs = Number(process.env.RUNS) || 5

/**
 * The first of each pair is a key in what `measureStart` returns, and the table below looks the
 * value up by it, so both must change together.
 */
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
// Both builds have to be done before the servers start, since `preview` serves what a build has
// written.
await build({ logLevel })
const bare = new URL('./bench/bare/', import.meta.url).pathname
/**
 * Build and preview get the same root and config file, so the second server looks for the bare
 * page where the build has put it.
 */
const bareConfig = { root: bare, configFile: `${bare}vite.config.ts`, logLevel }
await build(bareConfig)
const servers = [
  await preview({ preview: { port: 5301, host: 'localhost' } }),
  await preview({ ...bareConfig, preview: { port: 5302, host: 'localhost' } }),
]
const browser = await chromium.launch({ executablePath: needChromium() })

/**
 * The average over the last minute. A second reading, taken when the table is printed, shows
 * whether the machine got busier meanwhile.
 */
const before = load()
const results = { app: [], bare: [] }
// App and bare page take turns within a run, so that a change in the machine's load meets both and
// spoils their ratio less.
for (let run = 0; run < runs; run++) {
  results.app.push(await measureStart(browser, 'http://localhost:5301', app))
  results.bare.push(await measureStart(browser, 'http://localhost:5302', barePage))
}
const listings = []
for (let run = 0; run < runs; run++) listings.push(await measureListing(browser, 'http://localhost:5301'))
const report = await measureReport(browser, 'http://localhost:5301')
const poster = await measurePoster(browser, 'http://localhost:5301')
const long = await measureLongList(browser, 'http://localhost:5301')
const chat = await measureChat(browser, 'http://localhost:5301')
await browser.close()

/**
 * Cells must be strings already, as `padStart` is a string's method.
 */
const row = (label, ...cells) =>
  console.log(label.padEnd(48) + cells.map((cell) => cell.padStart(10)).join(''))
console.log(
  `\nLoad of the machine ${before} before and ${load()} after, on ${availableParallelism()} processors\n`,
)
row(`median of ${runs} runs`, 'app', 'bare page', 'ratio')
for (const [figure, label] of figures) {
  // Each side's median is taken on its own, so the two may stem from different runs. The ratio
  // comes from the unrounded values: medians of 300 and 200 print as 300.0, 200.0 and 1.50.
  const [ours, bares] = ['app', 'bare'].map((one) => median(results[one].map((result) => result[figure])))
  row(label, ours.toFixed(1), bares.toFixed(1), (ours / bares).toFixed(2))
}
console.log('\nA listing opened by a link on slow 4G')
row('Price in sight, ms', median(listings.map(({ price }) => price)).toFixed(1))
row('Picture in sight, ms', median(listings.map(({ picture }) => picture)).toFixed(1))
console.log(`\nA company's tax report`)
row('Tap to painted report, ms', report.opening.toFixed(1))
row('Tap to painted tab, the slowest of nine, ms', report.slowest.toFixed(1))
console.log(`\nA poster`)
row('Tap to its elements in the maker, ms', poster.opening.toFixed(1))
row('Tap to the finished picture, ms', poster.making.toFixed(1))
console.log(`\nA list with ${customers} customers loaded, ${long.nodes} elements`)
row('Tap to painted page, ms', long.there.toFixed(1))
row('Back to the list, ms', long.back.toFixed(1))
console.log(`\nA conversation with ${messages} messages`)
row('Tap to its newest message, ms', chat.opening.toFixed(1))
row('Frame while scrolling, all loaded, ms', chat.frame.toFixed(1))
row('One frame in twenty takes longer than, ms', chat.slowFrame.toFixed(1))
row('Own message in sight after the tap, ms', chat.sending.toFixed(1))
row('Heap, MB', chat.size.toFixed(1))
await Promise.all(servers.map((server) => server.close()))
// Ends the process even if something still keeps Node's event loop busy.
process.exit(0)
