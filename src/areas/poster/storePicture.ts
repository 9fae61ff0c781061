import { compress } from '@/platform/compress'
import { chooseFiles } from '@/platform/chooseFiles'
import { Aapi_s } from '@/service/api'
import { loadUploadPolicy } from '@/service/uploadPolicy'

/** Takes a picture of a poster to the service and gives its address there. `most` bounds its longer side. */
export async function storePicture(picture: Blob, most?: number): Promise<string> {
  const file = new File([picture], 'poster.png', { type: picture.type })
  await loadUploadPolicy('marketing/poster')
  return Aapi_s.upload(file, most ? (whole) => compress(whole, most) : undefined, () => {})
}

/** One picture from the album; undefined when the user thinks better of it. */
export const choosePicture = async () => (await chooseFiles({ accept: 'image/*' }))[0]
