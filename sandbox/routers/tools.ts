/*
 * Answers the small lookups around the app: attribute dictionaries, business districts, outside
 * pages, settings, company records and visit counts. Most handlers read seeded stores; the
 * tracking one also appends to visits, which is kept in this module. They rely on refuse not
 * returning: it stands where a value is needed, and the code after it reads on as if the value
 * were there.
 */
import { Hono } from 'hono'
import { caller, forVisitors, visitor } from '../access.ts'
import { outsidePage } from '../outsidePages.ts'
import { fields, ok, paged, refuse, text } from '../reply.ts'
import { attributes } from '../seed/attributes.ts'
import { businessDistricts } from '../seed/businessDistricts.ts'
import { siteOf } from '../seed/sites.ts'
import { hotline } from '../settings.ts'
import { records, timeText } from '../store.ts'

/** Dictionaries, system settings, company records and visit counting. */
export const tools = new Hono()

tools.post('/tools/api/attr', forVisitors, async (c) => {
  const query = await fields(c)
  // A single slug and a list of slugs both become a flat list. A missing slug becomes a list
  // holding undefined, which equals no category, so the result is empty.
  const categories = [query.cate_slug].flat()
  return paged(
    attributes.filter(({ category }) => categories.includes(category)),
    query,
    // Forms ask for a category without pages and get it whole.
    attributes.length,
  )
})

tools.get('/tools/api/area/cbd/source', forVisitors, (c) => {
  const area_code = c.req.query('area_code')
  const found = businessDistricts.filter((district) => district.area_code === area_code)
  // An empty list is answered as a refusal, so a county without districts and an unknown area_code
  // look the same to the app.
  return ok(found.length ? found : refuse('0000000', '暂无商圈'))
})

/** Some are given a context behind their name. */
tools.get('/website/tools/:name/*', forVisitors, (c) => {
  const page = outsidePage(c.req.param('name'))
  return page ? c.html(page) : c.text('Not Found', 404)
})

tools.get('/tools/api/sys/config/tech', forVisitors, () => ok({ hotline }))
tools.get('/tools/api/sys/config/support', forVisitors, () => ok({ jump_finance: '金融服务', dy_video: 1 }))

tools.get('/company/api/site', forVisitors, (c) => {
  // The pair of empty numbers selects the platform's own site, whoever asks.
  const site = siteOf('', '') ?? refuse('0000000', '站点不存在')
  if (c.req.query('cate_slug') !== 'front') refuse('0000000', '站点不存在')
  return ok({
    config: { name: site.name, logo: site.cover, is_head_portrait: 1 },
    is_lock: false,
    title: site.name,
  })
})

tools.get('/company/api/info', (c) => {
  const { ffp_no, store_no } = caller(c)
  // Both numbers must match one site. An account with ffp_no F1 and an empty store_no gets the
  // operations centre, not one of its stores.
  const site = siteOf(ffp_no, store_no) ?? refuse('0000000', '公司信息不存在')
  // Who is on trial has more to prove.
  const is_trial = store_no === 'S9' ? 1 : 0
  return ok({ name: site.name, logo: site.cover, mobile: site.cs_tel, ffp_no, store_no, is_trial })
})

const visits = records<{ field: string; account_no: string; time: string }>()

tools.post('/tracking/api', forVisitors, async (c) => {
  const field = text((await fields(c)).field) || refuse('4220000', '参数有误')
  // Somebody without an account is recorded under an empty account_no, so the visit still counts.
  visits.push({ field, account_no: visitor(c)?.account_no ?? '', time: timeText() })
  // The visit was pushed first, so the first one for a field answers 1. The count covers the
  // visits of all accounts.
  return ok({ count: visits.filter((visit) => visit.field === field).length })
})
