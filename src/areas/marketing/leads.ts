export interface MarketingLead {
  id: number
  name?: string
  mobile?: string
  head_portrait?: string
  is_read: 0 | 1 | boolean
  create_time: string
  /** What was looked at: shared content, or the user's shop. */
  slug: 'share' | 'homepage'
  category?: 0 | 1 | 2
  title?: string
  /** Milliseconds. */
  timeused: number
  /** 0 finance, 1 real estate. */
  type: 0 | 1
  /** 0 has looked, 1 is a customer. */
  watch_type: 0 | 1
  work_no?: string
  work_title?: string
  work_desctitle?: string
}

/** Loans have customers, and go by their number. Whoever looks for a house becomes one with the house work. */
export const canConvert = ({ type, mobile, watch_type }: MarketingLead) =>
  type === 0 && !!mobile && watch_type === 0

const categoryNames = ['文章', '海报', '视频']

export const sourceOf = ({ slug, category, title }: MarketingLead) =>
  slug === 'homepage' ? '浏览主页' : `浏览${categoryNames[category ?? 0]}：${title}`

export const leadOrders = {
  time_desc: '最新',
  time_asc: '最早',
  stay_desc: '停留最长',
  stay_asc: '停留最短',
  read_asc: '未读优先',
  read_desc: '已读优先',
}
