/** Pages of the web build that the app opens in its web-page host. */
import { storage } from '@/platform/storage'
import type { SharedAddress } from '@/shell/routes'
import type { ContextRecord } from './context'
import { makeShareLink, openHostedPage, openHostedPageByKey, sharerKeys } from './shareLinks'

function asUser(path: string, params: object): ContextRecord {
  const { login_prefix, ffp_no, store_no, token } = storage.login_info_s ?? {}
  const user = {
    login_prefix,
    login_store_no: store_no || 1,
    login_ffp_no: ffp_no,
    login_token: token,
  }
  return { prefix: 'saas', ffp_no, store_no, params: { ...user, ...params, slug: 'APP' }, path }
}

const posterMaker = '/subpkgs/poster/poster_editer'

/** With `share_no` an earlier share is opened again; without, the content becomes a new one. */
export const openPosterMaker = (source_no: string, share_no?: string) =>
  openHostedPage(asUser(posterMaker, { type: share_no ? 'only_share' : 'only_source', source_no, share_no }))

/**
 * Opens the poster maker with a code that leads whoever scans it to one of our pages, and to the user as its
 * sharer. Members share for nobody's account. `label` is the code's name there.
 */
export async function shareByPoster(path: SharedAddress, params: object, label: string) {
  const share_role = storage.login_info_s?.login_prefix
  const sharer = share_role === 'member' ? {} : sharerKeys('store_no')
  const link = await makeShareLink(path, { ...params, share_role, ...sharer })
  if (!link) return
  await openHostedPageByKey(asUser(posterMaker, { type: 'only_code', qrcode: link, qrname: label }))
}

export const openVideoPage = (source_no: string, share_no?: string) =>
  openHostedPage(
    asUser('/pages/marketing/videos', {
      type: 'only_source',
      source_no,
      share_no,
      account_no: storage.user_info_s?.account_no,
    }),
  )

/** Makes a picture of the own card. It needs no session for that. */
export const openCardMaker = () =>
  openHostedPage({
    prefix: 'saas',
    ffp_no: '',
    store_no: '',
    params: { account_no: storage.user_info_s?.account_no, slug: 'APP' },
    path: '/components/generate',
  })
