/*
 * Pages through the public listings of a homepage, narrowed to one broker's or open to the whole
 * area. A choice goes through show, which notes it in shown for the page and, when the trade can
 * be listed, copies it to the list's filters, from which each request is built.
 */
import { reactive, readonly } from 'vue'
import { publicHouses } from '@/service/api'
import { usePagedList } from '@/ui/list/usePagedList'
import { toListing, type PublicListing } from '@/ui/listing/publicListing'

export type HomeTrade = 'second' | 'new' | 'rent'

export const homeTrades = {
  second: { text: '二手房', module: 'module_second_hourse', page: '/PageA/duties/details', unit: '万' },
  new: { text: '新房', module: 'module_new_hourse' },
  rent: { text: '租房', module: 'module_rent_hourse', page: '/rentRoom/details', unit: '元/月' },
} as const satisfies Record<HomeTrade, object>

/** The listings on a broker's homepage: the broker's own or everybody's in the city, of one trade at a time. */
export function useHomeListings(broker: string, area_name: string) {
  const list = usePagedList(
    ({ page, own, trade }) =>
      publicHouses[trade].online({
        ...(own && { first_admin_id: broker, is_publish: 1 }),
        area_name,
        page,
      }),
    {
      filters: { own: true, trade: 'second' as 'second' | 'rent' },
      toItem: toListing,
      keyOf: ({ id }: PublicListing) => id,
    },
  )
  // Kept apart from the filters, whose trade can't be 'new'. After a switch from 'rent' to 'new'
  // this says 'new' while the filters still say 'rent'.
  const shown = reactive({ own: true, trade: 'second' as HomeTrade })

  async function show(own: boolean, trade: HomeTrade) {
    Object.assign(shown, { own, trade })
    // Stands before the return, so that choosing 'new' clears the list too.
    list.clear()
    // Projects aren't listed here.
    if (trade === 'new') return
    Object.assign(list.filters, { own, trade })
    await list.reload()
  }
  /** The same rows as they are now. */
  const refresh = async () => {
    if (shown.trade !== 'new') await list.refresh()
  }
  return { area_name, list, shown: readonly(shown), show, refresh, next: () => list.next() }
}
export type HomeListings = ReturnType<typeof useHomeListings>
