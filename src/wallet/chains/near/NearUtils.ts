import { fromSmallestUnit, toWhole } from '@/lib/exact'
import { transferUtils } from '@/wallet/chains/transferUtils'
import { isNearAddress } from './nearWallet'

export const NEAR_DECIMALS = 24

/** Limits and prices count 10^12 units of gas as one, and prices have five decimals. */
const GAS_DECIMALS = 12
const PRICE_PLACES = 5
const HALF = 10n ** BigInt(GAS_DECIMALS - PRICE_PLACES) / 2n

export const NearUtils = transferUtils({
  explorerPath: 'transactions/',
  coinDecimals: NEAR_DECIMALS,
  isValidAddress: isNearAddress,
  usualFee: { gasLimit: '300', gasPrice: '0' },
  priceDecimals: NEAR_DECIMALS,
  gasDecimals: GAS_DECIMALS,
  priceOf: (proposed) => fromSmallestUnit((toWhole(proposed) + HALF) / (2n * HALF), PRICE_PLACES),
  hasContacts: true,
})
