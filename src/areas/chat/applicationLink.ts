import { settings } from '@/app/settings'
import { Aapi_s } from '@/service/api'

/** Where the customer goes on with the case's application; empty when the case has no such page. */
export async function applicationLink(workid?: string) {
  const { data } = (await Aapi_s.request_jump_url({ workid })).data
  const key = data?.info?.key
  return key ? `${settings.webBase}/${key}/` : ''
}
