import { storage } from '@/platform/storage'
import { settings } from '@/app/settings'
import { ownCard } from '@/session/brokerCard'
import { launchPath, shareByWeChat } from '@/session/shareCards'
import { openHostedPage } from '@/session/shareLinks'

export function shareShop() {
  const { account_no, share_title, name } = ownCard.value
  return shareByWeChat(launchPath('-1'), {
    account_no,
    category: '-1',
    title: share_title || `${name}的小店`,
  })
}

/** The web host makes a picture of the card. It needs no session for it. */
export const openCardMaker = () =>
  openHostedPage(
    {
      prefix: 'saas',
      ffp_no: '',
      store_no: '',
      params: { account_no: storage.user_info_s?.account_no, slug: 'APP' },
      path: '/components/generate',
    },
    settings.cardMaker,
  )
