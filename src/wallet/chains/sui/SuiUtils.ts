import { fromSmallestUnit } from '@/lib/exact'
import { transferUtils } from '@/wallet/chains/transferUtils'
import { type SuiCall, USUAL_FEE } from './suiNode'
import { isSuiAddress } from './suiWallet'

export const SUI_DECIMALS = 9
const payments = ['paySui', 'payAllSui']

export const SuiUtils = transferUtils({
  explorerPath: 'tx/',
  coinDecimals: SUI_DECIMALS,
  isValidAddress: isSuiAddress,
  usualFee: USUAL_FEE,
  priceOf: () => USUAL_FEE.gasPrice, // What the back end proposes is in another unit.
  steps: { gasLimit: 100n, gasPrice: 1n },
  movedBy({ kind, data: { recipients = [], recipient, amounts = [] } }: SuiCall) {
    const units = (amounts as (string | number)[]).map(BigInt).reduce((sum, amount) => sum + amount, 0n)
    return {
      does: payments.includes(kind) ? undefined : 'smart_contract_interaction',
      to: recipient ?? recipients[0] ?? '',
      value: fromSmallestUnit(units, SUI_DECIMALS),
      symbol: 'SUI',
    }
  },
})
