import { savePicture } from '@/platform/album'
import { toast } from '@/shell/dialogs'

/** Puts a finished poster into the album and tells how it went. */
export async function savePoster(picture: string | Blob, name: string) {
  try {
    await savePicture(picture, name)
    toast('图片保存成功，请到手机相册查看')
  } catch {
    toast('图片保存出错')
  }
}
