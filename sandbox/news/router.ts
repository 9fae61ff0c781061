/*
 * Serves the columns, the articles of one column and a single article. The list leaves out the
 * body, which the detail route delivers by id.
 */
import { Hono } from 'hono'
import { forVisitors } from '../access.ts'
import { ok, refuse } from '../reply.ts'
import { articles, columns } from './articles.ts'

/** Whoever has the address may read. */
export const news = new Hono()

news.get('/finance/api/get_column', forVisitors, () => ok(columns))

news.get('/finance/api/get_information', forVisitors, (c) =>
  ok(
    articles
      .filter(({ column }) => String(column) === c.req.query('column'))
      .map(({ id, title, time, cover }) => ({ id, content: { title, time, cover } })),
  ),
)

news.get('/finance/api/get_information_detail', forVisitors, (c) => {
  const found = articles.find(({ id }) => String(id) === c.req.query('id'))
  // An id that is missing or matches nothing ends here, so the answer below always has an article.
  const { title, type, time, content, image } = found ?? refuse('1000000', '文章已下架')
  return ok(null, { ext: { title, type, time, content, image } })
})
