/*
 * Checks when `cached` asks again, using a read that counts its successes: a repeated number means
 * the kept result was returned.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import '@/platform/testStorage'
import { cached } from './cached'

afterEach(() => void vi.useRealTimers())

it('asks once for each session, again after ten minutes, and again after a failure', async () => {
  vi.useFakeTimers()
  let count = 0
  let fails = false
  const read = cached(() => (fails ? Promise.reject(new Error('no reply')) : Promise.resolve(++count)))
  storage.token_s = 'former'
  expect([await read(), await read()]).toEqual([1, 1])
  storage.token_s = 'current'
  expect([await read(), await read()]).toEqual([2, 2])
  vi.advanceTimersByTime(9 * 60_000)
  expect(await read()).toBe(2)
  // 9 + 2 = 11 minutes, past the ten. The failing read leaves `count` at 2, so the next success
  // gives 3.
  vi.advanceTimersByTime(2 * 60_000)
  fails = true
  await expect(read()).rejects.toThrow('no reply')
  fails = false
  expect(await read()).toBe(3)
})
