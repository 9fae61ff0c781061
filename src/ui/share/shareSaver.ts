import { ref, type Ref } from 'vue'
import { Aapi_s } from '@/service/api'
import { isMadeSince, serviceTime } from '@/service/clock'
import type { ContentDetail } from '@/service/replies'
import { succeeded } from '@/service/succeeded'
import { rowsIn } from '../list/usePagedList'

/** The user's share of a content that was made since then. */
async function findShare(source_no: string, since: string) {
  const query = { sort_type: 'time_desc', page: 1, per_page: 10 }
  const shares = rowsIn(await Aapi_s.share_list(query)) as (ContentDetail & { share_no: string })[]
  return shares.find((share) => share.source_no === source_no && isMadeSince(share, since))?.share_no
}

/**
 * Saves the user's share of a content, and tells whether the service has taken it. One without a number is new and
 * gets one; when the reply gets lost, the next save looks for what has come of it. `since` is when it went out.
 */
export function shareSaver(share_no: Ref<string>, since = ref('')) {
  return async (body: { source_no: string; share_info: string; [more: string]: unknown }) => {
    if (!share_no.value && since.value) share_no.value = (await findShare(body.source_no, since.value)) ?? ''
    if (!share_no.value) since.value = serviceTime()
    const reply = await Aapi_s.share_save({ ...body, share_no: share_no.value || undefined })
    if (!succeeded(reply)) return false
    share_no.value = reply.data.ext?.share_no ?? share_no.value
    return true
  }
}
