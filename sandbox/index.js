// `node sandbox`: needs no flags and no npm, and works under any Node from 20 on.
import { delimiter } from 'node:path'
import { fileURLToPath } from 'node:url'

process.env.PATH = fileURLToPath(new URL('../node_modules/.bin', import.meta.url)) + delimiter + process.env.PATH

if (process.features.typescript) {
  await import('./resolve.js')
  await import('./main.ts') // Only now, when its imports can be found.
} else {
  process.argv.splice(2, 0, 'node', process.argv[1]) // The same again, under the Node that is installed here.
  await import('./tied.js')
}
