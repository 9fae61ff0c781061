/** Newer versions of the app: what is published, how it gets onto the phone, and how it is put in place. */
import { FileOpener } from '@capacitor-community/file-opener'
import { Capacitor, WebView } from '@capacitor/core'
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { unzip, type Unzipped } from 'fflate'
import { fromUint8Array } from 'js-base64'
import { settings } from '@/app/settings'
import { platform } from './device'

export interface Release {
  version: string
  version_code: number
  /** 1: the app's pages, put in place by the app itself. 0: a whole package for the system's installer. */
  package_type: 0 | 1 | '0' | '1'
  /** HTML. */
  version_remark: string
  downloadUrl: string
}

/** Only Android lets an app bring its own packages. */
export const canInstall = platform === 'android'

export const installedVersion = () => settings.version

/** The published version, or nothing when it can't be read. */
export async function publishedVersion(): Promise<Release | undefined> {
  try {
    const reply = await fetch(`${settings.pictureHost}/static/app/version/version.json`, {
      cache: 'no-store',
    })
    return reply.ok ? ((await reply.json()) as Release) : undefined
  } catch {
    return undefined
  }
}

/** The published version when it is newer than this one; false when it isn't, nothing when nobody knows. */
export async function checkForUpdate() {
  const release = await publishedVersion()
  return release && (Number(release.version_code) > installedVersion().code ? release : false)
}

/** Packages come encrypted; only a sandbox on the app's own address may do without. */
function packageAddress({ downloadUrl }: Pick<Release, 'downloadUrl'>) {
  const address = new URL(downloadUrl, settings.pictureHost)
  if (address.protocol !== 'https:' && address.origin !== location.origin) {
    throw new Error(`Refused a package from ${address.origin}`)
  }
  return address.href
}

/** Resolves with the file's address on the phone. Progress is told in whole percentages, if at all. */
export async function downloadUpdate(
  release: Release,
  onProgress: (percent: number) => void,
): Promise<string> {
  const url = packageAddress(release)
  const path = `update-${release.version_code}.${Number(release.package_type) === 1 ? 'zip' : 'apk'}`
  const { uri } = await Filesystem.getUri({ path, directory: Directory.Cache })
  const listening = await FileTransfer.addListener('progress', ({ bytes, contentLength }) => {
    if (contentLength > 0) onProgress(Math.floor((100 * bytes) / contentLength))
  })
  try {
    await FileTransfer.downloadFile({ url, path: uri, progress: true })
    return uri
  } finally {
    await listening.remove()
  }
}

/**
 * Hands a whole package to the system's installer, which ends the app when it replaces it. New pages are put
 * in place here, and the app starts again with them.
 */
export async function installUpdate(file: string, { package_type, version_code }: Release) {
  if (Number(package_type) === 1) return replacePages(file, version_code)
  if (Number(package_type) !== 0) throw new Error(`Unknown kind of package: ${package_type}`)
  await FileOpener.open({ filePath: file, contentType: 'application/vnd.android.package-archive' })
}

async function replacePages(file: string, version_code: number) {
  const packed = new Uint8Array(await (await fetch(Capacitor.convertFileSrc(file))).arrayBuffer())
  const files = await new Promise<Unzipped>((resolve, reject) =>
    unzip(packed, (failure, all) => (failure ? reject(failure) : resolve(all))),
  )
  const names = Object.keys(files).filter((name) => !name.endsWith('/'))
  if (!names.includes('index.html') || names.some((name) => name.split('/').includes('..'))) {
    throw new Error('The package is damaged')
  }
  const folder = `pages-${version_code}`
  const directory = Directory.Data
  for (const name of names) {
    const data = fromUint8Array(files[name]!)
    await Filesystem.writeFile({ path: `${folder}/${name}`, directory, data, recursive: true })
  }
  const { uri } = await Filesystem.getUri({ path: folder, directory })
  // The first call ends this page, so the second, which makes the change last, must not wait for it.
  const replaced = WebView.setServerBasePath({ path: uri.replace('file://', '') })
  await Promise.all([replaced, WebView.persistServerBasePath()])
}
