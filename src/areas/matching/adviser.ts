/** Whom a match is made for: the adviser who has brought the customer here, or the signed-in one. */
import { tenantStorage } from '@/platform/storage'
import { Aapi } from '@/service/api'
import { getlogininfo, isLogins } from '@/session/loginInfo'
import { sharerKeys } from '@/session/shareLinks'

export const isStaff = () => {
  const { is_login, role } = getlogininfo()
  return is_login && role !== 'member'
}

/** Who shares what is made here: staff themselves, everybody else the one whose link they have followed. */
export function attribution() {
  if (isStaff()) return sharerKeys()
  const { share } = tenantStorage
  if (share?.share_account_no) tenantStorage.taxshare = share
  return tenantStorage.taxshare
}

/**
 * The account that a submission names; empty for a member whom nobody has brought. Visitors need somebody to
 * get the result, and are led to the sign-in page otherwise.
 */
export function useAdviser(): () => Promise<string> {
  const { share_store_no, share_account_no = '' } = attribution() ?? {}
  if (isStaff()) return () => Promise.resolve(share_account_no)
  if (!share_store_no) {
    isLogins()
    return () => Promise.resolve('')
  }
  const ask = async () => {
    const reply = await Aapi.get_broker_info(share_account_no)
    return reply.data.data?.account_no ?? ''
  }
  // Asked ahead of the submission, which waits for it or tries again.
  let asked: Promise<string> | undefined = ask()
  asked.catch(() => (asked = undefined))
  return () => (asked ??= ask())
}

/** A customer without an account can't look the result up. */
export const sentToAdviser = '提交完成，匹配结果已经发至您得客户经理'
