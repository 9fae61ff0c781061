/**
 * Taps come in pairs. When something new comes up, the second one would hit whatever now lies under the
 * finger, so for the length of a double tap a pane of glass lies over everything.
 */
const DOUBLE_TAP = 300

const glass = document.createElement('div')
glass.className = 'tap-guard'
let timer: ReturnType<typeof setTimeout>

export function guardTaps() {
  clearTimeout(timer)
  document.body.append(glass)
  timer = setTimeout(() => glass.remove(), DOUBLE_TAP)
}
