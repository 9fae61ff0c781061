/*
 * Builds the demo marketing data: the sources to pick from, the copies of them that two accounts
 * hold, and the visits of leads. Posters, videos and articles start as short tuples, and most
 * other values, such as numbers, covers, counters and ages, are computed from a row's position.
 * The articles are built once at load and feed both the source list and the shares. Leads read the
 * shares, so those have to be there first. Ages count back from the present.
 */
import { accounts } from '../seed/accounts.ts'
import { records, timeText } from '../store.ts'
import { articles } from './articles.ts'
import { posterPage } from './posterPages.ts'
import type { Content, Lead, MarketingSource, Share, Side } from './records.ts'

/** What the content of each side is about. */
export const sourceTypes: Record<Side, { id: number; name: string }[]> = {
  0: [
    { id: 1, name: '贷款知识' },
    { id: 3, name: '产品推荐' },
    { id: 5, name: '节日祝福' },
  ],
  1: [
    { id: 2, name: '买房指南' },
    { id: 4, name: '卖房技巧' },
    { id: 6, name: '生活家居' },
  ],
}

/**
 * Each row is title, description and side. Its place counts as much as its text: the fifth row, at
 * i = 4, becomes M3005 with poster/5.svg, subject 3 of side 0 and an age of 5 + 4 * 31 = 129
 * hours. A row inserted in the middle changes the number and picture of those behind it.
 */
const posters = [
  ['安心置业', '买房的每一步，都有人陪你走。想看房、想算贷款，随时找我。', 1],
  ['房屋抵押贷款', '房子住着，资金也能转起来。额度和利率，我先帮你算清楚。', 0],
  ['早安', '新的一天，从一句早安开始。', 0],
  ['装修贷款', '理想的家不用等，装修款可以分期慢慢还。', 0],
  ['赎楼垫资', '旧贷款没还清也能卖房，赎楼过户我全程跟进。', 0],
  ['中秋团圆', '月圆人团圆，祝你和家人中秋快乐。', 1],
  ['经营贷款', '开店、进货、扩张，缺的那笔周转资金交给我。', 0],
  ['买房前先看三件事', '产权、税费、月供，签合同前先弄明白。', 1],
  ['旧房翻新分期', '老房子也能焕然一新，装修款慢慢还。', 1],
  ['抵押额度评估', '房子能贷多少？发来小区和面积，我先帮你算。', 0],
  ['委托卖房', '卖房交给我，每次带看都有回音。', 1],
  ['晚安', '忙完一天，给客户道声晚安。', 0],
  ['带看预约', '想看房先约我，时间你定，路线我来排。', 1],
  ['旺季备货贷', '旺季备货缺资金？额度先批好，用时再提。', 0],
  ['元宵喜乐', '一碗汤圆，一份问候，祝你和家人元宵快乐。', 0],
  ['公积金组合贷', '公积金不够商贷补，月供算给你看。', 0],
  ['换房一站办', '旧房没卖完也能定新房，中间的衔接交给我。', 1],
  ['七夕有约', '把喜欢的人，带回喜欢的家。', 1],
  ['周末看房', '周末有空，一起去看看房子和小区环境。', 1],
  ['小店启动金', '想开店先算账，启动资金我来帮你配。', 0],
  ['精装好房', '精装交付，拎包就能住，想看随时约。', 1],
  ['首套房贷款', '第一次买房不知道怎么贷？三种方案帮你比一比。', 0],
] as const

const videos = [
  ['看房前先问三件事', '产权、贷款、签字人，看房前先问明白。', 1],
  ['房贷月供怎么算', '等额本息和等额本金，差别就在这十二秒。', 0],
  ['旧贷款没还清也能卖房', '赎楼、过户、放款，全程有人跟进。', 0],
] as const

const topics: Record<Side, string[]> = { 0: ['贷款', '资金周转'], 1: ['买房', '看房'] }
const hour = 3600_000
const ago = (hours: number) => timeText(new Date(Date.now() - hours * hour))

/** Figures of what others have done with it; no two orders of a list are the same. */
const figures = (n: number) => ({
  share_num: (n * 37) % 101,
  get_num: (n * 17) % 23,
  watch_num: (n * 211) % 887,
})

/**
 * Takes at most three points, as the numerals and the advice have three entries each. A heading is
 * the point up to its first comma: 先看产权，再谈价格。 in first place gets the heading 一、先看产权, then the
 * whole sentence and the first advice.
 */
const body = (desc: string, points: string[], picture: string) =>
  `<p>${desc}</p><p><img src="${picture}" alt="" style="width:100%;border-radius:8px"></p>` +
  points
    .map(
      (point, i) =>
        `<h3>${'一二三'[i]}、${point.split('，')[0]!.replace('。', '')}</h3><p>${point}${advice[i]}</p>`,
    )
    .join('') +
  '<p>每个家庭的情况都不一样。把你的收入、计划和顾虑告诉我，我们一起把账算清楚，再做决定。</p>'
/**
 * Has to stand above articleSources, which calls body while the module loads.
 */
const advice = [
  '先把自己的情况列在纸上，再去对照条件，心里就有数了。',
  '这一步看起来麻烦，却能省下后面更多的时间和费用。',
  '拿不准的时候，先问清楚再签字，任何人催你都不必着急。',
]

/**
 * The index starts anew on each side, so the prefix F or H keeps the numbers apart. On side 1, i =
 * 3 gives H5004 with subject 2, no topics and an age of 3 + 87 + 1 = 91 hours.
 */
const articleSources = ([0, 1] as const).flatMap((type) =>
  articles[type].map(([title, desc_title, ...points], i): MarketingSource => {
    const cover = `/static/house/${(i % 8) + 1}.svg`
    return {
      source_no: `${type ? 'H' : 'F'}${5001 + i}`,
      type,
      category: 0,
      source_type_id: sourceTypes[type][i % 3]!.id,
      title,
      desc_title,
      topic_json: i % 4 === 3 ? [] : topics[type],
      cover,
      content_json: JSON.stringify({ content: body(desc_title, points, cover) }),
      create_time: ago(3 + i * 29 + type),
      ...figures(i + 1),
    }
  }),
)

/**
 * The clone detaches the list from topics and articleSources, so that a change to a stored source
 * doesn't reach the rows that shares are made from.
 */
export const marketingSources = records<MarketingSource>(() =>
  structuredClone([
    ...posters.map(([title, desc_title, type], i) => {
      const cover = `/static/poster/${i + 1}.svg`
      return {
        source_no: `M${3001 + i}`,
        type,
        category: 1 as const,
        source_type_id: sourceTypes[type][i % 3]!.id,
        title,
        desc_title,
        topic_json: topics[type],
        cover,
        content_json: JSON.stringify(posterPage(i + 1, title)),
        create_time: ago(5 + i * 31),
        ...figures(i + 40),
      }
    }),
    ...videos.map(([title, desc_title, type], i) => ({
      source_no: `V${4001 + i}`,
      type,
      category: 2 as const,
      source_type_id: sourceTypes[type][i % 3]!.id,
      title,
      desc_title,
      topic_json: topics[type],
      cover: `/static/house/${i + 1}.svg`,
      content_json: JSON.stringify({ content: `/static/video/${i + 1}.mp4` }),
      create_time: ago(7 + i * 33),
      ...figures(i + 60),
    })),
    ...articleSources,
    ...articleSources.map((article, i) => ({
      ...article,
      source_no: `V${5001 + i}`,
      category: 2 as const,
      title: `一分钟看懂：${article.title}`,
      content_json: JSON.stringify({ content: `/static/video/${(i % 3) + 1}.mp4` }),
      create_time: ago(200 + i * 23),
      ...figures(i + 70),
    })),
  ]),
)

/** A broker's own copy of the content, which later changes to the source don't reach. */
export function copyOf(source: MarketingSource): Omit<Content, 'create_time'> {
  // Picked by name, so that the source's counters and its create_time stay behind; a spread would
  // take them along.
  const { source_no, type, category, source_type_id, title, desc_title, cover, content_json } = source
  const topic_json = [...source.topic_json]
  return {
    source_no,
    type,
    category,
    source_type_id,
    title,
    desc_title,
    topic_json,
    cover,
    content_json,
  }
}

/** Who has been at work for a while. The others start with nothing, as a new user does. */
const busy = ['agent', 'agent2']
const ownerOf = (i: number) => accounts.find(({ username }) => username === busy[i % busy.length])!.account_no

/**
 * Both accounts get a copy of every article. At i = 3 and n = 1 the id is 3 * 2 + 1 + 1 = 8 and
 * the number S7008.
 */
export const shares = records<Share>(() =>
  articleSources.flatMap((source, i) =>
    busy.map((_, n) => ({
      id: i * busy.length + n + 1,
      share_no: `S${7001 + i * busy.length + n}`,
      account_no: ownerOf(n),
      ...copyOf(source),
      share_info: JSON.stringify({ show: true, temp: 'italic', product: [] }),
      create_time: ago(2 + i * 19 + n),
    })),
  ),
)

const visitors = '赵 钱 孙 李 周 吴 郑 王 冯 陈 褚 卫 蒋 沈 韩 杨 朱 秦 尤 许 何 吕 施 张'.split(' ')

export const leads = records<Lead>(() =>
  busy.flatMap((_, n) =>
    ([0, 1] as const).flatMap((type) =>
      visitors.map((surname, i): Lead => {
        // Shares of the same account and side, so that a lead points to its owner's copy. There
        // has to be at least one, or the lookup below throws.
        const own = shares.filter((share) => share.account_no === ownerOf(n) && share.type === type)
        // Four blocks of 24: the second account's side 1 starts at 3 * 24 + 1 = 73. The phone
        // number is derived from the id, so it differs from lead to lead too.
        const id = (n * 2 + type) * visitors.length + i + 1
        const homepage = i % 5 === 4
        // Used for both starttime and create_time, so that the two agree.
        const hours = 4 + i * 11 + n
        return {
          id,
          account_no: ownerOf(n),
          type,
          watch_type: 0,
          is_read: i % 3 ? 1 : 0,
          slug: homepage ? 'homepage' : 'share',
          share_no: homepage ? '' : own[i % own.length]!.share_no,
          name: i % 4 ? `${surname}${i % 2 ? '女士' : '先生'}` : '',
          mobile: `137${String(20000000 + id * 73331).slice(0, 8)}`,
          head_portrait: i % 3 === 1 ? `/static/portrait/${(i % 9) + 1}.svg` : '',
          starttime: Date.now() - hours * hour,
          timeused: ((i * 47) % 391) * 1000 + 400,
          create_time: ago(hours),
          work_no: '',
        }
      }),
    ),
  ),
)
