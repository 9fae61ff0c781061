import { beforeEach, expect, it, vi } from 'vitest'
import { tenantStorage } from '@/platform/storage'
import { currentSide, settleSide } from './marketingSide'

const kept = new Map<string, string>()
beforeEach(() => {
  kept.clear()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
  })
})

it.each<[menu: string[], stored: 0 | 1 | undefined, granted: number[], side: 0 | 1]>([
  [['*'], undefined, [0, 1], 0],
  [['module_finance', 'module_rent_hourse'], 1, [0, 1], 1],
  [['module_new_hourse'], undefined, [1], 1],
  // A choice that was made stays, 0 as well as 1.
  [['module_new_hourse'], 0, [1], 0],
  [['module_finance'], 1, [0], 1],
  [['finance_work'], undefined, [], 0],
])('with %j and %s stored, %j may be marketed and %s is', (menu, stored, granted, side) => {
  tenantStorage.marketing_type = stored
  expect(settleSide(menu)).toEqual(granted)
  expect(currentSide()).toBe(side)
})
