/** What a person is asked for a match. The first questions are those about any loan customer. */
import { customerSlugs } from '@/ui/case/customer/customerRecord'
import {
  choice,
  has,
  occupation,
  insurance,
  policy,
  typed,
  type Question,
} from '@/ui/case/customer/questions'

/** Everything that is sent, asked or not. */
export const personalSlugs = [
  ...customerSlugs,
  'car',
  'car_supply',
  'house',
  'house_supply',
  'house_certificate',
  'house_district',
  'white_account',
] as const

/** The third option of cars and houses: there is a loan on it. */
const hasLoan = (key: string) => (info: Record<string, unknown>) => Number(info[key]) === 2
const monthly = { keyboard: 'number', placeholder: '请输入', unit: '元/月' } as const

export const personalCards: { title: string; questions: Question[] }[] = [
  {
    title: '基本信息',
    questions: [
      typed('name', '姓名'),
      typed('age', '年龄', { keyboard: 'digit' }),
      typed('mobile', '手机号', { keyboard: 'tel', required: true }),
      { key: 'city', label: '工作城市', type: 'region', levels: 2 },
      choice('education', '学历'),
    ],
  },
  { title: '工作与收入', questions: occupation },
  { title: '社保/公积金', questions: insurance },
  { title: '保单', questions: policy },
  {
    title: '车辆情况',
    questions: [
      choice('car', '车辆'),
      typed('car_supply', '车辆月供', { ...monthly, isShown: hasLoan('car') }),
    ],
  },
  {
    title: '房产情况',
    questions: [
      choice('house', '房产'),
      typed('house_supply', '房产月供', { ...monthly, isShown: hasLoan('house') }),
      choice('house_certificate', '是否有证', has('house')),
      { key: 'house_district', label: '房产区域', type: 'region', isShown: has('house') },
    ],
  },
]
