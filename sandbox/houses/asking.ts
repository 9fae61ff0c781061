/*
 * Builds the router through which requests to find or see a house enter a trade's records. Both
 * routes check what was sent and end in the shared file function, which adds the record to
 * requests.find or requests.see. A find request goes in as it is, while a visit is first tied to a
 * project or listing, checked for a repeat and, where needed, proved by an SMS code.
 */
import { Hono } from 'hono'
import { caller, forVisitors, visitor } from '../access.ts'
import { fields, isMobile, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { useSmsCode } from '../sms.ts'
import { dayFromNow, nextId, timeText } from '../store.ts'
import { inPool } from './listings.ts'
import { accountOf } from './lists.ts'
import { recordNo } from './numbers.ts'
import { projects } from './projects.ts'
import type { HouseRequest } from './records.ts'
import type { Trade } from './trades.ts'

/** Where the brokers' requests come from: whoever is signed in may ask for a house, and everybody to see one. */
export function askingOf(trade: Trade): Hono {
  const router = new Hono()
  const { base, requests } = trade
  const isNew = trade.id === 'new'

  // more is spread last, so what a route passes replaces the defaults, such as the empty area_code
  // or holder.
  function file(
    kind: 'find' | 'see',
    sent: Fields,
    more: Partial<HouseRequest> & Pick<HouseRequest, 'area_name'>,
  ) {
    const [name, mobile] = [text(sent.name), text(sent.mobile)]
    if (!name || !isMobile(mobile)) refuse('4220000', '请填写姓名和正确的手机号')
    const id = nextId(requests[kind])
    requests[kind].push({
      id,
      no: recordNo(trade.letter, kind === 'find' ? 'X' : 'Y', id),
      name,
      mobile,
      channel: 3,
      channel_style: 2,
      area_code: [],
      budget: [],
      struct: [],
      status: 0,
      remark: '',
      hourse_no: '',
      see_cycle_date: '',
      custom_no: '',
      holder: '',
      assigner: '',
      ffp_no: 'F1',
      store_no: 'S1',
      create_time: timeText(),
      ...more,
    })
  }

  // Takes a single value or a list alike: 'a' becomes ['a'], a list stays flat, and blank entries
  // are dropped.
  const labels = (value: unknown) => [value].flat().map(text).filter(Boolean)

  router.post(`${base}/my/find`, async (c) => {
    caller(c)
    const sent = await fields(c)
    // budget and struct may come inside attr or beside the other fields.
    const attr = isRecord(sent.attr) ? sent.attr : sent
    file('find', sent, {
      area_name: text(sent.area_name),
      area_code: labels(sent.area_code),
      budget: labels(attr.budget),
      struct: labels(attr.struct),
      remark: text(sent.remark),
      // New homes have no leads to claim: the store gives its requests out.
      lead: isNew ? undefined : 'area',
    })
    return ok()
  })

  router.post(`${base}/my/see/:id`, forVisitors, async (c) => {
    const [sent, id] = [await fields(c), c.req.param('id')]
    if (!/^\d{4}-\d\d-\d\d$/.test(text(sent.see_cycle_date))) refuse('4220000', '请选择看房日期')
    const see_cycle_date = text(sent.see_cycle_date)
    // Comparing as text works because the pattern above has already required zero-padded parts,
    // which sort in calendar order.
    if (see_cycle_date < dayFromNow(0)) refuse('4220000', '选择日期,不能小于当前日期')
    // Only the new trade looks among the projects, and a project found there wins over a listing
    // with the same id.
    const project = isNew ? projects.find((known) => String(known.id) === id) : undefined
    const listing = trade.listings.find((known) => String(known.id) === id && inPool(known))
    const house = project ?? listing ?? refuse('4040000', '当前房源已被删除或不存在')
    const wanted = accountOf(house.holder)
    const mobile = text(sent.mobile)
    // Without a project the house must be the listing, since refuse has ended the request when
    // both are lacking.
    const hourse_no = project?.hourse_new_no ?? listing!.hourse_no
    // Sent again after a lost reply, it is still one visit.
    const isBooked = requests.see.some(
      (known) =>
        known.mobile === mobile && known.hourse_no === hourse_no && known.see_cycle_date === see_cycle_date,
    )
    // The number is known to be theirs when it is the account's own; any other has to be proved.
    if (visitor(c)?.mobile !== mobile) useSmsCode(['see'], mobile, text(sent.sms_code), isBooked)
    // A repeat files nothing but still gets the same answer, including first_id.
    if (!isBooked)
      file('see', sent, {
        area_name: house.area_name,
        area_code: house.area_code,
        see_cycle_date,
        hourse_no,
        ...(wanted && { holder: wanted.account_no, ffp_no: wanted.ffp_no, store_no: wanted.store_no }),
      })
    return ok(null, { ext: { first_id: wanted?.id ?? '' } })
  })

  return router
}
