/** What the web pages that the app hosts may ask of it. */
import { savePicture } from '@/platform/album'
import { getlogininfo } from '@/session/loginInfo'
import { launchPath, shareByWeChat } from '@/session/shareCards'
import { toast } from '@/shell/dialogs'
import { jeepRouter } from '@/shell/router'

interface Message {
  action?: string
  query?: string
  imageUrl?: string
}

/** The last share number in an address, as it stands. */
function shareNumber(address = '') {
  const pairs = (address.split('?')[1] ?? '').split('&').map((pair) => pair.split('='))
  return pairs.findLast(([key]) => key === 'source_no')?.[1] ?? ''
}

const actions: { [action in string]?: (message: Message) => Promise<unknown> } = {
  Marlune返回app: () => jeepRouter.goHome(),

  async video点击分享回调({ query }) {
    const share_no = shareNumber(query)
    const account_no = getlogininfo().info.account_no ?? ''
    await shareByWeChat(launchPath('2', { share_no }), {
      account_no,
      category: '2',
      source_no: share_no,
      title: '视频',
    })
  },

  async poster点击回调({ imageUrl = '' }) {
    const address = imageUrl.startsWith('data:') ? imageUrl : `data:image/png;base64,${imageUrl}`
    if (!address.startsWith('data:image/')) return
    await savePicture(address, `${Date.now()}.png`)
    toast('图片保存成功')
  },

  async poster点击回调网络地址({ imageUrl = '' }) {
    if (!/^https?:/.test(imageUrl)) return
    await savePicture(imageUrl, `${Date.now()}.png`)
    toast('保存完成！')
  },
}

/** Acts on the first of the posted messages; the others count for nothing. */
export async function actOnMessages(posted: unknown) {
  const list = (posted as { data?: unknown } | null)?.data ?? posted
  const message = (Array.isArray(list) ? list[0] : list) as Message | undefined
  const action = message?.action ?? ''
  if (Object.hasOwn(actions, action)) await actions[action]!(message!)
}
