const holdMs = 500
const slack = 10

/** Listeners for something that is held with a finger, or asked about with the mouse's other button. */
export function useLongPress(held: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let done = false
  const stop = () => clearTimeout(timer)
  return {
    pointerdown({ clientX: x, clientY: y }: PointerEvent) {
      stop()
      start = { x, y }
      done = false
      timer = setTimeout(() => {
        done = true
        held()
      }, holdMs)
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - start.x, clientY - start.y) > slack) stop()
    },
    pointerup: stop,
    pointercancel: stop,
    contextmenu(event: Event) {
      event.preventDefault()
      stop()
      if (!done) held()
      done = true
    },
    /** The click that ends the press isn't meant. */
    clickCapture(event: Event) {
      if (done) event.stopPropagation()
      done = false
    },
  }
}
