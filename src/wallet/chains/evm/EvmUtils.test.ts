import { beforeAll, expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { setLocal } from '@/i18n/language'
import { EditGasOperation, GasType } from '@/wallet/chains/ChainUtils'
import { nftTransfer, tokenTransfer } from './callData'
import type { EvmController } from './EvmController'
import { EvmUtils } from './EvmUtils'

beforeAll(() => setLocal('en'))

const me = '0x00000000000000000000000000000000000000aa'
const other = '0x00000000000000000000000000000000000000bb'
const token = { address: '0xdAC17F958D2ee523a2206206994597C13D831ec7', symbol: 'USDT', decimals: 6 }

const aTransaction = (transaction: object): TransactionMeta => ({
  id: '1',
  chainId: 1,
  origin: 'https://dapp.example',
  status: 'confirmed',
  time: 0,
  deviceConfirmedOn: '',
  verifiedOnBlockchain: true,
  transaction: { from: me, to: other, value: '0x0', gas: '0x5208', gasPrice: '0x3b9aca00', ...transaction },
})

const half = '0x6f05b59d3b20000'
test.each([
  { what: 'coins sent', fields: { value: half }, shown: { actionKey: 'Sent ETH', amount: '0.5 ETH', to: other } },
  { what: 'coins received', fields: { from: other, to: me, value: half }, shown: { actionKey: 'Received ETH' } },
  { what: 'coins sent to oneself', fields: { to: me }, shown: { actionKey: 'Sent Yourself ETH', amount: '0 ETH' } },
  {
    what: 'a token',
    fields: { to: token.address.toLowerCase(), data: tokenTransfer(other, 1_500_000n) },
    shown: { actionKey: 'Sent USDT', amount: '1.5 USDT', to: other, value: '0 ETH' },
  },
  { what: 'an unknown token', fields: { data: tokenTransfer(me, 1n) }, shown: { actionKey: 'Sent', amount: '', to: me } },
  {
    what: 'an NFT whose id no floating-point number holds',
    fields: { data: nftTransfer(me, other, 2n ** 53n + 1n) },
    shown: { actionKey: 'Sent NFT', tokenId: '9007199254740993' },
  },
  { what: 'another call', fields: { data: '0x12345678' }, shown: { actionKey: 'Contract interaction', amount: '' } },
  { what: 'a new contract', fields: { to: undefined, data: '0x60' }, shown: { actionKey: 'Contract Deployment' } },
  {
    what: 'the fee that was really paid',
    fields: { gasPrice: undefined, maxFeePerGas: '0x77359400', effectiveGasPrice: '0x3b9aca00', gasUsed: '0x5208' },
    shown: { gasPrice: '2', gasUsed: '21000', gasFee: '0.00002 ETH' },
  },
])('the activity list shows $what', ({ fields, shown }) => {
  const context = { selectedAddress: me.toUpperCase().replace('X', 'x'), ticker: 'ETH', tokens: [token] }
  expect(EvmUtils.decodeTransactionData(aTransaction(fields), context)).toMatchObject(shown)
})

test("a dapp's transaction is described, and stays what the dapp has asked for", async () => {
  const controller = { state: { tokens: { [token.address]: token }, provider: { ticker: 'BNB' } } } as unknown as EvmController
  const asked = aTransaction({ to: token.address.toLowerCase(), data: tokenTransfer(other, 2_500_000n) })
  const { transaction, action } = await EvmUtils.describeRequest(controller, asked)
  expect(transaction.transaction).toEqual({ ...asked.transaction, readableValue: '2.5', symbol: 'USDT' })
  expect(action.payload).toMatchObject({ selectedAsset: token, id: '1' })
  expect(EvmUtils.parseTransactionData(transaction, 'BNB')).toEqual({
    gas: '21000',
    gasPrice: '1',
    amount: '2.5',
    symbol: 'USDT',
  })

  const coins = await EvmUtils.describeRequest(controller, aTransaction({ value: half }))
  expect(coins.transaction.transaction).toMatchObject({ value: half, readableValue: '0.5', symbol: 'BNB' })
})

test.each([
  { what: 'more gas', operation: EditGasOperation.INCREASE, type: GasType.GAS_LIMIT, fields: {}, edited: { gas: '0x55f0' } },
  {
    what: 'never less gas than a transfer needs',
    operation: EditGasOperation.DECREASE,
    type: GasType.GAS_LIMIT,
    fields: {},
    edited: { gas: '0x5208' },
  },
  {
    what: 'no price below zero',
    operation: EditGasOperation.DECREASE,
    type: GasType.GAS_PRICE,
    fields: { gasPrice: '0x1' },
    edited: { gasPrice: '0x1' },
  },
  {
    what: 'the price that counts',
    operation: EditGasOperation.INCREASE,
    type: GasType.GAS_PRICE,
    fields: { maxFeePerGas: '0x0' },
    edited: { maxFeePerGas: '0x3b9aca00' },
  },
])('a step of the fee editor gives $what', ({ operation, type, fields, edited }) => {
  expect(EvmUtils.editGasValue(aTransaction(fields), operation, type).transaction).toMatchObject(edited)
})
