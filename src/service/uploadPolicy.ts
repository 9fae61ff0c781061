import { storage } from '@/platform/storage'
import { Aapi_s, hourse_Aapi_s } from './api'

/** Lets the next uploads go where files of this type belong. */
export async function loadUploadPolicy(type: string, { sign }: Pick<typeof Aapi_s, 'sign'> = Aapi_s) {
  const { code, data } = (await sign({ type })).data
  if (code === '2000000') storage.ossKey = { ...data, type }
}

/** The same for the house side: the pictures of listings and of what brokers write, unless it is told otherwise. */
export async function loadHousePolicy(type = 'new_sale') {
  const { code, data } = (await hourse_Aapi_s.sign({ type })).data
  if (code === '2000000') storage.ossKey_s = { ...data, type }
}
