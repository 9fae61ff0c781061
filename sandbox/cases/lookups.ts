/*
 * Supplies the choices for the case pages: products, handling roles, residents, asset kinds and
 * colleagues. Each route settles the caller's role before it answers, and none changes any data,
 * the two POST routes included. Products depend on what is offered to the account, and colleagues
 * on `staffFor`, which is exported so that other modules can apply the same rule.
 */
import { Hono } from 'hono'
import { caller, inScope, maySee, officeRoles } from '../access.ts'
import type { Account, Role } from '../records.ts'
import { ok } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { isOffered, productCategories, products } from '../seed/products.ts'
import { assetKinds, bankOf, handlingRoles, residents } from './templates.ts'

/** What the pickers of the case pages choose from. */
export const lookups = new Hono()

/**
 * A category without any offered product stays in the tree with empty `children`.
 */
const productTree = (account: Account) =>
  productCategories.map(({ name, category_no }) => ({
    label: name,
    value: category_no,
    children: products
      .filter((product) => product.category_no === category_no && isOffered(product, account))
      .map((product) => ({ label: product.name, value: product.product_no, bank: bankOf(product) })),
  }))

// The same tree as the next route, but wrapped once more in `data`.
lookups.get('/finance/api/product_tree', (c) => ok({ data: productTree(caller(c, ...officeRoles)) }))
lookups.get('/finance/api/local_product_tree', (c) => ok(productTree(caller(c, ...officeRoles))))
lookups.get('/finance/api/local_product', (c) => {
  const account = caller(c, ...officeRoles)
  return ok(products.filter((product) => isOffered(product, account)))
})

// The comma runs `caller` just for its check; a refusal ends the request before the roles are
// sent.
lookups.get('/finance/api/local_role', (c) => (caller(c, ...officeRoles), ok(handlingRoles)))
lookups.get('/finance/api/local_resident', (c) => (caller(c, ...officeRoles), ok(residents)))
lookups.get('/finance/api/qual/all', (c) => {
  caller(c, ...officeRoles)
  return ok(assetKinds.map(({ id, name, type }) => ({ id, name, type })))
})

/** Colleagues who may handle cases: those of the caller's own house, whatever else the caller sees. */
export const staffFor = (account: Account, roles: readonly Role[] = officeRoles) =>
  accounts.filter(
    (other) =>
      roles.includes(other.login_prefix) &&
      !other.is_disabled &&
      other.button !== null &&
      maySee(other, 'finance_work') &&
      inScope({ ...account, data_scope: account.data_scope === 3 ? 2 : account.data_scope }, other),
  )

/**
 * Picks four fields, so nothing else of an account reaches the answer.
 */
const staffRecord = ({ id, account_no, name, mobile }: Account) => ({ id, account_no, name, mobile })

// `staffFor` treats data scope 3 as 2, so an account that sees only its own cases can still pick
// colleagues.
lookups.post('/account/api/broker', (c) =>
  ok(staffFor(caller(c, ...officeRoles), ['broker', 'store']).map(staffRecord)),
)
lookups.post('/account/api/admin', (c) =>
  ok(staffFor(caller(c, 'roc', 'saas'), ['store', 'roc', 'saas']).map(staffRecord)),
)
