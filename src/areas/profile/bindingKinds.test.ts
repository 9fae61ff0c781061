/*
 * Checks the way of a binding application through its form: a record becomes values, the rules of
 * a kind judge them, and a request body is made of them. The day is passed in, so that terms and
 * end dates don't depend on when the tests run. Capabilities and periods are fixed here too,
 * because the values are looked up among those on offer.
 */
import { describe, expect, it } from 'vitest'
import {
  bindingKinds,
  findBindingFault,
  lastDay,
  toBindingBody,
  toValues,
  type BindingRecord,
  type BindingType,
  type BindingValues,
} from './bindingKinds'

const capacities = [
  { title: '发布短视频', slug: 'publish' },
  { title: '私信接待', slug: 'reply' },
]
const periods = [
  { id: 3, name: '3个月' },
  { id: 6, name: '6个月' },
  { id: 12, name: '1年' },
]
/**
 * A time without a zone is local, as are the date getters behind the terms, so the day is the same
 * wherever the tests run.
 */
const today = new Date('2025-05-15T10:00:00')
const valuesOf = (type: BindingType, record: Partial<BindingRecord> | null, day = today) =>
  toValues(bindingKinds[type], record as BindingRecord | null, { capacities, periods }, day)

// A term ends the day before its date comes round again. From 31 January, one month leads to 30
// February, which in a leap year runs on to 1 March.
it.each([
  ['2025-05-15', 3, '2025-08-14'],
  ['2025-05-01', 3, '2025-07-31'],
  ['2024-01-31', 1, '2024-03-01'],
  ['2025-12-08', 12, '2026-12-07'],
])('a binding made on %s for %i months ends on %s', (day, months, end) =>
  expect(lastDay(months, new Date(`${day}T10:00:00`))).toBe(end),
)

describe('an earlier application fills the form', () => {
  // With a day added, 2025-11-14 lies six months after May. 2025-06-14 gives one month, which
  // isn't offered, so the first period is taken.
  it.each([
    ['by the name of its period, whenever that was', { period: '6个月', end_date: '2025-07-31' }, 6],
    ['by its last day', { end_date: '2025-11-14' }, 6],
    ['with the first period when it had another', { end_date: '2025-06-14' }, 3],
  ])('%s', (_, record, period) => expect(valuesOf(3, record).period).toBe(period))

  it('keeps the capabilities that are still offered', () =>
    expect(
      valuesOf(3, { capacity: [{ name: '私信接待' }, { name: '直播' }, { name: '发布短视频' }] }).capacity,
    ).toEqual(['reply', 'publish']))

  it('takes no account type that its kind doesn’t have', () => {
    expect(valuesOf(2, { type: 3, douyin_type: 1 }).douyin_type).toBe(2)
    expect(valuesOf(3, { type: 1, douyin_type: 0 }).douyin_type).toBe(1)
    expect(valuesOf(3, { type: 2, douyin_type: 2 }).douyin_type).toBe(2)
  })

  it('keeps each picture in its place', () => {
    // Type 2 is the qualification whatever the kind; type 3 is one of the two that kind 2 accepts
    // as proof.
    const imgs = [
      { type: 2, url: '/q' },
      { type: 3, url: '/p' },
    ]
    expect(valuesOf(2, { imgs })).toMatchObject({ proof: ['/p'], proofType: 3, qualification: ['/q'] })
  })

  it('knows the brand’s subject by its text', () =>
    expect(valuesOf(1, { main_type_text: '不同主体抖音号' }).main_type).toBe(2))
})

/**
 * Breaks no rule of kind 3, where it stands for a company account, so a fault told below comes
 * from the changes.
 */
const entered: BindingValues = {
  ...valuesOf(3, null),
  agreed: true,
  capacity: ['reply', 'publish'],
  douyin_no: 'fang_1.a',
  name: '陈嘉树',
  idcard: '110101199003070011',
  company_name: '安居房产',
  proof: ['/p'],
  qualification: ['/q'],
}

// Where several rules are broken, the first in the order of the kind is told. Fields that a kind
// or account type doesn't ask for may stay empty.
it.each<[BindingType, Partial<BindingValues>, string | undefined]>([
  [1, { agreed: false, capacity: [] }, '请勾选绑定承诺函'],
  [3, { agreed: false, capacity: [] }, '请勾选用户协议'],
  [3, { capacity: [], douyin_no: '' }, '请选择授权能力'],
  [1, { douyin_no: '抖音a' }, '抖音号格式不正确'],
  [1, { name: '', proof: [], period: '' }, undefined],
  [3, { name: '', idcard: '', license_code: '' }, undefined],
  [3, { company_name: '安居（西安）' }, '公司名称格式不正确'],
  [3, { license_code: '编号1', proof: [] }, '营业执照编号不能输入汉字!'],
  [3, { douyin_type: 2, company_name: '', idcard: '' }, ' 请输入身份证号'],
  [2, { douyin_type: 2, name: 'Chen' }, '员工姓名格式不正确'],
  [2, { douyin_type: 2, idcard: '11010119900307001x' }, '请输入正确得身份证号'],
  [2, { proof: [], period: '' }, '请上传合作合同或关系承诺函'],
  [3, { period: '', qualification: [] }, '请选择过期时间'],
  [3, { qualification: [] }, '请上传房产行业从业资质'],
  [2, { qualification: [] }, undefined],
])('kind %i with %o', (type, changes, text) =>
  expect(findBindingFault(bindingKinds[type], { ...entered, ...changes }, true)?.text).toBe(text),
)

it.each<[BindingType, boolean, object]>([
  [1, true, { type: 1, douyin_no: 'fang_1.a', main_type: 1, douyin_type: 0, capacity: ['reply', 'publish'] }],
  [3, false, { imgs: [{ type: 1, url: '/p' }], end_date: '2025-08-14', company_name: '安居房产' }],
  [
    2,
    true,
    {
      qual_type: 4,
      imgs: [
        { type: 3, url: '/p' },
        { type: 2, url: '/q' },
      ],
    },
  ],
])('what kind %i sends', (type, isTrial, body) => {
  const values = { ...entered, proofType: type === 2 ? 3 : 1 }
  // Other fields may be there, but arrays must match in full: a qualification sent outside a trial
  // would fail the second case.
  expect(toBindingBody(bindingKinds[type], values, isTrial, today)).toMatchObject(body)
})
