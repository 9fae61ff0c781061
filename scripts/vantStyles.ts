import { existsSync, readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

const library = new URL('../node_modules/vant/es/', import.meta.url)

/** "PullRefresh" has its styles in pull-refresh, "showConfirmDialog" in dialog. */
function folderOf(name: string) {
  const words = name.replace(/^[a-z]+/, '').match(/[A-Z][a-z]*/g) ?? []
  const folders = words.map((_, index) => words.slice(index).join('-').toLowerCase())
  return folders.find((folder) => existsSync(new URL(`${folder}/style/index.mjs`, library)))
}

function stylesOf(name: string) {
  const folder = folderOf(name)
  if (!folder) return []
  const list = readFileSync(new URL(`${folder}/style/index.mjs`, library), 'utf8')
  return [...list.matchAll(/"(.+?\.css)"/g)].map(([, file]) =>
    new URL(file!, new URL(`${folder}/style/`, library)).pathname.replace(library.pathname, 'vant/es/'),
  )
}

/** Brings each Vant component's styles along with the component, so that the start carries only its own. */
export function vantStyles(): Plugin {
  return {
    name: 'vant-styles',
    enforce: 'post',
    transform(code, id) {
      if (!id.includes('/src/') || id.includes('/node_modules/')) return
      const names = [...code.matchAll(/import\s*\{([^}]*)\}\s*from\s*["']vant["']/g)].flatMap(([, list]) =>
        list!.split(',').map((one) => one.trim().split(/\s/)[0]!),
      )
      const styles = new Set(names.flatMap(stylesOf))
      // On the first line, so that the source map still fits.
      if (styles.size)
        return { code: [...styles].map((file) => `import '${file}';`).join('') + code, map: null }
    },
  }
}
