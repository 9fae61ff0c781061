/** Asking for an SMS code, and the minute of waiting before the next may be asked for. */
import { computed, onUnmounted, ref } from 'vue'
import type { Response } from '@/service/api'
import { succeeded } from '@/service/succeeded'
import { toast } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'

interface SmsRequest {
  type: 'server_login' | 'app_login' | 'h5_login' | 'idcard' | 'see'
  numberRule: (number: string) => boolean
  /** What the user reads when the number breaks the rule. */
  refusal: string
  send: (body: { type: string; mobile: string }) => Promise<Response>
  /** What the button says. */
  texts?: { idle: string; waiting: (secondsLeft: number) => string }
  /** The minute also passes when the service didn't send the code. */
  waitsAfterRefusal?: boolean
}

const pause = 60
const usualTexts = { idle: '获取验证码', waiting: (secondsLeft: number) => `${secondsLeft}s后重发` }

export function useSmsCode(request: SmsRequest) {
  const { type, numberRule, refusal, send, texts = usualTexts, waitsAfterRefusal } = request
  const secondsLeft = ref(pause)
  const waiting = computed(() => secondsLeft.value < pause)
  const label = computed(() => (waiting.value ? texts.waiting(secondsLeft.value) : texts.idle))
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onUnmounted(stop)

  function countDown() {
    const start = Date.now()
    // Read from the clock: a phone in the pocket lets timers rest.
    const tick = () => {
      const left = pause - 1 - Math.floor((Date.now() - start) / 1000)
      secondsLeft.value = left < 0 ? pause : left
      if (left < 0) stop()
    }
    stop()
    timer = setInterval(tick, 1000)
    tick()
  }

  const ask = oneAtATime(async (mobile: string) => {
    if (waiting.value) return
    if (!numberRule(mobile)) return toast(refusal)
    const sent = succeeded(await send({ type, mobile }))
    if (sent) toast('发送成功')
    if (sent || waitsAfterRefusal) countDown()
  })

  return { label, waiting, request: ask }
}
