/** One product in full, as its own page shows it. */
import type { FormField } from '@/ui/form/fields'
import type { ProductItem } from '@/ui/product/products'

export interface Agreement {
  name?: string
  url?: string
}

export interface Product extends ProductItem {
  more_details?: { title: string; detail: string }[] | null
  /** What an applicant fills in. */
  formdata?: FormField[] | null
  agreements_data?: Agreement[] | null
  /** What follows an application: 1 a page of the lender's, 2 a code that the product manager sends. */
  jump_mode?: number | string
  jump_target?: string
}

/**
 * The first size in a text is written for a screen 750 wide, whatever the screen is. Ours grows no wider than
 * 480 px.
 */
export const fitted = (html: string) =>
  html.replace(/([\d.]+)px/, (_, size: string) => {
    const share = Number(size) / 750
    return `min(${+(share * 100).toFixed(3)}vw, ${+(share * 480).toFixed(1)}px)`
  })
