import { expect, test } from 'vitest'
import { rootReducer } from '@/data/state'
import { walletAddTransaction } from './requests'

test.each([
  { what: 'coins or tokens', isNft: false, txn_type: 1 },
  { what: 'an NFT', isNft: true, txn_type: 2 },
])('the report of $what sent says so', ({ isNft, txn_type }) => {
  const state = rootReducer(undefined, { type: 'start' })
  const sent = { chain_id: 1, txn_hash: '0x1', from_address: '0xa', target_address: '0xb' }
  const { call } = walletAddTransaction.row
  expect(call({ ...sent, isNft }, { state, isRefresh: true, send: () => expect.unreachable() })).toMatchObject({
    fields: { ...sent, txn_type, dapp_id: 0 },
  })
})
