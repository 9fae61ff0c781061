import type { Lead, MarketingSource } from '../records'
import { records } from '../store'

const posters = [
  ['安家有方', '首套房按揭，利率低至三字头', 0],
  ['好房不等人', '看中就下手，资金交给我', 1],
  ['经营周转', '一张房本，盘活一整年的生意', 0],
  ['税信快贷', '按时纳税，也是一种信用', 0],
  ['周末看房团', '一个上午，看遍高新三个小区', 1],
  ['焕新家装', '住进去之前，先把家装成想要的样子', 0],
  ['公积金贷', '每个月交的公积金，现在能用上了', 0],
  ['赎楼过桥', '旧贷款没还清，也能先过户', 0],
] as const

export const marketingSources = records<MarketingSource>(() =>
  posters.map(([title, desc_title, type], i) => {
    const cover = `/static/poster/${i + 1}.svg`
    return {
      source_no: `M${3001 + i}`,
      type,
      category: 1,
      source_type_id: type + 1,
      title,
      desc_title,
      topic_json: type ? ['买房', '看房'] : ['贷款', '资金周转'],
      cover,
      content_json: JSON.stringify({ img: cover }),
      create_time: `2025-06-${String(20 - i).padStart(2, '0')} 09:30:00`,
      share_num: 0,
      get_num: 0,
      watch_num: 0,
    }
  }),
)

export const leads = records<Lead>(() =>
  [0, 0, 0, 1].map((watch_type, i) => ({
    id: i + 1,
    account_no: 'A10001',
    type: 0,
    watch_type: watch_type ? 1 : 0,
    is_read: i === 0 ? 1 : 0,
  })),
)
