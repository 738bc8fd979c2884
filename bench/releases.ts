/*
 * Exports the app and a bare app for one platform with the `expo` command, and keeps the pending
 * result per platform, so that later callers wait for the same export.
 */
import { execFile } from 'node:child_process'
import { rmSync } from 'node:fs'
import { resolve } from 'node:path'
import { promisify } from 'node:util'
import { buildEnvironment } from '../sandbox/app.ts'

export type Platform = 'web' | 'android' | 'ios'
type Releases = { ours: string; bare: string }

async function build(platform: Platform): Promise<Releases> {
  const env = buildEnvironment()
  const release = async (app: string, folder: string) => {
    // Files left from an earlier export would otherwise mix with the new ones.
    rmSync(folder, { recursive: true, force: true })
    await promisify(execFile)('expo', ['export', '-p', platform, '--output-dir', folder], { cwd: app, env })
    return folder
  }
  return {
    ours: await release('.', resolve('dist.bench/ours', platform)),
    bare: await release('bench/bare', resolve('dist.bench/bare', platform)),
  }
}

const built = new Map<Platform, Promise<Releases>>()

/** The folders with the app and with an Expo app of one word, built alike, once in a run. */
export function releases(platform: Platform) {
  const known = built.get(platform) ?? build(platform)
  // Stored before it settles, so a call during the export joins it. A rejection is kept as well.
  built.set(platform, known)
  return known
}
