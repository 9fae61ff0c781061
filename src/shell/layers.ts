/** What lies over the page, such as an open picker. Going back takes the topmost away and not the page. */
import { onUnmounted, watch, type Ref } from 'vue'

const layers: (() => void)[] = []

/** `close` is called when the user goes back. The returned function says that the layer has gone. */
export function layOver(close: () => void) {
  let before = document.activeElement
  layers.push(close)
  return () => {
    const index = layers.indexOf(close)
    if (index >= 0) layers.splice(index, 1)
    // Whoever uses keys or a screen reader goes on where they were. An input would raise the phone's keyboard.
    if (before instanceof HTMLElement && !before.matches('input, textarea')) {
      before.focus({ preventScroll: true })
    }
    before = null
  }
}

export function closeTopLayer() {
  const close = layers.pop()
  close?.()
  return !!close
}

/** For a component that shows something over the page while `show` is true. */
export function useLayer(show: Ref<boolean>, close: () => void = () => void (show.value = false)) {
  let gone = () => {}
  watch(
    show,
    (on) => {
      gone()
      if (on) gone = layOver(close)
    },
    { immediate: true, flush: 'sync' },
  )
  onUnmounted(() => gone())
}
