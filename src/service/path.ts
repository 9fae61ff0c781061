/**
 * A path of the tables with the values in the place of their names, each of them one step whatever it holds. Those
 * that lead elsewhere can't be written in any way: there is no such path, as when a page was opened by half of its
 * address.
 */
export function fillIn(template: string, values: Record<string, unknown>): string | undefined {
  let leadsElsewhere = false
  const path = template.replace(/\{(\w+)\}/g, (_, name: string) => {
    const step = String(values[name] ?? '')
    leadsElsewhere ||= /^\.{0,2}$/.test(step)
    return encodeURIComponent(step)
  })
  return leadsElsewhere ? undefined : path
}
