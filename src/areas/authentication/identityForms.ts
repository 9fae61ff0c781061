/** What a person and an enterprise tell about themselves, and what may be wrong with it. */
import { checkIDCard, checkphone } from '@/text/validators'
import type { Fault } from '@/ui/form/checkFields'

/** The position is the kind that the service knows. */
export const kinds = ['个人', '企业'] as const

/** Fields that a person's form lacks are those of an enterprise; the rest are its legal representative's. */
export interface IdentityForm {
  company_name?: string
  code?: string
  area_name?: string
  area_code?: string[]
  area_index?: number[]
  name: string
  id: string
  mobile: string
  sms_code: string
}

interface Row {
  field: 'company_name' | 'code' | 'area_name' | 'name' | 'id' | 'mobile'
  label: string
  /** Its name in messages, where that isn't the label. */
  called?: string
  rule?: (text: string) => boolean
}

export const formRows: Row[][] = [
  [
    { field: 'name', label: '真实姓名' },
    { field: 'id', label: '身份证号', rule: checkIDCard },
    { field: 'mobile', label: '手机号码', called: '手机号', rule: checkphone },
  ],
  [
    { field: 'company_name', label: '企业名称' },
    { field: 'code', label: '统一社会信用代码' },
    { field: 'area_name', label: '所属地区' },
    { field: 'name', label: '法人代表' },
    { field: 'id', label: '法人证件号', rule: checkIDCard },
    { field: 'mobile', label: '法人手机', called: '法人手机号', rule: checkphone },
  ],
]

export function blankForms(mobile = ''): IdentityForm[] {
  const person = { name: '', id: '', mobile, sms_code: '' }
  const company = { company_name: '', code: '', area_name: '', area_code: [], area_index: [] }
  return [person, { ...company, ...person }]
}

/** The first thing that keeps the form from being sent. */
export function findFault(kind: number, form: IdentityForm, agreed: boolean): Fault | undefined {
  if (!agreed) return { text: '未同意协议！' }
  for (const { field, label, called = label, rule } of formRows[kind]!) {
    const text = form[field]
    if (!text) return { key: field, text: `请输入${called}` }
    if (rule && !rule(text)) return { key: field, text: `请输入正确的${called}` }
  }
  return undefined
}
