/** The same work, except that a call while an earlier one is still under way does nothing: taps come in pairs. */
export function oneAtATime<Args extends unknown[]>(work: (...args: Args) => Promise<unknown>) {
  let running = false
  return async (...args: Args) => {
    if (running) return
    running = true
    try {
      await work(...args)
    } finally {
      running = false
    }
  }
}
