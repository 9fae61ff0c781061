/**
 * What lies over a page, such as an open picker or work that is under way. Going back takes the topmost layer
 * away and not the page. Layers of covered pages rest with their pages.
 */
import { until } from '@vueuse/core'
import { computed, nextTick, onUnmounted, shallowReactive, shallowRef, watch, type Ref } from 'vue'
import { guardTaps } from './tapGuard'

interface Layer {
  page: unknown
  /** Called when the user goes back. */
  close(): void
  /** Belongs to the moment and not to the page: goes when any page opens or closes. */
  passing?: boolean
}

/** What a tap on the shade beside a pop-up does, for screen readers: the kit's pop-ups take it as `overlay-props`. */
export const shade: object = { 'aria-label': '关闭' }

const layers = shallowReactive<Layer[]>([])
const front = shallowRef<unknown>()

export const topLayer = computed(() => layers.findLast(({ page }) => page === front.value))

/** The page stack says which page is in front from now on. */
export function setFrontPage(page: unknown) {
  front.value = page
  for (const layer of layers.filter(({ passing }) => passing)) layer.close()
}

function add(layer: Omit<Layer, 'page'>) {
  const own = { ...layer, page: front.value }
  layers.push(own)
  return () => {
    const index = layers.indexOf(own)
    if (index >= 0) layers.splice(index, 1)
  }
}

/** `close` is called when the user goes back. The returned function says that the layer has gone. */
export function openLayer(close: () => void, { passing = false } = {}) {
  let before = document.activeElement
  const remove = add({ close, passing })
  guardTaps()
  return () => {
    remove()
    guardTaps()
    // Whoever uses keys or a screen reader goes on where they were. An input would raise the phone's keyboard.
    const last = before
    before = null
    if (!(last instanceof HTMLElement) || last.matches('input, textarea')) return
    void goOnAt(last)
  }
}

async function goOnAt(element: HTMLElement) {
  // Until then the page is inert.
  await until(isHeld).toBe(false)
  await nextTick()
  element.focus({ preventScroll: true })
}

const stay = () => {}

/** While the work goes on, nobody can go back or close what it was started from: it would still happen. */
export async function hold<T>(work: () => Promise<T>): Promise<T> {
  const release = add({ close: stay })
  try {
    return await work()
  } finally {
    release()
  }
}
export const isHeld = () => topLayer.value?.close === stay

/** Whether a layer has dealt with the user's wish to go back. */
export function closeTopLayer() {
  const layer = topLayer.value
  layer?.close()
  return !!layer
}

/** For a component that shows something over the page while `show` is true. */
export function useLayer(show: Ref<boolean>, close: () => void = () => void (show.value = false)) {
  let gone = () => {}
  watch(
    show,
    (on) => {
      gone()
      gone = on ? openLayer(close) : () => {}
    },
    { immediate: true, flush: 'sync' },
  )
  onUnmounted(() => gone())
}
