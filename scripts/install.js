// Brings the packages to the state of the lock file. Runs on a bare clone, under any Node from 20 on.
import { execSync } from 'node:child_process'
import { lstatSync, readFileSync, rmSync } from 'node:fs'

const read = (file) => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

// Each package is asked itself: npm's own list also names what `--package-lock-only` has only noted.
const isMissing = ([path, { version, optional }]) => path && !optional && read(`${path}/package.json`).version !== version

if (Object.entries(read('package-lock.json').packages ?? {}).some(isMissing)) {
  // A link leads to the packages of another clone, which npm would empty.
  if (lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()) rmSync('node_modules')
  console.log('Installing packages, about a minute ...')
  execSync('npm ci --loglevel=error', { stdio: 'inherit' })
}
