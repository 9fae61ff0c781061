import { settings } from '@/app/settings'

/** Releases the visitor's phone number: a code that only the service can exchange for it, and only once. */
export async function releasePhoneNumber(mobile: string): Promise<string> {
  const reply = await fetch(settings.phoneRelease, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ mobile }),
    signal: AbortSignal.timeout(15_000),
  })
  const { data } = (await reply.json()) as { data?: { code?: string } | null }
  if (!data?.code) throw new Error('The phone number was not released')
  return data.code
}
