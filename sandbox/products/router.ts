/*
 * Answers the catalogue's requests. The lists start from `offeredTo`, which narrows the products
 * to those offered under an `ffp_no`, then apply their own filters and add the category name
 * through `listed`. The two routes that look products up by number skip that narrowing.
 */
import { Hono } from 'hono'
import { caller, forVisitors, visitor } from '../access.ts'
import type { Product } from '../records.ts'
import { fields, isRecord, ok, pageOf, refuse, text, type Fields } from '../reply.ts'
import { categoryNameOf, isOffered, productCategories, productOf, products } from '../seed/products.ts'
import { conditionTree, fits } from './conditions.ts'
import { detailsOf } from './details.ts'

/** The catalogue of loans: lists, one product in full, and the search by what a customer can meet. */
export const catalogue = new Hono()

/**
 * Takes loose fields so that a raw query can be passed in as it is.
 */
const offeredTo = ({ ffp_no }: Fields) =>
  products.filter((product) => isOffered(product, { ffp_no: text(ffp_no) }))
const listed = (product: Product) => ({ ...product, category_name: categoryNameOf(product) })

catalogue.get('/finance/api/get_index_category', forVisitors, () => ok(null, { ext: productCategories }))

catalogue.get('/finance/api/get_index_product', forVisitors, (c) =>
  ok(null, {
    ext: offeredTo(c.req.query())
      .filter((product) => product.is_hot)
      .map(listed),
  }),
)

catalogue.get('/finance/api/product_list', forVisitors, (c) => {
  const query = c.req.query()
  // Only '1' narrows to hot products; '0' has the same effect as leaving `is_hot` out. Without
  // `category_no`, every category passes.
  const found = offeredTo(query).filter(
    (product) =>
      product.name.includes(text(query.name)) &&
      (!query.category_no || product.category_no === query.category_no) &&
      (query.is_hot !== '1' || !!product.is_hot),
  )
  const { rows, meta } = pageOf(found.map(listed), query)
  return ok(null, { ext: { data: rows, total: meta.total, last_page: meta.last_page } })
})

/** Who came by a link may apply for what its sharer offers, so the number alone decides. */
catalogue.get('/finance/api/get_product', (c) => {
  caller(c)
  // `detailsOf` needs a real product, so an unknown number is refused before it is called.
  const product = productOf(text(c.req.query('product_no'))) ?? refuse('4040000', '该产品不存在或已下架')
  return ok({ ...listed(product), ...detailsOf(product) })
})

catalogue.get('/finance/api/get_product_attr', forVisitors, () => ok({ tree: conditionTree }))

catalogue.post('/finance/api/select_product', forVisitors, async (c) => {
  const { attr } = await fields(c)
  // Keys are condition ids and values the answers, such as 101 with '1011'. Anything but an object
  // counts as no answers, and then every offered product is returned.
  const answers = Object.entries(isRecord(attr) ? attr : {})
  // A product has to fit all answers at once. The `ffp_no` comes from the visitor here, not from
  // the query as in the lists above.
  return ok(
    offeredTo({ ffp_no: visitor(c)?.ffp_no })
      .filter((product) => answers.every(([id, value]) => fits(product, id, text(value))))
      .map(listed),
  )
})

/** In the order in which they were picked. */
catalogue.post('/finance/api/select_details', forVisitors, async (c) => {
  const { product_nos } = await fields(c)
  const numbers: unknown[] = Array.isArray(product_nos) ? product_nos : refuse('4220000', '参数有误')
  // Numbers that match no product drop out silently, and one that was sent twice comes back twice.
  return ok(numbers.flatMap((number) => productOf(text(number)) ?? []).map(listed))
})
