import { expect, test } from 'vitest'
import type { RootState } from '@/data/state'
import { engineSelector } from './selectors'

test('after a switch, the balances and contacts of the old account or chain are gone', () => {
  const tokens = { '0xt': { address: '0xt', symbol: 'T', decimals: 0, balance: '5', exactBalance: '5' } }
  const chain = { balanceAddress: '0xa', balance: '1', exactBalance: '1', tokens, addressBook: { '0xf': { name: 'Mira' } } }
  const seenBy = (selectedAddress: string, selectedChainId = 1) => {
    const TavrinKeyringController = { selectedChainId, selectedAddress }
    const engine = { backgroundState: { TavrinKeyringController, ChainController: { 1: chain, 56: { addressBook: {} } } } }
    return engineSelector({ engine } as unknown as RootState)
  }
  expect(seenBy('0xa')).toMatchObject({ selectedWalletBalance: '1', exactWalletBalance: '1', tokens: [{ balance: '5' }] })
  expect(seenBy('0xb')).toMatchObject({
    selectedWalletBalance: undefined,
    tokens: [{ address: '0xt', symbol: 'T', decimals: 0 }],
  })
  expect(seenBy('0xb').tokens[0]).not.toHaveProperty('balance')
  expect(seenBy('0xa').addressBook).toHaveProperty('0xf')
  expect(seenBy('0xa', 56).addressBook).toEqual({})
})
