/*
 * Seeds the material that brokers share and the leads it brought. Posters and videos go into one
 * store and are told apart by category, 1 or 2, and by the prefix of source_no. Numbers, covers
 * and dates come from the place in the list, so reordering rows changes them.
 */
import type { Lead, MarketingSource } from '../records.ts'
import { records } from '../store.ts'

const posters = [
  ['安心置业', '买房的每一步，都有人陪你走。想看房、想算贷款，随时找我。', 1],
  ['房屋抵押贷款', '房子住着，资金也能转起来。额度和利率，我先帮你算清楚。', 0],
  ['早安', '新的一天，从一句早安开始。', 0],
  ['装修贷款', '理想的家不用等，装修款可以分期慢慢还。', 0],
  ['赎楼垫资', '旧贷款没还清也能卖房，赎楼过户我全程跟进。', 0],
  ['中秋团圆', '月圆人团圆，祝你和家人中秋快乐。', 1],
  ['经营贷款', '开店、进货、扩张，缺的那笔周转资金交给我。', 0],
  ['买房前先看三件事', '产权、税费、月供，签合同前先弄明白。', 1],
] as const

const videos = [
  ['看房前先问三件事', '产权、贷款、签字人，看房前先问明白。', 1],
  ['房贷月供怎么算', '等额本息和等额本金，差别就在这十二秒。', 0],
  ['旧贷款没还清也能卖房', '赎楼、过户、放款，全程有人跟进。', 0],
] as const

/**
 * Counters start at zero for all sources, so sorting by them changes nothing until one is raised.
 */
const untouched = { share_num: 0, get_num: 0, watch_num: 0 }

export const marketingSources = records<MarketingSource>(() => [
  ...posters.map(([title, desc_title, type], i) => {
    // Used twice: as the cover and, wrapped in JSON text, as the content. The first poster becomes
    // M3001, dated the 20th, and the eighth M3008, dated the 13th.
    const cover = `/static/poster/${i + 1}.svg`
    return {
      source_no: `M${3001 + i}`,
      type,
      category: 1 as const,
      source_type_id: type + 1,
      title,
      desc_title,
      topic_json: type ? ['买房', '看房'] : ['贷款', '资金周转'],
      cover,
      content_json: JSON.stringify({ img: cover }),
      create_time: `2025-06-${String(20 - i).padStart(2, '0')} 09:30:00`,
      ...untouched,
    }
  }),
  ...videos.map(([title, desc_title, type], i) => ({
    source_no: `V${4001 + i}`,
    type,
    category: 2 as const,
    source_type_id: type + 1,
    title,
    desc_title,
    topic_json: type ? ['买房', '看房'] : ['贷款', '月供'],
    cover: `/static/house/${i + 1}.svg`,
    content_json: JSON.stringify({ content: `/static/video/${i + 1}.mp4` }),
    create_time: `2025-06-${10 - i} 10:00:00`,
    ...untouched,
  })),
])

/**
 * Four leads for the first seeded account: three with watch_type 0 and one with 1. The first is
 * read, the others are not.
 */
export const leads = records<Lead>(() =>
  [0, 0, 0, 1].map((watch_type, i) => ({
    id: i + 1,
    account_no: 'A10001',
    type: 0,
    watch_type: watch_type ? 1 : 0,
    is_read: i === 0 ? 1 : 0,
  })),
)
