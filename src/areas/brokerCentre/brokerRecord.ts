/** What everybody may know of a broker. */
export interface Broker {
  id: number | string
  name: string
  head_portrait: string
  mobile: string
  tag?: string[] | null
  area_name?: string
}

/** The broker of a homepage. */
export interface HomeBroker extends Broker {
  account_no: string
  promo_code: string
  weixin_no?: string
  service_remark?: string
}
