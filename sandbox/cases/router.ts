import { Hono } from 'hono'
import { actions } from './actions.ts'
import { details } from './details.ts'
import { lists } from './lists.ts'
import { lookups } from './lookups.ts'

/** Loan cases: one store of records, seen from the customer's, the broker's and the office's side. */
export const cases = new Hono()
for (const part of [lists, lookups, details, actions]) cases.route('/', part)
