import { vi } from 'vitest'

/** What a test has stored. Importing it puts it in place of the browser's storage. */
export const kept = new Map<string, string>()

vi.stubGlobal('localStorage', {
  getItem: (key: string) => kept.get(key) ?? null,
  setItem: (key: string, text: string) => kept.set(key, text),
  removeItem: (key: string) => kept.delete(key),
})

// Every request's headers read the page's address beside what is stored.
vi.stubGlobal('location', { origin: '', search: '' })
