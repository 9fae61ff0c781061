/** Rows and columns of a data table in the form in which they are drawn. */
import { isMissing } from '@/text/missing'
import { clean, shorten, toNumber } from './cellText'
import type { Column, Row } from './tableOptions'

export interface FormattedRow extends Row {
  level: number
  /** Number of children. */
  hasChildren?: number
  /** Identifiers of the rows above it, outermost first. */
  parentIds: string[]
  children?: Row[]
  isSum?: true
}

/** One line of a table's body: a row, the heading of a group, or neither where an open group has no rows. */
export interface Line {
  row?: FormattedRow
  group?: Row
  isOpen?: boolean
}

/** Columns that are drawn, with their sub-columns. */
export function shownColumns(columns: Column[], isGroup: boolean): Column[] {
  return columns.flatMap((column) => {
    if (column.Hidden) return []
    if (!column.children?.length) return column.hidden && !isGroup ? [] : { ...column, children: undefined }
    const children = shownColumns(column.children, isGroup)
    return children.length ? { ...column, children } : []
  })
}

/** The columns that have cells, from left to right. */
export const leafColumns = (columns: Column[]): Column[] =>
  columns.flatMap((column) => (column.children?.length ? leafColumns(column.children) : column))

/** Tree rows as one list, each row followed by those below it. */
export function flatten(rows: Row[], idKey: string, parentIds: string[] = []): FormattedRow[] {
  return rows.flatMap((row) => {
    const id = row[idKey]
    const children = row.children as Row[] | undefined
    const named = isMissing(id) ? id : String(id)
    const formatted: FormattedRow = {
      ...row,
      [idKey]: named,
      level: parentIds.length,
      hasChildren: children?.length,
      parentIds,
      children,
    }
    return children?.length
      ? [formatted, ...flatten(children, idKey, [...parentIds, String(named)])]
      : formatted
  })
}

function total(rows: Row[], key: string, column: Column) {
  if (column.noSum) return '-'
  const numbers = rows.map(({ [key]: value }) => (value === null || value === '' ? 0 : toNumber(value)))
  const sum = clean(numbers.reduce((all, number) => all + number, 0))
  if (Number.isNaN(sum)) return '-'
  return column.formatNum ? shorten(sum) : sum
}

export function sumRow(rows: FormattedRow[], columns: Column[], idKey: string, colKey: string): FormattedRow {
  const sums = columns.flatMap((column, index) => {
    const key = column[colKey]
    if (typeof key !== 'string' || column.isImage) return []
    return [[key, index ? total(rows, key, column) : '总计']]
  })
  return { ...Object.fromEntries(sums), [idKey]: 'sum-row', level: 0, parentIds: [], isSum: true }
}

const byName = new Intl.Collator('zh-CN', { numeric: true })

function compare(a: unknown, b: unknown) {
  const difference = toNumber(a) - toNumber(b)
  return Number.isNaN(difference) ? byName.compare(String(a), String(b)) : difference
}

/** A sorted copy, each row's children too. Rows without a value stand last in both orders. */
export function sortList(rows: Row[], key: string, order: 'asc' | 'desc'): Row[] {
  const sign = order === 'asc' ? 1 : -1
  return rows
    .map((row) =>
      Array.isArray(row.children) ? { ...row, children: sortList(row.children, key, order) } : row,
    )
    .sort((a, b) => {
      const blanks = Number(isMissing(a[key])) - Number(isMissing(b[key]))
      return blanks || (isMissing(a[key]) ? 0 : sign * compare(a[key], b[key]))
    })
}

/** Rows on each page of a table that pages by itself; the sum row takes a place of its own. */
export const rowsPerPage = (pageSize: number, withSum: boolean) => Math.max(1, pageSize - Number(withSum))
