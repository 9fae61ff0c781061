/** Photos become a tenth of their size as JPEG, which knows no transparency. */
function isOpaque(canvas: CanvasRenderingContext2D, { width, height }: HTMLCanvasElement) {
  const { data } = canvas.getImageData(0, 0, width, height)
  for (let alpha = 3; alpha < data.length; alpha += 4) if (data[alpha]! < 255) return false
  return true
}

/** A picture whose longer side is at most `maxSize` pixels. Smaller ones keep their size. */
export async function compress(file: File, maxSize: number): Promise<File> {
  const image = await createImageBitmap(file)
  const scale = Math.min(1, maxSize / Math.max(image.width, image.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(image.width * scale)
  canvas.height = Math.round(image.height * scale)
  const drawing = canvas.getContext('2d')!
  drawing.drawImage(image, 0, 0, canvas.width, canvas.height)
  image.close()
  const [type, ending] =
    file.type === 'image/jpeg' || isOpaque(drawing, canvas) ? ['image/jpeg', 'jpg'] : ['image/png', 'png']
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, 0.85))
  if (!blob) throw new Error(`${file.name} could not be drawn`)
  return new File([blob], `${file.name.replace(/\.[^.]*$/, '')}.${ending}`, { type })
}
