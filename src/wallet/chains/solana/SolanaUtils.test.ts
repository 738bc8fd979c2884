import { expect, onTestFinished, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import type { ChainController, ChainWorld } from '@/wallet/chains/ChainController'
import { solanaFamily } from './solana'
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

test('a transfer carries the proposed fee, or the usual one', async () => {
  const transfer = SolanaUtils.compose({ asset: { symbol: 'SOL' }, amount: '0.067', to: 'friend' }, 'me')
  const priced = async (proposed?: string) =>
    SolanaUtils.withFee(transfer, await SolanaUtils.estimateFee({} as ChainController, transfer, proposed))
  expect(await priced()).toEqual({ from: 'me', to: 'friend', value: '0.067', symbol: 'SOL', gasPrice: '5000' })
  expect(SolanaUtils.costOf(SolanaUtils.feeOf(await priced('7000')))).toBe('0.000007')
})

test.each([
  { does: SolanaUtils.CAN_SUPPORT_TOKENS, method: 'addTokens' },
  { does: SolanaUtils.CAN_SUPPORT_TOKENS, method: 'addToken' },
  { does: SolanaUtils.CAN_SUPPORT_CONTACTS, method: 'setContact' },
  { does: SolanaUtils.CAN_SUPPORT_CONTACTS, method: 'deleteContact' },
] as const)('a chain that cannot $method says so beforehand', ({ does, method }) => {
  const world = { saved: () => undefined, publish() {}, rpcOf() {}, selectedChainType() {} } as Partial<ChainWorld> as ChainWorld
  const controller = solanaFamily(world).controllerOf(2020000000)
  onTestFinished(() => controller.stop())
  expect(does).toBe(false)
  expect(() => (controller[method] as () => void)()).toThrow('Method not implemented.')
})
