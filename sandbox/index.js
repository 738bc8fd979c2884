// Runs on `node sandbox`, without flags or npm, and with any Node from version 20 on.
import { delimiter } from 'node:path'
import { fileURLToPath } from 'node:url'

process.env.PATH = fileURLToPath(new URL('../node_modules/.bin', import.meta.url)) + delimiter + process.env.PATH

if (process.features.typescript) {
  await import('./resolve.js')
  await import('./main.ts') // Only after resolve.js, without which Node cannot find its imports.
} else {
  // This Node cannot run TypeScript, so start again with the one from node_modules.
  process.argv.splice(2, 0, 'node', process.argv[1])
  await import('./tied.js')
}
