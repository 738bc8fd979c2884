import { expect, test } from 'vitest'
import { updateKeyringState } from '@/data/engine/slice'
import { rootReducer } from '@/data/state'
import { walletAddTransaction } from './requests'

test.each([
  { what: 'coins or tokens', isNft: false, txn_type: 1 },
  { what: 'an NFT', isNft: true, txn_type: 2 },
])('the report of $what sent says so, and by whom', ({ isNft, txn_type }) => {
  const state = rootReducer(undefined, updateKeyringState({ selectedAddress: '0xa' }))
  const sent = { chain_id: 1, txn_hash: '0x1', target_address: '0xb' }
  const { call } = walletAddTransaction.row
  expect(call({ ...sent, isNft }, { state, isRefresh: true, send: () => expect.unreachable() })).toMatchObject({
    fields: { ...sent, txn_type, from_address: '0xa', dapp_id: 0 },
  })
})
