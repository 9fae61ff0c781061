/** The road of files into the bucket of the service. */
import { settings } from '@/app/settings'
import type { UploadPolicy } from '@/platform/records'
import { sendForm } from '@/platform/sendForm'
import { storage } from '@/platform/storage'
import { toast } from '@/shell/dialogs'
import type { Client } from './clients'
import { NetworkError, ShownError } from './errors'
import type { Identity } from './headers'
import { request, type Response } from './request'

const nameLetters = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678'
function randomKey(length: number) {
  const numbers = crypto.getRandomValues(new Uint32Array(length))
  return Array.from(numbers, (number) => nameLetters[number % nameLetters.length]).join('')
}

export type UploadSteps = [
  /** May hand on a smaller or cropped file. */
  prepare?: (file: File) => Promise<File> | File,
  /** Told the share that has left, from 0 to 1. */
  onProgress?: (share: number) => void,
]

let former: Promise<unknown> = Promise.resolve()

/**
 * Stores a file in the bucket and resolves with its public address. Files go one after another: together they
 * take as long, but none is safe before the last.
 */
export function upload(client: Client, identity: Identity | undefined, file: File, ...steps: UploadSteps) {
  const turn = former.then(() => store(client, identity, file, ...steps))
  former = turn.catch(() => {})
  return turn
}

async function store(
  client: Client,
  identity: Identity | undefined,
  file: File,
  ...[prepare = (same) => same, onProgress]: UploadSteps
): Promise<string> {
  const { policy: policyKey, tellsSuccess } = client.upload
  const ready = await prepare(file)
  const policy = storage[policyKey]
  if (!policy) return renewPolicy(client, identity)

  const extension = /\.[^.]*$/.exec(ready.name)?.[0] ?? ''
  const key = policy.dir + randomKey(10) + extension
  const form = new FormData()
  form.append('key', key)
  form.append('policy', policy.policy)
  form.append('OSSAccessKeyId', policy.accessid)
  form.append('success_action_status', '200')
  form.append('signature', policy.signature)
  form.append('file', ready, ready.name)
  const bucket = policy.host.replace('https://', '').replace('http://', '')

  let status: number
  try {
    status = await sendForm(`${settings.serviceUrl}/oss_proxy?url=${bucket}`, form, onProgress)
  } catch (failure) {
    throw new NetworkError(failure)
  }
  if (status === 403) return renewPolicy(client, identity)
  if (status !== 200) {
    toast('图片上传失败')
    throw new ShownError(`Upload answered with HTTP ${status}`)
  }
  // Whoever shows the progress shows its end as well.
  if (tellsSuccess && !onProgress) toast('图片上传成功')
  return `${policy.host}/${key}`
}

async function renewPolicy(client: Client, identity?: Identity): Promise<never> {
  const { policy } = client.upload
  const type = storage[policy]?.type ?? 'sale'
  const reply = (await request(
    client,
    'get',
    '/tools/api/oss/sign',
    { type },
    { identity },
  )) as Response<UploadPolicy>
  if (reply.data.code === '2000000') storage[policy] = { ...reply.data.data, type }
  toast('签证过期请重新上传!')
  throw new ShownError('The upload policy had expired')
}
