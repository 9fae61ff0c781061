import { storage } from '@/platform/storage'
import { getlogininfo } from '@/session/loginInfo'

export interface Draft<Values> {
  read(): Values | undefined
  /** Somebody else's draft is kept in its place; the next writing would end it. */
  isTaken(): boolean
  write(values: Values): void
  drop(): void
}

/**
 * What somebody has entered and not sent yet, kept on the device: one draft for each record, `id` being the
 * record's or a word for a new one. It may hold personal data and outlives the session, so it is given to the
 * account alone that wrote it.
 */
export function accountDraft<Values>(
  store: 'form_cache' | 'form_cache_rent' | 'poster_drafts',
  id: string,
): Draft<Values> {
  const mine = getlogininfo().info.account_no ?? ''
  const kept = () => storage[store]?.[id]
  return {
    read: () => (kept()?.account_no === mine ? (kept()!.values as Values) : undefined),
    isTaken: () => !!kept() && kept()!.account_no !== mine,
    write: (values) => (storage[store] = { ...storage[store], [id]: { account_no: mine, values } }),
    drop() {
      if (kept()?.account_no === mine) storage[store] = { ...storage[store], [id]: undefined }
    },
  }
}
