import type { Plugin, Rolldown } from 'vite'

/** Lets the browser fetch the first page beside the app's ground instead of after it: one round trip less. */
export function preloadPage(component: string): Plugin {
  return {
    name: 'preload-page',
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle = {} }) {
        const parts = new Set<Rolldown.OutputChunk>()
        const collect = (file: Rolldown.OutputChunk | Rolldown.OutputAsset | undefined) => {
          // The entry and what it imports are in the page already.
          if (file?.type !== 'chunk' || file.isEntry || parts.has(file)) return
          parts.add(file)
          file.imports.forEach((name) => collect(bundle[name]))
        }
        collect(
          Object.values(bundle).find(
            (file) => file.type === 'chunk' && file.moduleIds.some((id) => id.endsWith(component)),
          ),
        )
        const link = (attrs: Record<string, string>) => ({ tag: 'link', attrs, injectTo: 'head' as const })
        return [...parts].flatMap((chunk) => [
          link({ rel: 'modulepreload', crossorigin: '', href: `/${chunk.fileName}` }),
          ...Array.from(chunk.viteMetadata?.importedCss ?? [], (file) =>
            link({ rel: 'preload', as: 'style', crossorigin: '', href: `/${file}` }),
          ),
        ])
      },
    },
  }
}
