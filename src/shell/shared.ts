import { effectScope, nextTick, onScopeDispose, type EffectScope } from 'vue'

interface Shared {
  value: unknown
  scope: EffectScope
  users: number
}
const all = new Map<string, Shared>()

/**
 * State that several pages of one task share, such as the form that a listing's pages fill in together:
 *
 *     const form = shared(`listing ${no}`, () => useListingForm(no))
 *
 * The first page that asks makes it; it ends with the last page that uses it, and with it all that was watched
 * in it. After a reload each page may be the first, so `make` must be able to start from the key.
 */
export function shared<T>(key: string, make: () => T): T {
  let entry = all.get(key)
  if (!entry) {
    // Detached: what is watched here must not end with the page that happened to come first.
    const scope = effectScope(true)
    entry = { value: scope.run(make), scope, users: 0 }
    all.set(key, entry)
  }
  const used = entry
  used.users++
  onScopeDispose(async () => {
    used.users--
    // A page may be replaced by the task's next one, which asks in the same moment.
    await nextTick()
    if (used.users || all.get(key) !== used) return
    all.delete(key)
    used.scope.stop()
  })
  return used.value as T
}
