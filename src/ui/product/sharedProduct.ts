import { settings } from '@/app/settings'
import { storage } from '@/platform/storage'
import type { CardProduct } from '@/session/brokerCard'
import { get_share_token, sharerKeys } from '@/session/shareLinks'
import { openWebPage } from '@/shell/router'
import { webAddress } from '@/text/webAddress'
import type { ProductItem } from './products'

export type ListedProduct = ProductItem & Pick<CardProduct, 'id' | 'prefix' | 'ffp_no'>

/** What a card or a share keeps of a product: enough to show it, and a link that leads its reader to the sharer. */
export function toCardProduct(product: ListedProduct, share_no: string): CardProduct {
  const { id, prefix, ffp_no, product_no, icon, hotpic, name, introduction } = product
  const labels = product.labels ?? []
  const share_role = storage.login_info_s?.login_prefix
  const sharer = share_role === 'member' ? {} : { ...sharerKeys(), share_no, slug: 'MP' }
  const token = get_share_token('/subpkgs/product/details', { product_no, share_role, ...sharer })
  return {
    id,
    prefix,
    ffp_no,
    product_no,
    icon,
    hotpic,
    name,
    labels: labels.every(Boolean) ? labels : [],
    introduction: introduction ?? [],
    url: `${settings.webBase}/${token}/`,
  }
}

/** Visitors and borrowers read on; those who sell products have the catalogue. The link may come from anywhere. */
export const cardProductOpener = ({ url }: CardProduct) => {
  const address = webAddress(url)
  const { login_prefix = 'member' } = storage.login_info_s ?? {}
  return address && login_prefix === 'member' ? () => openWebPage(address) : null
}
