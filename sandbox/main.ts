import { once } from 'node:events'
import { existsSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { buildApp } from './app.ts'
import { startLive } from './live.ts'
import { serveFiles } from './serveFiles.ts'
import { createSandbox } from './server.ts'

process.chdir(fileURLToPath(new URL('..', import.meta.url)))
process.on('disconnect', () => process.exit()) // The process that started this one has ended.

const { values } = parseArgs({
  options: {
    port: { type: 'string' }, // 0 picks any free port.
    build: { type: 'boolean' }, // Builds the app first if it has changed.
    live: { type: 'boolean' }, // Rebuilds the app after every edit.
  },
})

const live = values.live ? await startLive() : undefined
let isBuilding = values.build
const files = serveFiles('dist')
function serveApp(request: IncomingMessage, response: ServerResponse) {
  if (live) return live.serve(request, response)
  if (!isBuilding && existsSync('dist/index.html')) return files(request, response)
  const notice = isBuilding ? 'The app is being built ...' : 'The app has not been built: npm start does it.'
  return response.writeHead(503, { refresh: '1', 'content-type': 'text/plain' }).end(notice)
}
const server = createSandbox(serveApp, undefined, live?.upgrade)

async function listen(port: number) {
  server.listen(port, '127.0.0.1')
  await once(server, 'listening')
}
function giveUp(error: Error) {
  console.error(error.message)
  process.exit(1)
}
if (values.port) await listen(Number(values.port)).catch(giveUp)
else await listen(8080).catch(() => listen(0)) // Port 8080 is in use, perhaps by another sandbox.
// Not "localhost": it may resolve to ::1, where another server can listen on the same port.
console.log(`http://127.0.0.1:${(server.address() as AddressInfo).port}`)

if (values.build) {
  await buildApp().catch(giveUp)
  isBuilding = false
}
