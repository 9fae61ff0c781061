/**
 * Seals secrets that outlive the app, so that they may lie in its storage: with a key that never leaves the
 * browser's key store. Only whoever has to open that store depends on it; taking a secret away needs no key.
 */
import { fromUint8Array, toUint8Array } from 'js-base64'

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open('halvora-secrets', 2)
  request.onupgradeneeded = ({ oldVersion }) => {
    // Held the secrets themselves.
    if (oldVersion === 1) request.result.deleteObjectStore('secrets')
    request.result.createObjectStore('keys')
  }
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
    return await settled(work(db.transaction('keys', mode).objectStore('keys')))
  } finally {
    db.close()
  }
}

const keptKey = () => inStore<CryptoKey | undefined>('readonly', (store) => store.get('key'))

async function makeKey() {
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  await inStore('readwrite', (store) => store.put(made, 'key'))
  return made
}

const ivLength = 12

async function sealed(secret: string) {
  const iv = crypto.getRandomValues(new Uint8Array(ivLength))
  const key = (await keptKey()) ?? (await makeKey())
  const text = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(secret))
  return fromUint8Array(new Uint8Array([...iv, ...new Uint8Array(text)]))
}

/**
 * Resolves with nothing where the browser has no key store (an unencrypted address, private windows), and where
 * that doesn't answer: WebKit's may keep silent until the browser is closed.
 */
export const seal = (secret: string): Promise<string | undefined> =>
  Promise.race([
    sealed(secret).catch(() => undefined),
    new Promise<undefined>((resolve) => setTimeout(resolve, 1000)),
  ])

/** Resolves with "" for what can't be opened. May never resolve: nobody waits for it who has anything else to do. */
export async function unseal(text: string): Promise<string> {
  try {
    const key = await keptKey()
    if (!key) return ''
    const bytes = toUint8Array(text)
    const [iv, body] = [bytes.slice(0, ivLength), bytes.slice(ivLength)]
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, body))
  } catch {
    return ''
  }
}
