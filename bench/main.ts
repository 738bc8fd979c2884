import { globSync } from 'node:fs'
import { parse, resolve } from 'node:path'
import { chromium } from '@playwright/test'
import { median } from 'es-toolkit'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import type { App } from './app.ts'
import { buildAll } from './builds.ts'
import { serve } from './serve.ts'

/** The less, the better. A figure may also be a table whose rows are counted: those that are new are named, each with its reason. */
type Figures = Record<string, number | Map<string, string>>
/** Each round gives all figures, or those that are worth another look. */
type Bench = { measure: (app: App) => AsyncGenerator<Figures>; rounds: number }

/** UNTIL all measurements compare with main: ratios to something plain. */
export type Measurement = () => AsyncIterable<number>
async function tellRatios(measurements: Record<string, Measurement>) {
  for (const [name, measure] of Object.entries(measurements))
    console.log(`  ${name}: ${median(await Array.fromAsync(measure())).toFixed(2)}`)
}

const amountOf = (figure: Figures[string]) => (typeof figure === 'number' ? figure : figure.size)
const format = (amount: number) => amount.toLocaleString('en', { maximumFractionDigits: amount < 100 ? 2 : 0 })

/** Names the rows that only the first table has. What came along with another one is only counted. */
function tellNew(now: Map<string, string>, before: Map<string, string>) {
  const added = new Map([...now].filter(([name]) => !before.has(name)))
  const rootOf = (name: string): string => (added.has(added.get(name)!) ? rootOf(added.get(name)!) : name)
  const roots = Map.groupBy(added.keys(), rootOf)
  for (const [name, { length }] of roots)
    console.log(`    NEW ${name}, for ${added.get(name)}${length > 1 ? `, with ${length - 1} others` : ''}`)
}

const wanted = process.argv.slice(2)
const files = globSync('bench/*.bench.ts').sort()
const chosen = files.filter((path) => !wanted.length || wanted.some((name) => parse(path).name.startsWith(name)))
const builds = await buildAll()
installBrowser()
const browser = await chromium.launch({ executablePath: findBrowser() })
const bare = await serve(builds.bare)
const worse: string[] = []

for (const file of chosen) {
  console.log(`\n${parse(file).name.replace('.bench', '')}`)
  const { measure, rounds, measurements }: Bench & { measurements?: Record<string, Measurement> } = await import(resolve(file))
  if (measurements) {
    await tellRatios(measurements)
    continue
  }
  const sides = await Promise.all(
    [builds.now, builds.before].map(async (folder) => {
      const { url, close } = await serve(folder)
      return { close, run: measure({ browser, url, bareUrl: bare.url, folder }), seen: [] as Figures[] }
    }),
  )
  // In turns, so that both see the same machine at the same time.
  for (let round = 0; round < rounds; round++) for (const { run, seen } of sides) seen.push((await run.next()).value)
  for (const { close } of sides) close()

  const [now, before] = sides.map(({ seen }) => seen)
  for (const name of Object.keys(now![0]!)) {
    const pairs = now!.flatMap((figures, round) => (name in figures ? [[figures[name]!, before![round]![name]!] as const] : []))
    const [ours, theirs] = [0, 1].map((side) => median(pairs.map((pair) => amountOf(pair[side]!))))
    const ratios = pairs.map(([own, other]) => amountOf(own) / amountOf(other)).sort((a, b) => a - b)
    const isWorse = ratios[Math.floor(ratios.length / 4)]! > 1.05 // in three rounds of four
    if (isWorse) worse.push(name)
    const growth = Math.round(100 * (median(ratios) - 1))
    const change = growth ? `${growth < 0 ? '' : '+'}${growth} %` : 'the same'
    console.log(`  ${name}: ${format(ours!)}, on main ${format(theirs!)} (${change})${isWorse ? ' WORSE' : ''}`)
    const [own, other] = pairs[0]!
    if (own instanceof Map && other instanceof Map) tellNew(own, other)
  }
}

await browser.close()
console.log(worse.length ? `\nWORSE than on main: ${worse.join('; ')}` : '\nNothing got worse.')
process.exit(worse.length ? 1 : 0) // Pages may still ask their servers.
