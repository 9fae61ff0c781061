import { inScope, mayPress, maySee, sameHouse } from '../access.ts'
import type { Account } from '../records.ts'
import { placeOf } from './progress.ts'
import type { Case } from './records.ts'

/** Who may do what with a case. The flags that the app draws its buttons by come from here as well. */

const owner = ({ follower, ffp_no, store_no }: Case) => ({ account_no: follower, ffp_no, store_no })

export const isFollower = (work: Case, { account_no }: Account) => work.follower === account_no
export const isHolder = (work: Case, { account_no }: Account) =>
  work.holders.some((holder) => holder.account_no === account_no)
export const isMain = (work: Case, { account_no }: Account) =>
  work.holders.some((holder) => holder.is_main && holder.account_no === account_no)
export const isPower = (work: Case, account: Account) =>
  ['saas', 'roc'].includes(account.login_prefix) && inScope(account, owner(work))

/** The choice of seeing everybody's cases is offered to all but those who see only their own. */
export const reaches = (work: Case, account: Account) =>
  account.data_scope !== 3 && inScope(account, owner(work))

/** Waiting cases are everybody's who may distribute at that store, whatever else the account sees. */
const isInHouse = (work: Case, account: Account) =>
  inScope({ ...account, data_scope: account.data_scope === 3 ? 2 : account.data_scope }, owner(work))
export const seesWaiting = (work: Case, account: Account) =>
  maySee(account, 'finance_work_distribute:view') && isInHouse(work, account)
export const canDistribute = (work: Case, account: Account) =>
  placeOf(work) === 'undistributed' &&
  mayPress(account, 'finance_work_distribute:distribute') &&
  isInHouse(work, account)

/** The lead pool is shared by all stores of an operator; a store without one has its own. */
export const seesLead = (work: Case, account: Account) =>
  account.login_prefix !== 'member' && (account.data_scope === 0 || sameHouse(work, account))

export function canOpen(work: Case, account: Account): boolean {
  if (account.login_prefix === 'member') return work.member === account.account_no
  const place = placeOf(work)
  if (place === 'sea') return seesLead(work, account)
  return (
    isFollower(work, account) ||
    isHolder(work, account) ||
    work.terminator === account.account_no ||
    reaches(work, account) ||
    (place === 'undistributed' && seesWaiting(work, account))
  )
}

const isOwn = (work: Case, account: Account) => placeOf(work) === 'own' && isFollower(work, account)
export const canDevolve = isOwn
export const canPool = isOwn
export const canChangeProduct = isOwn
export const canDelete = (work: Case, account: Account) =>
  isFollower(work, account) && ['own', 'back'].includes(placeOf(work))
export const canReopen = (work: Case, account: Account) =>
  placeOf(work) === 'back' && isFollower(work, account)
export const canClaim = (work: Case, account: Account) =>
  placeOf(work) === 'sea' && account.login_prefix !== 'saas' && seesLead(work, account)

const leads = (work: Case, account: Account) => isMain(work, account) || isPower(work, account)

export function canTerminate(work: Case, account: Account): boolean {
  const place = placeOf(work)
  if (place === 'undistributed') return canDistribute(work, account) || isPower(work, account)
  return ['new', 'back'].includes(place) && (leads(work, account) || canDelete(work, account))
}
export const canEmptyBin = (work: Case, account: Account) =>
  placeOf(work) === 'recycle' && (work.terminator === account.account_no || leads(work, account))

/** A decided case is reopened or corrected only by those who answer for it. */
export function canSetStep(work: Case, account: Account): boolean {
  const place = placeOf(work)
  if (place === 'new') return isHolder(work, account) || isPower(work, account)
  return ['over', 'back'].includes(place) && leads(work, account)
}

/** Customer data and follow-up notes. */
export const canEdit = (work: Case, account: Account) =>
  !['sea', 'recycle'].includes(placeOf(work)) &&
  (isFollower(work, account) ||
    isHolder(work, account) ||
    isPower(work, account) ||
    canDistribute(work, account))

/** Assets and the application form. */
export const canEditAssets = (work: Case, account: Account) =>
  canEdit(work, account) && (isFollower(work, account) || leads(work, account))

/** The customer file serves all cases of the customer. */
export const canUpdateFile = (work: Case, account: Account) => canEdit(work, account) && leads(work, account)
export const canTag = (work: Case, account: Account) => canEdit(work, account) && isFollower(work, account)
