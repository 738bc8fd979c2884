import { exec } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { promisify } from 'node:util'

const names = ['chromium-headless-shell', 'google-chrome', 'google-chrome-stable', 'chromium', 'chromium-browser']

/** The path of an installed browser. Without one, Playwright uses its own. */
export const findBrowser = () =>
  process.env
    .PATH!.split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => existsSync(file))

// `exec` shows the output of a command only if the command fails.
const run = promisify(exec)

/**
 * Playwright runs this before the tests. `npm test` runs it once for all checks, since two installations at the same time would
 * fail at the package manager's lock.
 */
export default async function installBrowser() {
  if (findBrowser()) return
  try {
    await run('playwright install chromium --only-shell')
  } catch (error) {
    // Some networks allow downloads from Debian, but not from Playwright.
    if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) throw error
    await run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium-headless-shell')
  }
}
