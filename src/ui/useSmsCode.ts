/** Asking for an SMS code, and the minute of waiting before the next may be asked for. */
import { computed, onUnmounted, ref } from 'vue'
import { toast } from '@/shell/dialogs'

interface SmsRequest {
  type: 'server_login' | 'app_login' | 'h5_login' | 'idcard'
  numberRule: (number: string) => boolean
  /** What the user reads when the number breaks the rule. */
  refusal: string
  send: (body: { type: string; mobile: string }) => Promise<{ data: { code: string } }>
}

const pause = 60

export function useSmsCode({ type, numberRule, refusal, send }: SmsRequest) {
  const secondsLeft = ref(pause)
  const waiting = computed(() => secondsLeft.value < pause)
  const label = computed(() => (waiting.value ? `${secondsLeft.value}s后重发` : '获取验证码'))
  let asking = false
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

  async function request(mobile: string) {
    if (asking || waiting.value) return
    if (!numberRule(mobile)) return toast(refusal)
    asking = true
    try {
      const { code } = (await send({ type, mobile })).data
      if (code !== '2000000') return
      toast('发送成功')
      countDown()
    } finally {
      asking = false
    }
  }

  return { label, waiting, request }
}
