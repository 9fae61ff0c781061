/** Shops, articles and videos on their way to a customer: by WeChat's mini program, or as a link. */
import { settings } from '@/app/settings'
import { platform } from '@/platform/device'
import { launchMiniProgram, share } from '@/platform/share'
import { toast } from '@/shell/dialogs'
import { getlogininfo } from './loginInfo'

/** Shop, article, video. */
type SharedKind = '-1' | '0' | '2'

/** What leads whoever opens a share card to what was shared. */
interface CardQuery {
  account_no: string
  category: SharedKind
  /** The number of the share; a shop has none. */
  source_no?: string
}

interface ShareCard extends CardQuery {
  title: string
}

/** The card's address in the web build. It never carries the sharer's session. */
const cardAddress = ({ account_no, category, source_no }: CardQuery) =>
  `${settings.webBase}/pages/index/index?${new URLSearchParams({
    account_no,
    type: 'share',
    category,
    ...(source_no && { source_no }),
  })}`

/**
 * The address under which the mini program opens as the current user, who sends the card from there. `shared` says
 * what it opens with.
 */
export function launchPath(category: SharedKind, shared: Record<string, string> = {}) {
  const { login_info_s, role, info } = getlogininfo()
  const { token = '', no = '', ffp_no = '' } = login_info_s ?? {}
  const query = {
    token,
    prefix: role,
    store_no: no,
    ffp_no,
    account_no: info.account_no ?? '',
    category,
    ...shared,
    type: category === '-1' ? 'share' : 'only_share',
  }
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${value}`)
  return `pages/index/index?${pairs.join('&')}`
}

/** Lets the user share by WeChat. A browser that knows no mini program hands out the card's link. */
export async function shareByWeChat(path: string, { title, ...card }: ShareCard) {
  const { production, other } = settings.miniPrograms
  const id = settings.serviceType === 1 ? production : other
  if (platform === 'web' && !id) return share({ title, url: cardAddress(card) })
  if (!(await launchMiniProgram({ id, path }))) toast('请安装微信')
}
