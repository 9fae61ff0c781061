import { staffRoles } from '@/platform/records'
import { isLogins } from '@/session/loginInfo'
import { usePage } from '@/shell/page'
import { jeepRouter } from '@/shell/router'

/** A page about one case. It is `open` for staff who came with a case; everybody else is led away. */
export function useCasePage<Params extends object>() {
  const page = usePage<Params & { work_no: string }>()
  const work_no = page.params.work_no ?? ''
  const signedIn = !!isLogins(staffRoles)
  if (signedIn && !work_no) void jeepRouter.navigateBack()
  return { ...page, work_no, open: signedIn && !!work_no }
}
