import { selectedChainIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import type { Asset } from '@/data/transaction/slice'
import { findByAddress } from '@/lib/address'
import { getOwn } from '@/lib/getOwn'

const none: string[] = []

/** The chains by id, and the tokens by symbol, as the back end lists them. */
export const chainGlobalObjectSelector = (state: RootState) => state.general.chainListObject
export const tokenListSelector = (state: RootState) => state.general.tokenListObject

export const remoteConfigDataSelector = (state: RootState) => state.general.remoteConfigData
export const pricingSelector = (state: RootState) => state.general.pricing
/** Language codes. Empty until the back end has sent them. */
export const supportedLanguagesSelector = (state: RootState) => state.general.supportedLanguages ?? none
export const minAlertAmountSelector = (state: RootState) => state.general.minAlertAmount

/** The price of the selected chain's coin in US dollars; 0 until it is known. */
export const chainNativeTokenPriceSelector = (state: RootState) => {
  const { chainNativeTokenPrice, chainNativeTokenPriceChainId } = state.general
  return chainNativeTokenPriceChainId === selectedChainIdSelector(state) ? chainNativeTokenPrice : 0
}

/** The token at this address in the back end's list. */
export const listedTokenOf = ({ general }: RootState, chainId = 0, address?: string) =>
  findByAddress(general.tokens[chainId] ?? [], address)

/** The current price in US dollars of an asset on the selected chain, undefined while it is not known. */
export function assetPriceSelector(state: RootState, { isNativeToken, address }: Pick<Asset, 'isNativeToken' | 'address'>) {
  if (isNativeToken) return chainNativeTokenPriceSelector(state) || undefined
  return listedTokenOf(state, selectedChainIdSelector(state), address)?.price || undefined
}

/** Looks up a symbol as it is written, and then trimmed and in capitals, because its spelling varies. */
export function tokenRecordSelector(state: RootState, symbol: string) {
  const tokens = tokenListSelector(state)
  return getOwn(tokens, symbol) ?? getOwn(tokens, symbol.trim().toUpperCase())
}
export const tokenLogoSelector = (state: RootState, symbol: string) => tokenRecordSelector(state, symbol)?.logo_url
