/**
 * Runs from a small file that arrives before all others. Whoever opens a broker's link on a slow network waits for
 * the listing and its picture: both are on their way while the app still loads, and the page takes them over.
 */
import type { HouseReply } from '@/areas/publicListings/houseRecord'
import { deviceInfo, platform } from '@/platform/device'
import { storage } from '@/platform/storage'
import { hourse_Arequest as client } from '@/service/clients'
import { currentIdentity, isSignedIn } from '@/service/headers'
import { fillIn } from '@/service/path'
import type { Envelope } from '@/service/request'
import { send } from '@/service/send'
import { publicTradeMethods, tradeBases } from '@/service/tables/houseTrades'
import { capturePromotion } from '@/session/promotion'
import type { Route } from '@/shell/routes'
import { queryOf } from '@/text/query'

const listings: Partial<Record<string, string>> = {
  '/PageA/duties/details': tradeBases.second,
  '/rentRoom/details': tradeBases.rent,
} satisfies Partial<Record<Route, string>>

async function askForListing(base: string) {
  const [operation, template] = publicTradeMethods.Houseinfoshow
  const path = fillIn(base + template, queryOf(location.search))
  if (!path) return
  // What the headers read, as at every start.
  Object.assign(storage, deviceInfo())
  capturePromotion()
  // A session that has run out is ended before the page asks.
  const who = { ...currentIdentity(client.token), token: '' }
  const reply = await send(client.operations[operation]!, who, path, undefined, { ahead: true })
  const { data } = (await reply.clone().json()) as Envelope<HouseReply | null>
  const picture = data?.imgs?.[0]?.url
  if (picture) new Image().src = picture
}

const base = listings[location.pathname]
// Packages have the app on the phone. Of a failure the page will tell.
if (platform === 'web' && base && !isSignedIn()) askForListing(base).catch(() => {})
