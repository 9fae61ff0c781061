import type { Ref } from 'vue'
import { openOwnShop, type BrokerCard } from '@/session/brokerCard'
import { confirm } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { jeepRouter } from '@/shell/router'

/** Without a shop there is no card to show: it is opened first. */
function activate(then: string) {
  const message = `个人小店将作为您对外展示的名片，在开启后${then}进行资料填充。`
  return confirm({ title: '您正在启用个人小店', message, attempt: openOwnShop })
}

/** What a sharer can do about the card that goes with an article. */
export function useCardChanges(
  card: Readonly<Ref<BrokerCard | undefined>>,
  cardShown: Ref<boolean>,
  save: () => Promise<unknown>,
) {
  return {
    toggleCard: oneAtATime(async () => {
      if (!cardShown.value && !card.value?.is_shop_active && !(await activate('需要'))) return
      cardShown.value = !cardShown.value
      await save()
    }),
    editCard: oneAtATime(async () => {
      if (card.value?.is_shop_active || (await activate('将')))
        await jeepRouter.navigateTo('/cornerShop/marketing/editbusinesscard')
    }),
  }
}
