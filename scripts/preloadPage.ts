import type { Plugin } from 'vite'

/** Lets the browser fetch the first page beside the app's ground instead of after it: one round trip less. */
export function preloadPage(component: string): Plugin {
  return {
    name: 'preload-page',
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle = {} }) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
        const page = chunks.find((chunk) => chunk.facadeModuleId?.endsWith(component))
        const parts = page ? [page, ...chunks.filter((chunk) => page.imports.includes(chunk.fileName))] : []
        const link = (attrs: Record<string, string>) => ({ tag: 'link', attrs, injectTo: 'head' as const })
        return parts
          .filter((chunk) => !chunk.isEntry)
          .flatMap((chunk) => [
            link({ rel: 'modulepreload', crossorigin: '', href: `/${chunk.fileName}` }),
            ...Array.from(chunk.viteMetadata?.importedCss ?? [], (file) =>
              link({ rel: 'preload', as: 'style', crossorigin: '', href: `/${file}` }),
            ),
          ])
      },
    },
  }
}
