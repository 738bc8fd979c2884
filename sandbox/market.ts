import { serverTime, type World } from './world.ts'

/** What is traded, with about today's price in US dollars, and how many there are. */
const coins = {
  ETH: { name: 'Ethereum', price: 3120, supply: 120_400_000, swing: 0.03 },
  BTC: { name: 'Bitcoin', price: 67_400, supply: 19_700_000, max_supply: 21_000_000, swing: 0.02 },
  BNB: { name: 'BNB', price: 588, supply: 147_600_000, swing: 0.02 },
  SOL: { name: 'Solana', price: 152, supply: 461_000_000, swing: 0.05 },
  USDT: { name: 'Tether', price: 1, supply: 112_000_000_000, swing: 0.0005 },
  USDC: { name: 'USD Coin', price: 1, supply: 32_500_000_000, swing: 0.0002 },
  DAI: { name: 'Dai', price: 1, supply: 5_300_000_000, swing: 0.0005 },
  LINK: { name: 'Chainlink', price: 14.2, supply: 587_000_000, max_supply: 1_000_000_000, swing: 0.06 },
  UNI: { name: 'Uniswap', price: 7.9, supply: 599_000_000, max_supply: 1_000_000_000, swing: 0.07 },
}
export type CoinSymbol = keyof typeof coins
export const symbols = Object.keys(coins) as CoinSymbol[]

const DAY_S = 86_400
const isCoin = (symbol: string): symbol is CoinSymbol => Object.hasOwn(coins, symbol)

/** The price in US dollars: it goes up and down with the hours, by the same road in every sandbox. */
function priceAt(symbol: CoinSymbol, time: number) {
  const { price, swing } = coins[symbol]
  const phase = symbols.indexOf(symbol)
  const wave = Math.sin((time / DAY_S) * 2.3 + phase) + 0.4 * Math.sin((time / DAY_S) * 17 + 3 * phase)
  return Number((price * (1 + swing * wave)).toPrecision(6))
}

/** What the market says of a coin now; nothing for one that it does not know. */
export function quote(world: World, symbol: string) {
  if (!isCoin(symbol)) return undefined
  const { name, supply, ...rest } = coins[symbol]
  const now = serverTime(world)
  const price = priceAt(symbol, now)
  return {
    symbol,
    name,
    price,
    percent_change_24h: Number((100 * (price / priceAt(symbol, now - DAY_S) - 1)).toFixed(2)),
    market_cap: Math.round(price * supply),
    circulating_supply: supply,
    max_supply: 'max_supply' in rest ? rest.max_supply : undefined,
  }
}
