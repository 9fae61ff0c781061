import { copy } from '@/platform/clipboard'
import { toast, toastSuccess } from '@/shell/dialogs'

/** Puts a text into the clipboard, and tells whether it is there. */
export async function copyText(text: string, success = '复制成功') {
  try {
    await copy(text)
    toastSuccess(success)
  } catch {
    toast('复制失败')
  }
}
