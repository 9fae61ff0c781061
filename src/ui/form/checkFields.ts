import { checkemail, checkIDCard, checkphone } from '@/text/validators'
import type { FormField } from './fields'

const formats: Record<string, (text: string) => boolean> = {
  phone: checkphone,
  email: checkemail,
  idcard: checkIDCard,
}
const usualTexts: Record<string, string> = {
  required: '必填项未填写！',
  phone: '请输入正确的手机号！',
  email: '请输入正确的电子邮箱！',
  idcard: '请输入正确的身份证号！',
}

interface FieldRules {
  /** Fields that the user can't see aren't checked. */
  isShown?: (field: FormField) => boolean
  /** A further check of one field: what is wrong with it, or nothing. */
  check?: (field: FormField) => string | undefined
  texts?: Partial<typeof usualTexts>
}

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || (Array.isArray(value) && !value.length)

/** The first thing that is wrong, as told to the user; undefined when the form may be sent. */
export function checkFields(fields: FormField[], rules: FieldRules = {}): string | undefined {
  const texts = { ...usualTexts, ...rules.texts }
  for (const field of fields) {
    if (rules.isShown && !rules.isShown(field)) continue
    if (field.type === 'qual') {
      const wrong = checkFields(field.qual_form ?? [], rules)
      if (wrong) return wrong
      continue
    }
    if (field.isfill && isEmpty(field.val)) return field.name + texts.required
    const kind = field.validatetype ?? ''
    const format = field.type === 'text' ? formats[kind] : undefined
    if (format && !isEmpty(field.val) && !format(String(field.val))) return field.name + texts[kind]
    const wrong = rules.check?.(field)
    if (wrong) return field.name + wrong
  }
  return undefined
}
