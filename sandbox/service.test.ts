/*
 * Tests the sandbox from outside, mostly over HTTP through the helpers that useSandbox returns. A
 * test usually signs in for a token, sends requests through call and compares the code in the
 * reply, where 2000000 means success. Many expectations rest on seeded values such as usernames,
 * mobiles and operator numbers, so a change to the seeds can break them. Within a test the order
 * of calls matters, because codes, tokens, policies and refusals change state. The last tests use
 * plain fetch, or the app itself, where headers, raw bodies or the sender's address count.
 */
import { describe, expect, it } from 'vitest'
import { createSandbox } from './app.ts'
import { useSandbox } from './testClient.ts'

const { address, call, signIn, tokenOf } = useSandbox()

describe('signing in', () => {
  it('leads from the name to permissions, account and site', async () => {
    // Asks with the mobile of the first seeded account instead of its username.
    const from = await call<{ from: number }[]>('POST', '/account/api/site/login/from', {
      username: '13800000001',
    })
    // The from value that kindOf in the account seeds gives a broker.
    expect(from.data[0]?.from).toBe(2)
    const { data } = await signIn('broker')
    expect((await call('GET', '/permission/api/scan/menu', undefined, data.token)).data).toContain(
      'module_finance',
    )
    const info = (await call('GET', '/account/api/info', undefined, data.token)).data
    expect(info).toMatchObject({ login_prefix: 'broker', ffp_no: 'F1', store_no: 'S1' })
    // The account's own reply supplies ffp_no and store_no, while login_prefix has to be passed
    // again under the name prefix. The F1 and S1 pair leads to a site with temp_no 0.
    const site = await call(
      'POST',
      '/finance/api/subinfo',
      { ...info, prefix: info.login_prefix },
      data.token,
    )
    expect(site.data).toMatchObject({ temp_no: 0 })
  })

  // The attempts are functions, so the requests go out while the test runs and not while the table
  // is being built.
  it.each([
    ['a wrong password', () => signIn('broker', 'wrong'), '4220001'],
    ['an unknown name', () => signIn('nobody'), '4220001'],
    ['no password', () => call('POST', '/account/api/site/login', { username: 'broker' }), '4220001'],
  ])('refuses %s', async (_, attempt, code) => {
    const reply = await attempt()
    // An unknown name and a wrong password share one code, so the reply doesn't tell which names
    // exist.
    expect(reply.code).toBe(code)
    expect(reply.data).toBeNull()
  })

  it('takes an SMS code once, for the purpose and number it was sent to', async () => {
    const mobile = '13800000001'
    const withCode = (username: string) =>
      call('POST', '/account/api/site/login', { username, sms_code: '123456' })
    // Before a code has been sent, even the right number is refused.
    expect((await withCode(mobile)).code).toBe('4220002')
    await call('POST', '/tools/api/sms/code', { type: 'server_login', mobile })
    // broker2 has another mobile. This refusal must not use up the code, or the next sign-in would
    // fail.
    expect((await withCode('broker2')).code).toBe('4220002')
    expect((await withCode(mobile)).code).toBe('2000000')
    // The successful sign-in consumed the code, so the same request now fails.
    expect((await withCode(mobile)).code).toBe('4220002')
  })

  // The last entry builds the part of the login body that differs: one door takes style and
  // mobile, the other takes the number as username.
  it.each([
    ['at the door for members', 'h5_login', (mobile: string) => ({ style: 3, mobile })],
    ['at the main door', 'server_login', (username: string) => ({ username })],
  ])('registers an unknown number as a member %s', async (_, type, name) => {
    // Seeded mobiles begin with 138, so this number belongs to nobody yet.
    const mobile = '13900000099'
    const signUp = () => call('POST', '/account/api/site/login', { ...name(mobile), sms_code: '123456' })
    // Being unknown doesn't excuse a number from the code, so no account comes from this first
    // try.
    expect((await signUp()).code).toBe('4220002')
    await call('POST', '/tools/api/sms/code', { type, mobile })
    expect((await signUp()).data).toMatchObject({ login_prefix: 'member', mobile })
  })

  it('ends the token that signs out and no other', async () => {
    // Two sign-ins of the same account, each with a token of its own.
    const [phone, tablet] = [await tokenOf('broker'), await tokenOf('broker')]
    await call('POST', '/account/api/site/logout', undefined, phone)
    expect((await call('GET', '/account/api/info', undefined, phone)).code).toBe('4010003')
    // Signing out ended the phone's token alone; the tablet's still works.
    expect((await call('GET', '/account/api/info', undefined, tablet)).code).toBe('2000000')
    // Revoking goes by username, so it reaches the token that is left.
    await call('POST', '/sandbox/revoke', { username: 'broker' })
    expect((await call('GET', '/account/api/info', undefined, tablet)).code).toBe('4010003')
  })

  it('tells an account without access', async () => {
    // This account is seeded with null for button, unlike others that have an empty list, and null
    // is answered with a refusal.
    expect(
      (await call('GET', '/permission/api/scan/button', undefined, await tokenOf('noaccess'))).code,
    ).toBe('0000000')
  })
})

describe('profiles', () => {
  it('shows a change to others, but never the identity number', async () => {
    const [member, broker] = [await signIn('member'), await tokenOf('broker')]
    const identity = { name: '吴思怡', idcard: '11010519491231002X', mobile: '13800000007' }
    const { token, account_no } = member.data
    // A valid identity sent by a broker is refused for the role, before the member's own attempts
    // begin.
    expect((await call('PUT', '/account/api/auth', identity, broker)).code).toBe('4030000')
    // Just the last character differs, the check character. The weighted sum of the first
    // seventeen digits is 167, which leaves 2 when divided by 11, and 2 calls for X, not 1.
    expect(
      (await call('PUT', '/account/api/auth', { ...identity, idcard: '110105194912310021' }, token)).code,
    ).toBe('4220006')
    expect((await call('PUT', '/account/api/auth', identity, token)).code).toBe('2000000')
    // Sends one field that may change and one that must not: the name is taken over, while
    // is_shop_active is expected to stay at the seeded 0.
    await call('PUT', '/account/api/info/part', { name: '思怡', is_shop_active: 1 }, token)

    // Read with the broker's token, since the test is about what others see.
    const seen = await call('GET', `/account/api/card/detail?account_no=${account_no}`, undefined, broker)
    expect(seen.data).toMatchObject({ name: '思怡', is_shop_active: 0 })
    // Checks that the field is absent altogether; an empty idcard would fail too.
    expect(seen.data).not.toHaveProperty('idcard')
  })

  it('keeps an enterprise profile for its member alone', async () => {
    const [token, other] = [await tokenOf('member'), await tokenOf('broker')]
    // The same request is sent twice, so the different answers can come from nothing but the
    // identity proved in between.
    const save = () =>
      call(
        'PUT',
        '/finance/api/savecustomerinfo',
        {
          type: 1,
          form: {
            company_name: '西安某某商贸',
            code: '91610000',
            area_name: '陕西省 西安市 雁塔区',
            sms_code: '1',
          },
        },
        token,
      )
    expect((await save()).code).toBe('4220006')
    const identity = { name: '吴思怡', idcard: '11010519491231002X', mobile: '13800000007' }
    await call('PUT', '/account/api/auth', identity, token)
    expect((await save()).code).toBe('2000000')
    // The values come back under other names and in two groups: code as company_code in info,
    // area_name as company_area in infomat.
    const own = await call('GET', '/finance/api/get_my_cus', undefined, token)
    expect(own.data).toMatchObject({
      info: { company_code: '91610000' },
      infomat: { company_area: '陕西省 西安市 雁塔区' },
    })
    // Somebody without a profile gets two empty objects, not a refusal. toEqual would catch any
    // field that leaked over from the member.
    expect((await call('GET', '/finance/api/get_my_cus', undefined, other)).data).toEqual({
      info: {},
      infomat: {},
    })
  })
})

it('pages the dictionaries, each attribute once', async () => {
  // Names all seeded categories but customer.
  const cate_slug = ['new', 'new_build', 'new_sale', 'new_structs', 'store_base', 'base', 'sale', 'sale_ec']
  cate_slug.push('sale_follow', 'promo', 'order', 'find', 'account')
  // These categories hold more than a hundred attributes, so 50 a page leads to three pages.
  const page = (n: number) =>
    call<{ slug: string }[]>('POST', '/tools/api/attr', { style: 1, cate_slug, per_page: 50, page: n })
  const { meta } = await page(1)
  expect(meta.last_page).toBeGreaterThan(1)
  // Pages are counted from 1. Promise.all keeps the order of its input whichever reply comes
  // first, and the check of the last tag below needs that order.
  const pages = await Promise.all(Array.from({ length: meta.last_page }, (_, i) => page(i + 1)))
  const slugs = pages.flatMap(({ data }) => data.map(({ slug }) => slug))
  // Fails when a page drops rows or repeats them at a page boundary.
  expect(slugs).toHaveLength(meta.total)
  // prettier-ignore
  const wanted = `using elec w_sup hpac rent_type rent_amount budget new_hourse second_hourse rent_range_amount new_tag
    sns_source new_build_status new_range_amount new_fix fix new_w_sup new_elec new_range_square new_hpac new_using
    new_m_toward new_m_status new_build_type sns_channel bind_style follow_status follow_level follow_style
    new_m_struct struct channel_style custom_status toward lift situation build see_style school h_level ec rec lup
    sit ecp req fop is_haunted is_leak owner is_owner_connect st_channel second_status type range_amount cycle_date
    range_square pr_level pr_profit_style floor hold ecy year tag dy_staff_period dy_coop_period tag_business job`
  // Collects what is missing instead of testing for true, so a failure names the slugs.
  expect(wanted.split(/\s+/).filter((slug) => !slugs.includes(slug))).toEqual([])
  // Account tags share the slug; the app keeps what comes last.
  expect(pages.flatMap(({ data }) => data).findLast(({ slug }) => slug === 'tag')).toMatchObject({
    title: '房源标签',
  })
})

it('shows an operator its own products beside the platform’s', async () => {
  // This endpoint puts its list in ext, not in data.
  const names = async (ffp_no: string) =>
    (
      await call<{ name: string }[]>('GET', `/finance/api/get_index_product?slug=local&ffp_no=${ffp_no}`)
    ).ext.map(({ name }) => name)
  // The seed gives this product to F1, so F1 sees it and F2 must not.
  expect(await names('F1')).toContain('赎楼过桥金')
  expect(await names('F2')).not.toContain('赎楼过桥金')
})

it('exchanges a long context for a short key and back', async () => {
  // Plus, equals, slash and a character outside ASCII are what careless encoding would change on
  // the way.
  const { ext } = await call('POST', '/finance/api/set_url_token', { token: 'a+b=/长' })
  expect(ext.key).toHaveLength(16)
  expect((await call('POST', '/finance/api/get_url_token', { key: ext.key })).ext.token).toBe('a+b=/长')
  // A key of the right length that was never handed out, so the refusal is for being unknown and
  // not for its form.
  expect((await call('POST', '/finance/api/get_url_token', { key: 'x'.repeat(16) })).code).toBe('1000000')
})

describe('uploads', () => {
  type Policy = Record<'dir' | 'policy' | 'accessid' | 'signature' | 'host', string>
  // Asks for a policy on each call, which the last test of this group needs after the old ones are
  // voided.
  const policyFor = async (type: string) => {
    const token = await tokenOf('broker')
    return (await call<Policy>('GET', `/tools/api/oss/sign?type=${type}`, undefined, token)).data
  }

  // Sends the form a browser would send to object storage. The policy and the key are separate
  // arguments, so a test can combine a real policy with a wrong key or signature.
  function upload(policy: Policy, key: string, file: File) {
    const form = new FormData()
    const entries = {
      key,
      policy: policy.policy,
      OSSAccessKeyId: policy.accessid,
      signature: policy.signature,
    }
    for (const [name, value] of Object.entries(entries)) form.append(name, value)
    // The file goes last: object storage of this kind expects the other form fields before it.
    form.append('file', file)
    // The proxy is given the host without its scheme.
    const host = policy.host.replace('http://', '')
    // No content-type is set, because fetch has to add the multipart boundary itself.
    return fetch(address(`/oss_proxy?url=${host}`), { method: 'POST', body: form })
  }

  it('can be read back at their address', async () => {
    const policy = await policyFor('head_portrait')
    // Bytes that are not valid UTF-8, so handling the upload as text anywhere on the way would
    // change them.
    const bytes = new Uint8Array([0x89, 0x50, 0x4e, 0x47, 0, 255])
    const key = `${policy.dir}me.png`
    expect((await upload(policy, key, new File([bytes], 'me.png'))).status).toBe(200)
    const stored = await fetch(`${policy.host}/${key}`)
    // The File was made without a type, so image/png can't have come from the sender.
    expect(stored.headers.get('content-type')).toBe('image/png')
    expect(new Uint8Array(await stored.arrayBuffer())).toEqual(bytes)
  })

  it('never come back as a page that could run scripts', async () => {
    const policy = await policyFor('sale')
    const key = `${policy.dir}page.html`
    // The upload calls itself HTML on purpose; the stored type must not follow that claim.
    await upload(policy, key, new File(['<script>'], 'page.html', { type: 'text/html' }))
    const stored = await fetch(`${policy.host}/${key}`)
    expect(stored.headers.get('content-type')).toBe('application/octet-stream')
    // Without this header a browser might still guess HTML from the content.
    expect(stored.headers.get('x-content-type-options')).toBe('nosniff')
  })

  it('need a policy that is valid, signed and for their directory', async () => {
    const policy = await policyFor('sale')
    const file = new File(['x'], 'x.png')
    // The policy is genuine, but the key lies outside the directory it was issued for.
    expect((await upload(policy, 'other/x.png', file)).status).toBe(403)
    expect((await upload({ ...policy, signature: 'forged' }, 'sale/x.png', file)).status).toBe(403)
    expect((await upload(policy, 'sale/known.png', file)).status).toBe(200)
    // A taken key is refused with 409, so an upload can't replace a stored file.
    expect((await upload(policy, 'sale/known.png', file)).status).toBe(409)
    await call('POST', '/sandbox/void_policies')
    // The policy that was accepted a moment ago now fails, although its signature is unchanged.
    expect((await upload(policy, 'sale/x.png', file)).status).toBe(403)
    // This key is still free, because the earlier attempts to use it were all refused.
    expect((await upload(await policyFor('sale'), 'sale/x.png', file)).status).toBe(200)
  })
})

describe('odd requests', () => {
  // deep(2) gives {"a":{"a":1}}. Joining text builds thousands of levels without recursion.
  const deep = (levels: number) => `${'{"a":'.repeat(levels)}1${'}'.repeat(levels)}`
  const customer = (name: string) => `{"info":{"name":"${name}","mobile":"13900000001"},"infomat":{}}`

  // Bodies are raw text, since "__proto__" written in an object literal would set the prototype
  // and be lost when turned into JSON. The messaging row expects a short code, as that endpoint
  // answers in another form than the rest.
  it.each([
    ['PUT', '/account/api/info', '{"__proto__":{"name":"x"}}', '4220000'],
    ['PUT', '/account/api/info', '{"constructor":1}', '2000000'],
    ['POST', '/finance/api/add_customer', '{"mobile":{"toString":1}}', '4220000'],
    ['POST', '/finance/api/add_customer', '{"mobile":["13900000001"]}', '4220000'],
    ['POST', '/finance/api/add_customer', deep(20_000), '4220000'],
    ['POST', '/finance/api/add_customer', customer('x'.repeat(300_000)), '4130000'],
    ['POST', '/sandbox/messaging/files', '{}', '414'],
    ['GET', '/finance/api/my_customer_list?type=__proto__', undefined, '2000000'],
    ['GET', '/marketing/api/client/source/list?sort_type=__proto__&type=0', undefined, '2000000'],
    ['GET', '/tools/api/sys/douyin/capacity?type=__proto__', undefined, '4220000'],
  ])('%s %s is answered like any other', async (method, path, body, code) => {
    const headers = { 'x-token': await tokenOf('broker') }
    // Uses fetch directly, so the text arrives exactly as written in the table.
    const response = await fetch(address(path), { method, headers, body })
    expect(await response.json()).toMatchObject({ code })
  })
})

it('says so when no record backs an endpoint', async () => {
  const response = await fetch(address('/finance/api/no_such_thing'))
  expect(response.status).toBe(501)
  expect(await response.json()).toEqual({ code: '5010000', message: '/finance/api/no_such_thing' })
  // Expects precisely this one entry, so the list must hold no unanswered request from before.
  expect((await call('GET', '/sandbox/unanswered')).data).toEqual([
    { method: 'GET', path: '/finance/api/no_such_thing' },
  ])
})

it('publishes every picture its records point to, under whole addresses', async () => {
  const token = await tokenOf('broker')
  const get = (path: string) => call('GET', path, undefined, token)
  // per_page=50 brings all the marketing sources in one reply. The two stores are asked for
  // separately because S9 has no operator and its own set of banners.
  const replies = await Promise.all([
    get('/finance/api/get_index_category'),
    get('/finance/api/get_index_product'),
    get('/marketing/api/client/source/list?per_page=50'),
    get('/finance/api/get_roll'),
    get('/account/api/info'),
    ...['S1', 'S9'].map((store_no) =>
      call('POST', '/finance/api/subinfo', {
        prefix: 'store',
        ffp_no: store_no === 'S1' ? 'F1' : '',
        store_no,
      }),
    ),
  ])
  // Searches the replies as one text. content_json is JSON within JSON, so its quotes are escaped,
  // and stopping at a backslash keeps that out of the address. The Set drops repeats.
  const pictures = new Set(JSON.stringify(replies).match(/http[^"\\]+\.svg/g))
  // Without this check the test would pass even if no picture had been found.
  expect(pictures.size).toBeGreaterThan(30)
  // Turns a picture that loads into an empty text and keeps the address of one that doesn't, so a
  // failure shows which are missing.
  const missing = await Promise.all(
    [...pictures].map(async (address) => ((await fetch(address)).ok ? '' : address)),
  )
  expect(missing.filter(Boolean)).toEqual([])
})

it('sends a film in parts when a player asks so', async () => {
  // Both ends of a range count, so 4-7 is four bytes. In an MP4 file these name the first box,
  // ftyp. The status has to be 206, since 200 would mean the whole film.
  const part = await fetch(address('/static/video/1.mp4'), { headers: { range: 'bytes=4-7' } })
  expect([part.status, await part.text()]).toEqual([206, 'ftyp'])
})

it('lets pages of other hosts send the service’s headers', async () => {
  const asked = 'x-token,x-share,content-type'
  // What a browser asks before it sends a PUT with its own headers to another host. The reply must
  // list the same headers, or the browser would hold the real request back.
  const response = await fetch(address('/account/api/info'), {
    method: 'OPTIONS',
    headers: {
      origin: 'http://app.example',
      'access-control-request-method': 'PUT',
      'access-control-request-headers': asked,
    },
  })
  expect(response.headers.get('access-control-allow-origin')).toBe('*')
  expect(response.headers.get('access-control-allow-headers')).toBe(asked)
  expect(response.headers.get('access-control-allow-methods')).toContain('PUT')
})

it('refuses as often as a test asks, then answers again', async () => {
  // The star covers all paths below the prefix. No number of times is given, and a single refusal
  // is expected.
  await call('POST', '/sandbox/refuse', { path: '/tools/api/*', code: '4100000', message: '维护中' })
  expect(await call('GET', '/tools/api/sys/config/tech')).toMatchObject({
    code: '4100000',
    message: '维护中',
  })
  // The first call has used up the refusal, so the same request goes through.
  expect((await call('GET', '/tools/api/sys/config/tech')).code).toBe('2000000')
})

// A forwarded header is refused even when the socket is local, because the request then came
// through something else. In the last row 4040000 shows that the request got past the address
// check and failed later.
it.each([
  ['/sandbox/reset', '192.168.1.9', {}, '4030000'],
  ['/sandbox/reset', '127.0.0.1', { 'x-forwarded-for': '203.0.113.7' }, '4030000'],
  ['/sandbox/reset', '127.0.0.1', {}, '2000000'],
  // What the platform decides may be told from anywhere.
  ['/sandbox/binding', '192.168.1.9', {}, '4040000'],
])('answers %s from %s with %j by %s', async (path, remoteAddress, headers, code) => {
  // Stands in for the Node request that the server adapter passes along, which lets the test
  // choose the sender's address without a real connection.
  const incoming = { socket: { remoteAddress, localAddress: '127.0.0.1' } }
  const request = new Request(`http://sandbox${path}`, { method: 'POST', headers })
  // The second argument of fetch is Hono's environment, where the app can find incoming. Each row
  // gets a sandbox created on the spot.
  expect(await (await createSandbox().fetch(request, { incoming })).json()).toMatchObject({ code })
})
