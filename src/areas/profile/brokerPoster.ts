import { loadPicture } from '@/ui/poster/loadPicture'
import { writingCanvas } from '@/ui/writingCanvas'

/** Who the poster is about. */
export interface PosterBroker {
  name?: string
  mobile?: string
  head_portrait?: string
  promo_code?: string
  tag?: string[] | null
}

interface Content {
  broker: PosterBroker
  site: { name?: string; logo?: string }
  ground: string
  /** The code that leads to the broker's homepage. */
  code: string
}

/** Sizes are in units of which the poster is 750 wide; the picture has this many pixels for each. */
const sharpness = 2
const width = 750
const band = 262

const family = 'Arial, "PingFang SC", "Noto Sans CJK SC", sans-serif'

/** Draws the poster and gives it as the address of a picture. One that doesn't load is left out, but for the code. */
export async function drawBrokerPoster(height: number, { broker, site, ground, code }: Content) {
  const optional = (address?: string) =>
    address ? loadPicture(address).catch(() => undefined) : Promise.resolve(undefined)
  const [background, logo, portrait, qr] = await Promise.all([
    optional(ground),
    optional(site.logo),
    optional(broker.head_portrait),
    loadPicture(code),
  ])

  const canvas = writingCanvas(width * sharpness, height * sharpness)
  const pen = canvas.getContext('2d')!
  pen.scale(sharpness, sharpness)
  const write = (text: string, x: number, y: number, font: string, colour: string, most?: number) => {
    pen.font = `${font} ${family}`
    pen.fillStyle = colour
    pen.fillText(text, x, y, most)
    return Math.min(pen.measureText(text).width, most ?? Infinity)
  }

  if (background) pen.drawImage(background, 0, 0, width, (width * background.height) / background.width)
  pen.fillStyle = '#ffffff'
  pen.fillRect(0, height - band, width, band)

  if (logo) pen.drawImage(logo, 30, 30, 54, 54)
  pen.textBaseline = 'middle'
  write(site.name ?? '', 104, 57, '34px', '#ffffff')

  const face = portrait ?? logo
  if (face) {
    pen.save()
    pen.beginPath()
    pen.arc(90, height - 172, 60, 0, 2 * Math.PI)
    pen.clip()
    pen.drawImage(face, 30, height - 232, 120, 120)
    pen.restore()
  }

  pen.textBaseline = 'top'
  // A long name leaves room for what stands behind it.
  const named = write(broker.name ?? '', 180, height - 217, 'bold 30px', '#333333', 230)
  write('房产经纪人', 180 + named + 30, height - 214, '24px', '#FA8500')
  write(broker.mobile ?? '', 180, height - 167, '30px', '#333333')
  write(`推广码:${broker.promo_code ?? ''}`, 180, height - 120, '24px', '#868686')

  pen.textBaseline = 'middle'
  pen.textAlign = 'center'
  pen.strokeStyle = '#296BEF'
  const middle = height - 65
  let x = 90
  for (const [place, tag] of (broker.tag ?? []).entries()) {
    pen.font = `20px ${family}`
    const size = pen.measureText(tag).width
    if (place) x += size / 2
    write(tag, x, middle, '20px', '#296BEF')
    pen.strokeRect(x - size / 2 - 15, middle - 17, size + 30, 34)
    x += size + 20
  }

  pen.drawImage(qr, width - 170, height - 227, 140, 140)
  return canvas.toDataURL('image/png')
}
