import { Preferences } from '@capacitor/preferences'
import { platform } from './device'
import { mirrorWrites, refill } from './storage'

/**
 * A phone short of space may clear what its web views have stored, and the user would be signed out. The
 * system keeps a copy of every write; it comes back before anything is read.
 */
export async function startPhoneStorage() {
  if (platform === 'web') return
  const { keys } = await Preferences.keys()
  const copy = await Promise.all(
    keys.map(async (key) => [key, (await Preferences.get({ key })).value] as const),
  )
  refill(copy)
  mirrorWrites((key, value) => {
    const kept = value === null ? Preferences.remove({ key }) : Preferences.set({ key, value })
    kept.catch((failure) => console.warn('Not copied:', key, failure))
  })
}
