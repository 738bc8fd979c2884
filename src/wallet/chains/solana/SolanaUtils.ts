import { pick } from 'es-toolkit'
import { strings } from '@/i18n/strings'
import { fromSmallestUnit, toSmallestUnit } from '@/lib/exact'
import type { ChainUtils } from '@/wallet/chains/ChainUtils'
import { SOL_DECIMALS, USUAL_FEE } from './lamports'
import { isSolanaAddress } from './solanaWallet'

/** The wallet sends SOL alone, and every transfer costs one fee, in lamports: there is no gas to limit. */
export const SolanaUtils: ChainUtils = {
  CAN_SUPPORT_SPEEDUP_CANCEL: false,
  CAN_SUPPORT_EDIT_GAS: false,
  CAN_SUPPORT_TOKENS: false,
  CAN_SUPPORT_CONTACTS: false,
  explorerPath: 'tx/',
  coinDecimals: SOL_DECIMALS,
  isValidAddress: isSolanaAddress,

  compose({ asset: { symbol }, amount, to }, from) {
    toSmallestUnit(amount, SOL_DECIMALS) // Fails on an amount that does not exist.
    return { from, to, value: amount, symbol }
  },

  estimateFee: async (_controller, _transaction, gasPrice) => ({ gasLimit: '--', gasPrice: gasPrice || String(USUAL_FEE) }),
  feeOf: ({ gasPrice = USUAL_FEE }) => ({ gasLimit: '--', gasPrice: String(gasPrice) }),
  withFee: (transaction, { gasPrice }) => ({ ...transaction, gasPrice }),
  costOf: ({ gasPrice }) => fromSmallestUnit(gasPrice, SOL_DECIMALS),
  stepFee() {
    throw new Error('Solana does not support edit gas value')
  },

  transferOf: ({ transaction: { to, value } }) => ({ to, units: toSmallestUnit(String(value), SOL_DECIMALS) }),
  async describeRequest({ state }, { transaction: { to, value, symbol = state.provider.ticker } }) {
    return { payment: { asset: { isNativeToken: true, symbol }, amount: String(value), to } }
  },
  describeMessage: async () => [],
  holdsNft: async () => false,

  decodeTransactionData(meta, { selectedAddress, ticker }) {
    const { from, to, value, symbol = ticker, gasPrice, gasUsed = gasPrice } = meta.transaction
    const fee = gasUsed === undefined ? undefined : fromSmallestUnit(gasUsed, SOL_DECIMALS)
    const direction = to === selectedAddress ? 'transactions.received_unit' : 'transactions.sent_unit'
    const amount = `${value} ${symbol}`
    return {
      ...pick(meta, ['id', 'time', 'status', 'transactionHash']),
      actionKey: strings(direction, { unit: symbol }),
      from,
      to,
      tokenId: '',
      gas: '--',
      gasPrice: fee ?? '--',
      gasUsed: String(gasUsed ?? ''),
      gasFee: fee ? `${fee} ${ticker}` : '--',
      amount,
      value: amount,
    }
  },
}
