/*
 * Plays pages as detached effect scopes and checks, through a watcher, that state under one key
 * outlives each page but the last.
 */
import { effectScope, nextTick, ref, watch } from 'vue'
import { expect, it } from 'vitest'
import { shared } from './shared'

function openPage(key: string) {
  const page = effectScope(true)
  return { page, form: page.run(() => shared(key, makeForm))! }
}
function makeForm() {
  const rent = ref(0)
  const yearly = ref(0)
  // Sync, so yearly can be read right after rent is set.
  watch(rent, () => (yearly.value = rent.value * 12), { flush: 'sync' })
  return { rent, yearly }
}

it('lasts, with what it watches, until the last page that uses it has closed', async () => {
  const first = openPage('listing 1')
  const second = openPage('listing 1')
  expect(second.form).toBe(first.form)
  expect(openPage('listing 2').form).not.toBe(first.form)

  first.page.stop()
  await nextTick()
  second.form.rent.value = 3000
  expect(second.form.yearly.value).toBe(36000)

  // Replaced by another page of the same task.
  second.page.stop()
  // Asks before the tick, when the user count is checked again; after it, the form would be new.
  const third = openPage('listing 1')
  await nextTick()
  expect(third.form).toBe(first.form)

  third.page.stop()
  await nextTick()
  expect(openPage('listing 1').form.rent.value).toBe(0)
})
