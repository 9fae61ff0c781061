/** A picture as PNG whose longer side is at most `maxSize` pixels. Smaller ones keep their size. */
export async function compress(file: File, maxSize: number): Promise<File> {
  const image = await createImageBitmap(file)
  const scale = Math.min(1, maxSize / Math.max(image.width, image.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(image.width * scale)
  canvas.height = Math.round(image.height * scale)
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
  image.close()
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  if (!blob) throw new Error(`${file.name} could not be drawn`)
  return new File([blob], `${file.name.replace(/\.[^.]*$/, '')}.png`, { type: 'image/png' })
}
