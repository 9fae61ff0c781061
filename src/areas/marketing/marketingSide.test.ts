/*
 * Checks which sides `settleSide` grants for a menu, and which side `currentSide` reads afterwards
 * from the same stored choice.
 */
import { beforeEach, expect, it } from 'vitest'
import { tenantStorage } from '@/platform/storage'
import { kept } from '@/platform/testStorage'
import { currentSide, settleSide } from './marketingSide'

beforeEach(() => kept.clear())

// The last case has no granted side, so nothing gets stored and 0 is merely the fallback of
// `currentSide`.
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
  // Has to run before `currentSide`, since it may store the first granted side.
  expect(settleSide(menu)).toEqual(granted)
  expect(currentSide()).toBe(side)
})
