import { recordIn } from '@/text/json'
import { isMissing } from '@/text/missing'

/** A valuation that the service has made. */
export interface ValuationReply {
  id: number | string
  name: string
  room_num: number
  hall_num: number
  rest_room_num: number
  area: number | string
  orientation: string
  /** A record as JSON text. */
  result_json: string
  /** In seconds. */
  create_time: number
}

interface Result {
  price?: number | string
  result?: { title: string; desc: string }[]
}

export function toValuation(reply: unknown) {
  const { result_json, room_num, hall_num, rest_room_num, ...valuation } = reply as ValuationReply
  const { price, result } = recordIn(result_json) as Result
  return {
    ...valuation,
    layout: `${room_num}室${hall_num}厅${rest_room_num}卫`,
    /** In units of 10,000 yuan; undefined when the result can't be read. */
    price: isMissing(price) ? undefined : Number(price).toFixed(2),
    analysis: result ?? [],
  }
}
