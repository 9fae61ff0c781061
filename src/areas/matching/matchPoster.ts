import { loadPicture } from '@/ui/poster/loadPicture'
import { qrPicture } from '@/ui/qrPicture'
import { writingCanvas } from '@/ui/writingCanvas'

const [width, height] = [750, 1020]
const code = { side: 310, left: 220, top: 398 }

interface Poster {
  title: string
  colours: [string, string]
  /** What the code leads to; without one the poster has none. */
  link?: string
  /** Stands in the middle of the code. */
  portrait?: string
}

/** Draws a poster and gives it as the address of a picture. */
export async function drawPoster({ title, colours, link, portrait }: Poster): Promise<string> {
  const canvas = writingCanvas(width, height)
  const pen = canvas.getContext('2d')!
  const ground = pen.createLinearGradient(0, 0, width, height)
  colours.forEach((colour, place) => ground.addColorStop(place, colour))
  pen.fillStyle = ground
  pen.fillRect(0, 0, width, height)

  const write = (text: string, size: number, top: number, weight = 400) => {
    pen.font = `${weight} ${size}px "PingFang SC", "Noto Sans CJK SC", sans-serif`
    pen.fillText(text, width / 2, top)
  }
  pen.fillStyle = '#fff'
  pen.textAlign = 'center'
  write(title, 76, 170, 700)
  write('为您匹配合适的融资方案', 34, 240)

  if (link) {
    pen.beginPath()
    pen.roundRect(code.left - 30, code.top - 30, code.side + 60, code.side + 60, 24)
    pen.fill()
    const picture = await loadPicture(await qrPicture(link, portrait))
    pen.drawImage(picture, code.left, code.top, code.side, code.side)
    write('扫码查看', 32, code.top + code.side + 90)
  }
  return canvas.toDataURL('image/png')
}
