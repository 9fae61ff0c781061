/*
 * Answers the marketing requests from two seeded stores: marketingSources feeds the filtered list
 * and the video page, leads feeds the counts for the account that asks. The handlers read both
 * stores without changing them. The video page takes its input from a decoded path segment, so
 * that input is checked before it is used.
 */
import { Hono } from 'hono'
import { crypt } from '../../src/session/crypt.ts'
import { caller, forVisitors } from '../access.ts'
import { videoPage } from '../hostedVideo.ts'
import type { MarketingSource } from '../records.ts'
import { isRecord, ok, paged, text, type Fields } from '../reply.ts'
import { leads, marketingSources } from '../seed/marketing.ts'

export const marketing = new Hono()

/**
 * Whatever goes wrong in decoding or parsing ends as an empty object. The video route then finds
 * no params and answers 404 instead of failing.
 */
function contextIn(scrambled: string): Fields {
  try {
    // Valid JSON may still be null, a number or a list, so the parsed value stays unknown until
    // isRecord has passed it.
    const context: unknown = JSON.parse(crypt.decode(scrambled))
    return isRecord(context) ? context : {}
  } catch {
    return {}
  }
}

const byNumber = (key: 'share_num' | 'watch_num' | 'get_num') => (a: MarketingSource, b: MarketingSource) =>
  b[key] - a[key]

const orders: Record<string, (a: MarketingSource, b: MarketingSource) => number> = {
  time_desc: (a, b) => b.create_time.localeCompare(a.create_time),
  time_asc: (a, b) => a.create_time.localeCompare(b.create_time),
  share_desc: byNumber('share_num'),
  watch_desc: byNumber('watch_num'),
  get_desc: byNumber('get_num'),
}

marketing.get('/marketing/api/client/source/list', (c) => {
  caller(c)
  const query = c.req.query()
  // An empty title matches all sources, since every string includes the empty one. Query values
  // are strings, so type=0 is the truthy "0" and does filter, while a missing or empty parameter
  // is skipped.
  const found = marketingSources.filter(
    (source) =>
      source.title.includes(text(query.title)) &&
      (['type', 'category', 'source_type_id'] as const).every(
        (key) => !query[key] || String(source[key]) === query[key],
      ),
  )
  // filter has made a new array, so sorting in place leaves the stored order alone. A sort_type
  // without an entry falls back to newest first.
  return paged(found.sort(orders[text(query.sort_type)] ?? orders.time_desc), query)
})

/** The app hands over which video it wants, and the session of who watches, in a scrambled context. */
marketing.get('/website/videos/:context/', forVisitors, (c) => {
  const { params } = contextIn(c.req.param('context'))
  // Posters share this store, so the category check keeps a poster's source_no from opening a
  // video page.
  const video = marketingSources.find(
    ({ category, source_no }) => category === 2 && isRecord(params) && source_no === params.source_no,
  )
  return video ? c.html(videoPage(video)) : c.text('Not Found', 404)
})

/** Lead counts by side (finance, real estate), then by kind (has looked, has applied). */
marketing.get('/marketing/api/share/main', (c) => {
  const { account_no } = caller(c)
  const own = leads.filter((lead) => lead.account_no === account_no)
  // Rows are type 0 and 1, columns watch_type 0 and 1. The seeded leads of A10001 give 3 with 2
  // unread and 1 with 1 unread in the first row, and zeros in the second.
  const watch_data = [0, 1].map((type) =>
    [0, 1].map((watch_type) => {
      const cell = own.filter((lead) => lead.type === type && lead.watch_type === watch_type)
      return { all: cell.length, no_read: cell.filter((lead) => !lead.is_read).length }
    }),
  )
  const applied = own.filter((lead) => lead.watch_type === 1).length
  return ok(null, { ext: { share_num: 0, get_num: applied, watch_num: own.length - applied, watch_data } })
})
