import { fork } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, globSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { text } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'

/** Runs a command that ends with this process: tied.js <command>. */
export const tied = fileURLToPath(new URL('tied.js', import.meta.url))

const sources = ['{src,public,assets}/**/*', 'index.ts', '*.config.{cjs,ts}', 'tsconfig.json', 'package-lock.json', '.env*']
const parts = [...sources, 'sandbox/app.ts'] // which says how it is built

/** What a build is given: your own settings, and the harmless example for those that you have not set. */
export function buildEnvironment(): NodeJS.ProcessEnv {
  const files = ['.env.example', '.env.local'].filter((file) => existsSync(file))
  const settings = Object.assign({}, ...files.map((file) => parseEnv(readFileSync(file, 'utf8'))))
  return { ...settings, ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' }
}

/** Builds a release, by itself the simulator, into a folder, unless nothing that goes into it has changed. */
export async function buildApp(platform: 'web' | 'android' | 'ios' = 'web', target = 'dist', options: string[] = []) {
  const env = buildEnvironment()
  const hash = createHash('sha256')
  for (const file of globSync(parts).sort()) if (statSync(file).isFile()) hash.update(file).update(readFileSync(file))
  const settings = Object.keys(env).filter((name) => /^(EXPO_PUBLIC_|APP_FLAVOUR$)/.test(name))
  for (const name of settings.sort()) hash.update(`${name}=${env[name]}\n`)
  const version = hash.digest('hex')
  if (existsSync(`${target}/version`) && readFileSync(`${target}/version`, 'utf8') === version) return

  // Built aside: a running simulator keeps its files until the end, and two builds at once don't mix.
  const folder = `dist.build.${process.pid}.${platform}`
  const isLeft = (other: string) => Date.now() - statSync(other).mtimeMs > 600_000 // by a build that was killed
  for (const other of globSync('dist.build.*')) if (isLeft(other)) rmSync(other, { recursive: true, force: true })
  try {
    // By the source maps the browser's tools and the benchmark know the modules' names. Without them bytecode has its own tables.
    const expo = fork(tied, ['expo', 'export', '-p', platform, '--source-maps', '--output-dir', folder, ...options], {
      env,
      silent: true,
    })
    const [output, errors, [code]] = await Promise.all([text(expo.stdout!), text(expo.stderr!), once(expo, 'exit')])
    if (code !== 0) throw new Error(`The app could not be built.\n${output}${errors}`)
    writeFileSync(`${folder}/version`, version)
    rmSync(target, { recursive: true, force: true })
    renameSync(folder, target)
  } finally {
    rmSync(folder, { recursive: true, force: true })
  }
}

/** Builds what a phone is given, readable, so that it runs and can be looked through without one. */
export const buildForPhone = (platform: 'android' | 'ios') =>
  buildApp(platform, `dist.${platform}`, ['--no-bytecode', '--no-minify', '--max-workers', '3'])
