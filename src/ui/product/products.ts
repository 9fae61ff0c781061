/** Loan products as the catalogue, the home and the match results list them. */
import { storage } from '@/platform/storage'
import { jeepRouter } from '@/shell/router'

export interface ProductItem {
  product_no: string
  name: string
  /** The product's own sign, its lender's, and a wide picture that shows it off. */
  icon?: string
  bank_logo?: string
  hotpic?: string
  category_name?: string
  labels?: string[] | null
  /** What it offers, the most important first. */
  introduction?: { name: string; value: string }[] | null
}

export interface ProductCategory {
  category_no: string
  name: string
  icon: string
}

/** Whose products the catalogue is asked for. */
export function tenantQuery() {
  const { login_prefix: prefix, ffp_no } = storage.login_info_s ?? {}
  return { slug: 'local', prefix, store_no: storage.user_info_s?.store_no, ffp_no }
}

export const openProduct = ({ product_no }: Pick<ProductItem, 'product_no'>) =>
  jeepRouter.navigateTo('/subpkgs/product/details', { product_no })
