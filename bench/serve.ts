import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { serveFiles } from '../sandbox/serveFiles.ts'
import { createSandbox } from '../sandbox/server.ts'

/** Serves a built app, together with the sandbox, on a free port. */
export async function serve(folder: string) {
  const server = createSandbox(serveFiles(folder)).listen(0, '127.0.0.1')
  await once(server, 'listening')
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() }
}
