import { expect, test } from 'vitest'
import { prepareTransaction, setEtherTransaction, setSelectedAsset, setTransactionObject, transactionReducer } from './slice'

const start = transactionReducer(undefined, { type: 'start' })
const chainFields = { from: '0xa', to: '0xb', value: '0x0', gas: '0x5208' }

test('what describes a transaction stands beside it, too', () => {
  const state = transactionReducer(
    start,
    setTransactionObject({ ...chainFields, readableValue: '5', selectedAsset: { tokenId: 7 } }),
  )
  expect(state).toMatchObject({ readableValue: '5', assetType: 'ERC721', transaction: { ...chainFields, assetType: 'ERC721' } })
  const priced = transactionReducer(state, setTransactionObject({ ...chainFields, gasPrice: '0x1' }))
  expect(priced).toEqual({ ...state, transaction: { ...chainFields, gasPrice: '0x1' } })
})

test('a transfer of coins keeps only what goes to the chain', () => {
  const state = transactionReducer(start, setEtherTransaction({ ...chainFields, id: '1', symbol: 'BNB', data: undefined }))
  expect(state).toMatchObject({ id: '1', symbol: 'BNB', assetType: 'NATIVE', selectedAsset: { isNativeToken: true } })
  expect(state.transaction).toStrictEqual(chainFields)
})

test('a new transfer has nothing of the last one', () => {
  const last = transactionReducer(start, prepareTransaction({ ...chainFields, data: '0x1' }))
  expect(transactionReducer(last, prepareTransaction({ to: '0xc' })).transaction).toEqual({ to: '0xc' })
  expect(transactionReducer(last, setSelectedAsset({ address: '0xd', symbol: 'DAI' })).assetType).toBe('ERC20')
})
