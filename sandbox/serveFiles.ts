import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'

const types: Record<string, string> = {
  '.css': 'text/css',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpeg': 'image/jpeg',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}

/** Serves the built app. A path without a file belongs to a page of the app, so it gets index.html. */
export const serveFiles = (folder: string) => async (request: IncomingMessage, response: ServerResponse) => {
  const path = normalize(new URL(`http://sandbox${request.url}`).pathname.replaceAll('%20', ' '))
  const read = (name: string) => readFile(join(folder, name)).catch(() => undefined)
  const file = await read(path)
  // A missing picture is a 404, but /address/vitalik.eth is a page.
  const content = file ?? (extname(path) in types ? undefined : await read('index.html'))
  if (!content) return void response.writeHead(404).end()
  // The names of these files contain a hash of their content, so browsers may cache them for good.
  const isHashed = file && /^\/(_expo|assets)\//.test(path)
  response.writeHead(200, {
    'content-type': types[file ? extname(path) : '.html'] ?? 'application/octet-stream',
    'cache-control': isHashed ? 'max-age=31536000, immutable' : 'no-cache',
  })
  response.end(content)
}
