/*
 * Signs upload policies, keeps uploaded files in memory and serves them, along with files from two
 * folders on disk and the data of the app's release. An upload takes two requests: the sign route
 * hands out a directory, a policy and a signature, and the proxy route accepts the file only if
 * all three fit together. Stored objects are found again by their exact key. Both /oss and the
 * published files are answered through send, which handles ranges.
 */
import { createHmac } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { extname, resolve, sep } from 'node:path'
import { fileURLToPath } from 'node:url'
import { Hono, type Context } from 'hono'
import { forVisitors, visitor } from '../access.ts'
import type { StoredFile } from '../records.ts'
import { ok, refuse } from '../reply.ts'
import { onReset, randomKey, records } from '../store.ts'

/** Object storage behind its proxy, and the published files. */
export const files = new Hono()

const objects = records<StoredFile>()
/**
 * Made once when the module loads, so a policy from an earlier run no longer matches its
 * signature.
 */
const secret = randomKey(32)
const policyMs = 3600_000
export const maxBytes = 50 * 1024 * 1024

/**
 * Zero voids nothing. grantedBy accepts only policies issued later than this moment.
 */
let policiesVoidBefore = 0
onReset(() => (policiesVoidBefore = 0))

/** From now on uploads need a fresh policy. */
export const voidPolicies = () => (policiesVoidBefore = Date.now())

/**
 * The signature covers the encoded policy text itself, so a client must return that string
 * unchanged.
 */
const sign = (policy: string) => createHmac('sha256', secret).update(policy).digest('base64')

for (const path of ['/tools/api/oss/sign', '/tools/api/oss/base_sign']) {
  files.get(path, forVisitors, (c) => {
    // The app asks at every start, whoever uses it, so that this is no refusal.
    if (!visitor(c)) refuse('0000000', '请先登录')
    const type = c.req.query('type') ?? 'base'
    // Words joined by single slashes pass, such as sale or sale/photo; an empty type, /sale, sale/
    // and ../sale don't. This also keeps the policy within the characters that btoa can encode.
    if (!/^\w+(\/\w+)*$/.test(type)) refuse('4220000', '上传类型不正确')
    // The closing slash matters for the prefix check on upload: sale/ admits sale/a.png but not
    // sales/a.png.
    const dir = `${type}/`
    const policy = btoa(JSON.stringify({ dir, issued: Date.now() }))
    return ok({
      dir,
      policy,
      accessid: 'sandbox',
      signature: sign(policy),
      host: `${new URL(c.req.url).origin}/oss`,
    })
  })
}

/** The directory that a valid policy opens. */
function grantedBy(form: FormData): string | undefined {
  const policy = String(form.get('policy'))
  // Compared before the policy is decoded, so JSON.parse sees only text that was signed here.
  if (form.get('signature') !== sign(policy)) return undefined
  const { dir, issued } = JSON.parse(atob(policy)) as { dir: string; issued: number }
  // Both limits are strict: a policy issued in the same millisecond as the voiding is void, and
  // one exactly an hour old has expired.
  return issued > policiesVoidBefore && issued + policyMs > Date.now() ? dir : undefined
}

files.post('/oss_proxy', forVisitors, async (c) => {
  const form = await c.req.formData().catch(() => undefined)
  if (!form) return c.text('MalformedPOSTRequest', 400)
  const [key, file] = [String(form.get('key')), form.get('file')]
  const dir = grantedBy(form)
  // The directory check comes before those of the file, so a request without a valid policy learns
  // nothing about size or existing keys. Two dots are refused anywhere in the key, even in
  // a..b.png.
  if (!dir || !key.startsWith(dir) || key.includes('..')) return c.text('AccessDenied', 403)
  if (!(file instanceof File)) return c.text('InvalidArgument', 400)
  if (file.size > maxBytes) return c.text('EntityTooLarge', 413)
  if (objects.some((object) => object.key === key)) return c.text('FileAlreadyExists', 409)
  await keepFile(key, file)
  return c.body(null, 200)
})

/**
 * The key's extension decides first, then the type the sender declared if it is on the list. So
 * a.PNG becomes image/png, and a.html declared as text/html becomes application/octet-stream.
 * Size, key and duplicates are the caller's to check.
 */
export async function keepFile(key: string, file: File) {
  const type = typeOf(key) ?? (safeTypes.includes(file.type) ? file.type : 'application/octet-stream')
  const bytes = new Uint8Array(await file.arrayBuffer())
  objects.push({ key, type, bytes })
}

const types: Record<string, string> = {
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.mp4': 'video/mp4',
  '.mp3': 'audio/mpeg',
  '.pdf': 'application/pdf',
}
/** Only our own files may be of kinds that can carry scripts. */
const publishedTypes: Record<string, string> = {
  ...types,
  '.svg': 'image/svg+xml',
  '.html': 'text/html; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
}
const safeTypes = Object.values(types)
const typeOf = (name: string) => types[extname(name).toLowerCase()]

/** Players ask for parts of a film, and some play nothing else. */
function send(c: Context, bytes: Uint8Array<ArrayBuffer>, headers: Record<string, string>) {
  // Only a single range with a start is understood. Others, such as bytes=-500 or a list, get the
  // whole file with status 200.
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('range') ?? '') ?? []
  const first = Number(from)
  // The last position is inclusive and cut to the file's end. For 1000 bytes, bytes=900- gives
  // 900-999/1000, and the slice up to 1000 holds 100 bytes.
  const last = Math.min(to ? Number(to) : Infinity, bytes.length - 1)
  if (!from || first > last) return c.body(bytes, 200, { ...headers, 'accept-ranges': 'bytes' })
  const range = { 'content-range': `bytes ${first}-${last}/${bytes.length}` }
  return c.body(bytes.slice(first, last + 1), 206, { ...headers, ...range })
}

files.get('/oss/*', forVisitors, (c) => {
  const key = decodeURIComponent(c.req.path.slice('/oss/'.length))
  const object = objects.find((known) => known.key === key)
  if (!object) return c.text('NoSuchKey', 404)
  return send(c, object.bytes, { 'content-type': object.type, 'x-content-type-options': 'nosniff' })
})

/**
 * Two dots from sandbox/routers/files.ts lead to sandbox/, where the static and website folders
 * are looked for.
 */
const root = fileURLToPath(new URL('..', import.meta.url))

async function published(c: Context) {
  // The dot makes the path relative to the root; resolve would take /static/a.css as absolute. It
  // also folds any .. segments before the folder check.
  const path = resolve(root, `.${decodeURIComponent(c.req.path)}`)
  const type = publishedTypes[extname(path)]
  const inside = ['static', 'website'].some((folder) => path.startsWith(resolve(root, folder) + sep))
  const bytes = inside && type ? await readFile(path).catch(() => undefined) : undefined
  return bytes && type ? send(c, new Uint8Array(bytes), { 'content-type': type }) : c.text('Not Found', 404)
}

/** The newest app version. A test can publish a newer one. */
const firstRelease = { version: '1.0.743', version_code: 10743, package_type: 0 }
let release = firstRelease
onReset(() => (release = firstRelease))

/**
 * Changes add up until a reset: a newer version_code alone keeps the version text. The copy leaves
 * firstRelease untouched for that reset.
 */
export const publish = (newer: Partial<typeof firstRelease>) => (release = { ...release, ...newer })

files.get('/static/app/version/version.json', forVisitors, (c) =>
  c.json({
    ...release,
    version_remark: '<p>优化登录与首页体验</p><p>修复已知问题</p>',
    downloadUrl: '/static/app/version/halvora.apk',
  }),
)

/** Stands for the package: enough bytes for a progress bar to move. */
files.get('/static/app/version/halvora.apk', forVisitors, (c) => {
  const bytes = new Uint8Array(3 * 1024 * 1024)
  return c.body(bytes, 200, {
    'content-type': 'application/vnd.android.package-archive',
    'content-length': String(bytes.length),
  })
})

// Hono tries routes in the order of registration, so the version and package routes must stay
// above this wildcard, which would look for them on disk.
files.get('/static/*', forVisitors, published)
files.get('/website/*', forVisitors, published)
