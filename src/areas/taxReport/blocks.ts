/**
 * What the report is made of. A block takes the report's data and gives the parts to draw, as finished texts;
 * whatever the data lacks shows as absent or empty. The sections are lists of such blocks.
 */
import type { EChartsCoreOption } from 'echarts/core'
import { isMissing } from '@/text/missing'
import { reportRows, reportValue, shown, valueAt } from '@/ui/report/reportValue'
import { chartOf, type ChartName } from './charts'

export type Part =
  | { kind: 'head'; no: string; title: string }
  | { kind: 'text'; text: string; look: 'reason' | 'tip' | 'heading' }
  | Risk
  | Table
  | { kind: 'facts'; facts: Fact[] }
  | { kind: 'laws'; laws: { title: string; facts: Fact[] }[] }
  | { kind: 'advice'; cards: Record<'title' | 'hint' | 'advice', string>[] }
  | {
      kind: 'credit'
      hints: Record<'title' | 'content', string>[]
      levels: Record<'level' | 'year', string>[]
    }
  | { kind: 'chart'; label: string; height?: number; option: EChartsCoreOption }

export interface Fact {
  label: string
  value: string
  wide?: boolean
}

export interface Risk {
  kind: 'risk'
  /** "period" says what the section looks at, and grades nothing. */
  tone?: 'high' | 'medium' | 'low' | 'period'
  title: string
  lines: string[]
}

export interface Table {
  kind: 'table'
  caption?: string
  /** Headings over several columns each. */
  groups?: { text: string; span: number }[]
  head: string[]
  rows: string[][]
  emptyText?: string
  /** The colours of a ring chart stand before the names in the second column. */
  isLegend?: boolean
}

export type Block = (report: object) => Part[]

export interface Section {
  title: string
  icon: string
  blocks: Block[]
}

export type Row = Record<string, unknown>
/** Heading, field of the row, unit. The unit follows even when the value is missing. */
export type Column = readonly [head: string, field: string, unit?: string, as?: keyof typeof readings]

const lines = (value: unknown) => (Array.isArray(value) ? value.map(shown).join('\n') : shown(value))
const readings = {
  text: shown,
  lines,
  yesNo: (value: unknown) => (value ? '是' : '否'),
}
/** The field of a column that counts the rows. */
export const counter: Column = ['序号', '#']

const cellOf = (row: Row, place: number, [, field, unit = '', as = 'text']: Column) =>
  field === counter[1] ? `${place + 1}` : readings[as](valueAt(row, field)) + unit

/** A table with a row for each entry of a list. */
export const table =
  (
    rows: string | ((report: object) => Row[]),
    columns: readonly Column[],
    more: Partial<Table> = {},
  ): Block =>
  (report) => [
    {
      kind: 'table',
      head: columns.map(([head]) => head),
      rows: (typeof rows === 'string' ? reportRows(report, rows) : rows(report)).map((row, place) =>
        columns.map((column) => cellOf(row, place, column)),
      ),
      emptyText: '暂无数据',
      ...more,
    },
  ]

/** A table of one row of single values: a missing one is "-". */
export const oneRow =
  (at: string, columns: readonly Column[], more: Partial<Table> = {}): Block =>
  (report) => [
    {
      kind: 'table',
      head: columns.map(([head]) => head),
      rows: [columns.map(([, field, unit = '']) => reportValue(report, `${at}/${field}`) + unit)],
      ...more,
    },
  ]

/** A table that always has the same rows, each with fields of a record that its key leads to. */
export const statement =
  (
    at: string,
    head: string[],
    rows: readonly (readonly [label: string, key: string])[],
    fields: string[],
    more: (report: object) => Partial<Table> = () => ({}),
  ): Block =>
  (report) => [
    {
      kind: 'table',
      head,
      rows: rows.map(([label, key]) => [
        label,
        ...fields.map((field) => reportValue(report, `${at}/${key}${field}`)),
      ]),
      ...more(report),
    },
  ]

export const head =
  (no: string, title: string): Block =>
  () => [{ kind: 'head', no, title }]

const say =
  (look: 'reason' | 'tip' | 'heading') =>
  (text: string): Block =>
  () => [{ kind: 'text', look, text }]
export const [reason, tip, heading] = [say('reason'), say('tip'), say('heading')]

/** A text of the report itself. */
export const told =
  (path: string, look: 'reason' | 'tip' | 'heading' = 'reason'): Block =>
  (report) => [{ kind: 'text', look, text: reportValue(report, path) }]

const tones: Record<string, Risk['tone']> = { 高风险: 'high', 中风险: 'medium', 低风险: 'low' }
export const hasGrade = (report: object, at: string) => !isMissing(valueAt(report, `${at}/risk_assess/grade`))

/** The grade of an item and why. There is none without a grade. */
export const risk =
  (at: string, texts = ['hint']): Block =>
  (report) => {
    if (!hasGrade(report, at)) return []
    const title = reportValue(report, `${at}/risk_assess/grade`)
    const lines = texts.map((text) => reportValue(report, `${at}/${text}`))
    return [{ kind: 'risk', tone: tones[title], title, lines }]
  }

export const chart =
  (name: ChartName): Block =>
  (report) => [{ kind: 'chart', ...chartOf(name, report) }]

interface Check {
  no?: string
  title?: string
  why?: string
  chart?: ChartName
  /** Some figures are only shown, not judged. */
  ungraded?: boolean
  caption?: string
  columns: readonly Column[]
}

/** What most of the report consists of: why something is looked at, its grade, its figures drawn and listed. */
export function check(
  at: string,
  { no, title, why, chart: name, ungraded, caption, columns }: Check,
): Block[] {
  return [
    ...(no ? [head(no, title!)] : []),
    ...(why ? [reason(why)] : []),
    ...(ungraded ? [] : [risk(at)]),
    ...(name ? [chart(name)] : []),
    table(`${at}/info_list`, columns, { caption }),
  ]
}

/** What the law says. Sections about invoices have the heading and all lines in any case. */
export const laws =
  (at: string, always = false): Block =>
  (report) => {
    const found = reportRows(report, `${at}/legal_provisions_tip`)
    if (!found.length && !always) return []
    const facts = [
      ['内容：', 'content', true],
      ['案例详情：', 'case_details', always],
      ['判决结果：', 'judgment_result', always],
    ] as const
    const title = heading('法规提示')(report)
    if (!found.length) return title
    return [
      ...title,
      {
        kind: 'laws',
        laws: found.map((law) => ({
          title: shown(law.title),
          facts: facts
            .filter(([, field, stays]) => stays || law[field])
            .map(([label, field]) => ({ label, value: shown(law[field]) })),
        })),
      },
    ]
  }
