import { execFile, execFileSync } from 'node:child_process'
import { copyFileSync, cpSync, existsSync, globSync, mkdirSync, rmSync, symlinkSync } from 'node:fs'
import { basename, delimiter, resolve } from 'node:path'
import { promisify } from 'node:util'

const git = (...args: string[]) => execFileSync('git', args, { encoding: 'utf8' }).trim()
const run = promisify(execFile)

/** The last commit on main that the working tree stands on. On main without changes that is the one before. */
function earlierCommit() {
  const base = git('merge-base', 'HEAD', 'main')
  const isMeasured = base === git('rev-parse', 'HEAD') && !git('status', '--porcelain')
  return git('rev-parse', '--short', isMeasured ? `${base}^` : base)
}

type Options = { platform?: 'web' | 'android'; sandbox?: string }

/** Builds a release in a folder, as the code there says, unless it stands there already. Gives the folder of the built files. */
export async function build(folder: string, { platform = 'web', sandbox = folder }: Options = {}) {
  if (!existsSync(`${folder}/node_modules`)) symlinkSync(resolve('node_modules'), `${folder}/node_modules`)
  const there = {
    cwd: folder,
    env: { ...process.env, PATH: resolve(folder, 'node_modules/.bin') + delimiter + process.env.PATH },
  }
  await run('node', [resolve('scripts/install.js')], there) // Its own packages, if its lock file names others.
  const target = platform === 'web' ? 'dist' : `dist.release.${platform}`
  const code = `import('${resolve(sandbox, 'sandbox/app.ts')}').then(({ buildApp }) => buildApp('${platform}', '${target}'))`
  await run('node', ['-e', code], there)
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

/** An app of one word on the same packages. */
function buildBare() {
  cpSync('bench/bare', 'dist.bench/bare', { recursive: true })
  copyFileSync('package-lock.json', 'dist.bench/bare/package-lock.json') // With other packages it is built anew.
  return build('dist.bench/bare', { sandbox: '.' })
}

/** The built files of the working tree, of the last commit on main, and of a bare app. */
export async function buildAll() {
  const commit = earlierCommit()
  console.log(`Compared with ${git('log', '-1', '--format=%h, %s', commit)}`)
  const [now, before, bare] = await Promise.all([build('.'), buildEarlier(commit), buildBare()])
  return { now, before, bare }
}
