/** Posters and videos open in the web build, as the signed-in user. */
import { settings } from '@/app/settings'
import { storage } from '@/platform/storage'
import { openHostedPage } from './shareLinks'

function open(path: string, params: object, base?: string) {
  const { login_prefix, ffp_no, store_no, token } = storage.login_info_s ?? {}
  const user = {
    login_prefix,
    login_store_no: store_no || 1,
    login_ffp_no: ffp_no,
    login_token: token,
  }
  const context = {
    prefix: 'saas',
    ffp_no,
    store_no,
    params: { ...user, ...params, slug: 'APP' },
    path,
  } as const
  return openHostedPage(context, base)
}

/** With `share_no` an earlier share is opened again; without, the content becomes a new one. */
export const openPosterMaker = (source_no: string, share_no?: string) =>
  open('/subpkgs/poster/poster_editer', {
    type: share_no ? 'only_share' : 'only_source',
    source_no,
    share_no,
  })

export const openVideoPage = (source_no: string, share_no?: string) =>
  open(
    '/pages/marketing/videos',
    { type: 'only_source', source_no, share_no, account_no: storage.user_info_s?.account_no },
    settings.videoPage,
  )
