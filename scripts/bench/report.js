/*
 * Times the tap that opens the report until its last tab exists, then three rounds through all
 * tabs. Each tab gets the median of its three times, and the slowest of these medians is returned.
 */
import { median, openSignedIn, timeTap } from './phone.js'

const tabs = 9
const tab = (at) => `() => document.querySelectorAll('[aria-label="报告内容"] [role=tab]')[${at}]`

/** A company's tax report: opening it, and going through its tabs. */
export async function measureReport(browser, address) {
  const { context, page } = await openSignedIn(browser, address)
  await page.goto(`${address}/pages/match/index`)
  await page.getByRole('tab', { name: '税务检测' }).click()
  await page.getByRole('button', { name: '查看方案' }).first().waitFor()
  await page.waitForTimeout(1000)
  const opener = () =>
    [...document.querySelectorAll('button')].find((one) => one.textContent.trim() === '查看方案')
  const opening = await timeTap(page, opener, tab(tabs - 1))

  const switches = Array.from({ length: tabs }, () => [])
  for (let run = 0; run < 3; run++)
    for (let at = 1; at <= tabs; at++) {
      await page.waitForTimeout(700)
      // `at % tabs` runs from 1 to 8 and then to 0, so a round ends on the first tab and the next
      // one starts by leaving it. With `() => true` the time is that of the click and the paint
      // after it.
      switches[at % tabs].push(await timeTap(page, tab(at % tabs), () => true))
    }
  await context.close()
  return { opening, slowest: Math.max(...switches.map(median)) }
}
