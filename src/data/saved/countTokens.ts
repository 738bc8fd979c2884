import { mapValues, pickBy } from 'es-toolkit'
import { isDecimals } from '@/lib/exact'
import type { RootState } from '@/data/state'

type Token = { decimals: number }

/** Earlier versions have saved whatever number a contract had named, also as text. */
const counted = <Item extends Token>(token: Item): Item => ({ ...token, decimals: Number(token.decimals) })
const isCountable = ({ decimals }: Token) => isDecimals(decimals)

/** The saved state without the tokens that nobody can count: one of them would keep all balances of its chain away. */
export function countTokens({ general, engine }: Pick<RootState, 'general' | 'engine'>) {
  const { backgroundState } = engine
  const ChainController = mapValues(backgroundState.ChainController ?? {}, (chain) => ({
    ...chain,
    tokens: pickBy(mapValues(chain.tokens ?? {}, counted), isCountable) as typeof chain.tokens,
  }))
  return {
    general: { ...general, tokens: mapValues(general.tokens, (tokens) => tokens.map(counted).filter(isCountable)) },
    engine: { ...engine, backgroundState: { ...backgroundState, ChainController } },
  }
}
