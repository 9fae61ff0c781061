/*
 * Turns short tables of demo rows into full loan cases, and makes the customer files, follow-up
 * notes and asset entries out of those cases. The rows get an age, are sorted oldest first and
 * pass through seedCases, where a row's position sets its id, its numbers and the made-up customer
 * details. Nothing is random, so only the dates follow the clock, but adding or moving a row can
 * renumber others. A row's progress decides the most: its stage, its holders, the steps already
 * filled in and who moved the case last.
 */
import { accounts } from '../seed/accounts.ts'
import { attributes } from '../seed/attributes.ts'
import type { Product } from '../records.ts'
import { categoryNameOf, products } from '../seed/products.ts'
import { records, timeText } from '../store.ts'
import type { FormField } from './forms.ts'
import { approval, lending, reason } from './progress.ts'
import type { AssetEntry, Case, CustomerFile, FollowUp, Holder, Step } from './records.ts'
import { assetKinds, caseForm, demand, handlingRoles, stepsOf } from './templates.ts'

/** A number is the current step of a case in handling. */
type Progress = 'own' | 'waiting' | number | 'approved' | 'rejected' | 'lent' | 'failed'

interface Plan {
  name: string
  broker: string
  /**
   * Sets both the stage and the filled steps: 'own' and 'waiting' leave the flow untouched, while
   * a number or an outcome puts the case in handling.
   */
  progress: Progress
  /** Position in the catalogue; none chosen when absent. */
  product?: number
  tag?: string[]
  /**
   * Index into the list of sources in view.ts; 0 when absent.
   */
  source?: Case['source']
  /** Why the case lies in the lead pool or in the recycle bin. */
  pooled?: string
  /**
   * The reason becomes the recycle note, and the manager is entered as the one who ended the case.
   * The progress stays what it was.
   */
  terminated?: string
  /**
   * Only the account that moved the case last counts as having seen it, so the others find one
   * unread move.
   */
  unread?: boolean
  /** The day of an old case; the others are always recent. */
  created?: string
  /**
   * Leaves the mobile number empty. Rows of the ordinary user ignore this, since they take the
   * number of the account.
   */
  noMobile?: boolean
}

/**
 * The product is the third item of a row, so a row that has extras but no product must spell out
 * undefined there. The extras are spread last and win over the positional values.
 */
const plan = (broker: string, rows: [string, Progress, number?, Partial<Plan>?][]): Plan[] =>
  rows.map(([name, progress, product, more]) => ({ broker, name, progress, product, ...more }))

/** The ordinary user of the demo, who applies for loans and sees the cases from the other side. */
const applicant = 'member'

/**
 * The order of the rows is their age: at 2.3 days a row, the first is 0.23 days old and the second
 * 2.53, unless a row brings its own day.
 */
const brokerPlans = plan('broker', [
  ['贾明辉', 'own', 1, { tag: ['重要客户', '急用款'] }],
  ['田雨桐', 'own', undefined, { noMobile: true }],
  [applicant, 'own', 3, { source: 1, unread: true }],
  ['龚子轩', 'waiting', 0, { tag: ['意向客户'], unread: true }],
  ['石美玲', 2, 1, { unread: true }],
  ['谭志刚', 'own', undefined, { tag: ['意向客户'] }],
  ['邹婷婷', 'waiting', 2],
  [applicant, 'waiting', 5, { source: 1 }],
  ['熊国栋', 'approved', 9, { tag: ['重要客户'] }],
  ['孟晓芸', 'own', 6, { source: 2, unread: true }],
  ['秦浩然', 1, 3, { source: 3 }],
  ['阎淑珍', 'rejected', 2, { tag: ['意向客户', '可再沟通'], unread: true }],
  [applicant, 3, 0, { source: 1, tag: ['重要客户'] }],
  ['薛佳怡', 'own', 7, { tag: ['无效客户'] }],
  ['侯建平', 'lent', 5],
  ['雷雅楠', 'waiting', 8, { source: 2 }],
  ['白文涛', 0, 7],
  ['龙思敏', 'failed', 1, { created: '2024-03-11' }],
  [applicant, 'rejected', 7, { source: 1 }],
  ['段永康', 'lent', 0, { tag: ['重要客户'], created: '2024-03-10' }],
  ['郝丽娟', 'approved', 1, { source: 3 }],
  [applicant, 'lent', 10, { source: 1, created: '2024-03-04' }],
  ['钱伟东', 'failed', 8, { source: 2, created: '2024-02-29' }],
])

const colleaguePlans = plan('broker2', [
  ['汤雪梅', 1, 0, { unread: true }],
  ['尹志超', 'waiting', 1, { tag: ['意向客户'] }],
  ['黎晓东', 2, 5],
  ['易欣然', 1, 3, { unread: true }],
  ['常国强', 'approved', 2],
  ['武慧敏', 0, 8],
  ['乔振宇', 3, 1],
  ['贺春燕', 'own', 6],
  ['赖俊杰', 2, 9],
  ['龚玉兰', 'lent', 7],
  ['文浩宇', 'rejected', 10],
])

/**
 * Groups that share a broker are listed in turn, since plan takes one broker a call. Pooled rows
 * are still 'own', so they have no holders and no finished steps.
 */
const otherPlans: Plan[] = [
  ...plan('agent', [
    ['施梦琪', 'own', 0],
    ['陶立新', 1, 1],
  ]),
  ...plan('broker', [
    ['洪秀芳', 'waiting', 2, { terminated: '客户已在其他渠道办理' }],
    ['翟少华', 2, 8, { terminated: '客户资料长期无法补齐' }],
  ]),
  ...plan('broker2', [['安佳宁', 1, 5, { terminated: '客户暂缓购房计划' }]]),
  ...plan('broker', [['牛志远', 'own', undefined, { unread: true, pooled: '客户在外地，近期不便见面' }]]),
  ...plan('broker2', [
    ['樊丽莎', 'own', 5, { pooled: '多次联系未接通，可换时间再试', source: 2 }],
    ['兰天宇', 'own', 9, { unread: true, pooled: '有经营贷需求，流水还需补充', source: 3 }],
  ]),
  ...plan('agent', [['殷晓彤', 'own', 1, { pooled: '急需过桥资金，本人无暇跟进' }]]),
]

/**
 * Reads the day as 10:30 at UTC+8, whatever the zone of the server, and returns fractions of a
 * day, so that daysAgo leads back to that same time.
 */
const daysSince = (day: string) => (Date.now() - Date.parse(`${day}T10:30:00+08:00`)) / 86_400_000

/** Newest first within each group; the groups are mixed by age. */
const aged = (plans: Plan[], days: number) =>
  plans.map((row, i) => ({ ...row, age: row.created ? daysSince(row.created) : (i + 0.1) * days }))

/**
 * The largest age comes first. seedCases numbers by position, so higher ids belong to newer cases.
 */
const timeline = [...aged(brokerPlans, 2.3), ...aged(colleaguePlans, 3.1), ...aged(otherPlans, 4.7)].sort(
  (a, b) => b.age - a.age,
)

const accountBy = (username: string) => {
  const account = accounts.find((known) => known.username === username)
  // Stops the seeding with the missing name; otherwise the error would turn up later, when a field
  // of undefined is read.
  if (!account) throw new Error(`The cases need the account ${username}`)
  return account
}

const daysAgo = (days: number) => timeText(new Date(Date.now() - days * 86_400_000))

/**
 * Makes the readable twin of the raw customer values. Where an attribute has options, the value is
 * an index into them and must lie in their range; otherwise the value itself is shown, followed by
 * the unit if there is one.
 */
const labelled = (info: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(info).map(([slug, value]) => {
      const attribute = attributes.find((known) => known.category === 'customer' && known.slug === slug)
      const options = attribute?.attr
      const label = Array.isArray(options) && options.length ? options[Number(value)] : value
      // An empty value stays empty. Without this check it would show a lone unit, or the first
      // option, because Number('') is 0.
      return [slug, value === '' ? '' : `${label}${attribute?.unit ?? ''}`]
    }),
  )

/**
 * Spreads the values over the customers by remainders of n. For n = 3 the age is 26 + 21 % 30 =
 * 47, gender 1, marriage 0 and annual_income 1 + 3 = 4. The same n gives the same person, which is
 * why all cases of the ordinary user pass 3.
 */
function customer(name: string, mobile: string, n: number) {
  const info = {
    name,
    gender: n % 2,
    age: String(26 + ((n * 7) % 30)),
    mobile,
    marriage: n % 3,
    education: 1 + (n % 3),
    career: n % 4,
    nature: n % 6,
    annual_income: 1 + (n % 4),
    social_security: n % 4,
    accumulation_fund: (n + 1) % 4,
    social: 1,
    fund: n % 2,
    have_policy: 0,
    policy_brand: '',
    payment_method: '',
    payment_price: '',
    payment_periods: '',
  }
  // The city is added to both records by hand, as codes and as names, because labelled makes a
  // single text of each value and can't keep a list.
  return {
    info: { ...info, city: ['610000', '610100'] },
    infomat: { ...labelled(info), city: ['陕西省', '西安市'] },
  }
}

/** Whatever answers the field plausibly. */
function answered(field: FormField, day: string): FormField {
  if (field.type === 'radio') return { ...field, val: field.options[0] ?? '' }
  // Ticks the first two options, or fewer if the field has fewer.
  if (field.type === 'checkbox') return { ...field, val: field.options.slice(0, 2) }
  if (field.type === 'date') return { ...field, val: day }
  // Text fields have no options to choose from, so this one is found by its exact name, which has
  // to match the appraisal step in templates.ts.
  if (field.name === '评估价（万元）') return { ...field, val: '286' }
  return field
}

/**
 * Matches fields by name and returns new ones, leaving the given form as it is. Only a missing
 * name keeps the old value: an empty text, such as the mobile number of a noMobile row, does
 * replace it. Names that the form lacks are dropped silently.
 */
const setValues = (form: FormField[], values: Record<string, string>) =>
  form.map((field) => ({ ...field, val: values[field.name] ?? field.val }))

/**
 * For each outcome, the step that decided it and the values entered there. The keys are the texts
 * of Progress, since progressed looks the outcome up by them.
 */
const verdicts = {
  approved: { step: approval.step, values: { [approval.result]: approval.pass, [approval.amount]: '80' } },
  rejected: {
    step: approval.step,
    values: { [approval.result]: approval.fail, [reason]: '近半年征信查询次数过多' },
  },
  lent: { step: lending.step, values: { [lending.result]: lending.pass, [lending.amount]: '80' } },
  failed: { step: lending.step, values: { [lending.result]: lending.fail, [reason]: '客户放弃提款' } },
}

/**
 * Fills in the steps a case has behind it. flow_at counts from 1 and includes the current step:
 * progress 2 fills the first two steps and returns 2, and 0 means that no step has been taken up.
 */
function progressed(steps: Step[], progress: Progress, day: string): { flow: Step[]; flow_at: number } {
  if (progress === 'own' || progress === 'waiting') return { flow: steps, flow_at: 0 }
  const verdict = typeof progress === 'number' ? undefined : verdicts[progress]
  // An outcome stops at the step that decided it. For a rejected loan without security, the
  // approval step is third, so findIndex gives 2 and flow_at is 3; the lending step stays blank.
  const flow_at = verdict ? steps.findIndex((step) => step.name === verdict.step) + 1 : Number(progress)
  const flow = steps.map((step, i) => {
    if (i >= flow_at) return step
    if (!step.fixed) return { ...step, content: step.content.map((field) => answered(field, day)) }
    // A fixed step other than the deciding one must have been passed on the way, so it gets the
    // approved values. A case that was 'lent' thus shows a passed approval before its lending
    // result.
    const { values } = verdict?.step === step.name ? verdict : verdicts.approved
    return { ...step, content: setValues(step.content, values) }
  })
  return { flow, flow_at }
}

/** The store manager answers for every case; brokers assist with each other's. */
function holdersFor(broker: string): Holder[] {
  const people = [accountBy('manager'), accountBy(broker === 'broker' ? 'agent' : 'broker')]
  return people.flatMap(({ account_no, name, mobile }, i) => {
    // People and roles are paired by position: the manager takes the first role, which is the main
    // one, and the assisting broker the second. A person without a matching role is left out.
    const role = handlingRoles[i]
    return role
      ? [{ role_id: role.id, role_name: role.name, is_main: role.is_main, account_no, name, mobile }]
      : []
  })
}

/** What a loan of the kind is taken for; the others keep a business going. */
const purposes: Record<string, string> = {
  房屋按揭: '购房',
  赎楼垫资: '购房',
  家装分期: '装修',
  车辆贷款: '日常消费',
  公积金贷: '日常消费',
  工薪贷款: '日常消费',
}
/**
 * The purpose, fallback included, must be one of the radio options in applicationForm, because
 * setValues writes it without checking.
 */
const purposeOf = (product: Product) => purposes[categoryNameOf(product)] ?? '经营周转'

/**
 * Cases with an outcome stay in stage 1 as well; what sets them apart is the content of their
 * steps.
 */
const stageOf = (progress: Progress) => (progress === 'own' ? 0 : progress === 'waiting' ? 6 : 1)

function seedCases(): Case[] {
  const member = accountBy('member')
  const fileNumbers = new Map<string, string>()
  return timeline.map((row, i) => {
    const broker = accountBy(row.broker)
    const isApplicant = row.name === applicant
    const name = isApplicant ? member.name : row.name
    const mobile = isApplicant ? member.mobile : row.noMobile ? '' : `139${10012345 + i * 97}`
    // Keyed by the name in the row, so all rows of the ordinary user share one customer number.
    // Numbers start at 100001 and go up as new names appear.
    if (!fileNumbers.has(row.name)) fileNumbers.set(row.name, String(100001 + fileNumbers.size))
    const product = row.product === undefined ? undefined : products[row.product]
    // The last change comes after 40% of the age, but at most 20 days after creation: a case 10
    // days old changed 6 days ago, one 100 days old 80 days ago. It can't fall before creation or
    // in the future.
    const [created, updated] = [daysAgo(row.age), daysAgo(row.age - Math.min(row.age * 0.4, 20))]
    const stage = stageOf(row.progress)
    const { ffp_no, store_no, account_no } = broker
    const holders = stage === 1 ? holdersFor(row.broker) : []
    // In handling, the mover is one of the holders: the agent for cases of 'broker', the manager
    // for the rest. Before that it is whoever created the case.
    const mover =
      stage === 1 ? accountBy(row.broker === 'broker' ? 'agent' : 'manager') : isApplicant ? member : broker
    // Each of these accounts gets a seen count of 1, equal to the single move below, so nothing is
    // left unread for them.
    const others = accounts.filter((account) => !row.unread || account === mover)
    return {
      id: i + 1,
      work_no: String(100001 + i),
      customer_no: fileNumbers.get(row.name) ?? '',
      ffp_no,
      store_no,
      ...customer(name, mobile, isApplicant ? 3 : i),
      member: isApplicant ? member.account_no : '',
      creator: isApplicant ? member.account_no : account_no,
      follower: row.pooled ? '' : account_no,
      stage,
      product_no: product?.product_no ?? '',
      ...progressed(product ? stepsOf(product) : [], row.progress, updated.slice(0, 10)),
      form: product
        ? setValues(caseForm(product), {
            姓名: name,
            手机号: mobile,
            [demand.amount]: String(20 + (i % 9) * 15),
            [demand.term]: '1-3年',
            [demand.purpose]: purposeOf(product),
          })
        : [],
      holders,
      tag: row.tag ?? [],
      source: row.source ?? 0,
      notes: {
        ...(stage !== 0 && { devolve: '客户资料已核对，请尽快安排' }),
        ...(stage === 1 && { distribute: '请三个工作日内联系客户' }),
        ...(row.terminated && { recycle: row.terminated }),
        ...(row.pooled && { sea: row.pooled }),
      },
      terminator: row.terminated ? accountBy('manager').account_no : '',
      create_time: created,
      update_time: updated,
      moves: [mover.account_no],
      seen: Object.fromEntries(others.map((account) => [account.account_no, 1])),
    }
  })
}

export const cases = records<Case>(seedCases)

/** Some files are older than their cases: the customer has married or changed jobs since. */
export const files = records<CustomerFile>(() => {
  const numbers = [...new Set(cases.map((work) => work.customer_no))]
  return numbers.flatMap((customer_no, i) => {
    // The cases run from oldest to newest, so a customer with several cases gets the data of the
    // first.
    const work = cases.find((known) => known.customer_no === customer_no)
    if (!work) return []
    // The clone keeps the changes below out of the case, which would otherwise share the same info
    // objects.
    const { ffp_no, store_no, info, infomat } = structuredClone(work)
    if (i % 2) {
      Object.assign(info, { marriage: 3, city: ['610000', '610400'] })
      // The labels are not worked out again from info, so both records have to be changed
      // together.
      Object.assign(infomat, { marriage: '丧偶', city: ['陕西省', '咸阳市'] })
    }
    return [{ id: i + 1, customer_no, ffp_no, store_no, info, infomat }]
  })
})

const remarks: [string, string][] = [
  ['已电话沟通，客户近期有明确用款计划。', '#3d9eff'],
  ['客户补充了近六个月银行流水。', '#17a673'],
  ['约定本周到店面谈，请提前准备方案。', '#f08c1a'],
]

/**
 * The remainder of the id sets how many remarks a case gets: id 4 none, 5 one, 6 two, 7 three.
 * Pooled cases have no follower, so their creator signs. Ids are given after flattening and run
 * through all cases.
 */
export const followUps = records<FollowUp>(() =>
  cases
    .filter((work) => work.id % 4)
    .flatMap((work) =>
      remarks.slice(0, work.id % 4).map(([content, color], i) => ({
        work_no: work.work_no,
        account_no: work.follower || work.creator,
        content: { content, color, img: i === 1 ? ['/static/house/1.svg', '/static/house/2.svg'] : [] },
        create_time: work.update_time,
      })),
    )
    .map((entry, i) => ({ id: i + 1, ...entry })),
)

/**
 * The kind is the id in assetKinds, and the keys must be field names of that kind. A kind may come
 * twice, as with a customer who owns two homes.
 */
const assets: [kind: number, values: Record<string, string>][] = [
  [1, { 房产地址: '高新区锦业路88号3栋1602', 备注: '按揭还剩约40万元' }],
  [1, { 房产地址: '曲江新区雁南路12号1栋802' }],
  [2, { 车牌号: '陕A·H6208' }],
  [3, { 企业名称: '西安禾沐商贸有限公司' }],
]

export const assetEntries = records<AssetEntry>(() =>
  cases
    .filter((work) => work.id % 3 === 0)
    .flatMap((work) =>
      assets.flatMap(([kind, values]) => {
        const form = assetKinds.find((known) => known.id === kind)?.content ?? []
        // The plausible answers go in first and the given values after them, so that the latter
        // win where both name a field.
        const content = setValues(
          form.map((field) => answered(field, '2019-06-18')),
          values,
        )
        return [{ work_no: work.work_no, kind, content }]
      }),
    )
    .map((entry, i) => ({ id: i + 1, ...entry })),
)
