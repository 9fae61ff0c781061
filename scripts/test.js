/** `npm test`: unit and HTTP tests, then the browser tests against the production build. */
import { installPackages, needChromium, run } from './run.js'

installPackages()
const chromium = needChromium()
run('npx', ['vitest', 'run'])
run('npx', ['vite', 'build', '--logLevel', 'warn'])
run('npx', ['playwright', 'test', ...process.argv.slice(2)], { env: { ...process.env, CHROMIUM: chromium } })
