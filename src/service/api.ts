/** The API tables by the names that the whole app calls them. */
import {
  Arequest,
  Arequest_broker,
  Arequest_roc,
  Arequest_s,
  Arequest_saas,
  Arequest_store,
  hourse_Arequest,
  hourse_Arequest_s,
} from './clients'
import type { Identity } from './headers'
import { createApi } from './method'
import { backOfficeMethods } from './tables/backOffice'
import { financeMethods, pushMethods } from './tables/finance'
import { houseBackOfficeMethods } from './tables/houseBackOffice'
import { brokerTradeMethods, publicTradeMethods, tradeBases } from './tables/houseTrades'
import { memberMethods } from './tables/member'
import { publicHouseMethods } from './tables/publicHouse'
import { roleMethods } from './tables/role'

/**
 * This and `apisFor` bind `memberMethods` to the same client; the difference is that no identity
 * is passed here, while a sign-in passes its own. A change of client or table has to be made in
 * both places.
 */
export const Aapi = createApi(Arequest, memberMethods)
export const Aapi_s = createApi(Arequest_s, backOfficeMethods)
/**
 * The four role APIs share one method table and differ only in their client, so a method added to
 * `roleMethods` appears on all four at once.
 */
export const Aapi_store = createApi(Arequest_store, roleMethods)
export const Aapi_broker = createApi(Arequest_broker, roleMethods)
export const Aapi_roc = createApi(Arequest_roc, roleMethods)
export const Aapi_saas = createApi(Arequest_saas, roleMethods)
export const hourse_Aapi = createApi(hourse_Arequest, publicHouseMethods)
/**
 * `brokerHouses` goes through this client too, but passes a base for each trade; here none is
 * given.
 */
export const hourse_Aapi_s = createApi(hourse_Arequest_s, houseBackOfficeMethods)

/**
 * Follows the keys of `tradeBases`. Through the `satisfies` below, a trade added there without an
 * entry in `brokerHouses` fails the type check; `publicHouses`, which leaves out `new`, has no
 * such check.
 */
export type TradeName = keyof typeof tradeBases

/** The house back office of one trade: `brokerHouses.rent.sale(body)`. */
export const brokerHouses = {
  second: createApi(hourse_Arequest_s, brokerTradeMethods, {}, tradeBases.second),
  rent: createApi(hourse_Arequest_s, brokerTradeMethods, {}, tradeBases.rent),
  new: createApi(hourse_Arequest_s, brokerTradeMethods, {}, tradeBases.new),
} satisfies Record<TradeName, unknown>

/** Second-hand and rental listings as visitors see them. */
export const publicHouses = {
  second: createApi(hourse_Arequest, publicTradeMethods, {}, tradeBases.second),
  rent: createApi(hourse_Arequest, publicTradeMethods, {}, tradeBases.rent),
}

/**
 * Shares its client with `Aapi` and `pushApi`; only the method table differs.
 */
export const FinanceApi = createApi(Arequest, financeMethods)
export const pushApi = createApi(Arequest, pushMethods)

/** The tables that a sign-in reads, speaking for the account that is signing in. */
export const apisFor = (identity: Identity) => ({
  Aapi: createApi(Arequest, memberMethods, { identity }),
  hourse_Aapi_s: createApi(hourse_Arequest_s, houseBackOfficeMethods, { identity }),
})

export type { Response } from './request'
export { NetworkError, ShownError } from './errors'
