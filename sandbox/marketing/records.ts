/** 0 finance, 1 real estate. */
export type Side = 0 | 1

/** What an article, a poster or a video says; a share has a copy of its own. */
export interface Content {
  source_no: string
  type: Side
  /** 0 article, 1 poster, 2 video. */
  category: 0 | 1 | 2
  source_type_id: number
  title: string
  /** What the sharer writes above it. */
  desc_title: string
  topic_json: string[]
  cover: string
  /** JSON text: {content} of articles (HTML) and videos (address), the page of posters. */
  content_json: string
  create_time: string
}

/** Ready-made content that brokers share, and how often it was shared, was looked at, and won a customer. */
export interface MarketingSource extends Content {
  share_num: number
  watch_num: number
  get_num: number
}

export interface Share extends Content {
  id: number
  share_no: string
  /** Who shares it. */
  account_no: string
  /** JSON text: whether the card is shown, and the products that go with it. */
  share_info: string
}

/** Somebody looked at what a broker shared, or at the broker's shop. */
export interface Lead {
  id: number
  account_no: string
  type: Side
  /** 0 has looked, 1 has become a customer. */
  watch_type: 0 | 1
  is_read: 0 | 1
  slug: 'share' | 'homepage'
  /** Empty for the shop. */
  share_no: string
  name: string
  mobile: string
  head_portrait: string
  /** Tells the visits of one visitor apart. */
  starttime: number
  /** Milliseconds. */
  timeused: number
  create_time: string
  work_no: string
}
