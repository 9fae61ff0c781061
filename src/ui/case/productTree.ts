/** The products by category, as the two-column pickers show them. */
import { Aapi_s } from '@/service/api'
import { cached } from '@/service/cached'
import { dataOf } from '@/service/succeeded'

export interface ProductNode {
  label: string
  value: string | number
  bank?: string
}
export interface CategoryNode {
  label: string
  value: string | number
  children?: ProductNode[]
}

export interface ProductChoice {
  category_no: string | number
  product_no: string | number
  name: string
  bank: string
}

const all = { label: '全部', value: -1 }

/** Puts the entry "全部" in front, which stands for no particular product. */
export const withAll = (tree: CategoryNode[]): CategoryNode[] =>
  tree.length ? [{ ...all, children: [all] }, ...tree] : []

export const isAll = (product_no: unknown) => Number(product_no) === all.value

/**
 * A product may stand in several categories: the one that is told comes first. Numbers may come as text in one
 * reply and as numbers in another.
 */
export function findProduct(
  tree: CategoryNode[],
  product_no: unknown,
  category_no?: unknown,
): ProductChoice | undefined {
  if (product_no === '' || product_no === undefined) return undefined
  const told = tree.filter(({ value }) => String(value) === String(category_no))
  for (const category of [...told, ...tree]) {
    const product = category.children?.find(({ value }) => String(value) === String(product_no))
    if (!product) continue
    return {
      category_no: category.value,
      product_no: product.value,
      name: product.label,
      bank: product.bank ?? '',
    }
  }
  return undefined
}

/** The products that a broker may choose. */
export const loadProductTree = cached(async () => dataOf(await Aapi_s.product_tree(), null)?.data ?? [])

/** Those that the tenant has in its own catalogue. */
export const loadTenantProducts = async () => dataOf(await Aapi_s.local_product_tree(), [])
