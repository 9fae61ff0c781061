import type { Aapi, Aapi_s } from '@/service/api'
import { dataOf } from '@/service/succeeded'
import { isLogins } from '@/session/loginInfo'
import { useFirstLoad } from '@/shell/firstLoad'
import { usePage } from '@/shell/page'

/** The finished match that the page was opened for, and the products found by it. `frame` is for PageFrame. */
export function useMatchResult(api: typeof Aapi | typeof Aapi_s) {
  const page = usePage<{ id: string }>()
  // Parameters that were once parked for the page are another match's.
  const id = page.query.id ?? page.params.id

  const { value, frame, load } = useFirstLoad(async () => {
    const [reply, products] = await Promise.all([
      api.industry_tax_info(id!, {}),
      api.product_tax_match(id!, {}),
    ])
    const detail = dataOf(reply)
    return { detail, info: detail.match_info ?? {}, products: dataOf(products, []) }
  })
  if (!id) void page.done()
  else if (isLogins()) void load()
  page.onReturn(() => isLogins())
  return { id, result: value, frame }
}
