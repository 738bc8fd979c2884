import { expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import type { ChainController } from '@/wallet/chains/ChainController'
import { SolanaUtils } from './SolanaUtils'

const context = { selectedAddress: 'me', ticker: 'SOL', tokens: [] }

test.each([
  { rule: 'to somebody', fields: { to: 'friend', gasPrice: '5000' }, actionKey: 'Sent SOL', gasFee: '0.000005 SOL' },
  { rule: 'to me', fields: { to: 'me', gasPrice: '5000' }, actionKey: 'Received SOL', gasFee: '0.000005 SOL' },
  { rule: 'paid', fields: { gasPrice: '5000', gasUsed: '7000' }, actionKey: 'Sent SOL', gasFee: '0.000007 SOL' },
  { rule: 'without a fee', fields: {}, actionKey: 'Sent SOL', gasFee: '--' },
])('a transfer $rule reads "$actionKey", fee "$gasFee"', ({ fields, actionKey, gasFee }) => {
  const transaction = { from: 'me', value: '0.067', symbol: 'SOL', ...fields }
  const activity = SolanaUtils.decodeTransactionData({ id: '1', transaction } as unknown as TransactionMeta, context)
  expect(activity).toMatchObject({ id: '1', actionKey, gasFee, amount: '0.067 SOL' })
})

test('the composed transfer carries the proposed fee, or the usual one', async () => {
  const transaction = SolanaUtils.createTransactionObject({ selectedToken: {}, amount: '0.067', from: 'me', to: 'friend' })
  const estimate = (proposed?: string) =>
    SolanaUtils.estimateGasPrice({} as ChainController, { selectedAsset: {}, transaction }, proposed)
  expect(await estimate()).toMatchObject({ gasLimit: '--', fee: '0.000005', transaction: { value: '0.067', gasPrice: '5000' } })
  expect(await estimate('7000')).toMatchObject({ fee: '0.000007', transaction: { gasPrice: '7000' } })
})
