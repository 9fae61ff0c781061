/** The pages that a case leads to. */
import { jeepRouter } from '@/shell/router'
import type { CaseListType, CaseRecord } from './caseRecord'

/**
 * The customer's team and the handlers' team are separate chats; `type` picks which one is opened.
 */
export const openCaseChat = ({ work_no, customer_tid, role_tid }: CaseRecord, type: 'customer' | 'work') =>
  jeepRouter.navigateTo('/subpkgs/message/chat', {
    tid: type === 'customer' ? customer_tid : role_tid,
    work_no,
    type,
  })

/**
 * `more` is spread first, so it can't replace the case's numbers or `type`.
 */
export const openCase = (
  { work_no, customer_no }: CaseRecord,
  type: CaseListType,
  more: { tid?: string; types?: '' | 'order'; can_claim?: boolean } = {},
) => jeepRouter.navigateTo('/subpkgs/work/details', { ...more, work_no, customer_no, type })
