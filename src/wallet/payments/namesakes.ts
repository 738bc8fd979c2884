import { countBy } from 'es-toolkit'
import { factsOf } from '@/config/chains'
import { isGreat } from '@/config/tokens'

/** What people read of it: "usdt." is taken for "USDT". */
const plain = (symbol: string) => symbol.toUpperCase().replace(/[^A-Z\d]/g, '')

/**
 * Marks the tokens of a chain's list that could be taken for another one. The list has whatever is traded, and anybody can give his token a
 * great one's name, or letters of another alphabet that look the same. The great ones have their names for themselves.
 */
export function markNamesakes<Token extends { address: string; symbol: string }>(listed: Token[], chainId: number) {
  const bearers = countBy(listed, ({ symbol }) => plain(symbol))
  const coin = factsOf(chainId)?.ticker
  const isTaken = (symbol: string) => bearers[plain(symbol)]! > 1 || plain(symbol) === coin || /[^ -~]/.test(symbol)
  return listed.map((token): Token & { isNamesake?: boolean } =>
    isTaken(token.symbol) && !isGreat(chainId, token.address) ? { ...token, isNamesake: true } : token,
  )
}
