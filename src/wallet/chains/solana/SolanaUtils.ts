import { pick } from 'es-toolkit'
import { setTransactionObject } from '@/data/transaction/slice'
import { strings } from '@/i18n/strings'
import { fromSmallestUnit, toSmallestUnit } from '@/lib/exact'
import type { ChainUtils } from '@/wallet/chains/ChainUtils'
import { SOL_DECIMALS, USUAL_FEE } from './lamports'
import { isSolanaAddress } from './solanaWallet'

/** The wallet sends SOL alone, and every transfer costs one fee, in lamports: there is no gas to limit. */
export const SolanaUtils: ChainUtils = {
  CAN_SUPPORT_SPEEDUP_CANCEL: false,
  CAN_SUPPORT_EDIT_GAS: false,
  explorerPath: 'tx/',
  isValidAddress: isSolanaAddress,

  createTransactionObject({ amount, from, to }) {
    toSmallestUnit(amount, SOL_DECIMALS) // Fails on an amount that does not exist.
    return { from, to, readableValue: amount, value: amount }
  },

  async estimateGasPrice(_controller, { transaction }, proposeGasPrice) {
    const gasPrice = proposeGasPrice || String(USUAL_FEE)
    const fee = fromSmallestUnit(gasPrice, SOL_DECIMALS)
    return { gasLimit: '--', gasPrice, fee, transaction: { ...transaction, gasPrice } }
  },

  feeOf: (_gasLimit, gasPrice) => fromSmallestUnit(gasPrice, SOL_DECIMALS),
  prepareTransaction: ({ transaction }, _assetType, { symbol }) => ({ ...transaction, symbol }),
  isApproval: () => false,

  async describeRequest(_controller, meta) {
    const { id, origin, transaction } = meta
    return { transaction: meta, action: setTransactionObject({ id, origin, ...transaction }) }
  },

  parseTransactionData({ transaction }, ticker) {
    const { gasPrice = USUAL_FEE, value, symbol = ticker } = transaction
    return { gasPrice: String(gasPrice), gas: '0', amount: value, symbol }
  },

  editGasValue() {
    throw new Error('Solana does not support edit gas value')
  },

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
