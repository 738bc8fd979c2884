import { globSync } from 'node:fs'
import { parse, resolve } from 'node:path'
import { chromium } from '@playwright/test'
import { median } from 'es-toolkit'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { buildAll } from './builds.ts'
import type { App } from './open.ts'
import { serve } from './serve.ts'

/** Measured values, where less is better. A map holds modules, each with the module that imported it, and counts by its size. */
type Figures = Record<string, number | Map<string, string>>
type Bench = {
  /** Yields the figures of one round after the other. Figures that never change may appear in the first round only. */
  measure: (app: App) => AsyncGenerator<Figures>
  rounds: number
  /** The values that we want to reach, independent of main. */
  aims?: Record<string, number>
  /** Smaller differences are ignored. */
  grain?: number
}
type Side = { run: AsyncGenerator<Figures>; seen: Figures[] }

const amountOf = (figure: Figures[string]) => (typeof figure === 'number' ? figure : figure.size)
const format = (amount: number) => amount.toLocaleString('en', { maximumFractionDigits: amount < 10 ? 2 : 0 })

/** Lists the modules that only the first map has. Those that another new module has imported are only counted. */
function printNew(now: Map<string, string>, before: Map<string, string>) {
  const added = new Map([...now].filter(([name]) => !before.has(name)))
  const rootOf = (name: string): string => (added.has(added.get(name)!) ? rootOf(added.get(name)!) : name)
  for (const [name, { length }] of Map.groupBy(added.keys(), rootOf))
    console.log(`    NEW: ${name}, asked for by ${added.get(name)}${length > 1 ? `, with ${length - 1} more` : ''}`)
}

const wanted = process.argv.slice(2)
const files = globSync('bench/*.bench.ts').sort()
const chosen = files.filter((path) => !wanted.length || wanted.some((name) => parse(path).name.startsWith(name)))
const builds = await buildAll()
await installBrowser()
const browser = await chromium.launch({ executablePath: findBrowser() })
const { url: bareUrl } = await serve(builds.bare)
const appOf = async (folder: string): Promise<App> => ({ browser, bareUrl, folder, ...(await serve(folder)) })
const apps = [await appOf(builds.now), await appOf(builds.before)]
const worse: string[] = []

for (const file of chosen) {
  const { measure, rounds, aims = {}, grain = 0 }: Bench = await import(resolve(file))
  const subject = parse(file).name.replace('.bench', '')
  console.log(`\n${subject}`)
  const [now, before] = apps.map((app) => ({ run: measure(app), seen: [] as Figures[] })) as [Side, Side]
  try {
    // The two builds take turns, so that other programs on the machine slow down both equally.
    for (let round = 0; round < (Number(process.env.ROUNDS) || rounds); round++)
      for (const { run, seen } of round % 2 ? [before, now] : [now, before]) seen.push((await run.next()).value)
  } catch (error) {
    console.error(error)
    worse.push(`${subject}: could not be measured`)
    continue
  } finally {
    for (const context of browser.contexts()) await context.close()
  }

  for (const name of Object.keys(now.seen[0]!)) {
    const pairs = now.seen.flatMap((figures, round) =>
      name in figures ? [[figures[name]!, before.seen[round]![name]!] as const] : [],
    )
    const ratios = pairs.map(([ours, theirs]) => amountOf(ours) / amountOf(theirs))
    const [ours, theirs] = [0, 1].map((side) => median(pairs.map((pair) => amountOf(pair[side]!)))) as [number, number]
    // If only some rounds are worse, other programs on the machine are the reason.
    const isWorse = median(ratios) > 1.05 && Math.min(...ratios) > 1 && ours - theirs > grain
    if (isWorse) worse.push(`${subject}: ${name}`)

    const growth = Math.round(100 * (median(ratios) - 1))
    const change = growth ? `${Math.abs(growth)} % ${growth > 0 ? 'more' : 'less'}` : 'the same'
    const aim = name in aims ? `; the aim, ${aims[name]}, is ${ours <= aims[name]! ? 'reached' : 'missed'}` : ''
    console.log(`  ${isWorse ? 'WORSE: ' : ''}${name}: ${format(ours)}, on main ${format(theirs)} (${change})${aim}`)
    const [first] = pairs
    if (first![0] instanceof Map && first![1] instanceof Map) printNew(first![0], first![1])
  }
}
await browser.close()
console.log(worse.length ? `\nWORSE than on main:\n  ${worse.join('\n  ')}` : '\nNothing is worse than on main.')
process.exit(worse.length ? 1 : 0) // Requests of the pages may still be running.
