import { expect, test } from 'vitest'
import '@/platform/testStorage'
import { tenantStorage } from '@/platform/storage'
import { accountDraft } from './drafts'

function draftOf(account_no: string) {
  Object.assign(tenantStorage, { role: 'broker', broker_info: { account_no } })
  return accountDraft<{ idcard: string }>('form_cache', 'add')
}

test('a draft waits for its writer and is hidden from everybody else', () => {
  draftOf('A1').write({ values: { idcard: '一' } })
  const other = draftOf('B2')
  expect(other.read()).toBeUndefined()
  other.drop()
  expect(draftOf('A1').read()?.values).toEqual({ idcard: '一' })

  other.write({ values: { idcard: '二' } })
  expect(draftOf('A1').read()).toBeUndefined()
  other.drop()
  expect(other.read()).toBeUndefined()
})
