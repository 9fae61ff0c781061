import { shallowRef, watch, type Ref } from 'vue'

/** What a picker needs, loaded when it first opens. It closes again when that fails, for another try. */
export function loadOnOpen<T>(open: Ref<boolean>, load: () => Promise<T>) {
  const loaded = shallowRef<T>()
  watch(open, async (opens) => {
    if (!opens || loaded.value) return
    try {
      loaded.value = await load()
    } catch (failure) {
      open.value = false
      throw failure
    }
  })
  return loaded
}
