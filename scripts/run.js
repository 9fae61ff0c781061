/** What the other scripts share: running commands, and seeing to it that the packages are installed. */
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, statSync } from 'node:fs'

export function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, {
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
  })
  // `status` is null if the command couldn't be started or was killed by a signal; the script then
  // ends with 1, otherwise with the command's own code. Callers go on only after success.
  if (status !== 0) process.exit(status ?? 1)
}

export function installPackages() {
  const installed = 'node_modules/.package-lock.json'
  // npm writes the first file when it installs, so a newer lock file means that the packages are
  // out of date. Both paths are relative to the working directory, which must be the project's.
  const fresh = existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs
  if (fresh) return
  console.log('Installing packages …')
  run('npm', ['ci', '--no-audit', '--no-fund'])
}

/** The system's Chromium, or nothing. */
function findChromium() {
  const named = process.env.CHROMIUM
  // A path that is named but missing gives nothing, rather than some other browser from the PATH.
  if (named) return existsSync(named) ? named : undefined
  const folders = (process.env.PATH ?? '').split(process.platform === 'win32' ? ';' : ':')
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  // Folders count before names: with `/usr/bin:/opt/bin`, all four names are tried in `/usr/bin`
  // before any in `/opt/bin`.
  const places = folders.flatMap((folder) => names.map((name) => `${folder}/${name}`))
  places.push('/Applications/Google Chrome.app/Contents/MacOS/Google Chrome')
  return places.find((place) => existsSync(place))
}

export function needChromium() {
  const found = findChromium()
  if (found) return found
  const debian = existsSync('/etc/debian_version') && /debian/.test(readFileSync('/etc/os-release', 'utf8'))
  // Windows has no `getuid`; the comparison is then false.
  if (debian && process.getuid?.() === 0) {
    console.log('Installing Chromium for the browser tests …')
    run('apt-get', ['update', '-qq'])
    run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium', 'fonts-noto-cjk'])
    return findChromium()
  }
  console.error(
    'The browser tests need Chromium. Install it with your system’s packages, or name it in CHROMIUM.',
  )
  process.exit(1)
}
