import { nextTick, watch } from 'vue'
import { toast } from '@/shell/dialogs'
import type { ListingForm } from './listingForm'

export interface Limit {
  key: 'lower_amount' | 'point0' | 'point1' | 'regular0' | 'regular1'
  /** The most that the field may hold, as it then stands there. */
  most: (form: ListingForm) => string
  text: string
}

/** The whole yuan of a price, which may have decimals of its unit: 50.16万 are 501600. */
export const wholeYuan = (amount: string, yuan: number) =>
  String(Math.trunc(Number((Number(amount) * yuan).toPrecision(15))))

/** What is typed beyond its limit is told and becomes the limit. Only the typing counts, not a limit that moves. */
export function useLimits(form: () => ListingForm | undefined, limits: Limit[]) {
  for (const { key, most, text } of limits) {
    watch(
      () => form()?.[key],
      async (typed, before) => {
        const values = form()
        if (!values || before === undefined) return
        const limit = most(values)
        if (!(Number(typed) > Number(limit))) return
        toast(text)
        await nextTick()
        values[key] = limit
      },
    )
  }
}
