import type { Methods } from '../row'

/** Loan products and the applications made for them. */
export const financeMethods = {
  get_index: ['get', '/finance/api/get_index', 'query'],
  get_products: ['get', '/finance/api/get_products', 'query'],
  get_product: ['get', '/finance/api/get_product', 'query'],
  submit_work: ['post', '/finance/api/submit_work', 'body'],
  my_work: ['get', '/finance/api/my_work', 'query'],
  my_work_data: ['get', '/finance/api/my_work_data', 'query'],
  get_agreement: ['get', '/finance/api/{id}/get_agreement', 'id'],
} as const satisfies Methods

/** The site record, asked for on behalf of push messages. */
export const pushMethods = {
  doRequest: ['post', '/finance/api/subinfo', 'body'],
} as const satisfies Methods
