/** How a poster looks. The screen and the finished picture are drawn by the same hand, and taps go by it. */
import { writingCanvas } from '@/ui/writingCanvas'
import type { PosterItem, PosterPage, TextItem } from './posterPage'

/** A loaded picture; undefined while there is none. */
type Pictures = (address: string) => CanvasImageSource | undefined

export interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** From an item's upper edge down to the foot of its letters, whatever their size. */
const footOfText = 20

export const fontOf = ({ fontSize, fontFamily }: TextItem['detail']) =>
  `${Number(fontSize) || 14}px "${String(fontFamily).replace(/["\\]/g, '')}", sans-serif`

let ruler: CanvasRenderingContext2D | undefined
function widthOf({ detail }: TextItem) {
  ruler ??= writingCanvas().getContext('2d')!
  ruler.textRendering = 'geometricPrecision'
  ruler.font = fontOf(detail)
  return ruler.measureText(detail.content).width
}

/** Where the item is seen. Items of kinds that nobody knows are nowhere. */
export function itemBox(item: PosterItem): Box | undefined {
  if (item.type === 'text') {
    const size = Number(item.detail.fontSize) || 14
    const { x, y } = item.detail
    return { x, y: y + footOfText - size * 0.9, width: Math.max(widthOf(item), 8), height: size * 1.2 }
  }
  if (item.type !== 'img') return undefined
  const { x, y, width, height } = item.detail
  return { x, y, width: width / 2, height: height / 2 }
}

/** Draws the poster, `scale` dots to each of its pixels. */
export function paintPage(
  pen: CanvasRenderingContext2D,
  { detail, content }: PosterPage,
  pictures: Pictures,
  scale: number,
) {
  const { width, height, background, backgroundImage } = detail
  pen.setTransform(scale, 0, 0, scale, 0, 0)
  pen.clearRect(0, 0, width, height)
  pen.imageSmoothingQuality = 'high'
  // Letters keep their distances at every scale.
  pen.textRendering = 'geometricPrecision'
  const ground = pictures(backgroundImage)
  if (ground) pen.drawImage(ground, 0, 0, width, height)
  else {
    pen.fillStyle = '#fff'
    pen.fillStyle = background
    pen.fillRect(0, 0, width, height)
  }

  for (const item of content) {
    pen.fillStyle = '#000'
    if (item.type === 'text') {
      const { x, y, color, content } = item.detail
      pen.fillStyle = color
      pen.font = fontOf(item.detail)
      pen.fillText(content, x, y + footOfText)
    } else if (item.type === 'img') {
      const { url, bgColor, borderRadius } = item.detail
      const { x, y, width, height } = itemBox(item)!
      pen.save()
      pen.beginPath()
      pen.roundRect(x, y, width, height, Math.min(borderRadius / 2 || 0, width / 2, height / 2))
      pen.clip()
      const picture = pictures(url)
      if (picture) pen.drawImage(picture, x, y, width, height)
      else {
        pen.fillStyle = bgColor
        pen.fillRect(x, y, width, height)
      }
      pen.restore()
    }
  }
}

/** Some phones draw no larger picture. */
const mostDots = 16_000_000

/** The poster as a picture, sharp enough to be printed small. */
export async function pictureOf(page: PosterPage, pictures: Pictures): Promise<Blob> {
  const { width, height } = page.detail
  const scale = Math.min(3, Math.sqrt(mostDots / (width * height)))
  const canvas = writingCanvas(Math.round(width * scale), Math.round(height * scale))
  paintPage(canvas.getContext('2d')!, page, pictures, scale)
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  if (!blob) throw new Error('The poster could not be drawn')
  return blob
}
