/*
 * Filters the product list down to the loans whose category condition the person's answers meet.
 */
import type { Product } from '../records.ts'
import type { Fields } from '../reply.ts'
import { categoryNameOf, products } from '../seed/products.ts'

/**
 * Answers may be numbers or text: '0', '', undefined and text that is no number count as no.
 */
const holds = (value: unknown) => !!Number(value)

/** Who may ask for a loan of the category, by the answers' positions. */
const conditions: Record<string, (info: Fields) => boolean> = {
  房屋按揭: () => true,
  家装分期: ({ house }) => holds(house),
  房屋抵押: ({ house }) => holds(house),
  车辆贷款: ({ car }) => holds(car),
  公积金贷: ({ fund }) => holds(fund),
  工薪贷款: ({ social }) => holds(social),
  经营贷款: ({ career }) => [1, 2].includes(Number(career || 0)),
  信用贷款: ({ white_account }) => !holds(white_account),
}

/**
 * A category without a condition gives undefined, so its products are left out.
 */
export const personalLoans = (info: Fields): Product[] =>
  products.filter((product) => conditions[categoryNameOf(product)]?.(info))
