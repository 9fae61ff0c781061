import { ref, shallowReactive, watch } from 'vue'
import { loadPicture } from '@/ui/poster/loadPicture'
import { fontOf } from './paintPage'
import type { PosterPage } from './posterPage'

/** The longest that a finished poster waits for a picture. */
const patience = 8000

const isAddress = (text: string) => !!text && !text.includes('{{')

/** Loads the pictures and fonts of the poster as it changes. One that can't be loaded is left out. */
export function usePageParts(page: () => PosterPage | undefined) {
  const pictures = shallowReactive(new Map<string, HTMLImageElement>())
  const asked = new Map<string, Promise<unknown>>()
  /** Grows when a font has come: texts have another width then. */
  const fonts = ref(0)

  const failed = new Set<string>()
  function ask(name: string, load: () => Promise<unknown>) {
    if (!asked.has(name))
      asked.set(
        name,
        load().catch(() => failed.add(name)),
      )
    return asked.get(name)!
  }

  const parts = (page: PosterPage) => [
    ...[
      page.detail.backgroundImage,
      ...page.content.map((item) => (item.type === 'img' ? item.detail.url : '')),
    ]
      .filter(isAddress)
      .map((address) =>
        ask(address, async () => {
          pictures.set(address, await loadPicture(address))
        }),
      ),
    ...page.content
      .filter((item) => item.type === 'text')
      .map(({ detail }) =>
        ask(`${detail.fontFamily}\n${detail.content}`, async () => {
          if ((await document.fonts.load(fontOf(detail), detail.content)).length) fonts.value++
        }),
      ),
  ]
  watch(page, (now) => now && void parts(now), { immediate: true })

  return {
    fonts,
    /** Changes when a picture of the poster has come. */
    state: () => pictures.size,
    picture: (address: string) => pictures.get(address),
    /** Resolves when everything is there that can be had. What has failed before gets another chance. */
    async ready(page: PosterPage) {
      for (const name of failed) asked.delete(name)
      failed.clear()
      const late = new Promise((resolve) => setTimeout(resolve, patience))
      await Promise.race([Promise.all(parts(page)), late])
    },
  }
}
