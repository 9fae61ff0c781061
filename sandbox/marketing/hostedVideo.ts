/*
 * Renders one marketing video as a complete HTML page with a share button. A click posts a message
 * to the surrounding window, which has to do the sharing itself.
 */
import type { MarketingSource } from './records.ts'

/**
 * Both quotes and ampersands are replaced, so a value fits into a double-quoted attribute as well
 * as into text: a quote becomes &#34;.
 */
const escaped = (value: string) => value.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Stands for the web host's page of a marketing video. The app around it shares the video when asked to. */
export function videoPage({ source_no, title, desc_title, content_json, cover }: MarketingSource): string {
  const { content } = JSON.parse(content_json) as { content: string }
  const shared = { action: 'video点击分享回调', query: `/pages/marketing/videos?source_no=${source_no}` }
  // The message is delivered only if the parent window has the same origin as this page.
  return `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <meta name="referrer" content="no-referrer" />
    <title>${escaped(title)}</title>
    <link rel="stylesheet" href="/website/page.css" />
  </head>
  <body class="film">
    <video src="${escaped(content)}" poster="${escaped(cover)}" controls playsinline loop></video>
    <section>
      <h1>${escaped(title)}</h1>
      <p>${escaped(desc_title)}</p>
      <button type="button">分享给客户</button>
    </section>
    <script>
      document.querySelector('button').onclick = () => parent.postMessage(${JSON.stringify(shared)}, location.origin)
    </script>
  </body>
</html>
`
}
