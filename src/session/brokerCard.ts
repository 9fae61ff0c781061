/** The business card of a broker, and the shop that belongs to it. */
import { computed, ref } from 'vue'
import type { AccountRecord } from '@/platform/records'
import { storage } from '@/platform/storage'
import { Aapi } from '@/service/api'
import { dataOf, succeeded } from '@/service/succeeded'
import { listen } from '@/shell/events'
import { getlogininfo } from './loginInfo'
import { session } from './session'

export interface CardFaceRecord {
  template_no?: string
  job?: string
  company_name?: string
  /** YYYY-MM-DD */
  entry_duration?: string
  major_score?: number | string
  service_num?: number | string
}

export interface WorkEntry {
  comname: string
  job: string
  /** First and last day; `start` and `end` are the same. */
  time?: string[]
  start?: string
  end?: string
}

/** A product as cards and shares carry it, with a link by which anybody can open it. */
export interface CardProduct {
  id: number | string
  prefix?: string
  ffp_no?: string
  product_no: string
  icon?: string
  hotpic?: string
  name: string
  labels?: string[]
  introduction?: { name: string; value: string }[]
  url?: string
}

export interface BrokerCard {
  account_no: string
  name: string
  mobile: string
  head_portrait: string
  is_shop_active: boolean
  share_title: string
  service_remark: string
  /** Province and city, then the districts. */
  area: [string[], string[]]
  tag: string[]
  tag_business: string[]
  work: WorkEntry[]
  product: CardProduct[]
  weixin_no: string
  weixin_qrcode: string
  douyin_no: string
  douyin_qrcode: string
  card: CardFaceRecord
}

/** The area comes as one text or already parted. */
function areaOf(area: unknown): BrokerCard['area'] {
  if (Array.isArray(area)) return [area[0] ?? [], area[1] ?? []] as BrokerCard['area']
  const words = String(area ?? '')
    .split(' ')
    .filter(Boolean)
  return [words.slice(0, 2), words.slice(2)]
}

const listOf = <T>(value: unknown) => (Array.isArray(value) ? value : []) as T[]
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

export const toCard = (record: Partial<AccountRecord>): BrokerCard => ({
  account_no: textOf(record.account_no),
  name: textOf(record.name),
  mobile: textOf(record.mobile),
  head_portrait: textOf(record.head_portrait),
  is_shop_active: !!Number(record.is_shop_active),
  share_title: textOf(record.share_title),
  service_remark: textOf(record.service_remark),
  area: areaOf(record.area_name),
  tag: listOf(record.tag),
  tag_business: listOf(record.tag_business),
  work: listOf(record.work),
  product: listOf(record.product),
  weixin_no: textOf(record.weixin_no),
  weixin_qrcode: textOf(record.weixin_qrcode),
  douyin_no: textOf(record.douyin_no),
  douyin_qrcode: textOf(record.douyin_qrcode),
  card: (record.card as CardFaceRecord | undefined) ?? {},
})

const changes = ref(0)
for (const event of ['session_opened', 'session_ended', 'account_changed'] as const)
  listen(event, () => changes.value++)

/** The signed-in account's own card. Every page shows this one, so that a change made on one is on all. */
export const ownCard = computed(() => {
  void changes.value
  return toCard(getlogininfo().info)
})

/** What can be changed; of the card's face only the fields that are given. */
export type CardChanges = Partial<Omit<BrokerCard, 'account_no' | 'is_shop_active' | 'area'>>

/** Sends the changes. The card changes when the service has taken them, and not before. */
export async function saveCard(changed: CardChanges): Promise<boolean> {
  if (!succeeded(await Aapi.putInfo(changed))) return false
  const card = changed.card && { card: { ...ownCard.value.card, ...changed.card } }
  session.amend({ ...changed, ...card } as Partial<AccountRecord>)
  return true
}

export async function openOwnShop(): Promise<boolean> {
  if (!succeeded(await Aapi.account_active())) return false
  session.amend({ is_shop_active: 1 })
  return true
}

export const isOwnAccount = (account_no: string | undefined) =>
  !!account_no && account_no === storage.login_info_s?.account_no

/** Anybody's card, from the service. The own one is kept, too. */
export async function loadCard(account_no: string): Promise<BrokerCard> {
  const record: Partial<AccountRecord> = dataOf(await Aapi.account_detail({ account_no }), {})
  if (isOwnAccount(account_no)) session.amend(record)
  return toCard(record)
}
