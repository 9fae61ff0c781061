import { share } from '@/platform/share'
import { makeShareLink, sharerKeys } from '@/session/shareLinks'
import { busy } from '@/shell/dialogs'
import type { SharedAddress } from '@/shell/routes'

/** What is shared of a kind of match, once it has a result and before: the page and its heading. */
export const matchShares = {
  personal: { path: '/pages/match/personal/individual', title: '个人匹配 个人信息贷款方案' },
  register: { path: '/pages/match/industry/plan', title: '搜企业 企业工商融资方案' },
  bankTax: { path: '/pages/match/report/type2', title: '银税互动 企业税票融资方案' },
  taxRisk: { path: '/pages/match/report/type3', title: '税务检测 企业税票融资方案' },
} as const satisfies Record<string, { path: SharedAddress; title: string }>

/** The matching works for the sharer's store: visitors, and whoever has none, have nothing to share. */
export const canShareMatch = () => !!sharerKeys().share_store_no

/** Sends somebody a page of the matching, which then works for the sharer. */
export async function shareMatch(
  { path, title }: { path: SharedAddress; title: string },
  keys: object,
  text?: string,
) {
  if (!canShareMatch()) return
  const url = await busy('加载中...', () => makeShareLink(path, { ...sharerKeys(), ...keys }))
  if (url) await share({ title, text, url })
}
