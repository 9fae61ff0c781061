/** What a record of the list leads to, and how it is passed on. */
import { Aapi, Aapi_s } from '@/service/api'
import { busy, toast } from '@/shell/dialogs'
import { jeepRouter } from '@/shell/router'
import { shareMatch } from '@/ui/report/shareMatch'
import { canBeAuthorised, isDone, matchKinds, type MatchRecord } from './matches'

async function openReport({ id }: MatchRecord) {
  const { code, data } = (await busy('获取中', () => Aapi.match_info_nologin(id, {}))).data
  if (code !== '2000000') return toast('匹配失败')
  const { status, content_json, report_url } = data.match_info ?? {}
  const kind = matchKinds[data.type]
  if (!kind?.isTax)
    return jeepRouter.navigateTo(`/pages/match/download?url=${encodeURIComponent(report_url ?? '')}`)
  if (status === 2 && content_json) await jeepRouter.navigateTo(kind.share.path, { id })
}

/** Nothing while the match is under way or waits for its payment. */
export function openerOf(match: MatchRecord) {
  const kind = matchKinds[match.type]
  if (!kind) return undefined
  if (canBeAuthorised(match)) return () => jeepRouter.navigateTo(kind.start)
  if (!isDone(match)) return undefined
  return kind.isTax
    ? () => openReport(match)
    : () => jeepRouter.navigateTo(`${kind.share.path}?id=${match.id}`)
}

export async function shareResult({ id, name, type }: MatchRecord) {
  const kind = matchKinds[type]
  if (!kind) return
  if (kind.isTax) {
    const { code, data } = (await busy('加载中...', () => Aapi_s.match_info(id, {}))).data
    if (code !== '2000000') return toast('匹配失败')
    // A bank-tax report goes out with its file; the other kind is shared as it is.
    const { status, report_link } = data.match_info ?? {}
    if (data.type === 2 && (status !== 2 || !report_link)) return
  }
  await shareMatch(kind.share, { id }, name)
}
