import { html } from 'hono/html'

export { html }
/** A piece of a page. Texts put into one are escaped; other pieces stay as they are. */
export type Html = ReturnType<typeof html>

/** A page of somebody else's, as the sandbox serves it. */
export const htmlPage = (title: string, body: Html, heading = title) =>
  html`<!doctype html>
    <html lang="zh-CN">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <link rel="stylesheet" href="/website/page.css" />
      </head>
      <body>
        <main>
          <h1>${heading}</h1>
          ${body}
        </main>
      </body>
    </html> `
