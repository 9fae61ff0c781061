/** A phone with a processor four times slower than this one, and how long things take on it. */
export const signInPage = '/pages/login/login'

/** What browsers' own tools call slow 4G. */
export const slow4G = {
  offline: false,
  latency: 562.5,
  downloadThroughput: 180_000,
  uploadThroughput: 84_375,
}

export const median = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

/** From the tap until the change has been painted, measured inside the page. */
export function timeTap(page, tapped, until) {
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

export async function openPhone(browser) {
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

/** Signs in as a broker, from the sign-in page. */
export async function signIn(page) {
  await page.getByText('账号登录').click()
  await page.getByPlaceholder('请输入登录账号').fill('broker')
  await page.getByPlaceholder('请输入登录密码').fill('Halvora123')
  await page.getByRole('checkbox', { name: '已阅读并同意' }).click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByRole('link', { name: '我的' }).waitFor()
}

/** A phone on which a broker has just signed in. */
export async function openSignedIn(browser, address) {
  const phone = await openPhone(browser)
  await phone.slow(1)
  await phone.page.goto(address + signInPage)
  await signIn(phone.page)
  await phone.slow(4)
  return phone
}

export const back = () => document.querySelector('[aria-label="返回"]')

export async function heap(session) {
  await session.send('HeapProfiler.collectGarbage')
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  return usedSize / 1024 / 1024
}
