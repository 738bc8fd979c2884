import { loadTests, type TestCase } from '@ethersproject/testcases'
import { mapValues } from 'es-toolkit'
import { bytesToHex, type Hex, verifyMessage } from 'viem'
import { sign } from 'viem/accounts'
import { expect, test } from 'vitest'
import { evmKeyOf, evmWalletOf } from './evmWallet'
import { DERIVATION_PATH, seedOf } from './phrase'

test('published phrases lead to their published seeds and keys', async () => {
  const phrases = loadTests<TestCase.HDWallet[]>('hdnode').filter(({ password }) => !password)
  for (const { mnemonic, seed, hdnodes } of phrases) {
    const ours = await seedOf(mnemonic)
    expect(bytesToHex(ours)).toBe(seed)
    const node = hdnodes.find(({ path }) => path === DERIVATION_PATH[1])
    if (node) expect(`0x${evmKeyOf(ours)}`).toBe(node.privateKey)
  }
})

test('published private keys lead to their published addresses', () => {
  for (const { privateKey, address } of loadTests<{ privateKey?: string; address: string }[]>('accounts'))
    if (privateKey) expect(evmWalletOf(privateKey).getAddress()).toBe(address)
})

test('a private key is accepted in any spelling, and anything else is refused', () => {
  const key = 'f39fd6e51aad88f6f4ce6ab8827279cfffb922660123456789abcdef01234567'
  for (const text of [key, `0x${key}`, `0X${key.toUpperCase()}`, ` ${key}\n`])
    expect(evmWalletOf(text).exportPrivateKey()).toBe(key)
  for (const text of ['', '0x', key.slice(1), `${key}00`, key.replace('f', 'g'), '0'.repeat(64), 'f'.repeat(64)])
    expect(() => evmWalletOf(text), text).toThrow()
})

test('published transactions are signed as published', async () => {
  const amounts = ['gasPrice', 'maxFeePerGas', 'maxPriorityFeePerGas', 'value']
  for (const { key, tx, signed, name } of loadTests<TestCase.TypedTransaction[]>('typed-transactions')) {
    if (!tx.chainId) continue // The wallet never signs without a chain id.
    const transaction = mapValues(tx as object, (value, field) => (amounts.includes(field) ? BigInt(value) : value))
    const type = tx.type === 2 ? 'eip1559' : 'eip2930'
    expect(await evmWalletOf(key).signTransaction({ ...transaction, gas: BigInt(tx.gasLimit ?? 0), type }), name).toBe(signed)
  }
})

test('published typed data is signed by its published digest', async () => {
  const privateKey = `0x${'46'.repeat(32)}` as const
  const wallet = evmWalletOf(privateKey)
  for (const { domain, types, primaryType, data: message, digest, name } of loadTests<TestCase.Eip712[]>('eip712')) {
    const data = JSON.stringify({ domain, types, primaryType, message })
    const expected = await sign({ hash: digest as Hex, privateKey, to: 'hex' })
    expect(await wallet.sign({ data, version: 'V4' }), name).toBe(expected)
  }
})

test('typed data can have addresses with a wrong checksum, since letter case means nothing to a contract', async () => {
  const wallet = evmWalletOf('46'.repeat(32))
  const write = (address: string) => ({
    domain: { name: 'Kite', verifyingContract: address },
    types: {
      Order: [{ name: 'parts', type: 'Part[]' }],
      Part: [
        ['address[]', 'to'],
        ['string', 'note'],
      ].map(([type, name]) => ({ type, name })),
    },
    primaryType: 'Order',
    message: { parts: [{ to: [address], note: '0xAb' }] },
  })
  const [right, wrong] = ['0x52908400098527886E0F7030069857D2E4169EE7', '0x52908400098527886e0F7030069857D2E4169EE7']
  expect(await wallet.sign({ data: write(wrong), version: 'V4' })).toBe(await wallet.sign({ data: write(right), version: 'V4' }))
})

test('typed data from before EIP-712 is signed as other wallets do', async () => {
  const wallet = evmWalletOf('4af1bceebf7f3634ec3cff8a2c38e51178d5d4ce585c52d6043e5e2cc3418bb0')
  const data = [{ type: 'string', name: 'message', value: 'Hi, Alice!' }]
  const expected =
    '0x49e75d475d767de7fcc67f521e0d86590723d872e6111e51c393e8c1e2f21d032dfaf5833af158915f035db6af4f37bf2d5d29781cd81f28a44c5cb4b9d241531b'
  expect(await wallet.sign({ data, version: 'V1' })).toBe(expected)
})

test.each<{ rule: string; data: string; signed: string }>([
  { rule: 'digits are signed as text', data: '12345678901234567890', signed: '12345678901234567890' },
  { rule: 'JSON is signed as text', data: '"hello"', signed: '"hello"' },
  { rule: 'hex is signed as bytes', data: '0x68656C6c6f', signed: 'hello' },
  { rule: 'hex with an odd number of digits is signed as text', data: '0x686', signed: '0x686' },
  { rule: 'other text after "0x" is signed as text', data: '0xhello', signed: '0xhello' },
])('a personal message: $rule', async ({ data, signed }) => {
  const wallet = evmWalletOf('46'.repeat(32))
  const signature = (await wallet.sign({ data, version: 'PersonalSign' })) as Hex
  expect(await verifyMessage({ address: wallet.getAddress() as Hex, message: signed, signature })).toBe(true)
})
