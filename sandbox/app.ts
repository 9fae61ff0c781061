import { Hono, type MiddlewareHandler } from 'hono'
import { cors } from 'hono/cors'
import { guard } from './access.ts'
import { bindings } from './bindings/router.ts'
import { brokerCentre } from './brokerCentre/router.ts'
import { cases } from './cases/router.ts'
import { controls, disturb, unanswered } from './controls.ts'
import { houses, houseTrades } from './houses/router.ts'
import { matching } from './matching/router.ts'
import { messaging } from './messaging/router.ts'
import { news } from './news/router.ts'
import { catalogue } from './products/router.ts'
import { Refusal } from './reply.ts'
import { account } from './routers/account.ts'
import { files, maxBytes } from './routers/files.ts'
import { finance } from './routers/finance.ts'
import { marketing } from './marketing/router.ts'
import { tools } from './routers/tools.ts'
import { valuation } from './valuation/router.ts'
import { recommendation } from './videos/recommendation.ts'
import { shortVideos } from './videos/router.ts'

/** Paths that belong to the service; everything else on the shared port is the app's own. */
export const servicePath = /^\/(\w+\/api|oss_proxy|oss|static|website|sandbox)(\/|\?|$)/

/**
 * Each area of the back office is one router, with the module that an account needs for it. Its paths are
 * written in full, so that they can be found.
 */
const areas: [area: Hono, module?: string][] = [
  [account],
  [finance],
  [catalogue],
  [cases, 'module_finance'],
  [matching, 'module_finance'],
  [houses],
  [brokerCentre],
  [bindings],
  ...houseTrades,
  [tools],
  [marketing],
  [messaging],
  [news],
  [shortVideos],
  [recommendation],
  [valuation],
  [files],
  [controls],
]

const modules = new Map(
  areas.flatMap(([area, module]) => area.routes.map(({ handler }) => [handler, module])),
)

/** Records name published pictures by path; clients on other hosts need whole addresses. */
const wholeAddresses: MiddlewareHandler = async (c, next) => {
  await next()
  if (!c.res.headers.get('content-type')?.startsWith('application/json')) return
  const body = await c.res.text()
  c.res = new Response(body.replace(/"(?=\/(static|website)\/)/g, `"${new URL(c.req.url).origin}`), c.res)
}

const uploads = ['/oss_proxy', '/sandbox/messaging/files']
const maxRecordBytes = 256 * 1024
/** Files come with a form around them. */
const maxFormBytes = maxBytes + 64 * 1024

/** Whoever doesn't say how much they send may send anything: browsers always say it. */
const sizes: MiddlewareHandler = async (c, next) => {
  const isUpload = uploads.includes(c.req.path)
  const length = c.req.header('transfer-encoding') ? Infinity : Number(c.req.header('content-length') ?? 0)
  if (length <= (isUpload ? maxFormBytes : maxRecordBytes)) return next()
  // The rest of the request is still on its way: nothing else can come by this connection.
  c.header('connection', 'close')
  // The object storage refuses by the status.
  return c.json({ code: '4130000', message: '提交的内容过大', data: null }, isUpload ? 413 : 200)
}

/** The stand-in service. Its records are shared by all apps of one process. */
export function createSandbox(): Hono {
  const app = new Hono()
  app.use(cors({ origin: '*', exposeHeaders: ['Date'] }))
  app.use(wholeAddresses)
  app.use(sizes)
  app.use(disturb)
  app.use(guard((route) => modules.get(route)))
  for (const [area] of areas) app.route('/', area)

  app.onError((error) => {
    if (error instanceof Refusal) return error.reply()
    if (error instanceof URIError) return new Response('Bad Request', { status: 400 })
    console.error(error)
    return Response.json({ code: '5000000', message: '服务异常', data: null }, { status: 500 })
  })
  // Never made-up success: what no record backs says so.
  app.notFound((c) => {
    const { method, path } = c.req
    unanswered.push({ method, path })
    console.warn(`sandbox: nothing answers ${method} ${path}`)
    return c.json({ code: '5010000', message: path }, 501)
  })
  return app
}
