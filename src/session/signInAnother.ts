import type { RoleName } from '@/platform/records'
import { storage } from '@/platform/storage'
import { jeepRouter } from '@/shell/router'
import { signInRoute } from '@/shell/routes'
import { session } from './session'
import { noteWantedPage } from './wantedPage'

/**
 * Leads to the sign-in page, for an account by name or for any, and from there back to the page in front if some
 * other role wants that. The account in use stays saved and can be had back.
 */
export async function signInAnother({
  username,
  wantedBy,
}: { username?: string; wantedBy?: readonly RoleName[] } = {}) {
  // With what has changed since its own sign-in.
  if (storage.token_s) session.save()
  storage.HBuserName = username
  delete storage.HBpassword
  session.end()
  if (wantedBy) noteWantedPage(wantedBy)
  await jeepRouter.reLaunch(`${signInRoute}?type=switch`)
}
