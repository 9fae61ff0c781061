import { Share } from '@capacitor/share'
import { confirm, toast } from '@/shell/dialogs'
import { copy } from './clipboard'
import { openOtherApp } from './otherApps'

interface Shared {
  title: string
  text?: string
  url: string
}

/** Opens the system's share sheet. Where there is none, the link is shown to be copied. */
export async function share({ title, text, url }: Shared) {
  if ((await Share.canShare()).value) {
    // Closing the sheet without a choice is no failure.
    await Share.share({ title, text, url }).catch(() => {})
  } else if (await confirm({ title, message: url, confirmText: '复制链接' })) {
    await copy(url)
    toast('复制成功')
  }
}

/** Hands over to WeChat. Whether it is installed shows only by the app's leaving the screen. */
export async function launchMiniProgram({ id, path }: { id: string; path: string }): Promise<boolean> {
  const [page = '', query = ''] = path.split('?')
  const address = `weixin://dl/business/?${new URLSearchParams({ appid: id, path: page, query })}`
  const left = new Promise<boolean>((resolve) => {
    const hidden = () => resolve(true)
    document.addEventListener('visibilitychange', hidden, { once: true })
    setTimeout(() => {
      document.removeEventListener('visibilitychange', hidden)
      resolve(document.visibilityState === 'hidden')
    }, 2000)
  })
  openOtherApp(address)
  return left
}
