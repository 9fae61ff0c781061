import { watch } from 'vue'
import { topLayer } from './layers'

const isOpen = (dialog: HTMLElement) =>
  dialog.style.display !== 'none' && !dialog.className.includes('-leave-active')

const dialog = '.van-popup[role=dialog]'
/** The dialog that a part of the document is or holds. */
const dialogIn = (part: HTMLElement) =>
  part.matches(dialog) ? part : part.querySelector<HTMLElement>(`:scope > ${dialog}`)

/** Keys and screen readers stay within the topmost pop-up: what lies behind it is inert. */
export function keepFocusInLayers() {
  watch(
    topLayer,
    (layer) => {
      const parts = [...document.body.children] as HTMLElement[]
      const dialogs = parts.map(dialogIn)
      let top = -1
      dialogs.forEach((dialog, place) => {
        if (!layer || !dialog || !isOpen(dialog)) return
        if (top < 0 || Number(dialog.style.zIndex) > Number(dialogs[top]!.style.zIndex)) top = place
      })
      parts.forEach((part, place) => {
        // Messages are read out wherever the user is; a dialog's shade stands before it.
        const mayRest = dialogs[place] || part.matches('#app, .van-overlay')
        part.inert = !!mayRest && top >= 0 && place !== top && place !== top - 1
      })
    },
    { flush: 'post' },
  )
}
