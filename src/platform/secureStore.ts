/**
 * Keeps a secret between starts of the app, encrypted with a key that never leaves the browser's key store.
 * Where the browser offers none (an unencrypted address, private windows) nothing is kept.
 */
const database = 'halvora-secrets'

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open(database, 1)
  request.onupgradeneeded = () => request.result.createObjectStore('secrets')
  return settled(request)
}

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

async function inStore<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>) {
  const db = await open()
  try {
    return await settled(work(db.transaction('secrets', mode).objectStore('secrets')))
  } finally {
    db.close()
  }
}

async function key() {
  const kept = await inStore<CryptoKey | undefined>('readonly', (store) => store.get('key'))
  if (kept) return kept
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  await inStore('readwrite', (store) => store.put(made, 'key'))
  return made
}

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  text: ArrayBuffer
}

export const secureStore = {
  async read(name: string): Promise<string> {
    try {
      const sealed = await inStore<Sealed | undefined>('readonly', (store) => store.get(name))
      if (!sealed) return ''
      const open = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await key(), sealed.text)
      return new TextDecoder().decode(open)
    } catch {
      return ''
    }
  },

  async write(name: string, secret: string) {
    try {
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const text = await crypto.subtle.encrypt(
        { name: 'AES-GCM', iv },
        await key(),
        new TextEncoder().encode(secret),
      )
      await inStore('readwrite', (store) => store.put({ iv, text } satisfies Sealed, name))
    } catch {
      await secureStore.remove(name)
    }
  },

  async remove(name: string) {
    await inStore('readwrite', (store) => store.delete(name)).catch(() => {})
  },
}
