import { FileOpener } from '@capacitor-community/file-opener'
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { downloadInBrowser } from './album'
import { platform } from './device'

/** A name from elsewhere must not lead to another folder. */
const plainName = (name: string) => name.replace(/[/\\:*?"<>|]/g, '_').replace(/^\.+/, '') || 'file'

/** Keeps a file on the phone, tells so, and shows it with the system's viewer; a browser downloads it. */
export async function saveAndOpen(address: string, name: string, saved: () => void) {
  if (platform === 'web') {
    await downloadInBrowser(address, name)
    return saved()
  }
  const { uri } = await Filesystem.getUri({ path: plainName(name), directory: Directory.Documents })
  await FileTransfer.downloadFile({ url: address, path: uri })
  saved()
  await FileOpener.open({ filePath: uri })
}
