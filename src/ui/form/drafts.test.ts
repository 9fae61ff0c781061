import { expect, test, vi } from 'vitest'

const kept = new Map<string, string>()
vi.stubGlobal('localStorage', {
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, text: string) => kept.set(key, text),
  removeItem: (key: string) => kept.delete(key),
})
const { tenantStorage } = await import('@/platform/storage')
const { accountDraft } = await import('./drafts')

function draftOf(account_no: string) {
  Object.assign(tenantStorage, { role: 'broker', broker_info: { account_no } })
  return accountDraft<{ idcard: string }>('form_cache', 'add')
}

test('a draft waits for its writer and is hidden from everybody else', () => {
  draftOf('A1').write({ idcard: '一' })
  const other = draftOf('B2')
  expect(other.read()).toBeUndefined()
  other.drop()
  expect(draftOf('A1').read()).toEqual({ idcard: '一' })

  other.write({ idcard: '二' })
  expect(draftOf('A1').read()).toBeUndefined()
  other.drop()
  expect(other.read()).toBeUndefined()
})
