/*
 * Turns a listing as the service replies with it into the record that pages read. toHouse copies
 * the reply, sends attr and ec through attributesOf and the broker through knownBroker, so that
 * null and an empty record both end up as undefined.
 */
import type { VideoRecord } from '@/platform/records'
import { attributesOf } from '@/ui/listing/publicListing'

/** Whom to ask about a house. */
export interface HouseBroker {
  id: number | string
  name?: string
  head_portrait?: string
  mobile?: string
  promo_code?: string
}

interface HouseFacts {
  amount?: string | number
  struct?: string
  square?: string | number
  tag?: string[]
  toward?: string
  lift?: string
  floor?: { first?: string; second?: string }
  type?: string
  fix?: string
  year?: string | number
  rent_type?: { name?: string }
  using?: string
}

/** Ownership and supply, which the listing's trade chooses from. */
type HouseDetails = Partial<
  Record<'pd' | 'ecp' | 'sit' | 'school' | 'h_level' | 'elec' | 'w_sup' | 'hpac', string>
>

export interface HouseRecord {
  id: number | string
  hourse_no: string
  title: string
  imgs?: { url: string }[] | null
  price?: number | string
  zonule: string
  area_name: string
  address: string
  lat: number | string
  lng: number | string
  light_remark?: string
  mean_remark?: string
  videos?: VideoRecord[] | null
  is_publish: number
  status_text?: string
  attr: HouseFacts
  ec: HouseDetails
  /** Undefined when nobody looks after it. */
  broker?: HouseBroker
}

type Attributes = Parameters<typeof attributesOf>[0]
export type HouseReply = Omit<HouseRecord, 'attr' | 'ec'> & { attr: Attributes; ec: Attributes }

/** A broker that is none comes as an empty record. */
export const knownBroker = (broker?: Partial<HouseBroker> | null) =>
  broker && Object.keys(broker).length ? (broker as HouseBroker) : undefined

/**
 * The spread has to come first: the converted fields then replace the raw ones, while behind them
 * it would put the raw ones back. The casts check nothing at run time, so a fact under another
 * name reads as undefined without an error.
 */
export const toHouse = (reply: HouseReply): HouseRecord => ({
  ...reply,
  attr: attributesOf(reply.attr) as HouseFacts,
  ec: attributesOf(reply.ec) as HouseDetails,
  broker: knownBroker(reply.broker),
})
