import { find } from '@/data/recent'
import type { RootState } from '@/data/state'

const none: never[] = []

export const topActiveTokensSelector = (state: RootState) => state.smart_trader.topActiveTokens

// Without a token: of the whole market. A flow is missing until the back end has answered.
export const freshMoneyFlowSelector = (state: RootState, token = '') => find(state.smart_trader.freshMoneyFlow, token)
export const latestSmartMoneyFlowSelector = (state: RootState, token = '') => find(state.smart_trader.latestSmartMoneyFlow, token)

export const topHoldersSelector = (state: RootState, token: string) => find(state.smart_trader.topHolders, token) ?? none
export const topPnLsSelector = (state: RootState, token: string) => find(state.smart_trader.topPnLs, token) ?? none

/** A series covers so many days. */
export type Days = { token: string; days: number }
export const keyOfDays = ({ token, days }: Days) => `${token}_${days}`
export const cexVolumeSelector = (state: RootState, asked: Days) => find(state.smart_trader.cexVolume, keyOfDays(asked))
export const dexVolumeSelector = (state: RootState, asked: Days) => find(state.smart_trader.dexVolume, keyOfDays(asked))
