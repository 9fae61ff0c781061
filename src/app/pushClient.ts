/** What the app does with the service's pushes: tells its device number, opens the named page, makes itself heard. */
import { Haptics } from '@capacitor/haptics'
import { badge } from '@/platform/badge'
import { notifications } from '@/platform/notifications'
import { renewPushId, startPush, type PushPayload } from '@/platform/push'
import { playSound } from '@/platform/sound'
import { storage } from '@/platform/storage'
import { hourse_Aapi_s } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { linkTarget } from '@/session/shareLinks'
import { jeepRouter, pages } from '@/shell/router'
import { signInRoute } from '@/shell/routes'

let reporting = false

/** The service reaches the phone by the number that every request carries; it is told when that changes. */
async function identified(id: string) {
  const former = storage.cid
  if (former === id || reporting) return
  reporting = true
  // The report itself already carries the new number.
  storage.cid = id
  try {
    if (former) await hourse_Aapi_s.device_update({ old_device_no: former })
  } catch (failure) {
    // Kept as it was, so that the next start reports again.
    storage.cid = former
    throw failure
  } finally {
    reporting = false
  }
}

async function open({ path = '', query }: PushPayload) {
  await notifications.clear()
  if (!storage.user_info_s) return void (await pages.push(signInRoute))
  const target = linkTarget(path)
  if (!target) return
  const go = query?.route_type === 'reLaunch' ? jeepRouter.reLaunch : jeepRouter.navigateTo
  await go(target, query)
}

async function received(payload: PushPayload, shown: boolean) {
  playSound('msg_in')
  await Haptics.vibrate({ duration: 500 }).catch(() => {})
  if (shown) return
  if (document.visibilityState === 'hidden') await badge.raise()
  await notifications.raise({ title: payload.title ?? '', text: payload.content ?? '', extra: payload })
}

export const pushClient = {
  start() {
    const clicked = (payload: PushPayload) => inBackground(open(payload))
    notifications.onClick(clicked)
    inBackground(
      startPush({
        identified: (id) => inBackground(identified(id)),
        received: (payload, shown) => inBackground(received(payload, shown)),
        clicked,
      }),
    )
  },

  /** Each time the app comes to the front, what was waiting to be seen has been. */
  comeToFront() {
    inBackground(renewPushId())
    inBackground(notifications.clear())
    inBackground(badge.clear())
  },
}
