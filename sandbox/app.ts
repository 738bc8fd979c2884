import { fork } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, globSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { text } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { parseEnv } from 'node:util'

/** The path of tied.js. Fork it with a command: the command then ends when this process does. */
export const tied = fileURLToPath(new URL('tied.js', import.meta.url))

const sources = ['{src,public,assets}/**/*', 'index.ts', '*.config.{cjs,ts}', 'tsconfig.json', 'package-lock.json', '.env*']
const hashedFiles = [...sources, 'sandbox/app.ts'] // This file has the build options.

/** The environment of a build. A setting comes from this process, else from .env.local, else from .env.example. */
export function buildEnvironment(): NodeJS.ProcessEnv {
  const files = ['.env.example', '.env.local'].filter((file) => existsSync(file))
  const settings = Object.assign({}, ...files.map((file) => parseEnv(readFileSync(file, 'utf8'))))
  return { ...settings, ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' }
}

/** Builds a release of the app into a folder. Does nothing if neither sources nor settings have changed since the last build. */
export async function buildApp(platform: 'web' | 'android' | 'ios' = 'web', target = 'dist', options: string[] = []) {
  const env = buildEnvironment()
  const hash = createHash('sha256')
  for (const file of globSync(hashedFiles).sort()) if (statSync(file).isFile()) hash.update(file).update(readFileSync(file))
  const settings = Object.keys(env).filter((name) => /^(EXPO_PUBLIC_|APP_FLAVOUR$)/.test(name))
  for (const name of settings.sort()) hash.update(`${name}=${env[name]}\n`)
  const version = hash.digest('hex')
  if (existsSync(`${target}/version`) && readFileSync(`${target}/version`, 'utf8') === version) return

  // Each build writes to its own folder, which replaces `target` at the end. So a running simulator keeps its files meanwhile,
  // and two builds at once don't mix.
  const folder = `dist.build.${process.pid}.${platform}`
  const isAbandoned = (other: string) => Date.now() - statSync(other).mtimeMs > 600_000 // Left behind by a build that was killed.
  for (const other of globSync('dist.build.*')) if (isAbandoned(other)) rmSync(other, { recursive: true, force: true })
  try {
    // Browser tools and the benchmark read the modules' names from the source maps. In a phone's build, source maps also keep debug
    // tables out of the bytecode.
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

/** Builds the phone's bundle as readable JavaScript instead of bytecode, so that tests can run and search it without a phone. */
export const buildForPhone = (platform: 'android' | 'ios') =>
  buildApp(platform, `dist.${platform}`, ['--no-bytecode', '--no-minify', '--max-workers', '3'])
