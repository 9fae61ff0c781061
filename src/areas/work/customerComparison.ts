/**
 * A case keeps its own copy of the customer's data, which may drift from the customer file. Those who handle
 * the case see where the two differ.
 */
import type { CaseListType, CasePower } from '@/ui/case/caseRecord'
import { isBeyondFirst, type CustomerMap } from '@/ui/case/customer/customerRecord'

export interface Compared {
  type: CaseListType
  power: CasePower
  info: CustomerMap
  infomat: CustomerMap
  customer_infomat: CustomerMap
}

interface CustomerRow {
  slug: string
  /** Details of the row above have none. */
  label: string
  own: string
  /** The file's value, where it differs. */
  file?: string
  /** Runs on from the row above without a line between. */
  joined: boolean
}

const occupation = ['career', 'nature', 'annual_income']
/** A section shows when each of its `needs` has something to show. */
const sections = [
  {
    title: '基本信息',
    needs: [['name', 'gender', 'age', 'mobile', 'marriage', 'education', 'city']],
    rows: {
      name: '姓名',
      gender: '性别',
      age: '年龄',
      mobile: '手机号',
      marriage: '婚姻状态',
      education: '学历',
      city: '居住地',
    },
  },
  {
    title: '详细信息',
    needs: [occupation],
    rows: { career: '身份', nature: '单位类型', annual_income: '税前收入（年）' },
  },
  {
    title: '社保/公积金',
    needs: [occupation, ['social', 'fund']],
    rows: { social: '社保', social_security: '', fund: '公积金', accumulation_fund: '' },
  },
  {
    title: '保单',
    needs: [occupation, ['have_policy']],
    rows: {
      have_policy: '是否有保单',
      policy_brand: '',
      payment_method: '缴纳方式',
      payment_price: '年缴金额',
      payment_periods: '已交年限',
    },
  },
]
/** Details of another entry. When that one says "none", they are left over from before. */
const parentOf: Record<string, string> = {
  social_security: 'social',
  accumulation_fund: 'fund',
  policy_brand: 'have_policy',
  payment_method: 'have_policy',
  payment_price: 'have_policy',
  payment_periods: 'have_policy',
}
const isLeftOver = ({ info }: Compared, slug: string) => {
  const position = info[parentOf[slug] ?? ''] ?? ''
  return position !== '' && Number(position) === 0
}
/** Not shown anywhere, so their differences mean nothing to the user. */
const unseen = ['type', 'idcard']

const partsOf = (value: unknown) => (Array.isArray(value) ? value : [value]).map((part) => String(part ?? ''))
export const textOf = (value: unknown, separator = ' ') => partsOf(value).join(separator).trim()

const comparesFile = ({ type, power }: Compared) => type !== 'my' && (power.is_main || power.is_power)

const differs = (compared: Compared, slug: string) =>
  comparesFile(compared) && textOf(compared.infomat[slug]) !== textOf(compared.customer_infomat[slug])

export const anyDiffers = (compared: Compared) =>
  Object.keys(compared.infomat).some(
    (slug) => !unseen.includes(slug) && !isLeftOver(compared, slug) && differs(compared, slug),
  )

export function customerSections(compared: Compared) {
  const { info, infomat, customer_infomat } = compared
  const hasData = (slug: string) =>
    !isLeftOver(compared, slug) &&
    (!!textOf(infomat[slug]) || (comparesFile(compared) && !!textOf(customer_infomat[slug])))

  const rowOf = ([slug, label]: [string, string]): CustomerRow => {
    const parent = parentOf[slug]
    return {
      slug,
      label,
      own: textOf(infomat[slug]),
      file: differs(compared, slug) ? textOf(customer_infomat[slug]) || '暂无数据' : undefined,
      joined: !label && !!parent && isBeyondFirst(info[parent]) && !!textOf(infomat[slug]),
    }
  }
  return sections
    .filter(({ needs }) => needs.every((slugs) => slugs.some(hasData)))
    .map(({ title, rows }) => ({
      title,
      rows: Object.entries(rows)
        .filter(([slug]) => hasData(slug))
        .map(rowOf),
    }))
}
