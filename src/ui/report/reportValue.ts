import { isMissing } from '@/text/missing'

/** Single values of a report, and what stands in place of those that are missing. */

/** Anything as text: nothing is the empty text, records are shown as they are. */
export function shown(value: unknown): string {
  if (value === undefined || value === null) return ''
  return typeof value === 'object' ? JSON.stringify(value, null, 2) : String(value)
}

/**
 * The text at a path like "company/holders/0/name". Whatever is missing on the way is "-", and a yes or no ends
 * it. 0 is a value.
 */
export function reportValue(report: unknown, path: string): string {
  let value = report
  for (const key of path.split('/')) {
    value = isMissing(value) ? undefined : (value as Record<string, unknown>)[key]
    if (isMissing(value)) return '-'
    if (typeof value === 'boolean') return value ? '是' : '否'
  }
  return shown(value)
}

/** Whatever lies at a path, as it is. */
export const valueAt = (report: unknown, path: string): unknown =>
  path.split('/').reduce((value, key) => (value as Record<string, unknown> | null | undefined)?.[key], report)

/** The rows of a list, none when it is something else. */
export const rowsOf = (list: unknown): Record<string, unknown>[] =>
  Array.isArray(list) ? list.map((row: unknown) => (row ?? {}) as Record<string, unknown>) : []

export const reportRows = (report: unknown, path: string) => rowsOf(valueAt(report, path))
