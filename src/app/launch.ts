/** What happens at every start of the app, and each time it comes to the front. */
import { deviceInfo } from '@/platform/device'
import type { UploadPolicy } from '@/platform/records'
import { storage } from '@/platform/storage'
import { Aapi, hourse_Aapi_s } from '@/service/api'
import { accountAttributes, type AttributeItem } from '@/session/attributes'
import { session } from '@/session/session'
import { inBackground, loadAttributes } from '@/session/signIn'

/** Before the first page: what the pages and the request headers read. */
export function prepare() {
  Object.assign(storage, deviceInfo())
  session.resume()
}

/** Once the first page is up. */
export function launch() {
  inBackground(loadAccountAttributes())
  inBackground(loadUploadPolicy())
  if (storage.token_s) inBackground(loadAttributes())
  comeToFront()
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') comeToFront()
  })
}

function comeToFront() {
  inBackground(loadSupportConfiguration())
}

async function loadAccountAttributes() {
  const { data } = await Aapi.hourse<AttributeItem[]>({ cate_slug: ['account'], per_page: 50 })
  storage.attr = accountAttributes(data.data ?? [])
}

async function loadUploadPolicy() {
  const { data } = await Aapi.sign<UploadPolicy>({ type: 'head_portrait' })
  if (data.code === '2000000') storage.ossKey = data.data
}

async function loadSupportConfiguration() {
  storage.config_support = (await hourse_Aapi_s.config_support<typeof storage.config_support>()).data.data
}
