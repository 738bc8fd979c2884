import { globSync, statSync } from 'node:fs'
import type { Measurement } from './main.ts'
import { type Platform, releases } from './releases.ts'

/** All code, also what a page loads later. */
const codeSize = (folder: string) =>
  globSync(`${folder}/_expo/static/js/**/*.{js,hbc}`).reduce((total, file) => total + statSync(file).size, 0)

const size = (platform: Platform): Measurement =>
  async function* () {
    const { ours, bare } = await releases(platform)
    yield codeSize(ours) / codeSize(bare)
  }

export const measurements = {
  'code for the browser, against a bare app': size('web'),
  'code for Android, against a bare app': size('android'),
  'code for iOS, against a bare app': size('ios'),
}
