import type { Account } from '../records.ts'
import { ownCustomer } from '../cases/cases.ts'
import { cases } from '../cases/seed.ts'
import { productOf } from '../seed/products.ts'
import type { Lead, Share } from './records.ts'
import { leads, marketingSources, shares } from './seed.ts'

export const shareOf = (share_no: string) => shares.find((share) => share.share_no === share_no)

/** What a share has brought: nobody keeps it, the leads tell. */
export function figuresOf({ share_no }: Share) {
  const own = leads.filter((lead) => lead.share_no === share_no)
  return { watch_num: own.length, get_num: own.filter(({ watch_type }) => watch_type === 1).length }
}

export function leadRecord(lead: Lead) {
  const share = shareOf(lead.share_no)
  const work = lead.work_no ? cases.find(({ work_no }) => work_no === lead.work_no) : undefined
  const name = String(work?.info.name || lead.name || '')
  return {
    ...lead,
    // Customers look again: the visit is a new one, they aren't.
    watch_type: ownCustomer(lead.account_no, lead.mobile) ? 1 : lead.watch_type,
    name,
    category: share?.category ?? '',
    title: share?.title ?? '',
    work_title: work ? `业务单号：${work.work_no}` : '',
    work_desctitle: work ? `意向产品：${productOf(work.product_no)?.name ?? '待选择'}` : '',
  }
}

/** The broker has made a customer of the lead. Others' leads, and those that are customers already, stay. */
export function leadBecomesCustomer({ account_no }: Account, id: number, work_no: string): void {
  const lead = leads.find((one) => one.id === id && one.account_no === account_no && one.watch_type === 0)
  if (!lead) return
  Object.assign(lead, { watch_type: 1, is_read: 1, work_no })
  const source = marketingSources.find(({ source_no }) => source_no === shareOf(lead.share_no)?.source_no)
  if (source) source.get_num++
}
