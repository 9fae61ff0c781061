import { savePicture } from '@/platform/album'
import { dataAddress } from '@/platform/dataAddress'
import { isHosted, tellHost } from '@/platform/hostApp'
import { toast } from '@/shell/dialogs'

/** Puts a finished poster into the album and tells how it went. For a hosted page the app around it does both. */
export async function savePoster(picture: string | Blob, name: string) {
  try {
    if (isHosted) {
      const blob = typeof picture === 'string' ? await (await fetch(picture)).blob() : picture
      tellHost({ action: 'poster点击回调', imageUrl: await dataAddress(blob) })
      return
    }
    await savePicture(picture, name)
    toast('图片保存成功，请到手机相册查看')
  } catch {
    toast('图片保存出错')
  }
}
