import { createAction, createReducer } from '@reduxjs/toolkit'
import type { OnchainTransaction } from '@/data/onchain/records'
import { keep, type Recent } from '@/data/recent'
import { keyOfDays } from '@/data/smartTrader/selectors'
import type {
  AddressBasicInfo,
  EntityBasicInfo,
  MatchedTargetSection,
  TargetPnl,
  TokenBalances,
  TokenPriceChart,
  TransactionDetail,
} from './records'
import {
  getAddressBalances,
  getAddressBasicInfo,
  getEntityBalances,
  getEntityBasicInfo,
  getOnchainPnlByAddress,
  getOnchainPnlByEntity,
  getSuggestedTargets,
  getTokenPriceChart,
  getTransactionDetail,
  getTransactionsByAddress,
  getTransactionsByEntity,
  getTransactionsByToken,
} from './requests'
import { keyOfHash } from './selectors'

/** What the pages of tokens, addresses and entities show. */
export type TargetsState = {
  priceCharts: Recent<TokenPriceChart>
  addresses: Recent<AddressBasicInfo>
  entities: Recent<EntityBasicInfo>
  addressBalances: Recent<TokenBalances>
  entityBalances: Recent<TokenBalances>
  pnlByAddress: Recent<TargetPnl>
  pnlByEntity: Recent<TargetPnl>
  transactionsByToken: Recent<OnchainTransaction[]>
  transactionsByAddress: Recent<OnchainTransaction[]>
  transactionsByEntity: Recent<OnchainTransaction[]>
  details: Recent<TransactionDetail>
  /** What the search has found. */
  matched: MatchedTargetSection[]
}

const initialState: TargetsState = {
  priceCharts: [],
  addresses: [],
  entities: [],
  addressBalances: [],
  entityBalances: [],
  pnlByAddress: [],
  pnlByEntity: [],
  transactionsByToken: [],
  transactionsByAddress: [],
  transactionsByEntity: [],
  details: [],
  matched: [],
}

export const getSuggestedTargetsClear = createAction('ONCHAIN_GET_SUGGESTED_TARGETS_CLEAR')

export const targetsReducer = createReducer(initialState, (on) => {
  on.addCase(getTokenPriceChart.success, (state, { payload: { chart, ...asked } }) => {
    state.priceCharts = keep(state.priceCharts, keyOfDays(asked), chart)
  })
  on.addCase(getAddressBasicInfo.success, (state, { payload }) => {
    state.addresses = keep(state.addresses, payload.address, payload)
  })
  on.addCase(getEntityBasicInfo.success, (state, { payload }) => {
    state.entities = keep(state.entities, payload.entity_id, payload)
  })
  on.addCase(getAddressBalances.success, (state, { payload: { address, token_balances } }) => {
    state.addressBalances = keep(state.addressBalances, address, token_balances)
  })
  on.addCase(getEntityBalances.success, (state, { payload: { target, token_balances } }) => {
    state.entityBalances = keep(state.entityBalances, target, token_balances)
  })
  on.addCase(getOnchainPnlByAddress.success, (state, { payload: { address, pnl } }) => {
    state.pnlByAddress = keep(state.pnlByAddress, address, pnl)
  })
  on.addCase(getOnchainPnlByEntity.success, (state, { payload: { target, pnl } }) => {
    state.pnlByEntity = keep(state.pnlByEntity, target, pnl)
  })
  on.addCase(getTransactionsByToken.success, (state, { payload: { token, transactions } }) => {
    state.transactionsByToken = keep(state.transactionsByToken, token, transactions)
  })
  on.addCase(getTransactionsByAddress.success, (state, { payload: { address, transactions } }) => {
    state.transactionsByAddress = keep(state.transactionsByAddress, address, transactions)
  })
  on.addCase(getTransactionsByEntity.success, (state, { payload: { target, transactions } }) => {
    state.transactionsByEntity = keep(state.transactionsByEntity, target, transactions)
  })
  on.addCase(getTransactionDetail.success, (state, { payload }) => {
    state.details = keep(state.details, keyOfHash(payload), payload)
  })

  on.addCase(getSuggestedTargets.success, (state, { payload }) => {
    state.matched = payload
  })
  on.addCase(getSuggestedTargetsClear, (state) => {
    state.matched = []
  })
})
