import type { SignInReply } from '@/platform/records'
import { stack } from '@/shell/openPages'

const accountIn = (text: string | null) =>
  text ? (JSON.parse(text) as Partial<SignInReply>).account_no : undefined

/**
 * The browser's tabs share one session. When another tab changes the account, this one would go on showing the
 * former one's data, while its requests speak for the new one: it starts afresh.
 */
export function followOtherTabs() {
  addEventListener('storage', ({ storageArea, key, oldValue, newValue }) => {
    // A page that this one hosts keeps its session beside the tabs' own.
    if (storageArea !== localStorage) return
    if (key !== 'login_info_s' || accountIn(oldValue) === accountIn(newValue)) return
    // What was entered on them can't keep the former account's pages open.
    stack.splice(0)
    location.replace('/')
  })
}
