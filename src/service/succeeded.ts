import { busy, toast } from '@/shell/dialogs'
import { ShownError } from './errors'
import type { Response } from './request'

/**
 * Whether the service did what it was asked for. The clients pass on some refusals for the caller to judge;
 * those are shown here.
 */
export function succeeded({ data }: Pick<Response, 'data'>): boolean {
  if (data.code === '2000000') return true
  toast(data.message || '操作失败，请稍后再试')
  return false
}

/**
 * What a reading call was asked for. A refusal that the client has passed on is shown and thrown: it must not look
 * like a record without contents. Where "nothing there" is an answer (0000000, or a success without data), `none` is
 * what it gives.
 */
export function dataOf<Data>({ data }: Response<Data>, none?: Data): Data {
  if (data.code === '0000000' && none !== undefined) return none
  if (succeeded({ data })) return none === undefined ? data.data : (data.data ?? none)
  throw new ShownError(data.message || data.code, false, data.message)
}

/** Sends a change under a cover, and tells whether the service has made it. */
export const perform = async (send: () => Promise<Response>, message = '处理中') =>
  succeeded(await busy(message, send))

/** The same where nothing on the page would show that it was done: the service's answer says so. */
export async function performAndTell(send: () => Promise<Response>) {
  const reply = await busy('处理中', send)
  const done = succeeded(reply)
  if (done) toast(reply.data.message)
  return done
}
