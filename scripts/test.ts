// `npm test` runs all checks at the same time. It shows the output of those that fail, and the number of passed tests.
// `npm test -- token` runs only unit tests with this word in their path, and browser tests with it in their file or title.
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { setTimeout as pause } from 'node:timers/promises'
import { memoize } from 'es-toolkit'
import { buildApp, buildEnvironment, buildForPhone, tied } from '../sandbox/app.ts'
import installBrowser from '../tests/browser.ts'

type Result = { passed: number; failed: number; output: string }

const words = process.argv.slice(2)
const environment = buildEnvironment()
const limitMs = 1_800_000

/** Runs a command to its end. `isDone` is false for one that fails, cannot start or is killed. */
async function run(command: string, { more = [], ...options }: { more?: string[]; cwd?: string; env?: NodeJS.ProcessEnv } = {}) {
  // The time limit is needed because Vitest, for example, never ends when a test has left a process running.
  const child = fork(tied, [...command.split(' '), ...more], { env: environment, silent: true, timeout: limitMs, ...options })
  let output = ''
  for (const stream of [child.stdout!, child.stderr!]) stream.setEncoding('utf8').on('data', (text) => (output += text))
  const closed = once(child, 'close')
  const [code, signal] = await once(child, 'exit')
  await Promise.race([closed, pause(1000)]) // A process that it has left running may keep its output open forever.
  const isDone = code === 0
  return { isDone, output: isDone ? output : `${output}\n"${command}" ended with ${signal ?? code}.` }
}

/** A command that passes or fails as a whole. */
async function check(...command: Parameters<typeof run>): Promise<Result> {
  const { isDone, output } = await run(...command)
  return { passed: isDone ? 1 : 0, failed: isDone ? 0 : 1, output }
}

/** A command that runs many tests and writes a report. */
async function tests(
  command: string,
  more: string[],
  report: string,
  read: (report: any) => { passed: number; failed: number },
): Promise<Result> {
  rmSync(report, { force: true })
  const { isDone, output } = await run(command, { more })
  const { passed, failed } = existsSync(report) ? read(JSON.parse(readFileSync(report, 'utf8'))) : { passed: 0, failed: 1 }
  // A run that crashed counts as a failure, and so does a run of all tests that finds none.
  return { passed, failed: isDone && (passed || words.length) ? failed : Math.max(failed, 1), output }
}

function unitTests(): Promise<Result> {
  const chosen = words.length ? ['--passWithNoTests', ...words] : []
  return tests('vitest run', chosen, 'test-results/unit.json', (report) => ({
    passed: report.numPassedTests,
    failed: report.numFailedTests,
  }))
}

/** Installs a browser and builds the app for it. Several checks need both. */
const simulator = memoize(() => Promise.all([installBrowser(), buildApp()]))
const phoneBuild = memoize((platform: 'android' | 'ios') => simulator().then(() => buildForPhone(platform)))

/** The browser tests run in the built app. */
async function browserTests(): Promise<Result> {
  const chosen = words.length ? ['--pass-with-no-tests', '--grep', words.join('|')] : []
  const list = words.length ? await run('playwright test --list', { more: chosen }) : undefined
  if (list?.output.includes('Total: 0 tests')) return { passed: 0, failed: 0, output: '' } // No test matches, so no build.
  await simulator()
  return tests('playwright test', chosen, 'test-results/browser.json', ({ stats }) => ({
    passed: stats.expected + stats.flaky,
    failed: stats.unexpected,
  }))
}

/** Builds the app for a phone, and runs that build in a browser. */
async function phoneBundle(platform: 'android' | 'ios') {
  await phoneBuild(platform)
  return check('playwright test pages.phone', { env: { ...environment, PHONE: platform } })
}

/** Compares the licence notices with the packages in all three builds. */
async function notices() {
  await Promise.all([phoneBuild('android'), phoneBuild('ios')])
  return check('node scripts/notices.ts --check')
}

type Checks = Record<string, () => Promise<Result>>
const chosen: Checks = { 'browser tests': browserTests, 'unit tests': unitTests }
// The slowest checks start first.
const all: Checks = {
  'browser tests': browserTests,
  'Android bundle': () => phoneBundle('android'),
  'iOS bundle': () => phoneBundle('ios'),
  'unit tests': unitTests,
  "types, the phone's view": () => check('tsc --noEmit -p .'),
  "types, the browser's view": () => check('tsc --noEmit -p tsconfig.web.json'),
  'types of tools and tests': () => check('tsc --noEmit -p sandbox'),
  lint: () => check('oxlint --type-aware'),
  format: () => check('oxfmt --check'),
  'unused code': () => check('knip'),
  'names of files': () => check('node scripts/fileNames.ts'),
  'contracts as compiled': () => check('node sandbox/chains/contracts/build.ts --check'),
  'notices of what the app holds': notices,
  'native projects, development': () => check('node scripts/nativeProjects.ts dev'),
  'native projects, production': () => check('node scripts/nativeProjects.ts prod'),
}

const results = await Promise.all(
  Object.entries(words.length ? chosen : all).map(async ([name, start]) => {
    const result = await start().catch((error: Error) => ({ passed: 0, failed: 1, output: error.stack ?? error.message }))
    if (result.failed) console.log(`\n${name}: failed\n${result.output}`)
    else if (words.length) console.log(result.output)
    const secondTries = result.output.match(/^ +\d+ flaky\n(?: {4}.+\n)+/m)?.[0]
    if (secondTries && !words.length) console.log(secondTries)
    return result
  }),
)
const sum = (counts: number[]) => counts.reduce((total, count) => total + count, 0)
const passed = sum(results.map((result) => result.passed))
const failed = sum(results.map((result) => result.failed))
console.log(`${passed} passed, ${failed} failed`)
process.exitCode = passed && !failed ? 0 : 1
