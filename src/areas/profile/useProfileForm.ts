import { ref, type Ref } from 'vue'
import type { AccountRecord } from '@/platform/records'
import { storage } from '@/platform/storage'
import { hourse_Aapi_s } from '@/service/api'
import { succeeded } from '@/service/succeeded'
import { isLogin_s, session } from '@/session/session'
import { refreshSession } from '@/session/signIn'
import { busy } from '@/shell/dialogs'
import { usePage } from '@/shell/page'
import { useForm } from '@/ui/form/useForm'

/** Sends a part of the broker's own record. Every page shows it as soon as the service has taken it. */
export async function saveProfile(changes: Partial<AccountRecord>) {
  if (!succeeded(await hourse_Aapi_s.update_info_part(changes))) return false
  session.amend(changes)
  return true
}

/** A page that changes one part of the broker's record, and closes when that is saved. */
export function useProfileForm<Values extends object>(
  read: (account: Partial<AccountRecord>) => Values,
  toChanges: (values: Values) => Partial<AccountRecord> = (values) => values,
) {
  const page = usePage()
  const current = () => read(storage.user_info_s ?? {})
  const values = ref(current()) as Ref<Values>
  const form = useForm({
    values,
    send: () => saveProfile(toChanges(values.value)),
    sending: '保存中',
  })
  // What has been typed waits for a user who has left the app to look something up.
  page.onReturn(() => isLogin_s() && !form.isEdited() && (values.value = current()))

  async function save() {
    if (!(await form.save())) return
    await busy('保存中', refreshSession)
    await page.done()
  }
  return { values, save }
}
