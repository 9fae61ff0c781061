/** What happens at every start of the app, and each time it comes to the front. */
import { deviceInfo, platform } from '@/platform/device'
import { hostsToken, isHosted } from '@/platform/hostApp'
import { startPhoneStorage } from '@/platform/phoneStorage'
import { storage, watchStorage, type StorageFault } from '@/platform/storage'
import { Aapi, hourse_Aapi_s } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { loadUploadPolicy } from '@/service/uploadPolicy'
import { accountAttributes } from '@/session/attributes'
import { followSession } from '@/session/conversations'
import { isLogin_s, session } from '@/session/session'
import { capturePromotion, forgetPromotion } from '@/session/promotion'
import { sharedPage } from '@/session/shareLinks'
import { loadAttributes } from '@/session/dictionary'
import { ownHome, refreshSession } from '@/session/signIn'
import { notice } from '@/shell/dialogs'
import { stack } from '@/shell/openPages'
import { pressBack } from '@/shell/pages'
import { jeepRouter } from '@/shell/router'
import { routeOf, type Route } from '@/shell/routes'
import { followHostBack } from './hostBack'
import { followOtherTabs } from './otherTabs'
import { loadPagesAhead } from './pagesAhead'
import { pushClient } from './pushClient'

/** Before the first page: what the pages and the request headers read. */
export async function prepare() {
  await startPhoneStorage()
  Object.assign(storage, deviceInfo())
  // A frame's store outlives the page that was hosted, and serves whatever is framed next.
  if (isHosted && storage.token_s && storage.token_s !== (await hostsToken())) session.end({ forget: true })
  session.resume()
  capturePromotion()
  openSharedAddress()
  // An address without a page opens the sign-in page, which only sends on whoever is signed in.
  if (!routeOf(location.pathname) && isLogin_s()) history.replaceState({}, '', ownHome())
}

/**
 * "/<key>/" is a shared link, and share cards have an address of their own. What these carry may be secret, so it
 * leaves the address at once, for the parameters of the page that follows it.
 */
function openSharedAddress() {
  const [route, given] = sharedPage(location.pathname + location.search) ?? []
  if (route) history.replaceState({ given }, '', route)
}

const storageFaults: Record<StorageFault, [what: string, mend: string]> = {
  full: ['存储空间已满', '请清理手机空间'],
  blocked: ['浏览器禁止本站保存数据', '请在浏览器设置中允许'],
}
const tellStorageFault = (fault: StorageFault) => {
  const [what, mend] = storageFaults[fault]
  notice(what, `您可以继续使用，但关闭后，登录状态和未提交的内容可能不会保留。${mend}。`, () => {})
}

/** Once the first page is up. */
export function launch() {
  watchStorage(tellStorageFault)
  inBackground(loadAccountAttributes())
  inBackground(loadUploadPolicy('head_portrait', Aapi))
  if (storage.token_s) {
    inBackground(loadAttributes())
    inBackground(refreshSession())
  }
  if (isHosted) followHostBack()
  else {
    // A hosted page leaves these to the app around it.
    pushClient.start()
    followSession()
    followOtherTabs()
    loadPagesAhead()
  }
  if (platform === 'android') inBackground(followAndroidBack())
  comeToFront()
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') return forgetPromotion()
    capturePromotion()
    comeToFront()
  })
}

async function followAndroidBack() {
  const { followBackKey } = await import('@/platform/backKey')
  await followBackKey(pressBack)
}

function comeToFront() {
  inBackground(loadSupportConfiguration())
  pushClient.comeToFront()
  if (platform === 'android') inBackground(offerUpdate())
}

const updatePage: Route = '/pages/index/upgrade'

async function offerUpdate() {
  const { checkForUpdate } = await import('@/platform/appUpdate')
  if (!(await checkForUpdate())) return
  // The page that the user comes back to shows first.
  await new Promise((resolve) => setTimeout(resolve, 1000))
  if (!stack.some(({ route }) => route === updatePage)) await jeepRouter.navigateTo(updatePage)
}

async function loadAccountAttributes() {
  const { data } = await Aapi.hourse({ cate_slug: ['account'], per_page: 50 })
  storage.attr = accountAttributes(data.data ?? [])
}

async function loadSupportConfiguration() {
  storage.config_support = (await hourse_Aapi_s.config_support()).data.data
}
