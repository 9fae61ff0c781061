import { useEventListener, watchDebounced } from '@vueuse/core'
import { computed, ref, shallowRef, watch } from 'vue'
import { isLogins } from '@/session/loginInfo'
import { toast } from '@/shell/dialogs'
import { useFirstLoad } from '@/shell/firstLoad'
import { accountDraft } from '@/ui/form/drafts'
import type { ItemDetail, PosterGround, PosterItem, PosterPage } from './posterPage'
import { loadPicture } from '@/ui/poster/loadPicture'
import { broughtIn } from './touch'
import { usePageParts } from './usePageParts'

interface PosterDraft {
  /** Which poster it is, as its page names it. */
  of: string
  page: PosterPage
  share_no?: string
  shared_at?: string
}

/** Gives the sides that a ground lacks: its picture tells them. */
async function fitted<Ground extends Pick<PosterGround, 'width' | 'height' | 'backgroundImage'>>(
  ground: Ground,
) {
  if (ground.width && ground.height) return ground
  const { naturalWidth = 0, naturalHeight = 0 } =
    (await loadPicture(ground.backgroundImage).catch(() => undefined)) ?? {}
  const width = ground.width || 375
  const height =
    Math.round((width * naturalHeight) / naturalWidth) || ground.height || Math.round(width * 1.6)
  return { ...ground, width, height }
}

/**
 * The poster that is being made. Each change puts a new record in the place of what it concerns, so that whoever
 * has taken the poster before keeps it as it was. What isn't finished is kept on the device: the latest poster alone.
 */
export function usePoster(name: string) {
  const page = shallowRef<PosterPage>()
  /** Places in the poster's content; -1 for none. */
  const selected = ref(-1)
  const share_no = ref('')
  /** When the share went out that may still lack its number. */
  const sharedAt = ref('')
  const draft = accountDraft<PosterDraft>('poster_drafts', 'latest')
  const isChanged = ref(false)

  function show(next: PosterPage | undefined) {
    page.value = next
    selected.value = -1
    isChanged.value = false
  }
  function change(next: Partial<PosterPage>) {
    if (!page.value) return
    page.value = { ...page.value, ...next }
    isChanged.value = true
  }
  const changeContent = (work: (content: PosterItem[]) => PosterItem[]) =>
    page.value && change({ content: work(page.value.content) })
  const changeGround = (ground: Partial<PosterGround>) =>
    page.value && change({ detail: { ...page.value.detail, ...ground } })

  function keep() {
    if (!isChanged.value || !page.value) return
    const values = { of: name, page: page.value, share_no: share_no.value, shared_at: sharedAt.value }
    draft.write({ values })
  }
  watch(sharedAt, keep)
  watchDebounced(page, keep, { debounce: 300 })
  useEventListener(window, 'pagehide', keep)
  useEventListener(document, 'visibilitychange', keep)

  return {
    page,
    selected,
    isChanged,
    share_no,
    sharedAt,
    parts: usePageParts(() => page.value),
    current: computed(() => page.value?.content[selected.value]),
    async open(loaded: PosterPage) {
      show({ ...loaded, detail: await fitted(loaded.detail) })
    },
    /** Goes on where the user was interrupted. Tells whether there was anything. */
    resume() {
      const kept = draft.read()?.values
      if (kept?.of !== name) return false
      show(kept.page)
      isChanged.value = true
      share_no.value ||= kept.share_no ?? ''
      sharedAt.value = kept.shared_at ?? ''
      return true
    },
    /** What has been made so far needs no keeping any more. */
    finish() {
      isChanged.value = false
      if (draft.read()?.values.of === name) draft.drop()
    },
    changeGround,
    /** Lays a picture under everything. The poster takes on its proportions. */
    async setPicture(backgroundImage: string) {
      const { width } = page.value!.detail
      changeGround(await fitted({ width, height: 0, backgroundImage }))
      change(broughtIn(page.value!))
    },
    add: (item: PosterItem) => changeContent((content) => [...content, item]),
    remove: (place: number) => changeContent((content) => content.filter((_, at) => at !== place)),
    /** The copy lies on top, a little to the side. */
    copy: (place: number) =>
      changeContent((content) => {
        const { detail, ...item } = content[place]!
        return [
          ...content,
          { ...item, detail: { ...detail, x: detail.x + 5, y: detail.y + 5 } } as PosterItem,
        ]
      }),
    set: (place: number, detail: ItemDetail) =>
      changeContent((content) =>
        content.map((item, at) =>
          at === place ? ({ ...item, detail: { ...item.detail, ...detail } } as PosterItem) : item,
        ),
      ),
  }
}

export type Poster = ReturnType<typeof usePoster>

/** Loads the poster for its page. `read` opens it and tells whether it was there. */
export function useOpenedPoster(poster: Poster, read: () => Promise<boolean>) {
  const {
    value: found,
    frame,
    load,
  } = useFirstLoad(async () => {
    const isThere = await read()
    if (isThere && poster.resume()) toast('已恢复上次的编辑')
    return isThere
  })
  if (isLogins()) void load()
  return { found, frame }
}
