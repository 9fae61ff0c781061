import { expect, test } from 'vitest'
import { checkFields, findFault } from './checkFields'
import type { Field, FormField } from './fields'

const field = (more: object) => ({ id: 1, name: '栏', type: 'text', val: '', ...more }) as FormField

test.each([
  ['optional and empty', field({ validatetype: 'phone' }), undefined],
  ['required and empty', field({ isfill: 1 }), '栏必填项未填写！'],
  ['a required list without entries', field({ type: 'moreimage', isfill: 1, val: [] }), '栏必填项未填写！'],
  ['a wrong number', field({ validatetype: 'phone', val: '1380000' }), '栏请输入正确的手机号！'],
  ['a wrong address', field({ validatetype: 'email', val: 'a@b' }), '栏请输入正确的电子邮箱！'],
  [
    'a wrong identity number',
    field({ validatetype: 'idcard', val: '110101199003070000' }),
    '栏请输入正确的身份证号！',
  ],
  ['formats are for typed text', field({ type: 'textarea', validatetype: 'phone', val: 'x' }), undefined],
  [
    'a form within the form',
    field({ type: 'qual', isfill: 1, qual_form: [field({ name: '内', isfill: 1 })] }),
    '内必填项未填写！',
  ],
])('%s', (_, one, wanted) => expect(checkFields([one])?.text).toBe(wanted))

test('hidden fields are not checked, and the first fault is told', () => {
  const fields = [
    field({ id: 1, name: '隐', isfill: 1 }),
    field({ id: 2, name: '甲', isfill: 1 }),
    field({ id: 3, isfill: 1 }),
  ]
  expect(checkFields(fields, { applies: ({ id }) => id !== 1 })).toEqual({ key: 2, text: '甲必填项未填写！' })
})

test('where a format is asked of every text, an empty one has none', () => {
  const [phone, note] = [field({ validatetype: 'phone' }), field({ id: 2 })]
  expect(checkFields([note, phone], { formatsEmpty: true })?.key).toBe(1)
})

const owner: Field<{ name: string; floor: number | ''; mobile: string; reason: string }>[] = [
  { key: 'mobile', label: '手机号', type: 'text', check: ({ mobile }) => mobile.length !== 11 && '号码不对' },
  { key: 'floor', label: '楼层', type: 'radio', required: true },
  { key: 'name', label: '姓名', type: 'text', required: '姓名不能为空' },
  { key: 'reason', label: '原因', type: 'text', required: true, isShown: ({ floor }) => floor === 1 },
]
test.each([
  ['what is missing comes first', { mobile: '1', floor: '' }, { key: 'floor', text: '必填项未填写！' }],
  ['position 0 is a choice', { floor: 0, name: '' }, { key: 'name', text: '姓名不能为空' }],
  ['then what is wrong', { mobile: '1' }, { key: 'mobile', text: '号码不对' }],
  ['a condition that holds', { floor: 1 }, { key: 'reason', text: '必填项未填写！' }],
  ['nothing', {}, undefined],
] as const)('a page’s own form: %s', (_, values, fault) =>
  expect(findFault(owner, { name: '甲', floor: 0, mobile: '', reason: '', ...values })).toEqual(fault),
)
