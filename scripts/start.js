/** `npm start`: installs what is missing and serves the app and its sandbox on one port. */
import { installPackages } from './run.js'

installPackages()
const { createServer } = await import('vite')
const server = await createServer()
await server.listen()

const { port } = server.config.server
console.log(`
  Halvora   http://localhost:${port}/

  Demo accounts, password Halvora123, SMS code 123456:
    broker    13800000001   broker of store S1
    broker2   13800000002   a second broker of the same store
    agent     13800000003   broker with finance and house modules
    agent2    13800000011   a second one of the same store
    manager   13800000004   store manager
    director  13800000012   store manager with finance and house modules
    centre    13800000005   operation centre
    platform  13800000006   platform operator
    member    13800000007   borrower
`)
