import { queuePostFlushCb, watch } from 'vue'
import { topLayer } from './layers'

const isOpen = (dialog: HTMLElement) =>
  dialog.style.display !== 'none' && !dialog.className.includes('-leave-active')

const dialog = '.van-popup[role=dialog]'
/** The dialog that a part of the document is or holds. */
const dialogIn = (part: HTMLElement) =>
  part.matches(dialog) ? part : part.querySelector<HTMLElement>(`:scope > ${dialog}`)

/** Keys and screen readers stay within the topmost pop-up: what lies behind it is inert. */
function restCovered() {
  const parts = [...document.body.children] as HTMLElement[]
  const dialogs = parts.map(dialogIn)
  let top = -1
  dialogs.forEach((dialog, place) => {
    if (!topLayer.value || !dialog || !isOpen(dialog)) return
    if (top < 0 || Number(dialog.style.zIndex) > Number(dialogs[top]!.style.zIndex)) top = place
  })
  parts.forEach((part, place) => {
    const isShade = part.matches('.van-overlay')
    // Messages are read out wherever the user is.
    const mayRest = dialogs[place] || isShade || part.matches('#app')
    // A dialog's own shade stands before it, and takes the taps that close it.
    const isIts = place === top || (place === top - 1 && isShade)
    part.inert = !!mayRest && top >= 0 && !isIts
  })
}

/** Pop-ups show and hide at the very end of an update, after all watchers. */
export function keepFocusInLayers() {
  watch(topLayer, () => queuePostFlushCb(restCovered), { flush: 'post' })
}
