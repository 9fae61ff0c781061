import { expect, test } from 'vitest'
import { anyDiffers, customerSections, type Compared } from './customerComparison'

const main = { is_broker: false, is_main: true, is_power: false }
const compared = (own: object, file: object, more: Partial<Compared> = {}): Compared => ({
  type: 'new',
  power: main,
  info: {},
  infomat: { ...own },
  customer_infomat: { ...file },
  ...more,
})
/** Each row as "label own/file". */
const rows = (view: Compared) =>
  customerSections(view).flatMap((section) =>
    section.rows.map(({ label, own, file }) => `${label} ${own}${file === undefined ? '' : `/${file}`}`),
  )

test.each([
  ['equal', compared({ name: '甲' }, { name: '甲' }), ['姓名 甲']],
  ['only in the file', compared({}, { name: '甲' }), ['姓名 /甲']],
  ['only in the case', compared({ name: '甲' }, {}), ['姓名 甲/暂无数据']],
  [
    'own customers show no file',
    compared({ name: '甲' }, { name: '乙', age: '30' }, { type: 'my' }),
    ['姓名 甲'],
  ],
  [
    'nor do cases of others',
    compared({ name: '甲' }, { name: '乙' }, { power: { ...main, is_main: false } }),
    ['姓名 甲'],
  ],
  [
    'the same city',
    compared({ city: ['陕西省', '西安市'] }, { city: ['陕西省', '西安市'] }),
    ['居住地 陕西省 西安市'],
  ],
  [
    'another city of the province',
    compared({ city: ['陕西省', '西安市'] }, { city: ['陕西省', '咸阳市'] }),
    ['居住地 陕西省 西安市/陕西省 咸阳市'],
  ],
  ['insurance without an occupation', compared({ social: '有' }, {}), []],
  [
    'a premium without a policy',
    compared({ career: '上班族', payment_price: '9' }, { career: '上班族' }),
    ['身份 上班族'],
  ],
])('%s', (_, view, wanted) => expect(rows(view)).toEqual(wanted))

test('differences that no row shows are not announced', () => {
  expect(anyDiffers(compared({ idcard: '1', type: 'a' }, {}))).toBe(false)
  expect(anyDiffers(compared({ name: '甲' }, {}))).toBe(true)
})
