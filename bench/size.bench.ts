/*
 * Adds up the sizes of the code files in two builds: an Android one made here beside the measured
 * folder, and the browser's, which already lies in that folder.
 */
import { globSync, statSync } from 'node:fs'
import { dirname } from 'node:path'
import { build } from './builds.ts'
import type { App } from './open.ts'

/**
 * A kilobyte is 1,000 bytes here, and a pattern without matches gives 0.
 */
const kilobytesOf = (files: string) => globSync(files).reduce((sum, file) => sum + statSync(file).size / 1000, 0)

export const rounds = 1

/** Measures how much code a phone has to download and store. */
export async function* measure({ folder }: App) {
  const android = await build(dirname(folder), { platform: 'android' })
  yield {
    'kilobytes of bytecode for Android': kilobytesOf(`${android}/_expo/static/js/**/*.hbc`),
    'kilobytes of code for the browser': kilobytesOf(`${folder}/_expo/static/js/**/*.js`),
  }
}
