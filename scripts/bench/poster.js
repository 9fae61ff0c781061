import { openSignedIn, timeTap } from './phone.js'

/** A poster in the maker, which opens in a frame of its own, and the picture made of it. */
export async function measurePoster(browser, address) {
  const { context, page } = await openSignedIn(browser, address)
  await page.goto(`${address}/cornerShop/marketing/poster_list`)
  await page.getByRole('button', { name: '经营贷款' }).waitFor()
  await page.waitForTimeout(1000)
  const inMaker = (selector) =>
    `() => document.querySelector('iframe')?.contentDocument?.querySelector('${selector}')`
  const opener = () =>
    [...document.querySelectorAll('button')].find((one) => one.textContent.includes('经营贷款'))
  const opening = await timeTap(page, opener, inMaker('[aria-label^="文字："]'))
  await page.waitForTimeout(2000)
  const making = await timeTap(page, inMaker('.editor .van-button'), inMaker('[alt="制作好的海报"]'))
  await context.close()
  return { opening, making }
}
