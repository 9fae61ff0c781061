import type { CaseRecord } from './caseRecord'

/** Who looks at the case: its broker, the back office, or the borrower. */
export type CaseSide = 'customer' | 'work' | 'member'
export interface CaseBadge {
  text: string
  colour: string
}

type Judged = Pick<CaseRecord, 'state' | 'examine' | 'loan' | 'state_tx' | 'flow_name'> & {
  product: Pick<CaseRecord['product'], 'id'>
}

const results: Record<string, CaseBadge> = {
  '2-1': { text: '审批通过', colour: '#a9e08f' },
  '2-2': { text: '审批驳回', colour: '#f56c6c' },
  '3-1': { text: '放款完成', colour: '#53c21d' },
  '3-2': { text: '放款失败', colour: '#e45656' },
}
const underWay: Record<number, CaseBadge> = {
  0: { text: '未开始', colour: '#2b85e4' },
  6: { text: '已移交', colour: '#2b85e4' },
  1: { text: '处理中', colour: '#2979ff' },
}
const notBegun = '#a0cfff'

/** The badge of a case; none while a result state has no result. Each side has its own words. */
export function caseBadge(work: Judged, side: CaseSide): CaseBadge | undefined {
  const result = results[`${work.state}-${work.state === 2 ? work.examine : work.loan}`]
  const badge = result ?? underWay[work.state]
  if (!badge) return undefined
  // To its broker a case has begun once it has a product; to the borrower only when somebody handles it.
  const begun = work.state !== 0 || (side !== 'member' && !!work.product.id)
  const colour = begun ? badge.colour : notBegun
  if (side === 'work') return { text: work.flow_name, colour }
  if (side === 'customer' && !result) return { text: work.state_tx, colour }
  return { text: badge.text, colour }
}
