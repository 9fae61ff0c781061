import { storage } from '@/platform/storage'
import { session } from '@/session/session'
import { emit } from '@/shell/events'
import { isInUse } from '@/shell/leaving'
import { stack, topPage } from '@/shell/openPages'
import { jeepRouter, pages, pick } from '@/shell/router'
import { signInRoute } from '@/shell/routes'

/**
 * The browser's tabs share one session. When another tab changes the account, this one would go on showing the
 * former one's data, while its requests speak for the new one: it starts afresh. Only what the user is in the middle
 * of stays, until somebody else signs in.
 */
export function followOtherTabs() {
  let settled: ReturnType<typeof setTimeout> | undefined
  addEventListener('storage', ({ storageArea, key }) => {
    // A page that this one hosts keeps its session beside the tabs' own.
    if (storageArea !== localStorage || key !== 'login_info_s') return
    // A session is stored piece by piece.
    clearTimeout(settled)
    settled = setTimeout(follow, 100)
  })
}

async function follow() {
  // It starts afresh already.
  if (!topPage()) return
  const account = storage.login_info_s?.account_no
  const isAsked = topPage()?.route === signInRoute
  if (isAsked ? !account : account === session.owner) return
  const isKept = isInUse() || (isAsked && !!topPage()?.answer)
  if (isKept && (!account || account === (session.owner ?? account))) {
    emit(account ? 'session_opened' : 'session_ended', {})
    if (!account) {
      session.tellOver()
      return pick(signInRoute)
    }
    session.owner = account
    return isAsked && jeepRouter.navigateBack()
  }
  await (topPage()?.settings.forVisitors ? pages.closeOthers() : jeepRouter.reLaunch(signInRoute))
  // What was entered on them can't keep the former account's pages open.
  stack.splice(0)
  location.reload()
}
