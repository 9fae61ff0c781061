import { settings } from '@/app/settings'
import { storage } from '@/platform/storage'
import { crypt } from '@/session/crypt'
import { openWebPage } from '@/shell/router'

/** Opens a poster in the web build's poster maker, as the signed-in user. */
export function openPosterMaker(source_no: string) {
  const { login_prefix, ffp_no, store_no, token } = storage.login_info_s ?? {}
  const context = {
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
  }
  return openWebPage(`${settings.webBase}/${crypt.encrypt(JSON.stringify(context))}/`)
}
