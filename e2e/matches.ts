import { expect, type Browser, type Page } from '@playwright/test'
import { takesTaps } from './gestures'
import { signIn } from './signIn'

export const company = '西安禾川精密机械有限公司'

export async function openHome(page: Page, username: string) {
  await signIn(page, username)
  await page.goto('/pages/match/index')
  await expect(page.getByRole('tab', { name: /全部/ })).toBeVisible()
}
export const cards = (page: Page, name = company) => page.getByRole('article', { name })

/** Types a name until the company is offered, and takes it. */
export async function choose(page: Page, letters = '禾川精') {
  await page.getByRole('combobox').fill(letters)
  await page.getByRole('option', { name: company }).getByRole('button').click()
  await expect(page.getByRole('combobox')).toHaveValue(company)
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).check()
}
export const ask = (page: Page) => page.getByRole('button', { name: '立即查询' }).click()

/** The company agrees on the tax office's page, and returns from there. */
export async function agree(page: Page) {
  const office = page.frameLocator('iframe')
  await expect(office.getByRole('button', { name: '同意' })).toBeVisible()
  await takesTaps(page)
  await office.getByRole('button', { name: '同意' }).click()
  await office.getByRole('link', { name: '返回' }).click()
}

/** Agrees, and waits until the match has gone on to its next state. */
export async function consent(page: Page, state: string) {
  await agree(page)
  const newest = cards(page).first()
  // Reloaded on its way back, the app would start elsewhere.
  await expect(newest).toBeVisible()
  await expect(async () => {
    await page.reload()
    await expect(newest).toContainText(state, { timeout: 1000 })
  }).toPass()
  return newest
}

/** What the page offers to be sent, opened by somebody who has never been here. */
export async function followShare(browser: Browser, page: Page) {
  const link = /https?:\S+/.exec(await page.getByRole('dialog').innerText())![0]
  const stranger = await (await browser.newContext()).newPage()
  await stranger.goto(link)
  return stranger
}
