import type { Plugin, Rolldown } from 'vite'

/** Runs in the page, before anything else has arrived. */
function preload(filesOf: Record<string, string[]>) {
  let token
  try {
    token = localStorage.getItem('token_s')
  } catch {
    // The browser stores nothing for this site, so nobody is signed in.
  }
  const signsIn = !token && /^\/(pages\/login\/login)?$/.test(location.pathname)
  const files = filesOf[signsIn ? '/' : location.pathname] ?? filesOf['']!
  const fetchFiles = (rel: string) => {
    for (const href of files) {
      const styles = href.endsWith('.css')
      const link = document.createElement('link')
      Object.assign(link, { rel: styles ? rel : 'modulepreload', crossOrigin: '', href })
      if (styles) link.as = 'style'
      document.head.append(link)
    }
  }
  if (!signsIn) fetchFiles('preload')
  else addEventListener('load', () => setTimeout(fetchFiles, 1000, 'prefetch'))
}

/** "a as b, c" with the names as pairs. */
const namePairs = (list: string) => list.split(',').map((one) => one.trim().split(/\s+as\s+/))

/** The bundler keeps its few helpers in a file of their own. Every file takes a copy along instead of waiting. */
const helpersFile = 'rolldown-runtime'

/** Runs as soon as it arrives; `src/app/askAhead.ts` says what for. */
const firstFile = 'askAhead'

function withHelpers(code: string, helpers: string): string {
  const [exports, exported = ''] = /export\s*\{([^}]*)\};?\s*$/.exec(helpers) ?? []
  if (!exports) return code
  const given = namePairs(exported).map(([own, name = own]) => `${name}:${own}`)
  return code.replace(
    /import\s*\{([^}]*)\}\s*from\s*"\.\/rolldown-runtime[^"]*";?/,
    (_, imported: string) =>
      `const {${namePairs(imported)
        .map(([name, own = name]) => `${name}:${own}`)
        .join()}}=(()=>{${helpers.replace(exports, '')};return {${given.join()}}})();`,
  )
}

const chunksIn = (bundle: Rolldown.OutputBundle) =>
  Object.values(bundle).filter((file) => file.type === 'chunk')

/** These files and those that they need besides the ground. */
function filesOf(first: Rolldown.OutputChunk[], chunks: Rolldown.OutputChunk[]): string[] {
  const needed = new Set(first)
  // The set grows while it is gone through.
  for (const user of needed)
    for (const chunk of chunks) {
      const isBrought = chunk.isEntry || chunk.name === helpersFile || chunk.name === firstFile
      if (user.imports.includes(chunk.fileName) && !isBrought) needed.add(chunk)
    }
  return [...needed]
    .flatMap(({ fileName, viteMetadata }) => [fileName, ...(viteMetadata?.importedCss ?? [])])
    .map((file) => `/${file}`)
}

/**
 * The ground brings the sign-in page. Whoever starts elsewhere needs more files, and fetches them beside the ground
 * instead of after it. `pages` has what is often opened first, by its address; all others need the controls. Who
 * signs in gets the home meanwhile.
 */
export function fastStart(pages: Record<string, string[]>): Plugin {
  return {
    name: 'fast-start',
    config: () => ({
      build: {
        modulePreload: {
          resolveDependencies: (_, files) =>
            files.filter((file) => !file.includes(helpersFile) && !file.includes(firstFile)),
        },
      },
    }),
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle }) {
        if (!bundle) return
        const chunks = chunksIn(bundle)
        const fileWith = (page: string) => {
          const chunk = chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(page)))
          if (!chunk) throw new Error(`No file has the page ${page}`)
          return chunk
        }
        const files = Object.entries(pages).map(([address, list]) => [address, list.map(fileWith)] as const)
        const controls = chunks.filter(({ name }) => name === 'controls')
        const filesAt = Object.fromEntries(
          [...files, ['', controls] as const].map(([address, first]) => [address, filesOf(first, chunks)]),
        )
        const call = `(${preload.toString()})(${JSON.stringify(filesAt)})`
        const first = chunks.find(({ name }) => name === firstFile)!.fileName
        // Scripts below the styles would wait for them.
        return html.replace(
          '</title>',
          `</title>
    <script type="module" async crossorigin src="/${first}"></script>
    <script>${call}</script>`,
        )
      },
    },
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        const chunks = chunksIn(bundle)
        const helpers = chunks.find(({ name }) => name === helpersFile)?.code ?? ''
        for (const chunk of chunks) chunk.code = withHelpers(chunk.code, helpers)
        // All of the ground runs at the start, so the browser needn't guess which functions to compile. It
        // looks for this on the first line only.
        for (const chunk of chunks)
          if (chunk.isEntry) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`
      },
    },
  }
}
