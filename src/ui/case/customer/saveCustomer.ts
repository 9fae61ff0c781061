import { confirm, toast } from '@/shell/dialogs'
import { checkphone } from '@/text/validators'
import type { CustomerMap } from './customerRecord'

/** Checks and asks before `send` runs; resolves with whether the customer has been saved. */
export async function saveCustomer({ mobile }: CustomerMap, send: () => Promise<boolean>) {
  const number = String(mobile ?? '')
  if (number && !checkphone(number)) {
    toast('请填写正确的手机号')
    return false
  }
  return confirm({
    message: number ? '确认提交吗？' : '未填写手机号，将无法办理业务，确认提交吗？',
    attempt: send,
  })
}
