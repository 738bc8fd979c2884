import { exec } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { promisify } from 'node:util'

const names = ['chromium-headless-shell', 'google-chrome', 'google-chrome-stable', 'chromium', 'chromium-browser']

/** An installed browser; without one Playwright takes its own. */
export const findBrowser = () =>
  process.env
    .PATH!.split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => existsSync(file))

// What a command prints is read only when nothing else has worked either.
const run = promisify(exec)

/** Before the tests. Side by side, two installations would meet the package manager's lock: `npm test` does it once for all. */
export default async function installBrowser() {
  if (findBrowser()) return
  try {
    await run('playwright install chromium --only-shell')
  } catch (error) {
    // Some networks reach Debian's packages, and not Playwright's.
    if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) throw error
    await run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium-headless-shell')
  }
}
