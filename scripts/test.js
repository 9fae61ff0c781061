/** `npm test`: unit and HTTP tests, then the browser tests against the production build. */
import { installPackages, needChromium, run } from './run.js'

installPackages()
const chromium = needChromium()
run('npx', ['vitest', 'run'])
run('npx', ['vite', 'build', '--logLevel', 'warn'])
process.on('exit', (code) => {
  if (code) console.log('\n  To watch what happened:  npm test -- --last-failed --trace on\n')
})
run('npx', ['playwright', 'test', ...process.argv.slice(2)], { env: { ...process.env, CHROMIUM: chromium } })
