import type { Context } from 'hono'

interface Meta {
  last_page: number
  total: number
  hasMorePages: boolean
}

interface Extras {
  meta?: Meta
  ext?: unknown
}

export type Fields = Record<string, unknown>

export function ok(data: unknown = null, extras: Extras = {}): Response {
  return Response.json({ code: '2000000', message: '操作成功', data, ...extras })
}

/** A business refusal: HTTP 200 with a code and a text for the user. */
export class Refusal extends Error {
  readonly code: string

  constructor(code: string, message: string) {
    super(message)
    this.code = code
  }

  reply(): Response {
    return Response.json({ code: this.code, message: this.message, data: null })
  }
}

/** Ends the handler from any depth: `const row = rows.find(…) ?? refuse('4040000', '记录不存在')`. */
export function refuse(code: string, message: string): never {
  throw new Refusal(code, message)
}

/** One page of a list, by the `page` and `per_page` of the request. */
export function pageOf<T>(list: T[], query: Fields, perPage = 10): { rows: T[]; meta: Meta } {
  const size = Math.max(1, Math.floor(Number(query.per_page)) || perPage)
  const page = Math.max(1, Math.floor(Number(query.page)) || 1)
  const last_page = Math.max(1, Math.ceil(list.length / size))
  return {
    rows: list.slice((page - 1) * size, page * size),
    meta: { last_page, total: list.length, hasMorePages: page < last_page },
  }
}

export function paged<T>(list: T[], query: Fields, perPage?: number): Response {
  const { rows, meta } = pageOf(list, query, perPage)
  return ok(rows, { meta })
}

/** The same for lists that call an empty first page by a code of its own. */
export function pagedOrNone<T>(list: T[], query: Fields, perPage?: number): Response {
  return list.length ? paged(list, query, perPage) : refuse('0000000', '暂无数据')
}

/** The request's argument record, from the query or the JSON body. An absent body is an empty record. */
export async function fields(c: Context): Promise<Fields> {
  if (c.req.method === 'GET') return c.req.query()
  const text = await c.req.text()
  if (!text) return {}
  let body: unknown
  try {
    body = JSON.parse(text)
  } catch {
    refuse('4220000', '请求格式不正确')
  }
  if (!isSound(body)) refuse('4220000', '请求格式不正确')
  return isRecord(body) ? body : {}
}

/**
 * Deeper records could be read, but not sent again. Of the two names, one would change what a record is, and the
 * other leave it without a text or a number wherever one is expected.
 */
const harmful = ['__proto__', 'toString']
const isSound = (value: unknown, levels = 50): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (levels > 0 &&
    Object.entries(value).every(([key, part]) => !harmful.includes(key) && isSound(part, levels - 1)))

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** What a table of ours has under a name that a request gives. What every object has is no entry. */
export const entryOf = <T>(table: Record<string, T>, name: unknown): T | undefined =>
  Object.hasOwn(table, text(name)) ? table[text(name)] : undefined

export const isMobile = (value: unknown) => /^1\d{10}$/.test(text(value))

/** A field as trimmed text; absent, null and non-scalar values are the empty text. */
export function text(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : ''
}
