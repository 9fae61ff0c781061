import { computed, ref } from 'vue'
import { hold, topLayer } from './layers'
import { oneAtATime } from './oneAtATime'

/**
 * For the button that sends something: however often it is tapped, the work runs once, and until it has ended
 * nobody can go back from it. `running` is for the eye: nothing runs while the user is told or asked something.
 */
export function useAttempt(work: () => unknown) {
  const begun = ref(false)
  const run = oneAtATime(async () => {
    begun.value = true
    try {
      await hold(async () => work())
    } finally {
      begun.value = false
    }
  })
  return { running: computed(() => begun.value && !topLayer.value?.passing), run }
}
