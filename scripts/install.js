// Installs the packages that package-lock.json lists, if any is missing. Must run without packages, in Node 20 or newer.
import { execSync } from 'node:child_process'
import { lstatSync, readFileSync, rmSync } from 'node:fs'

const read = (file) => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

// Looks into each package, because npm's own list also contains packages that `--package-lock-only` has added but not installed.
const isMissing = ([path, { version, optional }]) => path && !optional && read(`${path}/package.json`).version !== version

if (Object.entries(read('package-lock.json').packages ?? {}).some(isMissing)) {
  // A link leads to the packages of another clone, which npm would delete.
  if (lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()) rmSync('node_modules')
  console.log('Installing packages, about a minute ...')
  execSync('npm ci --loglevel=error', { stdio: 'inherit' })
}
