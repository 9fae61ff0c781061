/** A picture to draw with. It comes so that what it is drawn into can be read back. */
export function loadPicture(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image()
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    picture.onerror = () => reject(new Error(`No picture at ${address}`))
    picture.src = address
  })
}
