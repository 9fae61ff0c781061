/** The app that shows this page in its web-page host. It does what only it can, such as reaching the album. */

export const isHosted = typeof window !== 'undefined' && window.parent !== window

/** Tells whether there is one. */
export function tellHost(message: { action: string } & Record<string, string>): boolean {
  if (!isHosted) return false
  // The phone app's origin is its own; whoever frames the page is that app or the same build.
  window.parent.postMessage(message, '*')
  return true
}
