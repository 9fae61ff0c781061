/** The promotion code by which a broker gets the credit for a visit. */
import { storage } from '@/platform/storage'
import { queryOf } from '@/text/query'

/** What a link says ends up in storage keys and in every request's header, which have to stay short. */
export const short = (value: unknown) => String(value ?? '').slice(0, 64)

/** Captures the promotion code that the app was opened with. */
export function isoption(query: { promo?: string }) {
  if (!query.promo || query.promo !== short(query.promo)) return
  storage.therpromo = query.promo
  storage.otherpromo = query.promo
  storage.setTime = Math.floor(Date.now() / 1000) * 1000
}

/** A promotion code lasts while the app stays in front. */
export function forgetPromotion() {
  delete storage.therpromo
  delete storage.otherpromo
}

/** Takes the code out of the address that the app stands at, in place of an earlier one. */
export function capturePromotion() {
  forgetPromotion()
  const query = queryOf(location.href)
  if (query.promo) storage.is_showPromo = true
  isoption(query)
}
