import { inScope } from '../access.ts'
import type { Account } from '../records.ts'
import { fits, mentions, within } from '../filters.ts'
import { pagedOrNone, refuse, text, type Fields } from '../reply.ts'
import { accounts } from '../seed/accounts.ts'
import { attributes } from '../seed/attributes.ts'
import { timeText } from '../store.ts'
import type { Held } from './records.ts'

/** What the lists of all house records have in common: whose they are, their filters and their pages. */

export const sees = (record: Held, account: Account) =>
  !record.lead && inScope(account, { ...record, account_no: record.holder })

/** The tabs: what I may see, what I have given to others, and what I have entered. */
export function inTab(record: Held & { creator?: string }, account: Account, tab: unknown): boolean {
  if (Number(tab) === 1) return record.assigner === account.account_no
  if (Number(tab) === 2) return record.creator === account.account_no
  return sees(record, account)
}

/** Leads of an area are for everybody at the operator, those given to a store for that store. */
export const seesLead = (record: Held, account: Account, kind: 'area' | 'store') =>
  record.lead === kind &&
  inScope({ ...account, data_scope: account.data_scope && (kind === 'area' ? 1 : 2) }, record)

interface Filtered extends Held {
  area_name: string
  channel: number
  channel_style: number | string
}

/** The filters that every list has. */
export const passes = (record: Filtered, query: Fields) =>
  mentions(query.area_name, record.area_name) &&
  fits(query.channel, record.channel) &&
  fits(query.channel_style, record.channel_style) &&
  within(record.create_time, query.create_start_time, query.create_end_time)

const newness = ({ taken_time, create_time }: Held) => taken_time ?? create_time

/** What has come last stands first. */
export function listed<T extends Held>(found: T[], query: Fields, view: (row: T) => unknown): Response {
  const sorted = found.toSorted((a, b) => newness(b).localeCompare(newness(a)) || b.id - a.id)
  return pagedOrNone(sorted.map(view), query)
}

export function optionName(slug: string, id: unknown): string {
  const options = attributes.find((attribute) => attribute.slug === slug)?.attr
  const option = Array.isArray(options)
    ? options.find((entry) => typeof entry === 'object' && text(entry.id) === text(id))
    : undefined
  return typeof option === 'object' ? option.name : ''
}

/** The labels that go with the ids of a record. */
export const sourceTexts = ({ channel, channel_style }: Pick<Filtered, 'channel' | 'channel_style'>) => ({
  channel_text: optionName('st_channel', channel),
  channel_style_text: optionName('channel_style', channel_style),
})

export const accountOf = (account_no: string) => accounts.find((known) => known.account_no === account_no)

export function brokerOf(record: Held) {
  const holder = accountOf(record.holder)
  return holder && { id: holder.id, name: holder.name, mobile: holder.mobile }
}

/**
 * Gives a record to another broker of the same store. Who distributes it, or hands over what somebody else holds,
 * is noted; who gives away their own isn't.
 */
export function passOn(record: Held, account: Account, how: string, first_admin_id: unknown) {
  const taker = accounts.find(({ id, role_id }) => role_id === 3 && String(id) === text(first_admin_id))
  if (!taker || taker.is_disabled || taker.ffp_no !== record.ffp_no || taker.store_no !== record.store_no)
    refuse('4220000', '请选择本门店的经纪人')
  if (taker.account_no === record.holder) refuse('4090000', '该经纪人已是当前负责人')
  const isOwn = record.holder === account.account_no
  record.holder = taker.account_no
  record.taken_time = timeText()
  record.assigner = how === 'first' && isOwn ? '' : account.account_no
}

export function claim(record: Held, account: Account) {
  const kinds = ['area', 'store'] as const
  if (!record.lead)
    refuse('4090000', record.holder === account.account_no ? '您已认领该线索' : '该线索已被其他经纪人认领')
  if (!kinds.some((kind) => seesLead(record, account, kind))) refuse('4030000', '您没有权限认领该线索')
  record.lead = undefined
  record.holder = account.account_no
  record.taken_time = timeText()
  record.store_no = account.store_no || record.store_no
}
