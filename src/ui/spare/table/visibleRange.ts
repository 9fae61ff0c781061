import { useEventListener } from '@vueuse/core'
import { computed, nextTick, onActivated, onMounted, ref, watch, type Ref } from 'vue'

const SPARE = 12

/**
 * Which rows of a long list to draw: those in sight and some around them. Works in whatever scrolls, the
 * list's own box or the page. All rows must have the same height.
 */
export function useVisibleRange(body: Ref<HTMLElement | null>, count: () => number, rowHeight: () => number) {
  const first = ref(0)
  const last = ref(40)

  function update() {
    if (!body.value) return
    const { top } = body.value.getBoundingClientRect()
    // Steps of several rows, so that not every pixel scrolled draws the list anew.
    const above = Math.floor(-top / rowHeight() / SPARE) * SPARE
    first.value = Math.max(0, above - SPARE)
    last.value = above + Math.ceil(innerHeight / rowHeight()) + 2 * SPARE
  }

  useEventListener(window, 'scroll', update, { capture: true, passive: true })
  useEventListener(window, 'resize', update)
  onMounted(update)
  onActivated(update)
  watch([count, rowHeight], () => nextTick(update))

  return computed(() => {
    const end = Math.min(last.value, count())
    const start = Math.min(first.value, end)
    return { start, end, above: start * rowHeight(), below: (count() - end) * rowHeight() }
  })
}
