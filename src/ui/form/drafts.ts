import { storage } from '@/platform/storage'
import { getlogininfo } from '@/session/loginInfo'
import type { State } from './knownStates'

export interface Kept<Values> {
  values: Values
  /** How the service may have them. */
  states?: State<Values>[]
}

export interface Draft<Values> {
  read(): Kept<Values> | undefined
  /** What isn't given stays as it was. */
  write(changes: Partial<Kept<Values>>): void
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
  const own = () => (kept()?.account_no === mine ? (kept() as Kept<Values>) : undefined)
  const put = (draft?: Kept<Values>) =>
    (storage[store] = { ...storage[store], [id]: draft && { ...draft, account_no: mine } })
  return {
    read: own,
    write: (changes) => put({ ...own(), ...changes } as Kept<Values>),
    drop() {
      if (own()) put()
    },
  }
}
