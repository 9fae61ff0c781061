/**
 * Somebody looks at another broker's shop or share. Until the visitor has released a phone number, a gate covers
 * most of it; each time they leave, the owner learns how long they have stayed. Signed-in colleagues are no leads.
 */
import { computed, reactive, ref } from 'vue'
import { storage } from '@/platform/storage'
import { releasePhoneNumber } from '@/platform/phoneNumber'
import { Aapi } from '@/service/api'
import { NetworkError } from '@/service/errors'
import { inBackground } from '@/service/inBackground'
import { dataOf } from '@/service/succeeded'
import { usePage } from '@/shell/page'

type Place = { slug: 'homepage'; account_no: string } | { slug: 'share'; share_no: string }

const isSignedIn = () => !!storage.login_info_s?.token

/** Whoever comes by a share card starts here; a reload goes on with the same visit. */
export function startVisit() {
  storage.startTime = Date.now()
}

export function useVisit() {
  /** Stays so when a colleague's session ends here. */
  const isStranger = !isSignedIn()
  const place = ref<Place>()
  const isAsking = ref(false)
  const mobile = ref(storage.customerPhone ?? '')
  const released = ref(false)

  function enter(visited: Place) {
    // An address may name nothing that could be visited.
    if (!(visited.slug === 'share' ? visited.share_no : visited.account_no)) return
    if (isSignedIn()) mobile.value = storage.customerPhone = storage.login_info_s!.mobile
    else if (!storage.startTime) startVisit()
    place.value = visited
  }

  async function release(number: string) {
    const access_js_code = await releasePhoneNumber(number).catch((cause: unknown) => {
      throw new NetworkError(cause)
    })
    isAsking.value = false
    released.value = true
    const reply = dataOf(await Aapi.account_mobile({ access_js_code }))
    storage.customerPhone = reply.mobile
  }

  /** A page that is covered has told already when it closes. */
  let isInFront = false
  function leave() {
    if (!isInFront) return
    isInFront = false
    if (!place.value || !isStranger || isSignedIn()) return
    const { startTime: starttime, customerPhone = '' } = storage
    const visit = { share_no: '', ...place.value, mobile: customerPhone, starttime, endtime: Date.now() }
    inBackground(Aapi.marketing_watch(visit))
  }
  const page = usePage()
  page.onShow(() => (isInFront = true))
  page.onHide(leave)
  page.onUnload(leave)

  return reactive({
    enter,
    release,
    isGated: computed(() => !!place.value && !mobile.value && !released.value),
    /** The visitor is being asked for the phone number. */
    isAsking,
    ask: (on = true) => void (isAsking.value = on),
  })
}

export type Visit = ReturnType<typeof useVisit>
