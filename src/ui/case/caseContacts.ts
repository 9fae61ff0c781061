import type { CaseRecord } from './caseRecord'

/** The broker first, then the handlers in their order; nobody who can't be named and called. */
export const contactsOf = ({ follower, holders }: Pick<CaseRecord, 'follower' | 'holders'>) =>
  [{ ...follower, role_name: '业务员' }, ...holders].filter(({ name, mobile }) => name && mobile)
