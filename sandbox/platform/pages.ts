import { readFile } from 'node:fs/promises'
import type { ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import ts from 'typescript'

/** The script that draws each page of the web platform, by the part of the URL path after the language. */
const scripts: Record<string, string> = {
  'mobile-graph/graph/token-and-volume': 'chart',
  'mobile-graph/volume-chart': 'chart',
  'mobile-graph/volume-chart/always-positive': 'chart',
  'mobile-graph/pnl-line-chart': 'chart',
  'mobile-graph/pnl-line-chart/always-positive': 'chart',
  'mobile-graph/line-chart': 'chart',
  'mobile-graph/donut-chart': 'donut',
  'platform/mobile-graph/visualizer-v2': 'graph',
}

/** The npm packages that the scripts import. */
const packages: Record<string, string> = {
  echarts: 'echarts/dist/echarts.esm.min.mjs',
}
const font = (file: string) => `/_platform/fonts/${file}`

const html = (script: string) => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<title>Vantorel</title>
<style>
  @font-face { font-family: Inter; font-weight: 400; src: url(${font('400Regular/Inter_400Regular')}) }
  @font-face { font-family: Inter; font-weight: 700; src: url(${font('700Bold/Inter_700Bold')}) }
  html, body { margin: 0; height: 100%; overflow: hidden; font: 12px Inter, system-ui; -webkit-user-select: none; user-select: none }
</style>
<body></body>
<script type="importmap">${JSON.stringify({
  imports: {
    '@/': '/_platform/src/',
    ...Object.fromEntries(Object.keys(packages).map((name) => [name, `/_platform/packages/${name}`])),
  },
})}</script>
<script type="module" src="/_platform/sandbox/platform/page/${script}.ts"></script>`

/** The part after the language in the path of a web platform page. Undefined for all other paths, such as those of the app. */
export function pageAt(pathname: string) {
  const [, page = ''] = /^\/[a-z]{2}\/(.+)$/.exec(pathname) ?? []
  return Object.hasOwn(scripts, page) ? page : undefined
}

export function sendPage(response: ServerResponse, page: string) {
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' }).end(html(scripts[page]!))
}

const root = new URL('../../', import.meta.url)
const read = (path: string) => readFile(fileURLToPath(new URL(path, root)), 'utf8').catch(() => undefined)

/** The script at this path as JavaScript, which browsers can run. The path may leave out the file extension. */
async function scriptAt(path: string) {
  const source = (await read(path)) ?? (await read(`${path}.web.ts`)) ?? (await read(`${path}.ts`))
  const { ESNext: target } = ts.ScriptTarget
  return source && ts.transpileModule(source, { compilerOptions: { target, module: ts.ModuleKind.ESNext } }).outputText
}

/** Sends a file that a page loads: `src/i18n/numbers`, `packages/echarts`, `fonts/700Bold/Inter_700Bold`. */
export async function sendPart(response: ServerResponse, path: string) {
  const [kind = '', ...rest] = path.split('/')
  const name = rest.join('/')
  if (kind === 'fonts' && /^\w+\/\w+$/.test(name)) {
    const bytes = await readFile(fileURLToPath(new URL(`node_modules/@expo-google-fonts/inter/${name}.ttf`, root))).catch(
      () => undefined,
    )
    return void response.writeHead(bytes ? 200 : 404, { 'content-type': 'font/ttf', 'cache-control': 'max-age=86400' }).end(bytes)
  }
  const isOwn = /^(src|sandbox\/platform\/page)\/[\w/.]+$/.test(path) && !path.includes('..')
  const script = isOwn ? await scriptAt(path) : Object.hasOwn(packages, name) && (await read(`node_modules/${packages[name]}`))
  if (!script) return void response.writeHead(404).end()
  response.writeHead(200, { 'content-type': 'text/javascript; charset=utf-8', 'cache-control': 'no-cache' }).end(script)
}
