import { Hono } from 'hono'
import { forVisitors } from '../access.ts'
import { pagedOrNone, ok, refuse } from '../reply.ts'
import { inPool, passed, unitPrice } from './listings.ts'
import { accountOf } from './lists.ts'
import { projectDetail, projects } from './projects.ts'
import { publicRow } from './publicSearch.ts'
import type { Held, Listing } from './records.ts'
import { newHomes, rent, second } from './trades.ts'

/** The pages of single listings and projects, which strangers open from shared links. */
export const publicPages = new Hono()

/** Whom to ask about a house; an empty record when nobody looks after it. */
function brokerOf({ holder }: Pick<Held, 'holder'>) {
  const account = accountOf(holder)
  if (!account) return {}
  const { id, name, head_portrait, mobile, account_no } = account
  return { id, name, head_portrait, mobile, promo_code: `P${account_no}` }
}

/** What tells where exactly the house is stays with its broker, as its owner does. */
const secret = ['floor_number', 'situation', 'cycle_date']

const films = [
  ['客厅与阳台实拍', '00:06'],
  ['小区环境走一圈', '00:06'],
]
/** Every third listing has been filmed. */
const videosOf = ({ id }: Listing) =>
  id % 3 !== 1
    ? []
    : films.map(([title, duration], index) => ({
        id: id * 10 + index,
        title,
        duration,
        url: `/static/video/${index + 1}.mp4`,
        cover_url: `/static/house/${((id + index) % 8) + 1}.svg`,
      }))

function detail(listing: Listing) {
  const { id, hourse_no, title, img, imgs, ec, zonule, area_name, address, lat, lng } = listing
  const { is_light, light_remark, is_mean, mean_remark, is_publish } = listing
  return ok({
    id,
    hourse_no,
    title,
    img,
    imgs,
    ec,
    zonule,
    area_name,
    address,
    lat,
    lng,
    is_publish,
    attr: listing.attr.filter(({ slug }) => !secret.includes(slug)),
    price: unitPrice(listing),
    light_remark: is_light ? light_remark : '',
    mean_remark: is_mean ? mean_remark : '',
    videos: videosOf(listing),
    status_text: is_publish ? '已上架' : '该房源已下架',
    broker: brokerOf(listing),
  })
}

for (const { base, listings } of [second, rent]) {
  /** Links outlive the offer: what has once been passed can still be looked at. */
  const find = (id: string) =>
    listings.find((known) => String(known.id) === id && known.status === passed && !known.lead) ??
    refuse('0000000', '当前房源已被删除或不存在')

  for (const view of ['detail', 'show'])
    publicPages.get(`${base}/home/:id/${view}`, forVisitors, (c) => detail(find(c.req.param('id'))))

  publicPages.get(`${base}/home/:id/zonule`, forVisitors, (c) => {
    const listing = find(c.req.param('id'))
    const same = listings.filter((known) => inPool(known) && known.zonule === listing.zonule)
    return pagedOrNone(
      same.map((known) => publicRow(known, listing)),
      c.req.query(),
    )
  })

  publicPages.get(`${base}/home/:id/near`, forVisitors, (c) => {
    const listing = find(c.req.param('id'))
    const others = listings
      .filter((known) => inPool(known) && known.zonule !== listing.zonule)
      .map((known) => publicRow(known, listing))
      .toSorted((one, other) => one.distance - other.distance)
    return pagedOrNone(others, c.req.query())
  })
}

for (const view of ['detail', 'show']) {
  publicPages.get(`${newHomes.base}/:id/${view}`, forVisitors, (c) => {
    // Appointments name the project by its number.
    const wanted = c.req.param('id')
    const project = projects.find((known) => [String(known.id), known.hourse_new_no].includes(wanted))
    if (!project) refuse('4040000', '当前楼盘已被删除或不存在')
    return ok({ ...projectDetail(project), broker: brokerOf(project) })
  })
}
