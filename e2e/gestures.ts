import { expect, type Locator, type Page } from '@playwright/test'

export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Taps a notification as soon as it is there: it doesn't stay for long, and a busy machine takes its time to move it. */
export async function tapNotification(
  page: Page,
  notification: { username: string; title: string; path: string; query?: object },
) {
  await expect(async () => {
    const reply = await page.request.post('/sandbox/push', { data: { content: '请查看', ...notification } })
    expect(((await reply.json()) as { data: { reached: number } }).data.reached).toBeGreaterThan(0)
  }).toPass()
  await page.getByText(notification.title).dispatchEvent('click')
}

/** Once, the service does what it is asked for, but its answer gets lost. */
export const loseReply = (page: Page, address: string) =>
  page.route(
    address,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** Chooses in the picker that the field opens. */
export async function pick(page: Page, label: string, option: string) {
  await page.getByRole('button', { name: label }).click()
  const picker = page.getByRole('dialog', { name: label, exact: true })
  await picker.getByRole('button', { name: option }).first().click()
  await expect(picker).toBeHidden()
}

/** The address in a dialog that offers to copy it. */
export const linkIn = async (dialog: Locator) =>
  /http\S+/.exec((await dialog.innerText()).replaceAll('\n', ' '))![0]

/** A page that has just opened takes no taps, nor does one in a frame; a raw mouse can't tell. */
export async function takesTaps(page: Page) {
  for (const frame of page.frames()) await expect(frame.locator('.glass')).toHaveCount(0)
}
