import { isMissing } from '@/text/missing'
import { checkemail, checkIDCard, checkphone } from '@/text/validators'
import type { Field, FormField } from './fields'

/** What is wrong, in the words that the user reads, and the key of the field to mend. */
export interface Fault {
  key?: string | number
  text: string
}

const isEmpty = (value: unknown) => isMissing(value) || (Array.isArray(value) && !value.length)

/** The first thing that is wrong with a page's own form: something left out comes before anything else. */
export function findFault<Values extends object>(fields: Field<Values>[], values: Values): Fault | undefined {
  const shown = fields.filter(({ isShown }) => !isShown || isShown(values))
  const missing = shown.find(({ key, required }) => required && isEmpty(values[key]))
  if (missing) {
    const { key, required } = missing
    return { key, text: typeof required === 'string' ? required : '必填项未填写！' }
  }
  for (const { key, check } of shown) {
    const text = !isEmpty(values[key]) && check?.(values)
    if (text) return { key, text }
  }
  return undefined
}

/** The same, one field after the other: what is wrong with one is told before anything of the next. */
export function findFaultInTurn<Values extends object>(fields: Field<Values>[], values: Values) {
  for (const field of fields) {
    const fault = findFault([field], values)
    if (fault) return fault
  }
  return undefined
}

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
  /** Which fields are checked: all, when not given. */
  applies?: (field: FormField) => boolean
  /** A further check of one field: what is wrong with it, or nothing. */
  check?: (field: FormField) => string | undefined
  texts?: Partial<typeof usualTexts>
  /** A text that has a format can't be left empty either. */
  formatsEmpty?: boolean
}

/** The same for a form that the service has defined, field by field; each text begins with the field's name. */
export function checkFields(fields: FormField[], rules: FieldRules = {}): Fault | undefined {
  const texts = { ...usualTexts, ...rules.texts }
  const wrongWith = (field: FormField) => {
    if (field.isfill && isEmpty(field.val)) return texts.required
    const kind = field.validatetype ?? ''
    const format = field.type === 'text' ? formats[kind] : undefined
    if (format && (rules.formatsEmpty || !isEmpty(field.val)) && !format(String(field.val)))
      return texts[kind]
    return rules.check?.(field)
  }
  for (const field of fields) {
    if (rules.applies && !rules.applies(field)) continue
    if (field.type === 'qual') {
      const fault = checkFields(field.qual_form ?? [], rules)
      if (fault) return fault
      continue
    }
    const wrong = wrongWith(field)
    if (wrong) return { key: field.id, text: field.name + wrong }
  }
  return undefined
}
