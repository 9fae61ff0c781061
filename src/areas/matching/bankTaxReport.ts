/** What the bank-tax report works out of its data: ages, yearly sums, its monthly table and its charts. */
import type { EChartsCoreOption } from 'echarts/core'
import { reportRows, reportValue, shown } from '@/ui/report/reportValue'

const [year, month, day] = [31_536_000, 2_592_000, 86_400]

/** How long ago a date was, in years of 365 days and months of 30. */
export function ageText(date: string, now = Date.now()): string {
  const began = Date.parse(date.replaceAll('/', '-'))
  if (date === '-') return date
  // Neither an unreadable date nor one to come has an age.
  if (!(began <= now)) return ''
  const age = Math.floor((now - began) / 1000)
  const parts = [
    [Math.floor(age / year), '年'],
    [Math.floor((age % year) / month), '个月'],
    [Math.floor(((age % year) % month) / day), '天'],
  ] as const
  return parts.map(([count, unit]) => (count ? `${count}${unit}` : '')).join('')
}

/** 36 months, oldest first, as three columns of twelve with their sums: the newest year first. */
export function monthlyTable(report: object, path: string) {
  const blocks = [24, 12, 0]
  const rows = reportRows(report, path)
  const sum = (from: number) =>
    rows.slice(from, from + 12).reduce((total, { money_count }) => total + (Number(money_count) || 0), 0)
  const at = (place: number, field: string, unit: string) =>
    reportValue(report, `${path}/${place}/${field}`) + unit
  return {
    head: ['', ...blocks.map((from) => at(from, 'year', '年'))],
    rows: [
      ...Array.from({ length: 12 }, (_, place) => [
        `${place + 1}月`,
        ...blocks.map((from) => at(from + place, 'money_count', '元')),
      ]),
      ['合计', ...blocks.map((from) => `${sum(from).toFixed(1)}元`)],
    ],
  }
}

interface Series {
  name: string
  field: string
  /** Against the amounts at the left, or the counts at the right. */
  axis: 'amount' | 'count'
  colour: string
  line?: boolean
}

export const invoiceCharts = [
  {
    name: '开票收入月度统计',
    series: [
      { name: '有效开票金额', field: 'money_count', axis: 'amount', colour: '#1890FF' },
      { name: '有效开票张数', field: 'quantity_count', axis: 'count', colour: '#2fc25b', line: true },
    ],
  },
  {
    name: '异常开票月度统计',
    series: [
      { name: '作废开票额', field: 'invldfp_amt', axis: 'amount', colour: '#55557f' },
      { name: '红冲开票额', field: 'hcfp_amt', axis: 'count', colour: '#ff0000' },
    ],
  },
] satisfies { name: string; series: Series[] }[]

/** So many months fit; the others are a swipe away. */
const inView = 6

export function invoiceChart(report: object, series: readonly Series[]): EChartsCoreOption {
  const months = reportRows(report, 'invoice_info/near_3years_invoice')
  const last = months.length - 1
  const window = { startValue: Math.max(0, last - inView + 1), endValue: last, zoomLock: true }
  const scale = {
    type: 'value',
    splitNumber: 5,
    axisLabel: {
      fontSize: 10,
      formatter: (value: number) => (value >= 10_000 ? `${value / 10_000}万` : `${value}`),
    },
  }
  return {
    animationDuration: 300,
    grid: { top: 56, right: 8, bottom: 30, left: 8, containLabel: true },
    legend: { top: 0, itemWidth: 14 },
    tooltip: { trigger: 'axis', confine: true },
    xAxis: {
      type: 'category',
      data: months.map(({ year, month }) => `${shown(year)}年${shown(month)}月`),
      axisLabel: { rotate: 60, margin: 10, fontSize: 10, interval: 0 },
      axisTick: { show: false },
    },
    yAxis: [
      { ...scale, name: '数量', position: 'right', splitLine: { show: false } },
      { ...scale, name: '金额', position: 'left', splitLine: { lineStyle: { type: [4, 4], color: '#ccc' } } },
    ],
    dataZoom: [
      { type: 'inside', ...window, preventDefaultMouseMove: false, zoomOnMouseWheel: false },
      {
        type: 'slider',
        ...window,
        height: 8,
        bottom: 6,
        showDetail: false,
        brushSelect: false,
        handleSize: 0,
      },
    ],
    series: series.map(({ name, field, axis, colour, line }) => ({
      name,
      type: line ? 'line' : 'bar',
      yAxisIndex: axis === 'count' ? 0 : 1,
      data: months.map((entry) => entry[field] ?? '-'),
      barMaxWidth: 20,
      itemStyle: { color: colour },
    })),
  }
}
