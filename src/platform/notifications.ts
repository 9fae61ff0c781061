import { LocalNotifications } from '@capacitor/local-notifications'
import { PushNotifications } from '@capacitor/push-notifications'
import { notice } from '@/shell/dialogs'
import { platform } from './device'

interface LocalNotice {
  title: string
  text: string
  /** Comes back with the click. */
  extra: object
}

type ClickListener = (extra: object) => void
let clicked: ClickListener = () => {}
let count = 0

/** Notifications that the app raises itself: the phone's own, or in a browser one on the page. */
export const notifications = {
  onClick(listener: ClickListener) {
    clicked = listener
    if (platform === 'web') return
    void LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) =>
      clicked(notification.extra as object),
    )
  },

  async raise({ title, text, extra }: LocalNotice) {
    if (platform === 'web') return notice(title, text, () => clicked(extra))
    await LocalNotifications.schedule({ notifications: [{ id: ++count, title, body: text, extra }] })
  },

  /** Takes all of the app's notifications off the notification centre. */
  async clear() {
    if (platform === 'web') return
    await Promise.allSettled([
      LocalNotifications.removeAllDeliveredNotifications(),
      PushNotifications.removeAllDeliveredNotifications(),
    ])
  },
}
