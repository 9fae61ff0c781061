/** The records of matches, and what tells their four kinds apart. */
import { Aapi } from '@/service/api'
import type { Dated } from '@/service/clock'
import { getlogininfo } from '@/session/loginInfo'
import type { SharedAddress } from '@/shell/routes'
import { rowsIn } from '@/ui/list/usePagedList'
import { matchShares } from '@/ui/report/shareMatch'

export interface MatchRecord {
  id: string
  name: string
  create_time: string
  /** The place in `matchKinds`. */
  type: number
  status: number
  match_finance_num: number
  need_pay: number
}

/** One match in full. What its own record holds depends on the kind. */
export interface MatchDetail {
  type: number
  name?: string
  create_time?: string
  match_finance_num?: number
  /** Of a company, in years. */
  age?: number
  match_info?: {
    /** 2: the report is there. */
    status?: number
    content_json?: object | null
    report_link?: string | null
    report_url?: string | null
    info?: string
    infomat?: string
    [field: string]: unknown
  } | null
}

interface MatchKind {
  name: string
  hint: string
  icon: string
  start: SharedAddress
  share: (typeof matchShares)[keyof typeof matchShares]
  /** Needs the consent of the company's tax office, and ends in a report. */
  isTax?: boolean
  /** Looks for risks, not for products. */
  isCheck?: boolean
  /** On the payment page. */
  payName: string
}

export const matchKinds: readonly MatchKind[] = [
  {
    name: '个人匹配',
    payName: '个人匹配',
    hint: '个人和征信信息匹配',
    icon: 'user-o',
    start: '/pages/match/personal/index',
    share: matchShares.personal,
  },
  {
    name: '搜企业',
    payName: '工商匹配',
    hint: '企业工商信息匹配',
    icon: 'shop-o',
    start: '/pages/match/industry',
    share: matchShares.register,
  },
  {
    name: '银税互动',
    payName: '税票匹配',
    hint: '企业纳税开票信息匹配',
    icon: 'balance-list-o',
    start: '/pages/match/tax?type=2',
    share: matchShares.bankTax,
    isTax: true,
  },
  {
    name: '税务检测',
    payName: '税务检测',
    hint: '检测数据，数据更稳定',
    icon: 'shield-o',
    start: '/pages/match/tax?type=3',
    share: matchShares.taxRisk,
    isTax: true,
    isCheck: true,
  },
]

export const unpaid = 3
/** By `status`. */
export const matchStates = [
  { text: '待授权', tone: 'warn' },
  { text: '匹配中', tone: 'brand' },
  { text: '授权失败', tone: 'danger' },
  { text: '待支付', tone: 'warn' },
  { text: '匹配完成', tone: 'ok' },
  { text: '匹配完成', tone: 'ok' },
] as const

export const isDone = ({ status }: MatchRecord) => status === 4 || status === 5
/** The consent of the tax office is still to be had. */
export const canBeAuthorised = ({ status, type }: MatchRecord) =>
  (status === 0 || status === 2) && !!matchKinds[type]?.isTax

/** The user's own match that has come of an unanswered try. Visitors have no list of theirs. */
export async function findMade(type: number, name: unknown, isNew: (match: Dated) => boolean) {
  const { is_login, info } = getlogininfo()
  if (!is_login) return undefined
  const query = { account_no: info.account_no, type, name: '', page: 1, per_page: 10 }
  const matches = rowsIn(await Aapi.get_tax_list(query)) as MatchRecord[]
  return matches.find((match) => isNew(match) && match.name === name)
}
