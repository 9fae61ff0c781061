import type { MoneyUnit } from '@/text/numbers'

/** What a sale and a letting call by different names or count in different units. */
export interface ListingTerms {
  unit: MoneyUnit
  /** What the owner asks for. */
  asking: string
  /** The price of a square metre says something, too. */
  hasUnitPrice: boolean
}

export const saleTerms: ListingTerms = { unit: '万', asking: '期望售价', hasUnitPrice: true }
export const rentTerms: ListingTerms = { unit: '元/月', asking: '期望租金', hasUnitPrice: false }
