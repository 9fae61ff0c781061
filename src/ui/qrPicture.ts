import { loadPicture } from './poster/loadPicture'

const side = 400

/**
 * The text as a QR code, as the address of a picture. A logo covers a quarter of its width; one that can't be loaded
 * is left out. The package is loaded when the first code is drawn.
 */
export async function qrPicture(text: string, logo?: string): Promise<string> {
  const { toCanvas } = await import('qrcode')
  const sign = logo ? await loadPicture(logo).catch(() => undefined) : undefined
  const canvas = document.createElement('canvas')
  await toCanvas(canvas, text, { width: side, margin: 2, errorCorrectionLevel: sign ? 'H' : 'M' })
  if (sign) {
    const pen = canvas.getContext('2d')!
    const [width, start] = [side / 4, (side * 3) / 8]
    pen.beginPath()
    pen.roundRect(start, start, width, width, 16)
    pen.fillStyle = '#fff'
    pen.fill()
    pen.clip()
    pen.drawImage(sign, start + 5, start + 5, width - 10, width - 10)
  }
  return canvas.toDataURL('image/png')
}
