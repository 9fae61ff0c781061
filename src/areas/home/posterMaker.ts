import { storage } from '@/platform/storage'
import { openHostedPage } from '@/session/shareLinks'

/** Opens a poster in the web build's poster maker, as the signed-in user. */
export function openPosterMaker(source_no: string) {
  const { login_prefix, ffp_no, store_no, token } = storage.login_info_s ?? {}
  return openHostedPage({
    prefix: 'saas',
    ffp_no,
    store_no,
    params: {
      login_prefix,
      login_store_no: store_no || 1,
      login_ffp_no: ffp_no,
      login_token: token,
      type: 'only_source',
      source_no,
      slug: 'APP',
    },
    path: '/subpkgs/poster/poster_editer',
  })
}
