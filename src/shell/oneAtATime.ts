/**
 * The same work, except that a call while an earlier one is still under way does nothing: taps come in pairs. Buttons
 * that show it, and that nobody may walk away from, have `useAttempt`.
 */
export function oneAtATime<Args extends unknown[], T>(work: (...args: Args) => Promise<T>) {
  let running = false
  return async (...args: Args): Promise<T | undefined> => {
    if (running) return undefined
    running = true
    try {
      return await work(...args)
    } finally {
      running = false
    }
  }
}
