import { tenantStorage } from '@/platform/storage'
import { alert } from '@/shell/dialogs'
import { usePage } from '@/shell/page'
import { topPage } from '@/shell/openPages'
import { jeepRouter, type Address } from '@/shell/router'
import { sentToAdviser } from './adviser'

/** Customers who come back from an outside page are told what becomes of their data, and find a fresh page. */
export async function useReturnNotice() {
  const page = usePage<{ iscallback: number | string }>()
  if (Number(page.params.iscallback) !== 1) return
  const own = topPage()!
  await alert(sentToAdviser)
  if (topPage() !== own) return
  // Or the notice would come back with the page.
  delete tenantStorage[`path.${page.route}`]
  await jeepRouter.redirectTo(own.url as Address, [])
}
