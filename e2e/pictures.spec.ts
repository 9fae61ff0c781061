/*
 * Uploads more pictures than a follow-up takes and lets one upload fail on the way. The numbers
 * follow from each other: ten chosen, nine accepted, eight stored, and nine again after the retry.
 */
import { expect, test } from './test'
import { signIn } from './signIn'

test.beforeEach(({ request }) => request.post('/sandbox/reset'))

test('of several pictures, one that fails is tried again without losing the others', async ({ page }) => {
  await signIn(page, 'broker')
  await page.goto('/pages/customer/customer')
  await page.getByRole('article').first().getByRole('button', { name: '查看详情' }).click()
  await page.getByRole('button', { name: '写新跟进' }).click()

  const picture = await page.screenshot()
  const files = Array.from({ length: 10 }, (_, number) => ({
    name: `${number}.png`,
    mimeType: 'image/png',
    buffer: picture,
  }))
  let sent = 0
  // Counts the uploads and breaks off the second alone. The retry comes later in the count and
  // goes through.
  await page.route(/oss_proxy/, (route) => (++sent === 2 ? route.abort() : route.continue()))
  await page.getByLabel('添加图片').setInputFiles(files)
  await expect(page.getByText('最多9张图片，多出的1张未添加')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()

  const stored = page.getByRole('button', { name: /^查看图片/ })
  await expect(stored).toHaveCount(8)
  await page.getByRole('textbox', { name: '跟进内容' }).fill('看房照片')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('有1张图片上传失败')).toBeVisible()
  // Cancelling returns to the form, where the failed picture still offers its retry beside the
  // eight stored ones.
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()

  await page.getByRole('button', { name: '点击重试' }).click()
  await expect(stored).toHaveCount(9)
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('提交完成')).toBeVisible()
})
