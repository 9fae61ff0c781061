import { expect, test } from 'vitest'
import { blankForms, findFault, type IdentityForm } from './identityForms'

const person = { name: '吴思怡', id: '11010519491231002X', mobile: '12800000001' }
const company = { ...person, company_name: '某某商贸', code: '91610000X', area_name: '陕西省 西安市 雁塔区' }

test.each<[kind: number, form: Partial<IdentityForm>, refusal: string | undefined]>([
  [0, {}, '请输入真实姓名'],
  [0, { ...person, id: '' }, '请输入身份证号'],
  [0, { ...person, id: '11010519491231002x' }, '请输入正确的身份证号'],
  [0, { ...person, mobile: '' }, '请输入手机号'],
  [0, { ...person, mobile: '1280000000' }, '请输入正确的手机号'],
  [0, person, undefined],
  [1, {}, '请输入企业名称'],
  [1, { ...company, code: '' }, '请输入统一社会信用代码'],
  [1, { ...company, area_name: '', name: '' }, '请输入所属地区'],
  [1, { ...company, name: '' }, '请输入法人代表'],
  [1, { ...company, id: '' }, '请输入法人证件号'],
  [1, { ...company, id: '11010519491231002x' }, '请输入正确的法人证件号'],
  [1, { ...company, mobile: '' }, '请输入法人手机号'],
  [1, { ...company, mobile: '23800000001' }, '请输入正确的法人手机号'],
  [1, company, undefined],
])('kind %i with %j: %s', (kind, changes, refusal) => {
  const form = { ...blankForms()[kind]!, ...changes }
  expect(findFault(kind, form, true)?.text).toBe(refusal)
  expect(findFault(kind, form, false)?.text).toBe('未同意协议！')
})
