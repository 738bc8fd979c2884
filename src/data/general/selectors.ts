import { selectedChainIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import type { Asset } from '@/data/transaction/slice'
import { atAddress } from '@/lib/address'
import { getOwn } from '@/lib/getOwn'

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

/** What the back end's list has at the address of a token. */
export const listedTokenOf = ({ general }: RootState, chainId = 0, address?: string) =>
  atAddress(general.tokens[chainId] ?? [], address)

/** Today's price of what the wallet holds on the selected chain, in US dollars; nothing while none is known. */
export function assetPriceSelector(state: RootState, { isNativeToken, address }: Pick<Asset, 'isNativeToken' | 'address'>) {
  if (isNativeToken) return chainNativeTokenPriceSelector(state) || undefined
  return listedTokenOf(state, selectedChainIdSelector(state), address)?.price || undefined
}

/** Symbols are spelled in many ways: as it stands first, then trimmed and in capitals. */
export function tokenRecordSelector(state: RootState, symbol: string) {
  const tokens = tokenListSelector(state)
  return getOwn(tokens, symbol) ?? getOwn(tokens, symbol.trim().toUpperCase())
}
export const tokenLogoSelector = (state: RootState, symbol: string) => tokenRecordSelector(state, symbol)?.logo_url
