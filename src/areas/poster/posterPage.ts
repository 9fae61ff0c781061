/** A poster as the service keeps it: a ground and what lies on it. All measures are pixels of the poster. */
import { recordIn } from '@/text/json'

export interface TextItem {
  id: number
  type: 'text'
  detail: {
    x: number
    /** The text stands 20 px below it. */
    y: number
    fontSize: number | string
    content: string
    color: string
    fontFamily: string
  }
}

/** Pictures that a template leaves open: whoever makes the poster has their own. */
export type Slot = 'home_page' | 'head_portrait'

export interface PictureItem {
  id: number
  type: 'img'
  detail: {
    x: number
    y: number
    /** Twice what is seen, as is the radius. */
    width: number
    height: number
    borderRadius: number
    url: string
    /** Seen where there is no picture. */
    bgColor: string
    type?: 'img' | 'qrcode' | Slot
  }
}

export type PosterItem = TextItem | PictureItem
export type ItemDetail = Partial<TextItem['detail'] & PictureItem['detail']>

export interface PosterGround {
  width: number
  height: number
  background: string
  /** Lies over the whole poster, in place of the colour. */
  backgroundImage: string
}

export interface PosterPage {
  id?: number
  name: string
  type: string
  /** The finished picture. */
  img: string
  url: string
  detail: PosterGround
  content: PosterItem[]
}

const isRecord = (value: unknown): value is Record<string, unknown> => !!value && typeof value === 'object'

/** Stored posters end with a copy of themselves, which other readers go by. */
const isCopy = (item: unknown) => isRecord(item) && Array.isArray(item.content)

/** The poster in a JSON text; undefined when the text holds none. A side that is "auto" becomes 0. */
export function readPage(text: string | null | undefined): PosterPage | undefined {
  const page = recordIn(text)
  if (!Array.isArray(page.content) || !isRecord(page.detail)) return undefined
  const { name = '', type = 'my', img = '', url = '', content, detail } = page as unknown as PosterPage
  const { width, height, background = '', backgroundImage = '' } = detail
  return {
    ...(page as unknown as PosterPage),
    ...{ name, type, img, url },
    detail: { width: Number(width) || 0, height: Number(height) || 0, background, backgroundImage },
    content: content.filter((item) => isRecord(item) && isRecord(item.detail) && !isCopy(item)),
  }
}

export const storedPage = (page: PosterPage) =>
  JSON.stringify({ ...page, content: [...page.content, structuredClone(page)] })

/** Puts the values in the place of their names: "{{name}}". What has no value stays as it is written. */
export const fillIn = (text: string, values: Record<string, string | undefined>) =>
  text.replace(
    /\{\{(\w+)\}\}/g,
    (written, name: string) => (Object.hasOwn(values, name) && values[name]) || written,
  )

/** Changes the details of some items. */
export const mapDetails = (page: PosterPage, change: (item: PosterItem) => ItemDetail): PosterPage => ({
  ...page,
  content: page.content.map(
    (item) => ({ ...item, detail: { ...item.detail, ...change(item) } }) as PosterItem,
  ),
})

/** Whether one of the poster's pictures is the one of this name. */
export const holdsPicture = ({ content }: PosterPage, name: string) =>
  content.some(({ type, detail }) => type === 'img' && detail.url?.includes(`{{${name}}}`))

/** The poster with whoever makes it on it. */
export const personal = (
  page: PosterPage,
  texts: Record<string, string | undefined>,
  pictures: Record<string, string | undefined>,
) =>
  mapDetails(page, (item) =>
    item.type === 'text'
      ? { content: fillIn(String(item.detail.content ?? ''), texts) }
      : item.type === 'img'
        ? { url: fillIn(item.detail.url ?? '', pictures) }
        : {},
  )
