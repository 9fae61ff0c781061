import { ref } from 'vue'
import { hold } from './layers'

/**
 * For the button that sends something: however often it is tapped, the work runs once, and until it has ended
 * nobody can go back from it.
 */
export function useAttempt(work: () => unknown) {
  const running = ref(false)
  async function run() {
    if (running.value) return
    running.value = true
    try {
      await hold(async () => work())
    } finally {
      running.value = false
    }
  }
  return { running, run }
}
