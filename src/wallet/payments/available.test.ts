import { expect, test } from 'vitest'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import type { RootState } from '@/data/state'
import { evmFamily } from '@/wallet/chains/evm/evmFamily'
import { nearFamily } from '@/wallet/chains/near/nearFamily'
import { solanaFamily } from '@/wallet/chains/solana/solanaFamily'
import type { ChainFamily, Payment } from '@/wallet/chains/ChainFamily'
import { evmWalletOf } from '@/wallet/evmWallet'
import { availableOf } from './available'

const ME = '0xaa00000000000000000000000000000000000001'
const to = '0xbb00000000000000000000000000000000000002'
const coin = { isNativeToken: true, symbol: 'COIN' }
const token = { address: '0xCC00000000000000000000000000000000000003', symbol: 'TKN', decimals: 2, exactBalance: '1000' }
const nft = { address: '0xdd00000000000000000000000000000000000004', tokenId: '7' }
const fee = { gasLimit: '100', gasPrice: '1' }

/** The selected account has 10 coins and 10 tokens, and has made these transactions. */
function stateOf({ chainType, coinDecimals }: ChainFamily, transactions: TransactionMeta[]) {
  const exactBalance = `10${'0'.repeat(coinDecimals)}`
  const chain = { balanceAddress: ME, exactBalance, tokens: { [token.address]: token }, transactions }
  const keyring = { selectedAddress: ME, selectedChainId: 1, selectedChainType: chainType }
  return {
    engine: { backgroundState: { TavrinKeyringController: keyring, ChainController: { 1: chain } } },
  } as unknown as RootState
}
type Changes = Partial<Omit<TransactionMeta, 'transaction'>> & { gasPrice?: string; from?: string }
let count = 0
function made(payment: Omit<Payment, 'to'>, { gasPrice = '1', from = ME, ...changes }: Changes = {}, family = evmFamily) {
  const transaction = family.withFee(family.compose({ ...payment, to }, from), { ...fee, gasPrice })
  return { id: `${count++}`, chainId: 1, status: 'submitted', time: 0, transaction, ...changes } as TransactionMeta
}

const GWEI = 10n ** 9n
const COIN = 10n ** 18n
const six = { asset: coin, amount: '6' }
const signer = evmWalletOf(`0x${'1'.repeat(64)}`)
/** A cancellation as the `Outbox` signs it, at 200 gwei. */
const rawCancellation = await signer.signTransaction({ type: 'legacy', chainId: 1, gas: 100n, gasPrice: 200n * GWEI, to: ME })

test.each([
  { what: 'no transaction', made: [], taken: 0n },
  { what: 'a payment with its fee', made: [made(six)], taken: 6n * COIN + 100n * GWEI },
  { what: 'only the fee of a token transfer', made: [made({ asset: token, amount: '3' })], taken: 100n * GWEI },
  {
    what: 'a sped-up payment once, with the higher fee',
    made: [made(six, { nonce: '0x1' }), made(six, { nonce: '0x1', gasPrice: '3' })],
    taken: 6n * COIN + 300n * GWEI,
  },
  {
    what: 'a payment that is being cancelled, since the chain may still take it',
    made: [made(six, { nonce: '0x1', status: 'cancelled', cancelHash: '0x2', rawCancellation })],
    taken: 6n * COIN + 100n * GWEI,
  },
  {
    what: 'the higher fee of a cancellation',
    made: [made({ asset: coin, amount: '0' }, { nonce: '0x1', status: 'cancelled', rawCancellation })],
    taken: 20_000n * GWEI,
  },
  {
    what: 'no payment whose nonce the chain has already used',
    made: [made(six, { nonce: '0x1' }), made(six, { nonce: '0x1', status: 'confirmed', verifiedOnBlockchain: true })],
    taken: 0n,
  },
  {
    what: 'no payment that has failed, was refused, or belongs to another chain or account',
    made: [
      made(six, { status: 'failed' }),
      made(six, { status: 'unapproved' }),
      made(six, { chainId: 56 }),
      made(six, { from: to }),
    ],
    taken: 0n,
  },
])('pending transactions reduce the available coins: $what', ({ made: transactions, taken }) => {
  expect(availableOf(stateOf(evmFamily, transactions), coin)).toBe(10n * COIN - taken)
})

test('pending tokens and NFTs cannot be sent again', () => {
  const state = stateOf(evmFamily, [made({ asset: token, amount: '2.5' }), made({ asset: nft, amount: '1' })])
  expect(availableOf(state, token)).toBe(750n)
  expect([nft, { ...nft, tokenId: '8' }].map((asset) => availableOf(state, asset))).toEqual([0n, 1n])
})

test.each([
  { family: solanaFamily, gasPrice: '5000', taken: 6n * 10n ** 9n + 5000n },
  { family: nearFamily, gasPrice: '0.00001', taken: 6n * 10n ** 24n + 10n ** 21n },
])('every chain family counts its pending transactions ($family.chainType)', ({ family, gasPrice, taken }) => {
  const pending = made(six, { status: 'signed', gasPrice }, family)
  expect(availableOf(stateOf(family, [pending]), coin)).toBe(10n * 10n ** BigInt(family.coinDecimals) - taken)
})
