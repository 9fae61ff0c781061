import type { CaseRecord } from '@/ui/case/caseRecord'

type Lead = Pick<CaseRecord, 'customer' | 'cometype' | 'notes'>

/** Whether a lead holds the word where a broker would look for it. */
export const leadHolds = ({ customer, cometype, notes }: Lead, word: string) =>
  [customer.name, customer.mobile, cometype, notes.sea].some((text) => text.includes(word))
