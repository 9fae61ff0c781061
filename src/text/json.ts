/**
 * The service sends parts of its records as JSON texts, and the same parts elsewhere as they are. A text that is
 * damaged or empty holds nothing.
 */
function unpacked(value: unknown): unknown {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(value)
  } catch {
    return undefined
  }
}

/** The record that a value is or holds; an empty one when there is none. */
export function recordIn(value: unknown): Record<string, unknown> {
  const known = unpacked(value)
  return known && typeof known === 'object' && !Array.isArray(known) ? (known as Record<string, unknown>) : {}
}

/** The same for a list. */
export function listIn(value: unknown): unknown[] {
  const known = unpacked(value)
  return Array.isArray(known) ? known : []
}
