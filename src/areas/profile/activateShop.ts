import { openOwnShop } from '@/session/brokerCard'
import { confirm } from '@/shell/dialogs'
import { jeepRouter } from '@/shell/router'

/** Offers to open the user's micro-shop. The question stays until the service has done so. */
export async function activateShop() {
  const active = await confirm({
    title: '您启用个人小店',
    message: '个人小店将作为您对外展示的名片，在开启后需要进行资料填充。',
    cancelText: '再想想',
    confirmText: '启用',
    attempt: openOwnShop,
  })
  if (active) await jeepRouter.navigateTo('/cornerShop/my/shopsetup')
}
