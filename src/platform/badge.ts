import { Badge } from '@capawesome/capacitor-badge'

/** The count on the app's icon. Launchers and browsers that show none lose nothing by it. */
export const badge = {
  raise: () => Badge.increase().catch(() => {}),
  clear: () => Badge.clear().catch(() => {}),
}
