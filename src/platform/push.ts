/** Messages that the service sends to this device, whether or not the app is open. */
import { PushNotifications } from '@capacitor/push-notifications'
import { settings } from '@/app/settings'
import { platform } from './device'
import { sandboxLine } from './sandboxLine'
import { storage } from './storage'

export interface PushPayload {
  title?: string
  content?: string
  /** The route to open, with what is parked for it. */
  path?: string
  query?: { route_type?: string; [more: string]: unknown }
}

interface PushListeners {
  /** The id by which the service reaches this device; it may change. */
  identified(id: string): void
  /** `shown`: the system has already shown it. */
  received(payload: PushPayload, shown: boolean): void
  clicked(payload: PushPayload): void
}

/** The phone's push services carry texts only, so records arrive as JSON. */
function payloadOf(data: Record<string, unknown> = {}): PushPayload {
  const record = (value: unknown) => {
    if (typeof value !== 'string') return value
    try {
      return JSON.parse(value) as unknown
    } catch {
      return undefined
    }
  }
  const payload = (data.payload === undefined ? data : (record(data.payload) ?? {})) as PushPayload
  return { ...payload, query: record(payload.query) as PushPayload['query'] }
}

export async function startPush(listeners: PushListeners) {
  if (settings.pushKind === 'phone' && platform !== 'web') return startPhonePush(listeners)
  if (settings.pushKind === 'sandbox') startSandboxPush(listeners)
}

async function startPhonePush({ identified, received, clicked }: PushListeners) {
  await PushNotifications.addListener('registration', ({ value }) => identified(value))
  await PushNotifications.addListener('registrationError', ({ error }) => console.warn('No push:', error))
  await PushNotifications.addListener('pushNotificationReceived', ({ data }) =>
    received(payloadOf(data as Record<string, unknown>), platform === 'ios'),
  )
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) =>
    clicked(payloadOf(notification.data as Record<string, unknown>)),
  )
  await renewPushId()
}

/** Asks for the id again; the phone tells it when it has one. */
export async function renewPushId() {
  if (settings.pushKind !== 'phone' || platform === 'web') return
  const { receive } = await PushNotifications.requestPermissions()
  if (receive === 'granted') await PushNotifications.register()
}

function startSandboxPush({ identified, received }: PushListeners) {
  const id = storage.cid ?? crypto.getRandomValues(new Uint32Array(4)).join('')
  identified(id)
  sandboxLine(
    `/sandbox/notifications?device=${id}`,
    () => {},
    (news) => received(payloadOf(news as Record<string, unknown>), false),
  )
}
