/*
 * Keeps brokers' applications for binding a short-video account and serves the choices, texts and
 * decisions around them. An application is checked and stored under review; the decision route
 * then moves it along a table of allowed steps, and its status settles whether the broker may
 * send, change or delete it. All of them lie in one shared list, which holds at most one per
 * account because a new one replaces the old. The brokers' own routes find the application by the
 * signed-in account.
 */
import { Hono } from 'hono'
import { bindingLetter } from '../../src/areas/profile/bindingLetter.ts'
import { caller, forVisitors, officeRoles } from '../access.ts'
import { html, htmlPage } from '../htmlPage.ts'
import type { Account } from '../records.ts'
import { entryOf, fields, isRecord, ok, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { attributes } from '../seed/attributes.ts'
import { dayFromNow, records, remove, timeText } from '../store.ts'

/** Brokers apply for binding their short-video account to the platform's mini program. One application each. */
export const bindings = new Hono()

type Status = 0 | 1 | 2 | 3 | 4
/**
 * The names take their numbers by position, so 2 is failed and 4 is rejected. Clients receive and
 * send these numbers: reordering the names changes what they mean.
 */
const [underReview, bound, failed, inProgress, rejected] = [0, 1, 2, 3, 4] as const

interface Binding {
  account_no: string
  status: Status
  remark: string
  create_time: string
  /** As it was sent. */
  sent: Fields
}
/** Brand accounts are applied for elsewhere; their brokers mend such an application here. */
const applications = records<Binding>(() => [
  {
    account_no: 'A10011',
    status: failed,
    remark: '抖音号所属主体与填写的不一致，请核对后重新提交',
    create_time: `${dayFromNow(-2)} 10:20`,
    sent: {
      type: 1,
      douyin_no: 'luo_yinuo',
      main_type: 2,
      douyin_type: 0,
      capacity: ['video_publish', 'home_entry'],
    },
  },
])
const applicationOf = ({ account_no }: Account) => applications.find((one) => one.account_no === account_no)

const post = { title: '发布短视频', slug: 'video_publish' }
const capacities: Record<string, { title: string; slug: string }[]> = {
  1: [post, { title: '主页展示小程序', slug: 'home_entry' }, { title: '私信接待', slug: 'im_reply' }],
  2: [post, { title: '私信接待', slug: 'im_reply' }],
  3: [post, { title: '直播间挂载', slug: 'live_mount' }, { title: '短视频挂载', slug: 'video_mount' }],
}
/**
 * Ends the request for a type without an entry, so that callers can count on a list.
 */
const capacitiesOf = (type: unknown) => entryOf(capacities, type) ?? refuse('4220000', '账号类型不正确')

bindings.get('/tools/api/sys/douyin/capacity', (c) => ok(capacitiesOf(c.req.query('type'))))

bindings.get('/tools/api/sys/template', () =>
  ok({
    coop_contract_template: '/static/binding/template.svg',
    coop_contract_example: '/static/binding/example.svg',
  }),
)

/** How a term is called that ends on the given day: terms end the day before their last month is full. */
function periodName(slug: string, end: string, start: string) {
  // The added day makes the last month full: an application of 15 March whose term ends on 14
  // March a year later spans 15 March to 15 March.
  const [from, to] = [new Date(start.slice(0, 10)), new Date(Date.parse(end) + 24 * 3600_000)]
  // Counts calendar months without regard to the day, 12 in that example. The terms use their
  // length in months as id, and a length that no term has gives an empty name.
  const months = (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth()
  const terms = attributes.find((one) => one.slug === slug)?.attr as { id: number; name: string }[]
  return terms.find(({ id }) => id === months)?.name ?? ''
}

const types = { 1: '企业号', 2: '个人号' } as Record<string, string>
const subjects = { 1: '同主体抖音号', 2: '不同主体抖音号' } as Record<string, string>

/** The application as its broker reads it. */
function detailOf({ sent, status, remark, create_time }: Binding) {
  // Takes out what is translated or placed by hand below; the rest, such as douyin_no, goes back
  // as it was sent. It is spread first, so a sent field called status or remark can't hide the
  // real one.
  const { type, capacity, end_date, main_type, douyin_type, ...entered } = sent
  const slugs = capacity as string[]
  const term = Number(type) === 2 ? 'dy_staff_period' : 'dy_coop_period'
  return {
    ...entered,
    type,
    status,
    remark,
    create_time,
    douyin_type,
    douyin_type_text: entryOf(types, douyin_type) ?? '',
    main_type_text: entryOf(subjects, main_type) ?? '',
    capacity: slugs.map((one) => ({ name: capacitiesOf(type).find(({ slug }) => slug === one)?.title })),
    end_date,
    period: end_date ? periodName(term, text(end_date), create_time) : '',
  }
}

bindings.get('/account/api/broker/douyin/detail', (c) => {
  const account = caller(c, ...officeRoles)
  if (c.req.query('account_no') !== account.account_no) refuse('4030000', '只能查看自己的申请')
  return ok(detailOf(applicationOf(account) ?? refuse('0000000', '暂无申请')))
})

const filled = (sent: Fields, ...names: string[]) => names.every((name) => text(sent[name]))

/** What each kind of account has to prove. */
function checked(sent: Fields): Fields {
  const offered = capacitiesOf(sent.type).map(({ slug }) => slug)
  const chosen = Array.isArray(sent.capacity) ? sent.capacity : []
  // The length is tested by itself, since every is true for an empty list. Type 2 with home_entry
  // is refused here, as only type 1 offers it.
  if (!chosen.length || !chosen.every((slug) => offered.includes(slug as string)))
    refuse('422U014', '请选择授权能力')
  if (!/^[\w.]+$/.test(text(sent.douyin_no))) refuse('422U014', '抖音号格式不正确')
  // Type 1 is done at this point; the other types go on to prove the owner, with pictures and an
  // end date.
  if (Number(sent.type) === 1) return sent
  // With douyin_type 1 the owner is a company and gives its name; otherwise it is a person with
  // name and idcard.
  const owner = Number(sent.douyin_type) === 1 ? ['company_name'] : ['name', 'idcard']
  if (!filled(sent, ...owner)) refuse('422U014', '请完善账号主体信息')
  const pictures = Array.isArray(sent.imgs) ? sent.imgs : []
  if (!pictures.length || !pictures.every((one) => isRecord(one) && filled(one, 'type', 'url')))
    refuse('422U014', '请上传证明材料')
  if (!/^\d{4}-\d\d-\d\d$/.test(text(sent.end_date))) refuse('422U014', '请选择过期时间')
  return sent
}

function apply({ account_no }: Account, form: Fields) {
  // Has to come before the removal: a form that is refused then leaves the earlier application as
  // it was.
  const sent = checked(form)
  remove(applications, (one) => one.account_no === account_no)
  const create_time = timeText().slice(0, 16)
  applications.push({ account_no, status: underReview, remark: '', create_time, sent })
  return ok()
}

bindings.post('/account/api/broker/douyin/add', async (c) => {
  const account = caller(c, ...officeRoles)
  const known = applicationOf(account)
  // A failed application may be replaced by a new one. A rejected one has to be changed or deleted
  // instead, and the other states block a second application.
  if (known && known.status !== failed) refuse('422U013', '您已提交过申请')
  return apply(account, await fields(c))
})

bindings.put('/account/api/broker/douyin/update', async (c) => {
  const account = caller(c, ...officeRoles)
  if (applicationOf(account)?.status !== rejected) refuse('422U013', '当前申请不能修改')
  return apply(account, await fields(c))
})

bindings.delete('/account/api/broker/douyin', (c) => {
  const account = caller(c, ...officeRoles)
  const status = applicationOf(account)?.status
  // Without an application the status is undefined, which is refused here as well.
  if (status !== failed && status !== rejected) refuse('4090000', '当前申请不能删除')
  remove(applications, (one) => one.account_no === account.account_no)
  return ok()
})

const letters: Record<string, string> = { brand: '品牌号', staff: '员工号', cooperation: '合作号' }

bindings.get('/website/agreements/:name{(brand|staff|cooperation)1.html}', forVisitors, (c) => {
  // Cuts off the six characters of 1.html, so brand1.html becomes brand. The pattern in the path
  // admits just the keys of letters; a new letter has to be added to both.
  const { title, opening, sections } = bindingLetter(letters[c.req.param('name').slice(0, -6)]!)
  const paragraph = (content: string) => html`<p>${content}</p>`
  const section = ({ heading, paragraphs }: (typeof sections)[number]) =>
    html`<h2>${heading}</h2>
      ${paragraphs.map(paragraph)}`
  return c.html(htmlPage(title, html`${paragraph(opening)}${sections.map(section)}`))
})

/** What the platform may make of an application. */
const next: Partial<Record<Status, readonly Status[]>> = {
  [underReview]: [inProgress, failed, rejected],
  [inProgress]: [bound, failed],
}

/** {username, status, remark}: the platform's decision about the account's application. */
bindings.post('/sandbox/binding', forVisitors, async (c) => {
  const { username, status, remark } = await fields(c)
  const account = accounts.find((one) => one.username === username) ?? refuse('4040000', '账号不存在')
  const application = applicationOf(account) ?? refuse('4040000', '没有申请')
  // An application gets bound only by way of in progress: from 0 straight to 1 is refused, from 0
  // to 3 and then to 1 passes. States without an entry in the table can't be changed here.
  if (!next[application.status]?.includes(Number(status) as Status)) refuse('4090000', '申请不在这一步')
  Object.assign(application, { status: Number(status), remark: text(remark) })
  return ok()
})
