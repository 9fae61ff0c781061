import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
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
      if (!/\.(vue|ts)(\?|$)/.test(id) || id.includes('/node_modules/')) return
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

/** Vant's tabs name the panel that they control even where the page shows their content by itself. */
export function tabPanels(): Plugin {
  return {
    name: 'tab-panels',
    transform: {
      filter: { id: /vant[\\/]es[\\/]tab[\\/]Tab\.mjs/ },
      handler(code) {
        const always = '"controls": id,'
        if (!code.includes(always)) return this.error('Tabs no longer name their panels as they did')
        const controls = '"controls": slots.default || parent.props.animated ? id : undefined,'
        return { code: code.replace(always, controls), map: null }
      },
    },
  }
}

/**
 * Vant's styles carry the icons' font as text. In a file of its own it keeps nobody waiting: pages show at
 * once, and the icons follow. The development server watches all but node_modules: a file written elsewhere
 * while pages load would load their modules a second time.
 */
export function iconFont(): Plugin {
  const folder = new URL('../node_modules/.cache/', import.meta.url)
  return {
    name: 'icon-font',
    enforce: 'pre',
    transform: {
      filter: { id: /vant[\\/]es[\\/]icon[\\/]index\.css/ },
      handler(code) {
        const [inlined, font = ''] = /url\(data:font\/woff2;charset=utf-8;base64,([^)]+)\)/.exec(code) ?? []
        if (!inlined) return this.error('The icon font is no longer where it was in the styles')
        mkdirSync(folder, { recursive: true })
        writeFileSync(new URL('icons.woff2', folder), Buffer.from(font, 'base64'))
        return { code: code.replace(inlined, 'url(../../../.cache/icons.woff2)'), map: null }
      },
    },
  }
}
