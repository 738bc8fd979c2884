import { createReducer } from '@reduxjs/toolkit'
import { keep, type Recent } from '@/data/recent'
import type { FreshMoneyFlow, SmartMoneyFlow, TopActiveTokens, TopHolder, TopTrader, VolumeSeries } from './records'
import {
  getCexVolume,
  getDexVolume,
  getFreshMoneyFlow,
  getLatestSmartMoneyFlow,
  getTopActiveTokens,
  getTopHolders,
  getTopPnL,
} from './requests'
import { keyOfDays } from './selectors'

/** By token; what concerns the whole market stands under ''. */
export type SmartTraderState = {
  topActiveTokens: TopActiveTokens
  freshMoneyFlow: Recent<FreshMoneyFlow>
  latestSmartMoneyFlow: Recent<SmartMoneyFlow>
  topHolders: Recent<TopHolder[]>
  topPnLs: Recent<TopTrader[]>
  cexVolume: Recent<VolumeSeries>
  dexVolume: Recent<VolumeSeries>
}

const initialState: SmartTraderState = {
  topActiveTokens: { top_bought_tokens: [], top_sold_tokens: [] },
  freshMoneyFlow: [],
  latestSmartMoneyFlow: [],
  topHolders: [],
  topPnLs: [],
  cexVolume: [],
  dexVolume: [],
}

export const smartTraderReducer = createReducer(initialState, (on) => {
  on.addCase(getTopActiveTokens.success, (state, { payload }) => {
    state.topActiveTokens = payload
  })
  on.addCase(getFreshMoneyFlow.success, (state, { payload: { token = '', flow } }) => {
    state.freshMoneyFlow = keep(state.freshMoneyFlow, token, flow)
  })
  on.addCase(getLatestSmartMoneyFlow.success, (state, { payload: { token = '', flow } }) => {
    state.latestSmartMoneyFlow = keep(state.latestSmartMoneyFlow, token, flow)
  })
  on.addCase(getTopHolders.success, (state, { payload: { token, holders } }) => {
    state.topHolders = keep(state.topHolders, token, holders)
  })
  on.addCase(getTopPnL.success, (state, { payload: { token, traders } }) => {
    state.topPnLs = keep(state.topPnLs, token, traders)
  })
  on.addCase(getCexVolume.success, (state, { payload: { series, ...asked } }) => {
    state.cexVolume = keep(state.cexVolume, keyOfDays(asked), series)
  })
  on.addCase(getDexVolume.success, (state, { payload: { series, ...asked } }) => {
    state.dexVolume = keep(state.dexVolume, keyOfDays(asked), series)
  })
})
