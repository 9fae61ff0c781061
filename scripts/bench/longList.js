/*
 * Adds the customers through the service, clicks the list on until it says that nothing more is to
 * come, then times five trips to a customer's details and back. Adding and loading run at full
 * speed, the trips on the slowed processor. The medians of the trips are returned with the page's
 * element count.
 */
import { back, median, openSignedIn, timeTap } from './phone.js'

export const customers = 1000

/** A broker's customers, all loaded: opening one of the last, and coming back. */
export async function measureLongList(browser, address) {
  const { context, page, slow } = await openSignedIn(browser, address)
  await slow(1)
  await page.evaluate(async (count) => {
    const headers = { 'content-type': 'application/json', 'x-token': JSON.parse(localStorage.token_s) }
    for (let n = 0; n < count; n++) {
      // Each gets a number of its own, from 13900000000 to 13900000999.
      const info = { name: `客户${n}`, mobile: String(13_900_000_000 + n) }
      const body = JSON.stringify({ info, infomat: info })
      await fetch('/finance/api/customer/add', { method: 'POST', headers, body })
    }
  }, customers)
  await page.goto(`${address}/pages/customer/customer`)
  await page.getByText('加载更多').waitFor()
  await page.evaluate(async () => {
    const body = document.querySelector('.body')
    while (!body.textContent.includes('没有更多了')) {
      body.scrollTop = body.scrollHeight
      const more = [...body.querySelectorAll('button')].findLast((one) => one.textContent === '加载更多')
      // The button may be missing at the moment; the loop then looks again 20 ms later.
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
  const [there, returned] = [[], []]
  for (let run = 0; run < 5; run++) {
    there.push(await timeTap(page, opener, opened))
    await page.waitForTimeout(1000)
    // Both functions are pasted in as source: the way back is done when the details are gone and
    // the list's button is there again.
    returned.push(await timeTap(page, back, `() => !(${opened})() && (${opener})()`))
    await page.waitForTimeout(3000)
  }
  await context.close()
  return { nodes, there: median(there), back: median(returned) }
}
