/*
 * Holds the plans of four companies and turns one into a ledger when it is asked for. The plans
 * pass through retold once, when the module loads, which moves their dates along with the books.
 * directory lists the companies straight from the plans, while ledgerOf finds a plan by its
 * creditNo, has keepBooks work out the books and stores them in a Map, so that later calls get the
 * same object. The order of the plans matters, because the ledger test takes the first company as
 * its full example.
 */
import { keepBooks, type Plan } from './books.ts'
import { lastYear, retold, type Company, type Ledger } from './ledger.ts'
import { customers, suppliers } from './partners.ts'

/** What most companies of the directory have in common. */
const usual = {
  kind: '有限责任公司(自然人投资或控股)',
  taxpayer: '一般纳税人',
  state: '存续',
  province: '陕西省',
  isSmall: true,
  isListed: false,
  isHighTech: false,
  hasInvestments: false,
  changes: [],
} satisfies Partial<Company>

/**
 * Each further place is one year earlier: with lastYear 2025, levels('A', 'B', 'B') gives A for
 * 2025 and B for both 2024 and 2023.
 */
const levels = (...newestFirst: string[]) =>
  newestFirst.map((level, age) => ({ year: lastYear - age, level }))

/**
 * Pairs of a product and its category; as const keeps each a fixed pair instead of a string[] of
 * any length.
 */
const machineParts = [
  ['精密轴套', '金属制品'],
  ['法兰盘', '金属制品'],
  ['齿轮轴', '通用设备'],
  ['液压接头', '通用设备'],
] as const

/**
 * retold moves a year only where a month and day, 年 or 〕 follows it. With lastYear 2025, the late
 * fee of 2022-10-28 becomes 2023-10-28, in step with lateReturn, which is lastYear - 2. Years
 * computed from lastYear are bare numbers in the JSON, so they are not moved a second time. Dates
 * written here must therefore fit a story whose last year is 2024. The last revenue belongs to
 * lastYear: in the first plan, 12,000,000 at a cost of 0.75 leaves the gross profit of 3,000,000
 * that the test expects.
 */
const plans = retold<Plan[]>([
  {
    company: {
      ...usual,
      name: '西安禾川精密机械有限公司',
      creditNo: '91610131MA6U3K7T2X',
      industry: '通用设备制造业',
      founded: '2014-03-18',
      registry: '西安市市场监督管理局高新区分局',
      capital: 800,
      paidIn: 650,
      address: '陕西省西安市高新区草堂科技产业基地秦岭大道西6号',
      scope: '通用零部件制造；机械零件加工；金属制品销售；货物进出口。',
      legalPerson: '许立川',
      phone: '029-68801726',
      isHighTech: true,
      employees: 46,
      insured: 41,
      shareholders: [
        { name: '许立川', rate: 62, amount: 496 },
        { name: '冯月华', rate: 23, amount: 184 },
        { name: '西安禾信企业管理合伙企业(有限合伙)', rate: 15, amount: 120 },
      ],
      changes: [
        {
          date: '2024-09-11',
          item: '注册资本变更',
          before: ['650万元人民币'],
          after: ['800万元人民币'],
        },
        {
          date: '2024-06-03',
          item: '投资人变更',
          before: ['许立川 75%', '冯月华 25%'],
          after: ['许立川 62%', '冯月华 23%', '西安禾信企业管理合伙企业(有限合伙) 15%'],
        },
        {
          date: '2024-02-27',
          item: '经营范围变更',
          before: ['通用零部件制造；机械零件加工；金属制品销售。'],
          after: ['通用零部件制造；机械零件加工；金属制品销售；货物进出口。'],
        },
      ],
      creditLevels: levels('A', 'B', 'B'),
    },
    revenue: [8_600_000, 9_800_000, 10_900_000, 12_000_000],
    cost: [0.73, 0.735, 0.76, 0.75],
    invoiced: [0.98, 0.985, 0.99, 1.05],
    buildings: 10_000_000,
    dividends: [0, 300_000, 600_000, 800_000],
    taxIncrease: [12_000, 15_000, 18_000, 20_000],
    nonOperating: [
      { income: 0, cost: 0 },
      { income: 26_000, cost: 0 },
      { income: 0, cost: 8_000 },
      { income: 0, cost: 0 },
    ],
    sells: machineParts,
    customers,
    suppliers,
    lateReturn: { year: lastYear - 2, quarter: 3 },
    events: {
      lateFees: [{ date: '2022-10-28', amount: 312 }],
      pastArrears: [{ date: '2022-10-28', amount: 41_600 }],
      penalties: [
        {
          date: '2022-11-09',
          state: '已处理',
          info: '违反税收管理',
          fact: '2022年第三季度增值税未按规定期限办理纳税申报',
        },
      ],
    },
  },
  {
    company: {
      ...usual,
      name: '西安晨露花艺有限公司',
      creditNo: '91610113MABX20Q51F',
      industry: '零售业',
      kind: '有限责任公司(自然人独资)',
      taxpayer: '小规模纳税人',
      founded: '2022-12-19',
      registry: '西安市市场监督管理局雁塔分局',
      capital: 30,
      paidIn: 10,
      address: '陕西省西安市雁塔区小寨东路126号',
      scope: '花卉零售；礼品包装；会议及展览服务。',
      legalPerson: '唐晓露',
      phone: '029-85220417',
      employees: 3,
      insured: 2,
      shareholders: [{ name: '唐晓露', rate: 100, amount: 30 }],
      creditLevels: levels('M'),
    },
    revenue: [180_000, 320_000],
    vatRate: 1,
    cost: 0.62,
    purchased: 0.5,
    invoiced: 0.6,
    // Few of its customers are companies.
    idle: [-12, -11, -10, -9, -8, -7, -5, -2, 1, 2, 6, 7],
    sells: [['花艺布置', '现代服务']],
    customers: customers.slice(10),
    suppliers: [],
  },
  {
    company: {
      ...usual,
      name: '西安云岭电子科技有限公司',
      creditNo: '91610132MA6W09PR4J',
      industry: '计算机、通信和其他电子设备制造业',
      founded: '2017-08-22',
      registry: '西安市市场监督管理局经开区分局',
      capital: 1000,
      paidIn: 600,
      address: '陕西省西安市经开区凤城十二路18号',
      scope: '电子元器件制造；集成电路销售；技术开发、技术服务。',
      legalPerson: '宋知远',
      phone: '029-86115530',
      isHighTech: true,
      employees: 72,
      insured: 70,
      shareholders: [
        { name: '宋知远', rate: 70, amount: 700 },
        { name: '罗静', rate: 30, amount: 300 },
      ],
      creditLevels: levels('A', 'A', 'B'),
    },
    revenue: [14_200_000, 17_500_000, 21_300_000, 26_800_000],
    cost: 0.71,
    sells: [
      ['控制板', '电子元件'],
      ['传感器模组', '电子元件'],
    ],
    customers: customers.slice(1),
    suppliers: suppliers.slice(1, 8),
  },
  {
    company: {
      ...usual,
      name: '咸阳丰禾粮油贸易有限公司',
      creditNo: '91610402MA6XT81D0P',
      industry: '批发业',
      founded: '2019-01-15',
      registry: '咸阳市秦都区市场监督管理局',
      capital: 300,
      paidIn: 200,
      address: '陕西省咸阳市秦都区人民西路29号',
      scope: '粮食批发；食用油批发；预包装食品销售。',
      legalPerson: '马国庆',
      phone: '029-33570982',
      employees: 17,
      insured: 11,
      shareholders: [
        { name: '马国庆', rate: 55, amount: 165 },
        { name: '马小兰', rate: 45, amount: 135 },
      ],
      creditLevels: levels('B', 'C', 'B'),
    },
    revenue: [5_400_000, 6_100_000, 5_700_000, 5_200_000],
    vatRate: 9,
    cost: 0.82,
    sells: [
      ['小麦粉', '粮食加工品'],
      ['菜籽油', '植物油'],
    ],
    customers: customers.slice(4),
    suppliers: suppliers.slice(6, 9),
    events: { arrears: 18_400 },
  },
])

/**
 * Keyed by creditNo and never emptied here, so a change made to a ledger stays visible to later
 * callers.
 */
const ledgers = new Map<string, Ledger>()

/**
 * These are the plans' own company objects, not copies, in the order of the plans.
 */
export const directory = plans.map(({ company }) => company)

/** The books of a company, kept when they are first asked for. */
export function ledgerOf(creditNo: string): Ledger | undefined {
  const plan = plans.find(({ company }) => company.creditNo === creditNo)
  // The has check keeps keepBooks from running again for books already made. An unknown creditNo
  // finds no plan, stores nothing and comes out as undefined below.
  if (plan && !ledgers.has(creditNo)) ledgers.set(creditNo, keepBooks(plan))
  return ledgers.get(creditNo)
}
