/** Grouped thousands and at most three decimals, in the device's own number format. */
export const formatNumber = (value: unknown) => (Number(value) || 0).toLocaleString()

/** The text of an unread badge; no text, no badge. */
export function badgeText(count: number | null | undefined) {
  if (!count) return ''
  return count > 99 ? '99+' : String(count)
}
