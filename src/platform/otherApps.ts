let handedOverAt = -Infinity

/** Hands an address to another app, such as the dialler or a messenger. The page stays. */
export function openOtherApp(address: string) {
  handedOverAt = performance.now()
  location.href = address
}

/** The browser asks before the app is left; not before a call, though it announces one in the same way. */
export function askBeforeLeaving(isNeeded: () => boolean) {
  const noteCall = ({ target }: Event) => {
    if ((target as Element).closest('a[href^="tel:"]')) handedOverAt = performance.now()
  }
  addEventListener('click', noteCall, true)
  addEventListener('beforeunload', (event) => {
    if (performance.now() - handedOverAt > 1000 && isNeeded()) event.preventDefault()
  })
}
