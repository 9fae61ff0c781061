import type { Ref } from 'vue'
import { openOwnShop, type BrokerCard } from '@/session/brokerCard'
import { confirm } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { jeepRouter } from '@/shell/router'

/** What a sharer can do about the card that goes with an article. */
export function useCardChanges(
  card: Readonly<Ref<BrokerCard | undefined>>,
  cardShown: Ref<boolean>,
  save: () => Promise<unknown>,
) {
  async function show(on: boolean) {
    cardShown.value = on
    await save()
  }
  /** Without a shop there is no card to show: it is opened first, and the card goes with the article. */
  async function activate(then: string) {
    const message = `个人小店将作为您对外展示的名片，在开启后${then}进行资料填充。`
    if (!(await confirm({ title: '您正在启用个人小店', message, attempt: openOwnShop }))) return false
    await show(true)
    return true
  }

  return {
    toggleCard: oneAtATime(async () => {
      if (cardShown.value || card.value?.is_shop_active) await show(!cardShown.value)
      else await activate('需要')
    }),
    editCard: oneAtATime(async () => {
      if (card.value?.is_shop_active || (await activate('将')))
        await jeepRouter.navigateTo('/cornerShop/marketing/editbusinesscard')
    }),
  }
}
