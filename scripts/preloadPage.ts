import type { Plugin } from 'vite'

/** Lets the browser fetch the first page beside the app's ground instead of after it: one round trip less. */
export function preloadPage(component: string): Plugin {
  return {
    name: 'preload-page',
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle = {} }) {
        const link = (attrs: Record<string, string>) => ({ tag: 'link', attrs, injectTo: 'head' as const })
        return Object.values(bundle)
          .filter((file) => file.type === 'chunk')
          .filter(({ moduleIds }) => moduleIds.some((id) => id.endsWith(component)))
          .flatMap(({ fileName, viteMetadata }) => [
            link({ rel: 'modulepreload', crossorigin: '', href: `/${fileName}` }),
            ...Array.from(viteMetadata?.importedCss ?? [], (file) =>
              link({ rel: 'preload', as: 'style', crossorigin: '', href: `/${file}` }),
            ),
          ])
      },
    },
  }
}
