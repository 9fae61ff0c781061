import { busy, toast } from '@/shell/dialogs'
import { NetworkError, ShownError } from './errors'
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

const isRecord = (found: unknown) => !!found && typeof found === 'object' && !Array.isArray(found)

/** Whether pages can draw it: a list of records where a list is wanted, and no record without any field. */
function makesSense(found: unknown, none: unknown) {
  if (Array.isArray(none)) return Array.isArray(found) && !found.includes(null)
  return isRecord(none) || !isRecord(found) || Object.keys(found as object).length > 0
}

/**
 * What a reading call was asked for. A refusal that the client has passed on is shown and thrown: it must not look
 * like a record without contents. Where "nothing there" is an answer (0000000, or a success without data), `none` is
 * what it gives. An answer that makes no sense is a failure, too.
 */
export function dataOf<Data>(reply: Response<Data>): Data
export function dataOf<Data, None>(reply: Response<Data>, none: None): NonNullable<Data> | None
export function dataOf({ data }: Response, none?: unknown) {
  if (data.code === '0000000' && none !== undefined) return none
  if (succeeded({ data })) {
    const found = data.data ?? none
    if (!makesSense(found, none)) throw new NetworkError('An odd answer', '加载失败，请稍后重试')
    return found
  }
  throw new ShownError(data.message || data.code, false, data.message)
}

/** The same for what comes in `ext`. */
export const extOf = <Ext, None>(reply: Response<unknown, Ext>, none: None) =>
  dataOf({ ...reply, data: { ...reply.data, data: reply.data.ext } }, none)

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
