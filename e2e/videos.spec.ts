/*
 * Drives the short-video page in a browser against the sandbox: one test swipes through a list
 * both ways, the other opens a video that doesn't exist. Swipes are sent as raw touch events
 * through a Chromium debugging session, and the title in view tells which video the page has
 * landed on.
 */
import { expect, test, type Page } from './test'

/** By more than half of the screen, so that it counts at any speed. */
async function swipe(page: Page, towards: 'next' | 'previous') {
  const distance = towards === 'next' ? -500 : 500
  const touch = await page.context().newCDPSession(page)
  // Centres the stroke on 400, so that both directions stay on the screen: next runs from 650 up
  // to 150, previous from 150 down to 650.
  const y = 400 - distance / 2
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 180, y }] })
  for (let step = 1; step <= 10; step++) {
    const touchPoints = [{ x: 180, y: y + (distance * step) / 10 }]
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints })
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

const playing = (page: Page) =>
  page.evaluate(() => [...document.querySelectorAll('video')].filter((video) => !video.paused).length)

test('short videos follow one another in both directions, and one plays at a time', async ({
  page,
  request,
}) => {
  await request.post('/sandbox/reset')
  await page.goto('/components/videos?type=list&id=504&page=2')
  const shown = (title: string) => expect(page.getByText(title, { exact: true })).toBeInViewport({ ratio: 1 })
  await shown('带您看高新路的学区房')
  // Into the page before, and on into the one after.
  await swipe(page, 'previous')
  await shown('旧贷款没还清也能卖房')
  for (const title of ['带您看高新路的学区房', '首付三成够不够', '过户当天要带什么', '征信花了还能贷款吗']) {
    await swipe(page, 'next')
    await shown(title)
  }
  // Polled, since a single count could fall between one video's pause and the next one's start.
  await expect.poll(() => playing(page)).toBe(1)
  await swipe(page, 'next')
  await shown('看房前先问三件事')
})

test('a video that is gone leads away from the page', async ({ page }) => {
  await page.goto('/components/videos?type=details&id=1')
  await expect(page.getByText('未找到视频....')).toBeVisible()
  await page.getByRole('button', { name: '回到首页' }).click()
  await expect(page).not.toHaveURL(/videos/)
})
