import { selectedChainIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'

const none: string[] = []

/** The chains and the tokens that the back end knows, by id and by symbol. */
export const chainGlobalObjectSelector = (state: RootState) => state.general.chainListObject
export const tokenListSelector = (state: RootState) => state.general.tokenListObject

export const remoteConfigDataSelector = (state: RootState) => state.general.remoteConfigData
export const pricingSelector = (state: RootState) => state.general.pricing
/** Empty until the back end has named them. */
export const supportedLanguagesSelector = (state: RootState) => state.general.supportedLanguages ?? none
export const minAlertAmountSelector = (state: RootState) => state.general.minAlertAmount

/** The price of the selected chain's coin in US dollars; 0 until it is known. */
export const chainNativeTokenPriceSelector = (state: RootState) => {
  const { chainNativeTokenPrice, chainNativeTokenPriceChainId } = state.general
  return chainNativeTokenPriceChainId === selectedChainIdSelector(state) ? chainNativeTokenPrice : 0
}

/** Symbols are spelled in many ways: as it stands first, then trimmed and in capitals. */
export function tokenLogoSelector(state: RootState, symbol: string) {
  const tokens = tokenListSelector(state)
  return (tokens[symbol] ?? tokens[symbol.trim().toUpperCase()])?.logo_url
}
