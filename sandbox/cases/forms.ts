/*
 * Defines the forms that cases are filled in with, and checks what is sent for them. `formOf`
 * builds blank forms, `filled` returns a copy carrying the sent values, and `requireFilled` then
 * looks for gaps. The last two are separate so that a caller can leave out fields that don't apply
 * before asking for completeness, as the deciding steps do.
 */
import { isRecord, refuse } from '../reply.ts'

type Picture = { name: string; url: string; halfUrl: string }

export interface FormField {
  id: number
  name: string
  type: 'text' | 'textarea' | 'radio' | 'checkbox' | 'date' | 'image' | 'moreimage' | 'qual'
  /**
   * A list for "checkbox", "image" and "moreimage", a string otherwise. Both have a `length`,
   * which is how `requireFilled` recognizes an empty value.
   */
  val: string | string[] | Picture[]
  tips: string
  options: string[]
  isfill: 0 | 1
  /** 1: the application page checks the field, too. */
  iscus: 0 | 1
  isspecial: 0 | 1
  validatetype: '' | 'phone' | 'email' | 'idcard'
  /** The fields of a form inside the form (type "qual"). */
  qual_form?: FormField[]
}

export type Definition = Partial<FormField> & Pick<FormField, 'name' | 'type'>

const holdsList = (type: FormField['type']) => ['checkbox', 'image', 'moreimage'].includes(type)

export const emptied = (field: FormField): FormField => ({ ...field, val: holdsList(field.type) ? [] : '' })

/**
 * Ids are positions from 1, and `filled` matches by them. A definition overrides the defaults, but
 * its `val` is emptied all the same.
 */
export const formOf = (...definitions: Definition[]): FormField[] =>
  definitions.map((definition, i) =>
    emptied({
      id: i + 1,
      val: '',
      tips: '',
      options: [],
      isfill: 0,
      iscus: definition.isfill ?? 0,
      isspecial: 0,
      validatetype: '',
      ...definition,
    }),
  )

/**
 * The keys are the values of `validatetype`. Each message is appended to the field's name.
 */
const formats = {
  phone: { pattern: /^1\d{10}$/, message: '请输入正确的手机号！' },
  email: { pattern: /^[a-zA-Z0-9][\w-]+@[a-zA-Z0-9]+\.[a-zA-Z]{2,4}$/, message: '请输入正确的电子邮箱！' },
  idcard: { pattern: /^[1-9]\d{16}[\dX]$/, message: '请输入正确的身份证号！' },
}

/** Addresses end up in pictures of other people's screens. */
export const isPictureAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^(https?:\/)?\/[^\s"'<>]+$/.test(value)

function checkedValue(field: FormField, sent: unknown): FormField['val'] {
  const wrong = () => refuse('4220000', `${field.name}填写不正确`)
  if (holdsList(field.type)) {
    const list: unknown[] = Array.isArray(sent) ? sent : sent ? wrong() : []
    if (field.type === 'checkbox')
      return list.every((option) => field.options.includes(option as string)) ? (list as string[]) : wrong()
    if (field.type === 'image' && list.length > 1) wrong()
    // Only the address is taken from a picture; its other properties are blanked.
    return list.map((picture) =>
      isRecord(picture) && isPictureAddress(picture.url)
        ? { name: '', url: picture.url, halfUrl: '' }
        : wrong(),
    )
  }
  // Empty passes for every single-valued type, even radio and date, because whether a value is
  // required is for `requireFilled` to say.
  if (sent === undefined || sent === null || sent === '') return ''
  if (typeof sent !== 'string' && typeof sent !== 'number') wrong()
  const value = String(sent)
  if (value.length > 500) refuse('4220000', `${field.name}内容过长`)
  if (field.type === 'radio' && !field.options.includes(value)) wrong()
  if (field.type === 'date' && !/^\d{4}-\d{2}-\d{2}$/.test(value)) wrong()
  const format = field.validatetype && formats[field.validatetype]
  if (format && !format.pattern.test(value)) refuse('4220000', field.name + format.message)
  return value
}

/** The form with the values that were sent for it. Only values are taken; the form itself is the service's. */
export function filled(form: FormField[], sent: unknown): FormField[] {
  const entries = Array.isArray(sent) ? sent.filter(isRecord) : refuse('4220000', '表单内容不正确')
  return form.map((field) => {
    // "3" matches id 3. The first of several entries with one id counts, and entries with unknown
    // ids are ignored.
    const entry = entries.find(({ id }) => Number(id) === field.id)
    return field.qual_form
      ? { ...field, qual_form: filled(field.qual_form, entry?.qual_form ?? []) }
      : { ...field, val: checkedValue(field, entry?.val) }
  })
}

export function requireFilled(form: FormField[]): void {
  for (const field of form) {
    // For a nested form its inner fields decide; the outer field's own `isfill` isn't looked at.
    if (field.qual_form) requireFilled(field.qual_form)
    else if (field.isfill && !field.val.length) refuse('4220000', `${field.name}必填项未填写！`)
  }
}

/**
 * A missing field reads as '', so `outcomeOf` takes a step without a result as undecided.
 */
export const valueOf = (form: FormField[], name: string): string =>
  String(form.find((field) => field.name === name)?.val ?? '')
