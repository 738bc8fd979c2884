import { globSync } from 'node:fs'
import { parse, resolve } from 'node:path'

/** One ratio for each round, so that both sides have seen the same machine at the same time. */
export type Measurement = () => AsyncIterable<number>

const wanted = process.argv.slice(2)
const files = globSync('bench/*.bench.ts').sort()

console.log('Ratios: median (quartiles)')
for (const file of files.filter((path) => !wanted.length || wanted.some((name) => parse(path).name.startsWith(name)))) {
  const { measurements }: { measurements: Record<string, Measurement> } = await import(resolve(file))
  for (const [name, measure] of Object.entries(measurements)) {
    const ratios = (await Array.fromAsync(measure())).sort((a, b) => a - b)
    const [low, median, high] = [0.25, 0.5, 0.75].map((share) => ratios[Math.round((ratios.length - 1) * share)]!.toFixed(2))
    console.log(`${name}: ${median} (${low} to ${high}), rounds: ${ratios.length}`)
  }
}
