/** QR codes for posters. Each is made and stored once, and stays in the account's library. */
import { ref } from 'vue'
import { settings } from '@/app/settings'
import type { PosterCode } from '@/platform/records'
import { tenantStorage } from '@/platform/storage'
import { siteRecord } from '@/session/context'
import { qrPicture } from '@/ui/qrPicture'
import { storePicture } from './storePicture'

const most = 50

async function make(name: string, code: string): Promise<PosterCode> {
  const picture = await (await fetch(await qrPicture(code, siteRecord()?.cover))).blob()
  return { name, code, img: await storePicture(picture) }
}

export function useCodes(account_no: string) {
  const own = () => tenantStorage.qrcodes?.[account_no] ?? []
  /** The latest ones. */
  const codes = ref(own())
  const shop = ref(tenantStorage.qrcodes_top?.[account_no]?.home_page)
  /** The shop's, on its way: whoever begins afresh meanwhile waits for the same. */
  let making: Promise<PosterCode> | undefined

  return {
    codes,
    /** Leads to the account's own shop. */
    shop,
    async makeShop() {
      const address = `${settings.financeWebBase}/share?type=home_page&account_no=${account_no}`
      if (!shop.value) {
        making ??= make('小店主页', address).finally(() => (making = undefined))
        shop.value = await making
      }
      const made = { home_page: shop.value }
      tenantStorage.qrcodes_top = { ...tenantStorage.qrcodes_top, [account_no]: made }
    },
    /** The code of a text, which is made if there is none. It stands first from now on. */
    async codeOf(text: string, name: string) {
      const kept = own().slice(0, most - 1)
      const known = kept.find(({ code }) => code === text)
      codes.value = [known ?? (await make(name, text)), ...kept.filter((one) => one !== known)]
      if (!known) tenantStorage.qrcodes = { ...tenantStorage.qrcodes, [account_no]: codes.value }
      return codes.value[0]!
    },
  }
}
