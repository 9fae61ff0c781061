import { onScopeDispose, ref } from 'vue'

/** Less than any soft keyboard, more than a browser's own bars that come and go. */
const leastKeyboard = 150

/** Whether the soft keyboard is up: something is being typed in, and the visible part has shrunk for it. */
export function useKeyboard() {
  const open = ref(false)
  const view = window.visualViewport
  if (!view) return open
  let full = { width: view.width, height: view.height }

  function measure() {
    const { width, height } = view!
    // Another width is another way of holding the phone.
    if (width !== full.width || height > full.height) full = { width, height }
    const typing = document.activeElement?.matches('input, textarea') ?? false
    open.value = typing && full.height - height > leastKeyboard
  }
  view.addEventListener('resize', measure)
  onScopeDispose(() => view.removeEventListener('resize', measure))
  return open
}

/**
 * How much of the page's lower end lies under the soft keyboard. Most phones shrink the page instead, and then
 * it is nothing.
 */
export function useCoveredHeight() {
  const covered = ref(0)
  const view = window.visualViewport
  if (!view) return covered

  function measure() {
    const hidden = window.innerHeight - view!.height - view!.offsetTop
    covered.value = view!.scale === 1 && hidden > leastKeyboard ? hidden : 0
  }
  for (const change of ['resize', 'scroll']) {
    view.addEventListener(change, measure)
    onScopeDispose(() => view.removeEventListener(change, measure))
  }
  return covered
}
