/** One attribute of a house as the app sends and lists it. */
export interface Attribute {
  slug: string
  value?: unknown
}

/** What the listing editor sends, kept as it came. */
export interface ListingBody {
  title: string
  channel_style: number | string
  area_name: string
  area_code: string[]
  zonule: string
  address: string
  lng: number | string
  lat: number | string
  img: string
  imgs: { type: number; url: string }[]
  attr: Attribute[]
  follow: Attribute[]
  ec: Attribute[]
  name: string
  mobile: string
  idcard: string
  remark: string
  is_light: 0 | 1
  light_remark: string
  is_mean: 0 | 1
  mean_remark: string
  is_broker_help: 0 | 1
  cbd_code: string[]
}

/** Whose work a record is. Accounts are told by their number; '' is nobody. */
export interface Held {
  id: number
  create_time: string
  ffp_no: string
  store_no: string
  holder: string
  /** Who gave it to the holder. */
  assigner: string
  /** When it came to the holder, unless it was made by them. */
  taken_time?: string
  /** A lead waits to be claimed: by the brokers of the area, or by those of the store it was given to. */
  lead?: 'area' | 'store'
}

export interface Listing extends Held, ListingBody {
  hourse_no: string
  channel: number
  creator: string
  status: number
  is_publish: 0 | 1
  /** Taken off sale: it waits in the bin, too, until it is on sale again. */
  withdrawn: boolean
}

/** Somebody asks for a house to be found, or for one to be shown. */
export interface HouseRequest extends Held {
  no: string
  name: string
  mobile: string
  channel: number
  channel_style: number
  area_name: string
  area_code: string[]
  budget: string[]
  struct: string[]
  /** The listing or project to be shown, and the day. */
  hourse_no: string
  see_cycle_date: string
  status: number
  remark: string
  /** Number of the customer that it was turned into. */
  custom_no: string
}

export interface Customer extends Held {
  custom_no: string
  name: string
  mobile: string
  channel: number
  channel_style: number
  area_name: string
  area_code: string[]
  status: number
  remark: string
  hourse_no: string
  /** 0 entered by hand, 1 turned from a request to find a house, 2 from one to see a house. */
  type: 0 | 1 | 2
  attr: Record<string, unknown>
  deleted: boolean
}

export interface FollowUp {
  id: number
  /** Number of the customer or request that it belongs to. */
  custom_no: string
  biz_type: string
  level: string
  style: string
  status: string
  remark: string
  next_date: string
  imgs: string[]
  create_time: string
  writer: string
}

/** A new-home project, which customers ask to be shown. */
export interface Project {
  id: number
  hourse_new_no: string
  /** The broker who shows it; '' is nobody. */
  holder: string
  build_name: string
  img: string
  area_name: string
  area_code: string[]
  lng: number
  lat: number
  show_attr: {
    new_build_type: string
    new_build_square: string
    new_build_status: string
    new_amount: number
    new_price: number
  }
  tag: string[]
  address: string
  developer: string
  open_time: string
  /** Of the permission to sell before it is built. */
  cert_date: string
}
