/** What is known about a loan customer, and the definitions that the service gives for it. */
import { isMissing } from '@/text/missing'
import { Aapi_s } from '@/service/api'
import { cached } from '@/service/cached'
import { dataOf } from '@/service/succeeded'

export const customerSlugs = [
  'name', 'gender', 'age', 'mobile', 'marriage', 'city', 'education', 'career', 'nature', 'annual_income',
  'social_security', 'accumulation_fund', 'social', 'fund', 'have_policy', 'policy_brand', 'payment_method',
  'payment_price', 'payment_periods',
] as const // prettier-ignore

export type CustomerMap = Record<string, unknown>

export interface CustomerRecord {
  /** As entered: the position of a chosen option, or the typed text. */
  info: CustomerMap
  /** The same as texts to show. */
  infomat: CustomerMap
}

export interface CustomerAttribute {
  slug: string
  title?: string
  /** Option labels; none where the value is typed. */
  attr?: string[] | null
  unit?: string | null
}
export type CustomerAttributes = Record<string, CustomerAttribute>

const blank = (): CustomerMap => Object.fromEntries(customerSlugs.map((slug) => [slug, '']))
export const blankCustomer = (): CustomerRecord => ({ info: blank(), infomat: blank() })

export const loadCustomerAttributes = cached(async (): Promise<CustomerAttributes> => {
  const attributes = dataOf(await Aapi_s.get_attr({ cate_slug: ['customer'] }))
  return Object.fromEntries((attributes ?? []).map((attribute) => [attribute.slug, attribute]))
})

/** A choice counts from the second option on: the first ones say "none". */
export const isBeyondFirst = (position: unknown) => !isMissing(position) && Number(position) !== 0

/** The texts to show for what was entered, for the given slugs. Regions bring their own. */
export function toInfomat(
  { info, infomat }: CustomerRecord,
  attributes: CustomerAttributes,
  slugs: readonly string[],
): CustomerMap {
  const textOf = (slug: string) => {
    const { attr, unit } = attributes[slug] ?? {}
    const entered = info[slug] ?? ''
    const text = attr?.length ? (entered === '' ? '' : (attr[Number(entered)] ?? '')) : String(entered)
    return text && text + (unit ?? '')
  }
  const texts = slugs.filter((slug) => !Array.isArray(infomat[slug])).map((slug) => [slug, textOf(slug)])
  return { ...infomat, ...Object.fromEntries(texts) }
}
