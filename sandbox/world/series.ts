import { chance } from './chance.ts'
import { type CoinSymbol, priceAt } from './market.ts'
import { isIncoming, type Move, movesBetween } from './moves.ts'

const DAY_S = 86_400

// What the chart page takes: pairs of milliseconds and US dollars.

function timesOf(days: number, now: number) {
  const steps = Math.min(days * 24, 168)
  return Array.from({ length: steps + 1 }, (_, i) => now - days * DAY_S * (1 - i / steps))
}
const pricesAt = (symbol: CoinSymbol, times: number[]) => times.map((at) => [at * 1000, priceAt(symbol, at)])

/** Prices of the last days, and how much was traded. */
export function volumesOf(symbol: CoinSymbol, days: number, now: number) {
  const times = timesOf(days, now)
  const volume = (at: number) => Math.round(2e7 * (0.4 + chance('volume', symbol, Math.floor(at / 3600))))
  return { price_data: pricesAt(symbol, times), volume_data: times.map((at) => [at * 1000, volume(at)]) }
}

/** How much more of a token came to the exchanges, or to the pools, than left them; less than nothing when more has left. */
export function netFlowsOf(symbol: CoinSymbol, venue: 'exchanges' | 'pools', days: number, now: number) {
  const times = timesOf(days, now)
  const stepS = times[1]! - times[0]!
  const flows = times.map(() => 0)
  for (const move of movesBetween(times[0]!, now)) {
    if ((venue === 'pools') !== Boolean(move.other)) continue
    const step = Math.ceil((move.time - times[0]!) / stepS)
    flows[step]! += cameOf(symbol, move)
  }
  return { price_data: pricesAt(symbol, times), volume_data: times.map((at, i) => [at * 1000, flows[i]!]) }
}

/** How much of the token a move brings to the other side. */
function cameOf(symbol: CoinSymbol, move: Move) {
  const came = isIncoming(move) ? -move.usd : move.usd
  if (move.token === symbol) return came
  return move.other?.token === symbol ? -came : 0
}
