/*
 * Describes the forms and steps a loan goes through and builds them for a given product. Whether
 * the product's category counts as secured is the main switch: it adds the appraisal and
 * registration steps, the collateral fields and the other loan type. Step templates are shared
 * constants without ids, and stepsOf numbers and copies them for each case. Field names act as
 * keys, since seed.ts and view.ts find values by them, so a renamed field has to be renamed there
 * too.
 */
import type { Product } from '../records.ts'
import { categoryNameOf, lenderOf } from '../seed/products.ts'
import { formOf, type Definition, type FormField } from './forms.ts'
import { approval, lending, reason } from './progress.ts'
import type { AssetKind, HandlingRole, Resident, Step } from './records.ts'

/** What the back office has set up: steps, forms, asset kinds, roles, and who grants which product. */

export const bankOf = (product: Product) => lenderOf(product.id).name

/**
 * Compared with the category names of the catalogue letter for letter; a name that differs makes
 * the product count as unsecured.
 */
const securedCategories = ['房屋按揭', '赎楼垫资', '房屋抵押', '车辆贷款']

const isSecured = (product: Product) => securedCategories.includes(categoryNameOf(product))
export const loanTypeOf = (product: Product) => (isSecured(product) ? '抵押贷' : '信用贷')

/**
 * Builds the approval and the lending step from the same shape. The field names come from
 * progress.ts, where seed.ts takes them from too, so written values land in the right fields.
 * fixed: 1 is what makes progressed use a verdict here instead of plausible answers.
 */
const verdictStep = ({ step, result, pass, fail, amount }: typeof approval): Omit<Step, 'id'> => ({
  name: step,
  fixed: 1,
  content: formOf(
    { name: result, type: 'radio', options: [pass, fail], isfill: 1, isspecial: 1 },
    { name: amount, type: 'text', isfill: 1, isspecial: 1, tips: '请输入金额' },
    { name: reason, type: 'text', isfill: 1, isspecial: 1, tips: '请输入原因' },
  ),
})

/**
 * This and the templates below leave out the id because it depends on the place in the flow: the
 * approval is step 4 with security and step 3 without.
 */
const collecting: Omit<Step, 'id'> = {
  name: '资料收集',
  fixed: 0,
  content: formOf(
    {
      name: '已收资料',
      type: 'checkbox',
      options: ['身份证', '户口本', '收入证明', '银行流水', '征信报告'],
      isfill: 1,
    },
    { name: '收件日期', type: 'date', isfill: 1 },
    { name: '资料照片', type: 'moreimage' },
    { name: '说明', type: 'textarea', tips: '缺少的资料请在此注明' },
  ),
}

const creditCheck: Omit<Step, 'id'> = {
  name: '征信查询',
  fixed: 0,
  content: formOf(
    { name: '征信情况', type: 'radio', options: ['良好', '一般', '有逾期'], isfill: 1 },
    { name: '查询日期', type: 'date' },
  ),
}

const appraisal: Omit<Step, 'id'> = {
  name: '抵押物评估',
  fixed: 0,
  content: formOf({ name: '评估价（万元）', type: 'text', isfill: 1 }, { name: '评估报告', type: 'image' }),
}

const registration: Omit<Step, 'id'> = {
  name: '抵押登记',
  fixed: 0,
  content: formOf({ name: '登记日期', type: 'date', isfill: 1 }, { name: '登记编号', type: 'text' }),
}

export function stepsOf(product: Product): Step[] {
  const steps = isSecured(product)
    ? [collecting, creditCheck, appraisal, verdictStep(approval), registration, verdictStep(lending)]
    : [collecting, creditCheck, verdictStep(approval), verdictStep(lending)]
  // The copy gives every case its own fields. Without it, an entry made in one case would show up
  // in all others that use the same template.
  return structuredClone(steps.map((step, i) => ({ id: i + 1, ...step })))
}

/** The fields whose values the member's list of demands shows. */
export const demand = { amount: '融资金额（万元）', term: '融资期限', purpose: '融资用途' }

const collateral: Definition[] = [
  { name: '抵押物情况', type: 'checkbox', options: ['本人名下', '夫妻共有', '有按揭', '已结清'] },
  { name: '抵押物照片', type: 'moreimage' },
]

/** What an applicant fills in for the product. */
export const applicationForm = (product: Product): FormField[] =>
  formOf(
    { name: '姓名', type: 'text', isfill: 1, tips: '请输入申请人姓名' },
    { name: '手机号', type: 'text', isfill: 1, validatetype: 'phone', tips: '请输入手机号' },
    { name: demand.amount, type: 'text', isfill: 1, tips: '请输入金额' },
    { name: demand.term, type: 'radio', options: ['1年以内', '1-3年', '3-5年', '5年以上'], isfill: 1 },
    { name: demand.purpose, type: 'radio', options: ['购房', '装修', '经营周转', '日常消费'], isfill: 1 },
    ...(isSecured(product) ? collateral : []),
    { name: '期望放款日期', type: 'date' },
    { name: '补充说明', type: 'textarea' },
  )

/** The back office asks for more than the applicant does. */
export const caseForm = (product: Product): FormField[] => {
  // Starts from the applicant's own fields, so whatever is added to applicationForm appears in the
  // back office as well.
  const form = applicationForm(product)
  // The fields of the guarantor form a list of their own, nested in one field of type 'qual'.
  const guarantor = formOf(
    { name: '担保人姓名', type: 'text' },
    { name: '担保人手机号', type: 'text', validatetype: 'phone' },
  )
  // This formOf call doesn't see the fields before it, so the id is set by hand to the next one: 8
  // after the seven fields of an unsecured product, 10 after the nine of a secured one.
  return [...form, ...formOf({ id: form.length + 1, name: '担保人', type: 'qual', qual_form: guarantor })]
}

/**
 * seed.ts picks kinds by id and fills their fields by name, so both must stay in step with its
 * asset rows.
 */
export const assetKinds: AssetKind[] = [
  {
    id: 1,
    name: '房产信息',
    type: 1,
    content: formOf(
      { name: '房产地址', type: 'text', isfill: 1, tips: '小区、楼栋与房号' },
      { name: '房产类型', type: 'radio', options: ['住宅', '公寓', '商铺', '写字楼'], isfill: 1 },
      { name: '产权情况', type: 'checkbox', options: ['单独所有', '夫妻共有', '有按揭', '有抵押'] },
      { name: '购买日期', type: 'date' },
      { name: '房产证照片', type: 'moreimage' },
      { name: '备注', type: 'textarea' },
    ),
  },
  {
    id: 2,
    name: '车辆信息',
    type: 1,
    content: formOf(
      { name: '车牌号', type: 'text', isfill: 1 },
      { name: '车辆状态', type: 'radio', options: ['全款', '按揭中', '已抵押'], isfill: 1 },
      { name: '上牌日期', type: 'date' },
      { name: '行驶证', type: 'image' },
    ),
  },
  {
    id: 3,
    name: '营业执照',
    type: 0,
    content: formOf(
      { name: '企业名称', type: 'text', isfill: 1 },
      { name: '统一社会信用代码', type: 'text' },
      { name: '成立日期', type: 'date' },
      { name: '执照照片', type: 'image' },
    ),
  },
  {
    id: 4,
    name: '紧急联系人',
    type: 0,
    content: formOf(
      { name: '联系人姓名', type: 'text', isfill: 1 },
      { name: '联系人手机号', type: 'text', isfill: 1, validatetype: 'phone' },
      { name: '联系人邮箱', type: 'text', validatetype: 'email' },
      { name: '联系人身份证号', type: 'text', validatetype: 'idcard' },
      { name: '与客户关系', type: 'radio', options: ['配偶', '父母', '子女', '朋友'] },
    ),
  },
]

/**
 * The order matters: seed.ts gives the first role to the manager and the second to the assisting
 * broker.
 */
export const handlingRoles: HandlingRole[] = [
  { id: 1, name: '权证经理', is_main: 1, is_resident: 0 },
  { id: 2, name: '权证助理', is_main: 0, is_resident: 0 },
  { id: 3, name: '驻行专员', is_main: 0, is_resident: 1 },
]

const residentNames = ['韩立诚', '唐婉清', '宋远航', '冯雅琴', '于志恒', '董心怡']

/**
 * The bank follows from the position in the list, passed to lenderOf where bankOf passes a product
 * id. The position is also the last digit of the mobile number, which keeps its eleven digits for
 * up to nine names.
 */
export const residents: Resident[] = residentNames.map((name, i) => {
  const bank = lenderOf(i).name
  return {
    id: i + 1,
    account_no: `R${10001 + i}`,
    name,
    mobile: `1370000000${i + 1}`,
    subname: `${bank}西安分行`,
    bank,
  }
})
