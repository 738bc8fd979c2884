import { expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import type { ChainController } from '@/wallet/chains/ChainController'
import { solanaFamily } from './solanaFamily'

const context = { selectedAddress: 'me', ticker: 'SOL', tokens: [] }

test.each([
  { rule: 'to somebody', fields: { to: 'friend', gasPrice: '5000' }, actionKey: 'Sent SOL', gasFee: '0.000005 SOL' },
  { rule: 'to me', fields: { to: 'me', gasPrice: '5000' }, actionKey: 'Received SOL', gasFee: '0.000005 SOL' },
  { rule: 'paid', fields: { gasPrice: '5000', gasUsed: '7000' }, actionKey: 'Sent SOL', gasFee: '0.000007 SOL' },
  { rule: 'without a fee', fields: {}, actionKey: 'Sent SOL', gasFee: '--' },
])('a transfer $rule reads "$actionKey", fee "$gasFee"', ({ fields, actionKey, gasFee }) => {
  const transaction = { from: 'me', value: '0.067', symbol: 'SOL', ...fields }
  const activity = solanaFamily.decodeTransactionData({ id: '1', transaction } as unknown as TransactionMeta, context)
  expect(activity).toMatchObject({ id: '1', actionKey, gasFee, amount: '0.067 SOL' })
})

test('an NFT without a collection is not sent as a coin', () => {
  const nft = { tokenId: 'GmaDrppBC7P5ARKV8g3djiwP89vz1jLK23V2GBjuAEGB', address: '', name: 'Ticket' }
  expect(() => solanaFamily.compose({ asset: nft, amount: '1', to: 'friend' }, 'me')).toThrow('no such things')
})

test('a transfer has the proposed fee, or the default one', async () => {
  const transfer = solanaFamily.compose({ asset: { isNativeToken: true, symbol: 'SOL' }, amount: '0.067', to: 'friend' }, 'me')
  const priced = async (proposed?: string) =>
    solanaFamily.withFee(transfer, await solanaFamily.estimateFee({} as ChainController, transfer, proposed))
  expect(await priced()).toEqual({ from: 'me', to: 'friend', value: '0.067', symbol: 'SOL', gasPrice: '5000' })
  expect(solanaFamily.costOf(solanaFamily.feeOf(await priced('7000')))).toBe('0.000007')
})
