/** Brokers market loans or houses. Those who may do both choose, and the choice stays. */
import { tenantStorage } from '@/platform/storage'

export type Side = 0 | 1
export const sideNames = ['金融', '房产'] as const

const modules: Record<Side, string[]> = {
  0: ['module_finance'],
  1: ['module_second_hourse', 'module_new_hourse', 'module_rent_hourse'],
}

const grantedSides = (menu: readonly string[]) =>
  ([0, 1] as const).filter((side) => menu.some((slug) => slug === '*' || modules[side].includes(slug)))

export const currentSide = (): Side => tenantStorage.marketing_type ?? 0

export function chooseSide(side: Side) {
  tenantStorage.marketing_type = side
}

/** The first granted side is the choice of whoever has made none. Tells which sides are open. */
export function settleSide(menu: readonly string[]) {
  const granted = grantedSides(menu)
  if (granted.length && tenantStorage.marketing_type === undefined) chooseSide(granted[0]!)
  return granted
}
