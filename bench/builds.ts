import { execFile, execFileSync } from 'node:child_process'
import { copyFileSync, cpSync, existsSync, globSync, mkdirSync, rmSync, symlinkSync } from 'node:fs'
import { basename, delimiter, resolve } from 'node:path'
import { promisify } from 'node:util'

const git = (...args: string[]) => execFileSync('git', args, { encoding: 'utf8' }).trim()
const run = promisify(execFile)

/** The commit of main that the working tree is based on. On main itself, without changes, the commit before. */
function earlierCommit() {
  const base = git('merge-base', 'HEAD', 'main')
  const isMeasured = base === git('rev-parse', 'HEAD') && !git('status', '--porcelain')
  return git('rev-parse', '--short', isMeasured ? `${base}^` : base)
}

type Options = { platform?: 'web' | 'android'; sandbox?: string }

/** Builds a release of the code in a folder, unless that is up to date. Resolves with the folder of the built files. */
export async function build(folder: string, { platform = 'web', sandbox = folder }: Options = {}) {
  if (!existsSync(`${folder}/node_modules`)) symlinkSync(resolve('node_modules'), `${folder}/node_modules`)
  const options = {
    cwd: folder,
    env: { ...process.env, PATH: resolve(folder, 'node_modules/.bin') + delimiter + process.env.PATH },
  }
  await run('node', [resolve('scripts/install.js')], options) // Installs its own packages, if its lock file differs.
  const target = platform === 'web' ? 'dist' : `dist.release.${platform}`
  const code = `import('${resolve(sandbox, 'sandbox/app.ts')}').then(({ buildApp }) => buildApp('${platform}', '${target}'))`
  await run('node', ['-e', code], options)
  return resolve(folder, target)
}

function buildEarlier(commit: string) {
  const folder = `dist.bench/${commit}`
  for (const other of globSync('dist.bench/*'))
    if (![commit, 'bare'].includes(basename(other))) rmSync(other, { recursive: true })
  mkdirSync(folder, { recursive: true })
  execFileSync('tar', ['x', '-C', folder], { input: execFileSync('git', ['archive', commit], { maxBuffer: 1e9 }) })
  return build(folder)
}

/** Builds an app that only shows one word, with the same packages. */
function buildBare() {
  cpSync('bench/bare', 'dist.bench/bare', { recursive: true })
  copyFileSync('package-lock.json', 'dist.bench/bare/package-lock.json') // When the packages change, this file causes a new build.
  return build('dist.bench/bare', { sandbox: '.' })
}

/** Builds the working tree, the commit that it is compared with, and the bare app. Resolves with their folders. */
export async function buildAll() {
  const commit = earlierCommit()
  console.log(`Compared with ${git('log', '-1', '--format=%h, %s', commit)}`)
  const [now, before, bare] = await Promise.all([build('.'), buildEarlier(commit), buildBare()])
  return { now, before, bare }
}
