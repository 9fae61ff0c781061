/*
 * Answers for the brokers' public homepages: card, poster code, store, colleagues and style, along
 * with the leads and settings that a broker sees alone. Routes marked forVisitors find the broker
 * by what the request names; the others take the account from the session, so brokers change only
 * their own style. Style choices are kept per account and read by both the public page and the
 * settings.
 */
import { Hono } from 'hono'
import { toBuffer } from 'qrcode'
import { caller, forVisitors, maySee, officeRoles } from '../access.ts'
import { publicCard } from '../profile.ts'
import type { Account } from '../records.ts'
import { fields, ok, pagedOrNone, refuse, text } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { records } from '../store.ts'
import { seedLeads } from './leads.ts'

/** The brokers' homepages, which everybody may see, and what a broker sets up for them. */
export const brokerCentre = new Hono()

/**
 * Lookups by id, by promo code and by store all ask this, so a disabled broker disappears from all
 * three together.
 */
const hasHomepage = ({ login_prefix, is_disabled }: Account) => login_prefix !== 'member' && !is_disabled

/**
 * A10003 becomes PA10003. The poster route finds the broker by building the same text for the
 * accounts and comparing, so the format is decided here alone.
 */
const promoOf = ({ account_no }: Account) => `P${account_no}`

/**
 * The id comes from the path as text, while the records are compared after conversion. Members and
 * disabled accounts get the same answer as an unknown id.
 */
const brokerBy = (id: string) =>
  accounts.find((known) => String(known.id) === id && hasHomepage(known)) ?? refuse('0000000', '经纪人不存在')

brokerCentre.get('/account/api/home/broker/:id/info', forVisitors, (c) => {
  const broker = brokerBy(c.req.param('id'))
  const { id, ffp_no, store_no } = broker
  return ok({ ...publicCard(broker), id, ffp_no, store_no, promo_code: promoOf(broker) })
})

/** The code on a broker's poster, which leads to the homepage. */
brokerCentre.get('/account/api/site/qrcode', forVisitors, async (c) => {
  const { type, promo = '' } = c.req.query()
  const broker = accounts.find((known) => promo === promoOf(known) && hasHomepage(known))
  if (type !== 'home' || !broker) refuse('4220000', '推广码不正确')
  const query = new URLSearchParams({ promo, broker: String(broker.id), redirect: 'index' })
  // Resolved against the address of the request, so the code leads to the host that the poster was
  // asked from.
  const address = new URL(`/subpages/my/index/index?${query}`, c.req.url)
  const picture = await toBuffer(address.href, { width: 420, margin: 1 })
  return c.body(new Uint8Array(picture), 200, { 'content-type': 'image/png' })
})

/** Who may answer customers in a console of their own. The office decides it. */
const consoles = ['A10003']

brokerCentre.get('/account/api/home/broker/:id/capacity', forVisitors, (c) => {
  const { account_no } = brokerBy(c.req.param('id'))
  return ok({ is_im_capacity: consoles.includes(account_no) ? 1 : 0, is_private_capacity: 0 })
})

const modules = ['module_second_hourse', 'module_new_hourse', 'module_rent_hourse']

/** What the platform offers at all; whose page it is makes no difference. */
brokerCentre.get('/tools/api/sys/modules/grant', forVisitors, () =>
  ok(Object.fromEntries(modules.map((module) => [module, 1]))),
)

// The styles of the homepage, and who has chosen which.
const styles = [
  { template_no: 'T_N227272396310666', name: '蓝色海岸' },
  { template_no: 'T_N227272630951505', name: '金色礼遇' },
  { template_no: 'T_N227272736935129', name: '清新绿意' },
]
const choices = records<{ account_no: string; template_no: string }>()
/**
 * Only those who have chosen are in the list; for the others the first style counts, so the order
 * of styles sets the default.
 */
const styleOf = (owner: string) =>
  choices.find(({ account_no }) => account_no === owner)?.template_no ?? styles[0]!.template_no

brokerCentre.get('/account/api/home/page_style/info', forVisitors, (c) =>
  ok({ template_no: styleOf(c.req.query('account_no') ?? '') }),
)

brokerCentre.get('/account/api/my/page_style', (c) => {
  const chosen = styleOf(caller(c).account_no)
  // Here is_default marks the style this broker uses now. Pictures go by position: the second
  // style shows 2.svg, so reordering the styles means renaming the pictures.
  const list = styles.map((style, index) => ({
    ...style,
    is_default: style.template_no === chosen ? 1 : 0,
    style: { img: `/static/homepage/${index + 1}.svg` },
  }))
  return ok({ list })
})

brokerCentre.post('/account/api/my/page_style/setting', async (c) => {
  const { account_no } = caller(c)
  const template_no = text((await fields(c)).template_no)
  if (!styles.some((style) => style.template_no === template_no)) refuse('4220000', '模版不存在')
  const choice = choices.find((known) => known.account_no === account_no)
  // Changed in place to keep one choice per account; of two, styleOf would go on finding the
  // older.
  if (choice) choice.template_no = template_no
  else choices.push({ account_no, template_no })
  return ok()
})

/** The store that strangers see, and who works there in houses. */
const stores = records(() => [
  {
    ffp_no: 'F1',
    name: 'Halvora 高新路店',
    logo: '/static/site/logo.svg',
    hotline: '400-820-6060',
    address: '陕西省西安市雁塔区科技路201号',
    address_lng: 108.8957,
    address_lat: 34.2341,
  },
])

brokerCentre.get('/company/api/home/ffp/auth/info', forVisitors, (c) =>
  ok(stores.find(({ ffp_no }) => ffp_no === c.req.query('ffp_no')) ?? refuse('0000000', '门店不存在')),
)

brokerCentre.get('/account/api/home/broker', forVisitors, (c) => {
  const { ffp_no, ...page } = c.req.query()
  // A colleague needs the same ffp_no and at least one of the three house modules; somebody who
  // has only other modules isn't listed.
  const colleagues = accounts.filter(
    (known) =>
      hasHomepage(known) && known.ffp_no === ffp_no && modules.some((module) => maySee(known, module)),
  )
  // Picks the fields one by one, because strangers read this list and an account holds more than
  // they should get.
  const cards = colleagues.map(({ id, name, head_portrait, mobile, card }) => {
    const { tag, area_name } = card
    return { id, name, head_portrait, mobile, tag, area_name }
  })
  return pagedOrNone(cards, page)
})

const leads = records(seedLeads)

brokerCentre.get('/account/api/my/douyin/im_auth', (c) => {
  const { account_no } = caller(c, ...officeRoles)
  const own = leads.filter((lead) => lead.account_no === account_no)
  // The owner's account_no serves to select the leads and isn't sent along.
  return pagedOrNone(
    own.map(({ id, member, update_time }) => ({ id, member, update_time })),
    c.req.query(),
  )
})
