/** What is asked about a loan customer. The service has the options; a choice is kept by its position. */
import type { Field } from '@/ui/form/fields'
import { isBeyondFirst, type CustomerMap } from './customerRecord'

export type Question = Omit<Field<CustomerMap>, 'type'> & {
  type: 'text' | 'choice' | 'region'
  /** Of a region: 2 leaves the district out. */
  levels?: 2 | 3
}

export const typed = (key: string, label: string, more: Partial<Question> = {}): Question => ({
  key,
  label,
  type: 'text',
  placeholder: `请输入${label}`,
  ...more,
})
export const choice = (key: string, label: string, isShown?: Question['isShown']): Question => ({
  key,
  label,
  type: 'choice',
  isShown,
})
/** Asked from the second option of another question on: the first one says "none". */
export const has = (key: string) => (info: CustomerMap) => isBeyondFirst(info[key])

export const identity: Question[] = [
  typed('name', '姓名'),
  choice('gender', '性别'),
  typed('age', '年龄', { keyboard: 'digit' }),
  typed('mobile', '手机号', { keyboard: 'tel' }),
  choice('marriage', '婚姻状态'),
  { key: 'city', label: '居住地', type: 'region', levels: 2 },
  choice('education', '学历'),
]

export const occupation: Question[] = [
  choice('career', '身份'),
  choice('nature', '单位类型'),
  choice('annual_income', '税前收入（年）'),
]

export const insurance: Question[] = [
  choice('social', '社保'),
  choice('social_security', '社保情况', has('social')),
  choice('fund', '公积金'),
  choice('accumulation_fund', '公积金情况', has('fund')),
]

const whenInsured = { keyboard: 'number', placeholder: '请输入', isShown: has('have_policy') } as const
export const policy: Question[] = [
  choice('have_policy', '是否有保单'),
  choice('policy_brand', '保单所属', has('have_policy')),
  choice('payment_method', '缴纳方式', has('have_policy')),
  typed('payment_price', '年缴金额', { ...whenInsured, unit: '元/年' }),
  typed('payment_periods', '已交年限', { ...whenInsured, unit: '年' }),
]
