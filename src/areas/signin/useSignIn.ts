/** One attempt at a time through one of the doors, from the typed fields to the landing. */
import { reactive } from 'vue'
import { call } from '@/platform/phone'
import { seal, unseal } from '@/platform/secureStore'
import { storage } from '@/platform/storage'
import { apisFor } from '@/service/api'
import { inBackground } from '@/service/inBackground'
import { dataOf } from '@/service/succeeded'
import { beginSession, readProfile } from '@/session/signIn'
import { busy, confirm, toast } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { useSmsCode } from '@/ui/useSmsCode'
import type { Door, SignInFields } from './doors'

/**
 * Call this once during a page's setup: the fields, the code sender and submit belong to that one
 * call. The door supplies the rules, and prefix goes unchanged into the request body.
 */
export function useSignIn(door: Door, prefix?: string) {
  const fields = reactive<SignInFields>({
    mode: door.modes[0]!,
    username: '',
    password: '',
    smscode: '',
    remember: false,
    agreed: false,
  })

  async function fillRemembered() {
    const { HBuserName: name, HBpassword: sealed } = storage
    const password = sealed ? await unseal(sealed) : ''
    // A name without a password fills the form only where the door has fillsNameAlone; otherwise
    // the form stays empty and the box unticked.
    if (!name || !(password || door.fillsNameAlone)) return
    // Reading the store takes a moment: what was typed meanwhile stays.
    fields.username ||= name
    fields.password ||= password
    fields.remember = true
  }
  if (door.remembers) inBackground(fillRemembered())

  const code = useSmsCode({
    type: door.smsType,
    numberRule: door.numberRule,
    refusal: door.numberRefusal,
    send: door.sendCode,
  })

  async function remember() {
    if (!door.remembers) return
    // Unticking the box or signing in by code clears what an earlier sign-in stored, because both
    // entries are then set to undefined.
    const kept = fields.remember && fields.mode === 'password'
    storage.HBuserName = kept ? fields.username : undefined
    storage.HBpassword = kept ? await seal(fields.password) : undefined
  }

  /** Resolves with the hotline when the account may use no module. */
  async function attempt(): Promise<string | undefined> {
    // What the service answers wins over the user's choice. A door without findKind falls through
    // to fields.kind, which may be undefined.
    const kind = (await door.findKind?.(fields.username)) ?? fields.kind
    const reply = dataOf(await door.login(door.body(fields, prefix), kind))
    if (!reply?.token) return void toast('登录失败，请稍后再试')
    // The token is passed by hand because the session begins only further down, once a side is
    // known.
    const profile = await readProfile(reply.token, kind)
    const side = door.side(profile)
    if (!side) {
      const { hourse_Aapi_s } = apisFor({ token: reply.token, login_from: kind })
      const { hotline } = (await hourse_Aapi_s.login_config_tech()).data.data
      // Not awaited, so the hotline comes back without waiting for the logout.
      inBackground(hourse_Aapi_s.logouts())
      return hotline
    }
    // If sealing fails here, the attempt ends before a session has begun.
    await remember()
    beginSession(reply, { ...profile, loginTo: side })
    await door.land(side)
  }

  const submit = oneAtATime(async () => {
    const refusal = door.wanting(fields)
    if (refusal) return toast(refusal, 2000)
    const hotline = await busy('拼命登录中', attempt)
    // Undefined means either landed or already told by a toast.
    if (hotline === undefined) return
    const message = `您暂无权限访问,如有疑问请联系客服${hotline}`
    if (await confirm({ message, confirmText: '拨打电话' })) call(hotline)
  })

  return { door, fields, code, submit }
}
export type SignIn = ReturnType<typeof useSignIn>
