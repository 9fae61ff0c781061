import { copy } from '@/platform/clipboard'
import { call } from '@/platform/phone'
import { toast, toastSuccess } from '@/shell/dialogs'

/** How a card can look, in the order of the chooser, and whether it shows the WeChat code. */
export const cardTemplates = [
  { no: 'italic', name: '斜纹', code: false },
  { no: 'square', name: '方正', code: false },
  { no: 'bgTopCircle', name: '上弧', code: true },
  { no: 'bgBottomCircle', name: '下弧', code: true },
  { no: 'bgHead', name: '名头', code: true },
] as const

export function callBroker(mobile: string) {
  if (/^\d+$/.test(mobile)) call(mobile)
  else toast('电话号码不正确', 2000)
}

export async function copyWeChat(weixin_no: string) {
  if (!weixin_no) return
  await copy(weixin_no)
  toastSuccess('复制成功')
}
