import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium-headless-shell', 'google-chrome', 'google-chrome-stable', 'chromium', 'chromium-browser']

/** An installed browser; without one Playwright takes its own. */
export const findBrowser = () =>
  process.env
    .PATH!.split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find((file) => existsSync(file))

const run = (command: string) => execSync(command, { stdio: 'inherit' })

/** Runs before the tests, once. */
export default function installBrowser() {
  if (findBrowser()) return
  try {
    run('playwright install chromium --only-shell')
  } catch (error) {
    // Some networks reach Debian's packages, and not Playwright's.
    if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) throw error
    run('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium-headless-shell')
  }
}
