import { ref } from 'vue'

const DOUBLE_TAP = 300

/**
 * Taps come in pairs. When something new comes up, the second one would hit whatever now lies under the
 * finger, so for the length of a double tap a pane of glass lies over everything.
 */
export const tapsGuarded = ref(false)
let timer: ReturnType<typeof setTimeout>

export function guardTaps() {
  tapsGuarded.value = true
  clearTimeout(timer)
  timer = setTimeout(() => (tapsGuarded.value = false), DOUBLE_TAP)
}
