import { chance } from './chance.ts'
import { type CoinSymbol, priceAt } from './market.ts'
import { isIncoming, type Move, movesBetween } from './moves.ts'

const HOUR_S = 3600
const DAY_S = 24 * HOUR_S

// What the chart page takes: pairs of milliseconds and US dollars.

function timesOf(days: number, now: number) {
  const steps = Math.min(days * 24, 168)
  return Array.from({ length: steps + 1 }, (_, i) => now - days * DAY_S * (1 - i / steps))
}
const pricesAt = (symbol: CoinSymbol, times: number[]) => times.map((at) => [at * 1000, priceAt(symbol, at)])

/** How much was traded between two times, in whatever steps that is asked for. */
function tradedBetween(symbol: CoinSymbol, from: number, to: number) {
  let usd = 0
  for (let hour = Math.floor(from / HOUR_S); hour * HOUR_S < to; hour++) {
    const part = (Math.min(to, (hour + 1) * HOUR_S) - Math.max(from, hour * HOUR_S)) / HOUR_S
    usd += part * 2e7 * (0.4 + chance('volume', symbol, hour))
  }
  return Math.round(usd)
}

/** Prices of the last days, and how much was traded. */
export function volumesOf(symbol: CoinSymbol, days: number, now: number) {
  const times = timesOf(days, now)
  const volume_data = times.slice(1).map((at, i) => [at * 1000, tradedBetween(symbol, times[i]!, at)])
  return { price_data: pricesAt(symbol, times), volume_data }
}

/** Prices of the last days, and what the moves of each step add up to. */
function sumsOf(symbol: CoinSymbol, days: number, now: number, usdOf: (move: Move) => number) {
  const [start = 0, ...ends] = timesOf(days, now)
  const stepS = ends[0]! - start
  const sums = ends.map(() => 0)
  for (const move of movesBetween(start, now)) sums[Math.ceil((move.time - start) / stepS) - 1]! += usdOf(move)
  return { price_data: pricesAt(symbol, [start, ...ends]), volume_data: ends.map((at, i) => [at * 1000, sums[i]!]) }
}

/** How much more of a token came to the exchanges, or to the pools, than left them; less than nothing when more has left. */
export const netFlowsOf = (symbol: CoinSymbol, venue: 'exchanges' | 'pools', days: number, now: number) =>
  sumsOf(symbol, days, now, (move) => ((venue === 'pools') === Boolean(move.other) ? cameOf(symbol, move) : 0))

/** What new wallets bought of a token in the last day. */
export const firstPurchasesOf = (symbol: CoinSymbol, now: number) =>
  sumsOf(symbol, 1, now, ({ kind, token, usd }) => (kind === 'first' && token === symbol ? usd : 0))

/** How much of the token a move brings to the other side. */
function cameOf(symbol: CoinSymbol, move: Move) {
  const came = isIncoming(move) ? -move.usd : move.usd
  if (move.token === symbol) return came
  return move.other?.token === symbol ? -came : 0
}
