import { copy } from '@/platform/clipboard'
import { openPosterMaker, openVideoPage } from '@/session/hostedContent'
import { toast } from '@/shell/dialogs'
import { oneAtATime } from '@/shell/oneAtATime'
import { usePage } from '@/shell/page'
import { jeepRouter } from '@/shell/router'
import type { MarketingContent } from './marketingContent'

export async function copyMomentsText(text: string, tells = true) {
  try {
    await copy(text)
    if (tells) toast('朋友圈文案复制成功')
  } catch {
    // What was to be opened opens all the same.
  }
}

const openers: Record<MarketingContent['category'], (content: MarketingContent) => unknown> = {
  0: ({ source_no, share_no }) =>
    jeepRouter.navigateTo(
      '/cornerShop/marketing/article',
      share_no ? { type: 'only_share', share_no, source_no } : { type: 'source', source_no },
    ),
  1: ({ source_no, share_no }) => openPosterMaker(source_no, share_no),
  2: ({ source_no, share_no }) => openVideoPage(source_no, share_no),
}

/** How the text for Moments gets to the clipboard when the content is opened. */
type Copying = 'told' | 'silent' | 'not'

/** Opens content. Whoever is told of the copied text has time to read that, or to leave. */
export function useContentOpener(copying: (content: MarketingContent) => Copying) {
  let left = false
  const page = usePage()
  page.onShow(() => (left = false))
  page.onHide(() => (left = true))
  page.onUnload(() => (left = true))

  return oneAtATime(async (content: MarketingContent) => {
    const how = copying(content)
    if (how !== 'not') await copyMomentsText(content.desc_title, how === 'told')
    if (how === 'told') await new Promise((resolve) => setTimeout(resolve, 500))
    if (!left) await openers[content.category](content)
  })
}
