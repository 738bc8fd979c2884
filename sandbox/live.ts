import { fork } from 'node:child_process'
import { once } from 'node:events'
import { createServer, request as ask, type IncomingMessage, type ServerResponse } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import type { Duplex } from 'node:stream'
import { buildEnvironment, tied } from './app.ts'

async function freePort() {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  await once(server, 'close')
  return port
}

/** Starts the bundler, which rebuilds after every edit. Returns handlers that forward the page's requests to it. */
export async function startLive() {
  const port = await freePort()
  const { CI: _, ...env } = buildEnvironment() // With CI set, the bundler would not watch the files.
  const bundler = fork(tied, ['expo', 'start', '--port', String(port)], { env, stdio: ['ignore', 'inherit', 'inherit', 'ipc'] })
  bundler.on('exit', () => process.exit(1)) // The bundler has already printed the reason.

  function serve(request: IncomingMessage, response: ServerResponse) {
    const { url: path, method, headers } = request
    const passed = ask({ port, host: '127.0.0.1', path, method, headers }, (answer) => {
      const { connection: _connection, ...kept } = answer.headers
      response.writeHead(answer.statusCode ?? 502, kept)
      answer.pipe(response)
      answer.on('error', () => response.destroy())
    })
    passed.on('error', () => {
      if (response.headersSent) response.destroy()
      else response.writeHead(503, { refresh: '1', 'content-type': 'text/plain' }).end('The app is being built ...')
    })
    response.on('close', () => passed.destroy())
    request.pipe(passed)
  }

  function upgrade({ method, url, rawHeaders }: IncomingMessage, socket: Duplex, head: Buffer) {
    const passed = connect(port, '127.0.0.1', () => {
      const lines = rawHeaders.flatMap((name, i) => (i % 2 ? [] : `${name}: ${rawHeaders[i + 1]}`))
      passed.write(`${[`${method} ${url} HTTP/1.1`, ...lines].join('\r\n')}\r\n\r\n`)
      passed.write(head)
      socket.pipe(passed).pipe(socket)
    })
    passed.on('error', () => socket.destroy())
    socket.on('error', () => passed.destroy())
  }
  return { serve, upgrade }
}
