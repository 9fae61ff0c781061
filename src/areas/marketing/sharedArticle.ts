/** An article with the card and the products of whoever shares it. */
import { computed, ref, shallowRef } from 'vue'
import { Aapi } from '@/service/api'
import type { ContentDetail } from '@/service/replies'
import { dataOf } from '@/service/succeeded'
import { isOwnAccount, loadCard, ownCard, type BrokerCard, type CardProduct } from '@/session/brokerCard'
import { cameByLink } from '@/session/shareLinks'
import { recordIn } from '@/text/json'
import { shareSaver } from '@/ui/share/shareSaver'

export const disclaimer =
  '免责声明：文章信息均来源网络或转载自其他媒体，版权归属于原作者，本平台对转载、分享的内容、陈述、观点判断保持中立，不对所包含内容的准确性、可靠性或完善性提供任何明示或暗示的保证，仅供读者参考，本公众平台将不承担任何责任。版权归原作者所有，如有侵权请告知删除。转载请注明以上信息。'

/** What a share says beside its content. */
export interface ShareInfo {
  /** Visitors see the card. */
  show: boolean
  /** The card's template. */
  temp: string
  product: CardProduct[]
}

/** What an article or a video was opened with: content to be shared, or a share of the user's or somebody else's. */
export interface ShareAddress {
  type?: 'source' | 'only_share' | 'only_source' | 'share'
  account_no?: string
  /** The content; in visitors' links the share. */
  source_no?: string
  share_no?: string
}

/** Whose share it is, and its number; none when it is still to be made. */
export function placeOf({ type, account_no, source_no = '', share_no }: ShareAddress, signedIn: boolean) {
  const number = share_no || (type === 'share' ? source_no : '')
  // Without an account it was opened from the user's own records.
  const isOwn = signedIn && (!account_no || isOwnAccount(account_no))
  return { isOwn, account_no: account_no ?? '', share_no: number, source_no }
}

type Place = ReturnType<typeof placeOf>

/** `firstProducts` go with a share that says nothing of products. */
export function useSharedArticle(place: Place, firstProducts: CardProduct[] = []) {
  const article = shallowRef<ContentDetail>()
  const sharer = shallowRef<BrokerCard>()
  const cardShown = ref(true)
  const products = ref<CardProduct[]>([])
  const share_no = ref(place.share_no)
  const waitsForTap = cameByLink()

  async function load() {
    const own = ownCard.value.account_no
    const [card, loaded] = await Promise.all([
      loadCard(place.isOwn ? own : place.account_no),
      share_no.value
        ? Aapi.share_detail(share_no.value).then((reply) => dataOf(reply))
        : Aapi.get_source_info(place.source_no).then((reply) => dataOf(reply)),
    ])
    const { show, product } = recordIn(loaded.share_info) as Partial<ShareInfo>
    sharer.value = card
    cardShown.value = show ?? card.is_shop_active
    products.value = Array.isArray(product) ? product : firstProducts
    article.value = loaded
    // The article can be read meanwhile; whoever shares it waits for this.
    void keepSaved()
    return loaded
  }

  const info = (): ShareInfo => ({
    show: cardShown.value,
    temp: ownCard.value.card.template_no ?? '',
    product: products.value,
  })

  const saveShare = shareSaver(share_no)
  let saved = ''
  let saving: Promise<unknown> = Promise.resolve()
  async function send() {
    const share_info = JSON.stringify(info())
    if (share_info === saved) return
    const { source_no } = article.value!
    if (await saveShare({ source_no, share_info })) saved = share_info
  }
  /** Brings the user's share up to date with the page, one save after another. Tells whether it is. */
  async function save() {
    if (!place.isOwn || !article.value) return false
    saving = saving.catch(() => {}).then(send)
    await saving
    return saved === JSON.stringify(info())
  }

  /** The same without a tap. */
  const keepSaved = async () => (waitsForTap && !saved) || save()

  return {
    article,
    /** Whose card goes with it. */
    card: computed(() => (place.isOwn ? ownCard.value : sharer.value)),
    html: computed(() => String(recordIn(article.value?.content_json).content ?? '')),
    cardShown,
    products,
    share_no,
    info,
    load,
    save,
    keepSaved,
  }
}
