import { settings } from '@/app/settings'

/** Browsers keep silent until the page has been touched once; then there is nothing to hear, and no failure. */
export function playSound(name: 'msg_in' | 'msg_out') {
  new Audio(`${settings.pictureHost}/static/app/${name}.mp3`).play().catch(() => {})
}
