import { Media } from '@capacitor-community/media'
import { dataAddress } from './dataAddress'
import { platform } from './device'

const albumName = 'Halvora'

/** Android saves only into an album of the app's own. */
async function ownAlbum() {
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === albumName)?.identifier
  const known = await find()
  if (known) return known
  await Media.createAlbum({ name: albumName })
  return find()
}

/** Puts a picture, given by its address or content, into the phone's album; a browser downloads it. */
export async function savePicture(picture: string | Blob, name: string) {
  if (platform !== 'web') {
    const path = typeof picture === 'string' ? picture : await dataAddress(picture)
    const albumIdentifier = platform === 'android' ? await ownAlbum() : undefined
    await Media.savePhoto({ path, albumIdentifier, fileName: name.replace(/\.\w+$/, '') })
    return
  }
  await downloadInBrowser(picture, name)
}

export async function downloadInBrowser(content: string | Blob, name: string) {
  const blob = typeof content === 'string' ? await download(content) : content
  const link = document.createElement('a')
  link.href = URL.createObjectURL(blob)
  link.download = name
  link.click()
  // The browser reads the address only after the click has been dealt with.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

async function download(address: string) {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`The file answered with HTTP ${reply.status}`)
  return reply.blob()
}
