/** `npm run routes`: the routes without a page yet, one a line. */
import { readFileSync } from 'node:fs'

const table = readFileSync(new URL('../src/shell/routes.ts', import.meta.url), 'utf8')
const rows = table
  .slice(table.indexOf('export const routes'))
  .split(/^ {2}(?='\/)/m)
  .slice(1)
for (const row of rows) if (!/\bpage: /.test(row)) console.log(row.slice(1, row.indexOf("'", 1)))
