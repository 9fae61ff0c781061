/*
 * Runs the same measurements on any subject, an object that says where its form is, how to get in,
 * and what opens and closes a small page. `measureStart` takes the size on a page of its own, then
 * start, first opening and the repeated openings on one phone, and the slow-network figures on
 * another, so that none profits from what an earlier one has cached. `timeTap` turns `opener`,
 * `opened` and `closer` into source that runs in the page, so they can use only what exists there.
 */
import { gzipSync } from 'node:zlib'
import { back, heap, median, openPhone, signIn, signInPage, slow4G, timeTap } from './phone.js'

export const openings = 100

export const app = {
  path: signInPage,
  async signIn(page) {
    // The imported function, not this method: a method's name isn't in scope in its own body.
    await signIn(page)
    await page.getByRole('link', { name: '我的' }).click()
    await page.getByText('设置', { exact: true }).waitFor()
  },
  opener: () =>
    [...document.querySelectorAll('button, a, [role=button]')].find(
      (one) => one.textContent.trim() === '设置',
    ),
  opened: () => location.pathname === '/subpkgs/my/setting' && document.querySelector('.body')?.textContent,
  closer: back,
}
export const barePage = {
  path: '/',
  signIn: async () => {},
  opener: () => document.querySelector('button'),
  opened: () => document.querySelector('.van-nav-bar'),
  closer: () => document.querySelector('.van-nav-bar__left'),
}

/** From the first byte until somebody could type into the form. */
async function timeStart(page, address) {
  await page.addInitScript(() => {
    const watch = () => {
      const input = document.querySelector('input')
      if (!input) return requestAnimationFrame(watch)
      input.focus()
      // Waits its turn behind the work that the focus sets off. `performance.now()` counts from
      // the start of the navigation.
      setTimeout(() => (window.typeable = performance.now()))
    }
    requestAnimationFrame(watch)
  })
  await page.goto(address)
  // Asking for it sooner would keep the page from its work.
  await page.waitForTimeout(3000)
  return page.evaluate(() => window.typeable)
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
  // Each file is compressed by itself, then the sum is turned into kB.
  const size = bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024
  await page.close()
  return size
}

/** Size, start and a small page's times, of the app as of the bare page. */
export async function measureStart(browser, address, subject) {
  const size = await sizeOf(browser, address, subject)
  const { context, page, session } = await openPhone(browser)
  const start = await timeStart(page, address + subject.path)

  await subject.signIn(page)
  await page.waitForTimeout(1000)
  const { opener, opened, closer } = subject
  // The opener must be there again too, or the next tap would have no target.
  const closed = `() => !(${opened})() && (${opener})()`
  const cold = await timeTap(page, opener, opened)
  await page.waitForTimeout(300)
  // This closing isn't kept: `back` covers only those in the loop.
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
  // -1 lifts the limit, so signing in is quick; the slow network returns for the tap alone.
  await network({ offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 })
  await subject.signIn(page)
  await page.waitForTimeout(2000)
  await network(slow4G)
  const cold4G = await timeTap(page, subject.opener, subject.opened)
  await context.close()
  return { start4G, cold4G }
}
