import { openPhone, slow4G } from './phone.js'

/** A stranger opens the link that a broker has sent: from the first byte until price and picture are there. */
export async function measureListing(browser, address) {
  const { context, page, session } = await openPhone(browser)
  await session.send('Network.emulateNetworkConditions', slow4G)
  await page.addInitScript(() => {
    const there = (window.there = {})
    const watch = () => {
      const picture = document.querySelector('[aria-label=房源图片] img')
      if (/\d/.test(document.querySelector('dl dd')?.textContent)) there.price ??= performance.now()
      if (picture?.complete && picture.naturalWidth) there.picture ??= performance.now()
      if (!there.price || !there.picture) requestAnimationFrame(watch)
    }
    requestAnimationFrame(watch)
  })
  await page.goto(`${address}/PageA/duties/details?id=1`, { waitUntil: 'commit' })
  // Asking for it sooner would keep the page from its work.
  await page.waitForTimeout(5000)
  await page.waitForFunction(() => window.there.price && window.there.picture)
  const there = await page.evaluate(() => window.there)
  await context.close()
  return there
}
