/** Android's own back key. Left to itself, it closes the app from every page. */
import { App } from '@capacitor/app'

/** `pressed` is given the way out of the app. */
export async function followBackKey(pressed: (quit: () => Promise<void>) => void) {
  await App.addListener('backButton', () => pressed(App.minimizeApp))
}
