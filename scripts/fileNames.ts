// `npx node scripts/fileNames.ts`: fails when two module names differ only in upper and lower case. iOS builds are made on macOS,
// which takes such files for one.
import { globSync } from 'node:fs'

const modules = globSync(['{src,sandbox,tests,config,plugins,scripts,bench,drawings}/**/*.{ts,tsx}']).map((path) =>
  path.replace(/\.tsx?$/, ''),
)
const pairs = [...Map.groupBy(modules, (path) => path.toLowerCase()).values()].filter((paths) => new Set(paths).size > 1)
for (const paths of pairs) console.error(`These differ by capital letters alone: ${paths.join(', ')}`)
process.exitCode = pairs.length ? 1 : 0
