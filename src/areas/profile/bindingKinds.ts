/**
 * A broker applies for binding a short-video account to the mini program. What the three kinds of accounts ask
 * for is written here; they share one page, one record and one set of values.
 */
import dayjs from 'dayjs'
import { moDate } from '@/text/dates'
import { checkIDCard } from '@/text/validators'
import type { Fault } from '@/ui/form/checkFields'
import type { Field } from '@/ui/form/fields'

/** 1 brand, 2 staff, 3 cooperation account. */
export type BindingType = 1 | 2 | 3

/** The application as the service has it. */
export interface BindingRecord {
  type: BindingType
  /** 0 under review, 1 bound, 2 failed, 3 being bound, 4 rejected. */
  status: number
  remark?: string
  douyin_no?: string
  /** 1 of a company, 2 of a person. */
  douyin_type?: number
  douyin_type_text?: string
  main_type_text?: string
  capacity?: { name: string }[]
  imgs?: { type: number; url: string }[]
  end_date?: string
  period?: string
  create_time?: string
  name?: string
  idcard?: string
  company_name?: string
  license_code?: string
}

/** What is entered. */
export interface BindingValues {
  agreed: boolean
  /** Slugs, in the order in which they were chosen. */
  capacity: string[]
  main_type: number
  douyin_type: number
  douyin_no: string
  name: string
  idcard: string
  company_name?: string
  license_code?: string
  /** As which the proof is sent: a picture's `type`. */
  proofType: number
  proof: string[]
  qualification: string[]
  /** How many months the binding is to last. */
  period: number | ''
}

/** A capability that the account can be given. */
export interface Capacity {
  title: string
  slug: string
}

export interface Period {
  /** Months. */
  id: number
  name: string
}

type Rule = [
  key: keyof BindingValues,
  text: string,
  isWrong: (values: BindingValues, isTrial: boolean) => boolean,
]

export interface BindingKind {
  type: BindingType
  word: string
  /** Names the letter of commitment. */
  letter: 'brand' | 'staff' | 'cooperation'
  /** The values of `douyin_type` that it may have; the first is the usual one. */
  accountTypes: readonly number[]
  /** Stand above the capabilities, and below them. */
  firstFields: Field<BindingValues>[]
  fields: Field<BindingValues>[]
  note: string
  proof?: {
    title: string
    hints: string[]
    /** Pictures that the service has: a form to fill in, and one that is filled in. */
    template?: string
    example: string
    /** Picture types; the first is the usual one. */
    types: { text: string; value: number }[]
  }
  /** The stored list of its periods. */
  periods?: 'dy_coop_period' | 'dy_staff_period'
  /** In the order in which they are told. */
  rules: Rule[]
  /** What it sends beside the fields that all have. */
  body: (values: BindingValues) => object
  /** What the record says, label by label. */
  facts: (record: BindingRecord) => [label: string, value?: string][]
}

const hasChinese = (text = '') => /[\u4E00-\u9FA5]/.test(text)
const isChinese = (text = '') => /^[\u4E00-\u9FA5]+$/.test(text)
const isPersonal = ({ douyin_type }: BindingValues) => douyin_type === 2
const isCompany = ({ douyin_type }: BindingValues) => douyin_type === 1

const accountRules: Rule[] = [
  ['capacity', '请选择授权能力', ({ capacity }) => !capacity.length],
  ['douyin_no', '请输入抖音号', ({ douyin_no }) => !douyin_no],
  ['douyin_no', '抖音号格式不正确', ({ douyin_no }) => hasChinese(douyin_no)],
]
const personRules = (wrongName: string): Rule[] => [
  ['name', '请输入姓名', (values) => isPersonal(values) && !values.name],
  ['name', wrongName, (values) => isPersonal(values) && !isChinese(values.name)],
  ['idcard', ' 请输入身份证号', (values) => isPersonal(values) && !values.idcard],
  ['idcard', '请输入正确得身份证号', (values) => isPersonal(values) && !checkIDCard(values.idcard)],
]
const termRules: Rule[] = [
  ['proof', '请上传合作合同或关系承诺函', ({ proof }) => !proof.length],
  ['period', '请选择过期时间', ({ period }) => period === ''],
]

const text = (key: keyof BindingValues, label: string, isShown?: Field<BindingValues>['isShown']) =>
  ({ key, label, type: 'text', most: 30, isShown }) satisfies Field<BindingValues>

const douyinNo = text('douyin_no', '抖音号')
const appNote = '抖音号及时升级App版本用于接收绑定邀请，功能最低版本\n要求为抖音24.2.0'
const capacityNames = ({ capacity = [] }: BindingRecord) => capacity.map(({ name }) => name).join('、')

const brand: BindingKind = {
  type: 1,
  word: '品牌号',
  letter: 'brand',
  accountTypes: [0],
  firstFields: [
    {
      key: 'main_type',
      label: '品牌号账号类型',
      type: 'choice',
      options: [
        { text: '同主体抖音号', value: 1 },
        { text: '不同主体抖音号', value: 2 },
      ],
    },
  ],
  fields: [douyinNo],
  note: '平台将发送绑定申请至抖音站内信，需在移动端确认绑定，回车识别抖音昵称、账号类型',
  rules: [['agreed', '请勾选绑定承诺函', ({ agreed }) => !agreed], ...accountRules],
  body: ({ main_type }) => ({ main_type, douyin_type: 0 }),
  facts: (record) => [
    ['品牌号账号类型', record.main_type_text],
    ['授权能力', capacityNames(record)],
    ['抖音号', record.douyin_no],
  ],
}

const staff: BindingKind = {
  type: 2,
  word: '员工号',
  letter: 'staff',
  accountTypes: [2],
  firstFields: [],
  fields: [douyinNo, text('name', '员工姓名'), text('idcard', '员工身份证号')],
  note: appNote,
  proof: {
    title: '员工证明',
    hints: [
      '支持上传“劳动合同或在职证明、工牌、办公软件(企业微信)个人名片截图”，两种方式任选其一，上传1张图，需清晰显示个人姓名以及所属公司的主体名称，劳动合同或在职证明需加盖公章。',
    ],
    example: 'coop_contract_template',
    types: [
      { text: '劳动合同或在职证明', value: 4 },
      { text: '名片、工牌、办公软件截图(如企业微信)', value: 3 },
    ],
  },
  periods: 'dy_staff_period',
  rules: [
    ['agreed', '请勾选用户协议', ({ agreed }) => !agreed],
    ...accountRules,
    ...personRules('员工姓名格式不正确'),
    ...termRules,
  ],
  body: ({ douyin_type, name, idcard }) => ({ douyin_type, name, idcard, qual_type: 4 }),
  facts: (record) => [
    ['授权能力', capacityNames(record)],
    ['抖音号', record.douyin_no],
    ['员工姓名', record.name],
    ['员工身份证号', record.idcard],
    ['账号类型', record.douyin_type_text],
  ],
}

const cooperation: BindingKind = {
  type: 3,
  word: '合作号',
  letter: 'cooperation',
  accountTypes: [1, 2],
  firstFields: [],
  fields: [
    {
      key: 'douyin_type',
      label: '合作账号类型',
      type: 'choice',
      options: [
        { text: '企业号', value: 1 },
        { text: '个人号', value: 2 },
      ],
    },
    douyinNo,
    text('name', '姓名', isPersonal),
    text('idcard', '身份证号', isPersonal),
    text('license_code', '营业执照编号', isCompany),
    text('company_name', '公司名称', isCompany),
  ],
  note: appNote,
  proof: {
    title: '合作合同或关系承诺函',
    hints: [
      '· 请上传“合作合同或使用平台合作关系承诺函”',
      '· 合作合同需露出甲乙方主体信息，一方主体与小程序主体一致，另一方主体与上方填写的企业一致。',
      '· 关系承诺函参考平台模板。',
    ],
    template: 'coop_contract_template',
    example: 'coop_contract_example',
    types: [{ text: '合作合同或关系承诺函', value: 1 }],
  },
  periods: 'dy_coop_period',
  rules: [
    ['agreed', '请勾选用户协议', ({ agreed }) => !agreed],
    ...accountRules,
    ...personRules('姓名格式不正确'),
    ['company_name', '请输入公司名称', (values) => isCompany(values) && !values.company_name],
    ['company_name', '公司名称格式不正确', (values) => isCompany(values) && !isChinese(values.company_name)],
    [
      'license_code',
      '营业执照编号不能输入汉字!',
      (values) => isCompany(values) && hasChinese(values.license_code),
    ],
    ...termRules,
    [
      'qualification',
      '请上传房产行业从业资质',
      ({ qualification }, isTrial) => isTrial && !qualification.length,
    ],
  ],
  body: ({ douyin_type, name, idcard, company_name, license_code }) => ({
    douyin_type,
    name,
    idcard,
    company_name,
    license_code,
  }),
  facts: (record) => [
    ['抖音号', record.douyin_no],
    ['账号类型', record.douyin_type_text],
    ...(Number(record.douyin_type) === 1
      ? ([
          ['营业执照编号', record.license_code],
          ['公司名称', record.company_name],
        ] as [string, string?][])
      : ([
          ['姓名', record.name],
          ['身份证号', record.idcard],
        ] as [string, string?][])),
    ['授权能力', capacityNames(record)],
  ],
}

export const bindingKinds: Record<BindingType, BindingKind> = { 1: brand, 2: staff, 3: cooperation }

/** Whoever may still change an application: one that failed, and one that was rejected. */
export const isOpen = (record: BindingRecord | null) => !record || [2, 4].includes(Number(record.status))

/** The last day of so many months from today on. A day that its month doesn't have runs on into the next. */
export function lastDay(months: number, today = new Date()) {
  return moDate(new Date(today.getFullYear(), today.getMonth() + months, today.getDate() - 1))
}

/** Terms end a day before their last month is full. */
function monthsUntil(lastDayText: string, today: Date) {
  const end = dayjs(lastDayText).add(1, 'day')
  return (end.year() - today.getFullYear()) * 12 + end.month() - today.getMonth()
}

const qualification = 2
const pictureIn = (record: BindingRecord | null, types: readonly number[]) =>
  record?.imgs?.find(({ type }) => types.includes(Number(type)))
export const proofIn = (record: BindingRecord | null, { proof }: BindingKind) =>
  pictureIn(record, proof?.types.map(({ value }) => value) ?? [])
export const qualificationIn = (record: BindingRecord | null) => pictureIn(record, [qualification])

/** What a form begins with: the record may be an earlier application, and for another kind of account. */
export function toValues(
  kind: BindingKind,
  record: BindingRecord | null,
  offered: { capacities: Capacity[]; periods: Period[] },
  today = new Date(),
): BindingValues {
  const { capacities, periods } = offered
  const { main_type_text, end_date = '' } = record ?? {}
  const proof = proofIn(record, kind)
  const proven = qualificationIn(record)
  const accountType = Number(record?.douyin_type)
  const period =
    periods.find(({ name }) => name === record?.period) ??
    periods.find(({ id }) => Number(id) === monthsUntil(end_date, today)) ??
    periods[0]
  return {
    agreed: false,
    capacity: (record?.capacity ?? []).flatMap(
      ({ name }) => capacities.find(({ title }) => title === name)?.slug ?? [],
    ),
    main_type: main_type_text === '不同主体抖音号' ? 2 : 1,
    douyin_type: kind.accountTypes.includes(accountType) ? accountType : kind.accountTypes[0]!,
    douyin_no: record?.douyin_no ?? '',
    name: record?.name ?? '',
    idcard: record?.idcard ?? '',
    company_name: record?.company_name,
    license_code: record?.license_code,
    proofType: Number(proof?.type ?? kind.proof?.types[0]!.value ?? 0),
    proof: proof ? [proof.url] : [],
    qualification: proven ? [proven.url] : [],
    period: period ? Number(period.id) : '',
  }
}

export function findBindingFault(
  kind: BindingKind,
  values: BindingValues,
  isTrial: boolean,
): Fault | undefined {
  const broken = kind.rules.find(([, , isWrong]) => isWrong(values, isTrial))
  return broken && { key: broken[0], text: broken[1] }
}

export function toBindingBody(
  kind: BindingKind,
  values: BindingValues,
  isTrial: boolean,
  today = new Date(),
) {
  const { douyin_no, capacity, proof, proofType, period } = values
  const proven = isTrial ? values.qualification : []
  const term = kind.proof && {
    imgs: [
      ...proof.map((url) => ({ type: proofType, url })),
      ...proven.map((url) => ({ type: qualification, url })),
    ],
    end_date: lastDay(Number(period), today),
  }
  return { type: kind.type, douyin_no, ...kind.body(values), ...term, capacity }
}
