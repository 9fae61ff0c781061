import type { Plugin } from 'vite'

/** Runs in the page, before anything else has arrived. */
function preload(files: string[]) {
  const fetchFiles = (rel: string) => {
    for (const href of files) {
      const styles = href.endsWith('.css')
      const link = document.createElement('link')
      Object.assign(link, { rel: styles ? rel : 'modulepreload', crossOrigin: '', href })
      if (styles) link.as = 'style'
      document.head.append(link)
    }
  }
  const signsIn = !localStorage.getItem('token_s') && /^\/(pages\/login\/login)?$/.test(location.pathname)
  if (!signsIn) fetchFiles('preload')
  else addEventListener('load', () => setTimeout(fetchFiles, 1000, 'prefetch'))
}

/**
 * The ground brings the sign-in page. Whoever starts elsewhere needs the controls as well, and fetches them
 * and the home beside the ground instead of after it; the others get them while they are signing in.
 */
export function fastStart(home: string): Plugin {
  return {
    name: 'fast-start',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle }) {
        if (!bundle) return
        const files = Object.values(bundle)
          .filter((file) => file.type === 'chunk')
          .filter(({ name, facadeModuleId }) => name === 'controls' || facadeModuleId?.endsWith(home))
          .flatMap(({ fileName, viteMetadata }) => [fileName, ...(viteMetadata?.importedCss ?? [])])
        const call = `(${preload.toString()})(${JSON.stringify(files.map((file) => `/${file}`))})`
        // Scripts below the styles would wait for them.
        return html.replace('</title>', `</title>\n    <script>${call}</script>`)
      },
    },
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        // All of the ground runs at the start, so the browser needn't guess which functions to compile. It
        // looks for this on the first line only.
        for (const file of Object.values(bundle))
          if (file.type === 'chunk' && file.isEntry) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
      },
    },
  }
}
