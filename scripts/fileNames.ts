// `node scripts/fileNames.ts`: names the modules that differ by capital letters alone. On a Mac, where every iPhone build is made, one
// would be taken for the other.
import { globSync } from 'node:fs'

const modules = globSync(['{src,sandbox,tests,config,plugins,scripts,bench,drawings}/**/*.{ts,tsx}']).map((path) =>
  path.replace(/\.tsx?$/, ''),
)
const pairs = [...Map.groupBy(modules, (path) => path.toLowerCase()).values()].filter((paths) => new Set(paths).size > 1)
for (const paths of pairs) console.error(`These differ by capital letters alone: ${paths.join(', ')}`)
process.exitCode = pairs.length ? 1 : 0
