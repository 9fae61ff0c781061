import { busy, toast } from '@/shell/dialogs'
import type { Response } from './request'

/**
 * Whether the service did what it was asked for. The clients pass on some refusals for the caller to judge;
 * those are shown here.
 */
export function succeeded({ data }: Response): boolean {
  if (data.code === '2000000') return true
  toast(data.message || '操作失败，请稍后再试')
  return false
}

/** Sends a change under a cover, and tells whether the service has made it. */
export const perform = async (send: () => Promise<Response>, message = '处理中') =>
  succeeded(await busy(message, send))
