/*
 * Shares the broker's own shop by WeChat; an empty share_title gives way to a title made from the
 * name.
 */
import { ownCard } from '@/session/brokerCard'
import { launchPath, shareByWeChat } from '@/session/shareCards'

export function shareShop() {
  const { account_no, share_title, name } = ownCard.value
  return shareByWeChat(launchPath('-1'), {
    account_no,
    category: '-1',
    title: share_title || `${name}的小店`,
  })
}
