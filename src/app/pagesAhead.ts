import { platform } from '@/platform/device'
import { whenIdle } from '@/platform/whenIdle'
import { storage } from '@/platform/storage'
import { listen } from '@/shell/events'
import { routes, type PageRoute } from '@/shell/routes'

let isLoading = false

/** One file after another, so that the user's own taps never wait for more than one. */
async function loadPages() {
  if (isLoading || !storage.token_s) return
  isLoading = true
  try {
    for (const { page } of Object.values<PageRoute>(routes)) {
      await new Promise<void>((resume) => whenIdle(resume))
      await page()
    }
  } catch {
    // Without a network the pages load when they are opened, as ever.
    isLoading = false
  }
}

/**
 * Whoever works here opens many pages in a day: their files come while the phone has nothing else to do. Packages
 * have them on the phone, visitors need few of them, and some users pay for every byte. While the app is being
 * worked on, each page is a hundred files.
 */
export function loadPagesAhead() {
  const { connection } = navigator as { connection?: { saveData?: boolean } }
  if (import.meta.env.DEV || platform !== 'web' || connection?.saveData) return
  listen('session_opened', () => void loadPages())
  void loadPages()
}
