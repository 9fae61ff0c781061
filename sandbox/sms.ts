import { smsMessages } from './seed/accounts.ts'
import { refuse } from './reply.ts'
import { smsCode } from './settings.ts'

const validMs = 5 * 60_000

export function sendSms(type: string, mobile: string): void {
  smsMessages.push({ type, mobile, code: smsCode, used: false, sent: Date.now() })
}

/**
 * Takes a code that was sent to this number for one of these purposes. It serves once, but for `again`: the same
 * thing sent a second time.
 */
export function useSmsCode(types: string[], mobile: string, code: string, again = false): void {
  const message = smsMessages.findLast(
    (sms) =>
      types.includes(sms.type) &&
      sms.mobile === mobile &&
      sms.code === code &&
      (!sms.used || again) &&
      sms.sent + validMs > Date.now(),
  )
  if (!message) refuse('4220002', '验证码错误或已失效')
  message.used = true
}
