/** Proves who the member is, then stores what else the form tells. */
import { Aapi } from '@/service/api'
import { succeeded } from '@/service/succeeded'
import { session } from '@/session/session'
import type { IdentityForm } from './identityForms'

/**
 * Resolves with whether all of it is done; a refusal has been shown then. The next attempt leaves out the
 * identity that the service has accepted already.
 */
export function useAuthentication() {
  let accepted = ''

  return async (type: number, form: IdentityForm): Promise<boolean> => {
    const identity = { name: form.name, idcard: form.id, mobile: form.mobile }
    const asked = JSON.stringify(identity)
    if (accepted !== asked) {
      if (!succeeded(await Aapi.authPut({ ...identity, sms_code: form.sms_code }))) return false
      accepted = asked
    }
    const { is_auth, name, idcard, mobile } = (await Aapi.userinfo()).data.data ?? {}
    if (is_auth) session.amend({ is_auth, name, idcard, mobile })
    return succeeded(await Aapi.savecustomerinfo({ type, form }))
  }
}
