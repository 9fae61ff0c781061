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

/** The rows at a path, none when there is no list. */
export function reportRows(report: unknown, path: string): Record<string, unknown>[] {
  const found = valueAt(report, path)
  return Array.isArray(found) ? found.map((row: unknown) => (row ?? {}) as Record<string, unknown>) : []
}
