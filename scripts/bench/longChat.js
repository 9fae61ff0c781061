/*
 * Fills one conversation through the sandbox, then times opening it, scrolling in it and sending
 * into it. Setting up and reading back run at full speed, and the processor is slowed again for
 * each timed part. The opening is timed before the loop has read back to the first message, heap
 * and frames after it.
 */
import { heap, openPhone, signIn, signInPage, timeTap } from './phone.js'

export const messages = 10_000

/** A conversation read back to its first message, and what it is like to go on in it. */
export async function measureChat(browser, address) {
  // `page` is read only when `post` is called, by which time the next line has set it.
  const post = (path, data) => page.request.post(address + path, { data })
  const { context, page, session, slow } = await openPhone(browser)
  await slow(1)
  // Without the thousand customers, each of whom has conversations of their own.
  await post('/sandbox/reset')
  await post('/sandbox/say', { username: 'manager', text: '客户资料已经收齐', times: messages })
  await page.goto(address + signInPage)
  await signIn(page)
  await page.getByRole('link', { name: '消息' }).click()
  await page.getByText(`客户资料已经收齐 ${messages}`).waitFor()
  await slow(4)
  // Source text rather than a function, because `timeTap` pastes it into the page, where `text`
  // would be unknown.
  const shows = (text) => `() => [...document.querySelectorAll('.bubble')].some(
    (one) => one.textContent === '${text}' && one.checkVisibility({ visibilityProperty: true }))`
  const opener = () => document.querySelector('.conversation')
  const opening = await timeTap(page, opener, shows(`客户资料已经收齐 ${messages}`))

  await slow(1)
  await page.evaluate(async () => {
    const list = document.querySelector('[role=log]')
    // The space keeps message 11 or 21 from passing for the first.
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
  // The times are sorted: 120 is the middle of 240, and from 228 on there are the slowest twelve,
  // one in twenty.
  return { opening, size, frame: frames[120], slowFrame: frames[228], sending }
}
