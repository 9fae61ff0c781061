/*
 * Serves a small seeded feed of short videos, as a paged list and by id, and visitors may read
 * both. The records are built from the titles below, with authors taken in turn from the seeded
 * accounts.
 */
import { Hono } from 'hono'
import { forVisitors } from '../access.ts'
import { ok, paged, refuse } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { records } from '../store.ts'

/** Short videos of brokers, as everybody in the city sees them. */
export const shortVideos = new Hono()

/**
 * The number picks the film file, so seven videos share three films, while each has a poster of
 * its own.
 */
const titles = [
  ['看房前先问三件事', 1],
  ['房贷月供怎么算', 2],
  ['旧贷款没还清也能卖房', 3],
  ['带您看高新路的学区房', 1],
  ['首付三成够不够', 2],
  ['过户当天要带什么', 3],
  ['征信花了还能贷款吗', 2],
] as const

const videos = records(() =>
  titles.map(([title, film], index) => {
    // Cycles through the first three accounts, which must exist: the first, fourth and seventh
    // videos share an author.
    const author = accounts[index % 3]!
    return {
      id: 501 + index,
      city: '西安市',
      base: { url: `/static/video/${film}.mp4`, title },
      cover: { url: `/static/poster/${index + 1}.svg` },
      author: { nickname: author.name },
      is_micro: index % 2 === 0,
      micro_slug: 'broker_home',
      micro: { page: `subpages/my/index/index?broker=${author.id}`, title: `${author.name}的主页` },
    }
  }),
)

shortVideos.get('/video/api/home/douyin', forVisitors, (c) => {
  // Whatever is left after area_name goes to paging and overrides the default of three per page.
  const { area_name, ...page } = c.req.query()
  return paged(
    videos.filter(({ city }) => !area_name || city.includes(area_name)),
    { per_page: 3, ...page },
  )
})

// Ids are compared as text because the path parameter is a string; an id such as 0501 therefore
// finds nothing.
shortVideos.get('/video/api/home/douyin/:id/detail', forVisitors, (c) =>
  ok(videos.find(({ id }) => String(id) === c.req.param('id')) ?? refuse('4010001', '视频不存在')),
)
