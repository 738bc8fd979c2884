import { globSync } from 'node:fs'
import { parse, resolve } from 'node:path'
import { chromium } from '@playwright/test'
import { median } from 'es-toolkit'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { buildAll } from './builds.ts'
import type { App } from './open.ts'
import { serve } from './serve.ts'

/** The less, the better. A table counts by its rows: modules, each with the one that asked for it. New ones are named. */
type Figures = Record<string, number | Map<string, string>>
type Bench = {
  /** Gives the figures of one round after the other. What is the same each time need only be in the first. */
  measure: (app: App) => AsyncGenerator<Figures>
  rounds: number
  /** What we want to reach, whatever main has. */
  aims?: Record<string, number>
  /** What differs by less is the same. */
  grain?: number
}
type Side = { run: AsyncGenerator<Figures>; seen: Figures[] }

const amountOf = (figure: Figures[string]) => (typeof figure === 'number' ? figure : figure.size)
const format = (amount: number) => amount.toLocaleString('en', { maximumFractionDigits: amount < 10 ? 2 : 0 })

/** Names the modules that only the first table has. Those that came with another one are only counted. */
function tellNew(now: Map<string, string>, before: Map<string, string>) {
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
    // In turns, so that both see the same machine at the same time.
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
    // What is worse in some rounds only was the machine.
    const isWorse = median(ratios) > 1.05 && Math.min(...ratios) > 1 && ours - theirs > grain
    if (isWorse) worse.push(`${subject}: ${name}`)

    const growth = Math.round(100 * (median(ratios) - 1))
    const change = growth ? `${Math.abs(growth)} % ${growth > 0 ? 'more' : 'less'}` : 'the same'
    const aim = name in aims ? `; the aim, ${aims[name]}, is ${ours <= aims[name]! ? 'reached' : 'missed'}` : ''
    console.log(`  ${isWorse ? 'WORSE: ' : ''}${name}: ${format(ours)}, on main ${format(theirs)} (${change})${aim}`)
    const [first] = pairs
    if (first![0] instanceof Map && first![1] instanceof Map) tellNew(first![0], first![1])
  }
}
await browser.close()
console.log(worse.length ? `\nWORSE than on main:\n  ${worse.join('\n  ')}` : '\nNothing is worse than on main.')
process.exit(worse.length ? 1 : 0) // Pages may still ask their servers.
