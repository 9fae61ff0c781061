/** What the app knows about the phone or browser it runs in. */
import { Capacitor } from '@capacitor/core'

export const platform = Capacitor.getPlatform() as 'android' | 'ios' | 'web'

export function deviceInfo() {
  const agent = navigator.userAgent
  const system = platform !== 'web' ? platform : /iPhone|iPad/.test(agent) ? 'ios' : 'android'
  // Android browsers name the model between the version and "Build".
  const model = /Android [\d.]+; ([^;)]+?)(?: Build|\))/.exec(agent)?.[1]
  return {
    phonePlatform: system,
    phoneBrand: model ?? (system === 'ios' ? 'Apple' : 'browser'),
    phoneRomName: system,
  }
}
