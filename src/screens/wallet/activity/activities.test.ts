import { expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { activitiesOf, splitAmount } from './activities'

const ME = '0xaa00000000000000000000000000000000000001'
const TOKEN = '0xbb'
type Part = Partial<Omit<TransactionMeta, 'transaction'>> & { transaction?: object }
const record = (id: string, { transaction, ...rest }: Part = {}) =>
  ({
    id,
    chainId: 1,
    time: Number(id),
    status: 'confirmed',
    verifiedOnBlockchain: true,
    transaction: { from: ME, to: '0xcc', value: '0x1', ...transaction },
    ...rest,
  }) as TransactionMeta
const idsOf = (records: TransactionMeta[], contract?: string) =>
  activitiesOf(records, { address: ME, chainId: 1, contract }).map(({ id }) => id)

test("lists the account's transactions on the chain, or only those with one token's contract", () => {
  const records = [
    record('1'),
    record('2', { chainId: 56 }),
    record('3', { transaction: { from: '0xdd', to: ME.toUpperCase() } }),
    record('4', { transaction: { from: '0xdd' } }),
    record('5', { transaction: { to: TOKEN } }),
    record('6', { transaction: { from: '0xdd', to: TOKEN, data: `0xa9059cbb${ME.slice(2)}` } }),
    record('7', { transaction: { from: '0xdd', to: TOKEN } }),
  ]
  expect(idsOf(records)).toEqual(['5', '3', '1'])
  expect(idsOf(records, TOKEN)).toEqual(['6', '5'])
  expect(activitiesOf(records, { address: '', chainId: 1 })).toEqual([])
})

const open = { status: 'submitted', verifiedOnBlockchain: false, nonce: '0x5' }
const mined = { nonce: '0x5', transactionHash: '0xh' }
const lost = { status: 'failed', verifiedOnBlockchain: false, nonce: '0x5', replacedBy: '0xh' }
test.each([
  { what: 'is pending at two gas prices', records: [record('1', open), record('2', open)], shown: ['2'] },
  { what: 'was confirmed at the second gas price', records: [record('1', lost), record('2', mined)], shown: ['2'] },
  { what: 'was confirmed at the first gas price', records: [record('1', mined), record('2', lost)], shown: ['1'] },
  {
    what: 'was replaced by another payment',
    records: [record('1', lost), record('2', { ...mined, transaction: { value: '0x2' } })],
    shown: ['2', '1'],
  },
  {
    what: 'was sent twice, with two nonces',
    records: [record('1', open), record('2', { ...open, nonce: '0x6' })],
    shown: ['2', '1'],
  },
])('lists the right records of a payment that $what', ({ records, shown }) => {
  expect(idsOf(records)).toEqual(shown)
})

test('splits an amount into number and symbol, also with "< "', () => {
  expect(['< 0.00001 ETH', '1,234.5 USDT', ''].map(splitAmount)).toEqual([
    { number: '< 0.00001', symbol: 'ETH' },
    { number: '1,234.5', symbol: 'USDT' },
    { number: '', symbol: '' },
  ])
})
