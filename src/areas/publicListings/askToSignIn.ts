import { storage } from '@/platform/storage'
import { confirm } from '@/shell/dialogs'
import { pick } from '@/shell/router'
import { signInRoute } from '@/shell/routes'

/** For what only users may do: visitors are offered to sign in, and then go on from here. Tells whether somebody is. */
export async function askToSignIn(): Promise<boolean> {
  if (storage.token_s) return true
  return (await confirm('您还未登录是否去登录?')) && !!(await pick<boolean>(signInRoute))
}
