/** The phone's own browser, which opens over the app. */
import { Browser } from '@capacitor/browser'

/** Resolves when the user has closed it. */
export async function browse(url: string) {
  let closed = () => {}
  const closing = new Promise<void>((resolve) => (closed = resolve))
  const listener = await Browser.addListener('browserFinished', () => closed())
  try {
    await Browser.open({ url })
    await closing
  } finally {
    await listener.remove()
  }
}
