/*
 * Serves the requests that people make to find a house or to see one, for whichever trade it is
 * given. Each route takes the caller, checks a permission or the hold on the record, and then
 * reads or changes the trade's own request arrays in place. Answers pass through a row function
 * chosen by trade and kind, because new homes use other field names. A request can end by being
 * turned into a customer, whose number is then kept on the request.
 */
import { Hono } from 'hono'
import { caller } from '../access.ts'
import { mentions } from '../filters.ts'
import type { Account } from '../records.ts'
import { fields, ok, refuse, text, type Fields } from '../reply.ts'
import { nextId, timeText } from '../store.ts'
import { attributesOf, unitPrice } from './listings.ts'
import {
  brokerOf,
  claim,
  inTab,
  listed,
  optionName,
  passes,
  passOn,
  sees,
  seesLead,
  sourceTexts,
} from './lists.ts'
import { recordNo } from './numbers.ts'
import { projects } from './projects.ts'
import type { HouseRequest } from './records.ts'
import type { Trade } from './trades.ts'

type Kind = 'find' | 'see'

/**
 * Name and mobile are left out on purpose: second-hand and rental rows carry them flat, new-home
 * rows inside `customer`.
 */
const common = (request: HouseRequest) => ({
  id: request.id,
  status: request.status,
  remark: request.remark,
  status_text: optionName('custom_status', request.status),
  area_name: request.area_name,
  area_code: request.area_code,
  create_time: request.create_time,
  ...sourceTexts(request),
  first_json: brokerOf(request),
})

const wishes = ({ budget, struct }: HouseRequest) => ({ budget, struct })

function findRow(request: HouseRequest) {
  // Each wish becomes a slug with its values, so a budget of ['150-200万'] is sent as {slug:
  // 'budget', value: ['150-200万']}. New homes send the plain object instead.
  const attr = Object.entries(wishes(request)).map(([slug, value]) => ({ slug, value }))
  return { ...common(request), request_no: request.no, name: request.name, mobile: request.mobile, attr }
}

/** New homes name and nest things otherwise. */
const newCommon = (request: HouseRequest) => ({
  ...common(request),
  customer: { name: request.name, mobile: request.mobile },
})
const newFindRow = (request: HouseRequest) => ({
  ...newCommon(request),
  find_no: request.no,
  attr: wishes(request),
})

function seeRow(trade: Trade, request: HouseRequest) {
  const { hourse_no, see_cycle_date } = request
  // The house is looked up afresh for each row, so the row shows its present title and price. If
  // no listing has that number, the texts are empty and the price is undefined.
  const listing = trade.listings.find((known) => known.hourse_no === hourse_no)
  return {
    ...common(request),
    request_no: request.no,
    name: request.name,
    mobile: request.mobile,
    hourse_no,
    see_cycle_date,
    img: listing?.img ?? '',
    title: listing?.title ?? '',
    zonule: listing?.zonule ?? '',
    attr: { ...attributesOf(listing?.attr ?? []), price: listing && unitPrice(listing) },
  }
}

function newSeeRow(request: HouseRequest) {
  const { hourse_no, see_cycle_date } = request
  // For new homes the request's `hourse_no` holds the project's number, such as XF20260001. The
  // row sends that as `hourse_new_no` and puts the project's id in `hourse_no`.
  const project = projects.find((known) => known.hourse_new_no === hourse_no)
  return {
    ...newCommon(request),
    see_no: request.no,
    // The project's page goes by its id.
    hourse_no: String(project?.id ?? ''),
    hourse_new_no: hourse_no,
    see_cycle_date,
    img: project?.img ?? '',
    build_name: project?.build_name ?? '',
    show_attr: project?.show_attr,
    title: project?.build_name ?? '',
    attr: { tag: project?.tag ?? [] },
  }
}

/** Requests to find a house and to see one, the leads among them, and what brokers do with them. */
export function requestsOf(trade: Trade): Hono {
  const router = new Hono()
  const { base, requests } = trade
  const isNew = trade.id === 'new'
  // The row functions are settled once per trade; only the second-hand and rental `see` row needs
  // the trade itself, to search its listings.
  const rowOf = {
    find: isNew ? newFindRow : findRow,
    see: isNew ? newSeeRow : (request: HouseRequest) => seeRow(trade, request),
  }

  // Ids are compared as text, so '01' does not find record 1. Callers use the result without a
  // check and rely on `refuse` not returning.
  const find = (kind: Kind, id: string) =>
    requests[kind].find((request) => String(request.id) === id) ?? refuse('4040000', '记录不存在')

  // A record counts as the caller's own if it would appear under tab 0 or tab 1 of the list.
  // Reading one, setting its status and turning it all go through here.
  function own(account: Account, kind: Kind, id: string) {
    const request = find(kind, id)
    return [0, 1].some((tab) => inTab(request, account, tab))
      ? request
      : refuse('4030000', '您没有权限操作该记录')
  }

  function show(kind: Kind, query: Fields, holds: (request: HouseRequest) => boolean) {
    // `holds` sets whose records may appear; the query can only narrow that. `keyword` and
    // `customer` are tested separately against the same four fields, and both have to pass.
    const found = requests[kind].filter(
      (request) =>
        holds(request) &&
        passes(request, query) &&
        [query.keyword, query.customer].every((word) =>
          mentions(word, request.no, request.name, request.mobile, request.hourse_no),
        ),
    )
    return listed(found, query, rowOf[kind])
  }

  // The two lists of leads differ only in who may claim them: those open to the area, and those
  // given to a store.
  for (const [path, lead] of [
    ['find', 'area'],
    ['find/task', 'store'],
  ] as const) {
    router.get(`${base}/plat/${path}`, (c) => {
      const account = caller(c)
      trade.mustSee(account, 'custom_plat:view')
      return show('find', c.req.query(), (request) => seesLead(request, account, lead))
    })
  }

  router.post(`${base}/plat/find/:id/claim`, (c) => {
    const account = caller(c)
    trade.mustPress(account, 'custom_plat:cliam')
    // `find` only makes sure that the request exists; whether this account may take it is left to
    // `claim`.
    claim(find('find', c.req.param('id')), account)
    return ok()
  })

  for (const kind of ['find', 'see'] as const) {
    router.get(`${base}/${kind}`, (c) => {
      const [account, query] = [caller(c), c.req.query()]
      trade.mustSee(account, `${kind}:view`)
      return show(kind, query, (request) => inTab(request, account, query.query_type))
    })

    router.get(`${base}/${kind}/:id`, (c) => ok(rowOf[kind](own(caller(c), kind, c.req.param('id')))))

    router.post(`${base}/${kind}/:id/status`, async (c) => {
      const account = caller(c)
      trade.mustPress(account, `${kind}:status`)
      const request = own(account, kind, c.req.param('id'))
      const { status, remark } = await fields(c)
      // The status must be one of the known options before anything is written. It may arrive as
      // text, so it is stored as a number, and the remark is cut to 255 characters.
      if (!optionName('custom_status', status)) refuse('4220000', '请选择状态')
      Object.assign(request, { status: Number(status), remark: text(remark).slice(0, 255) })
      return ok()
    })

    router.post(`${base}/${kind}/:id/turn`, (c) => {
      const account = caller(c)
      trade.mustPress(account, `${kind}:turn`)
      const request = own(account, kind, c.req.param('id'))
      // A filled `custom_no` marks the request as turned. Nothing is awaited between this check
      // and the assignment below, so two calls cannot both make a customer.
      if (request.custom_no) refuse('4090000', `已转为客源（${request.custom_no}），请勿重复操作`)
      request.custom_no = turn(trade, kind, request)
      return ok()
    })

    // The same word serves as the path's end, as part of the permission and as the mode given to
    // `passOn`, so the three must stay alike.
    for (const how of ['gave', 'first']) {
      router.put(`${base}/${kind}/:id/${how}`, async (c) => {
        const account = caller(c)
        trade.mustPress(account, `${kind}:${how}`)
        const request = find(kind, c.req.param('id'))
        // Passing on asks for `sees` rather than `own`, so it follows a different rule from the
        // routes above. The check comes before the body is read or the request is touched.
        if (!sees(request, account)) refuse('4030000', '您没有权限操作该记录')
        passOn(request, account, how, (await fields(c)).first_admin_id)
        return ok()
      })
    }
  }

  return router
}

/** Makes a customer of the person who asked, and gives back the customer's number. */
function turn(trade: Trade, kind: Kind, request: HouseRequest): string {
  // The id is taken before the push and also makes the number: with letter E, id 17 gives
  // EK20260017.
  const id = nextId(trade.customers)
  const custom_no = recordNo(trade.letter, 'K', id)
  const { name, mobile, channel, channel_style, area_name, area_code, status, remark, hourse_no } = request
  const { holder, ffp_no, store_no } = request
  // Projects are searched only for new homes, and only after the trade's own listings. The result
  // may be undefined, which the attributes below allow for.
  const house =
    trade.listings.find((known) => known.hourse_no === hourse_no) ??
    projects.find((known) => trade.id === 'new' && known.hourse_new_no === hourse_no)
  // The customer stays with the request's holder and store, but starts without an assigner. What
  // goes into `attr` depends on the kind: the wishes of a search, or the house and day of a
  // viewing.
  trade.customers.push({
    id,
    custom_no,
    name,
    mobile,
    channel,
    channel_style,
    area_name,
    area_code,
    status,
    remark,
    hourse_no,
    holder,
    assigner: '',
    ffp_no,
    store_no,
    deleted: false,
    create_time: timeText(),
    type: kind === 'find' ? 1 : 2,
    attr:
      kind === 'find'
        ? wishes(request)
        : {
            title: house && ('title' in house ? house.title : house.build_name),
            zonule: house && 'zonule' in house ? house.zonule : '',
            see_cycle_date: request.see_cycle_date,
          },
  })
  return custom_no
}
