import { ed25519 } from '@noble/curves/ed25519.js'
import { hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { expect, test } from 'vitest'
import { ed25519KeyOf } from '@/wallet/chains/ed25519Key'
import { seedOf } from '@/wallet/phrase'
import { isSolanaAddress, solanaKeyOf, solanaWalletOf } from './solanaWallet'

// The published vectors of SLIP-0010 for Ed25519.
const firstSeed = '000102030405060708090a0b0c0d0e0f'
const secondSeed =
  'fffcf9f6f3f0edeae7e4e1dedbd8d5d2cfccc9c6c3c0bdbab7b4b1aeaba8a5a29f9c999693908d8a8784817e7b7875726f6c696663605d5a5754514e4b484542'
test.each([
  [firstSeed, 'm', '2b4be7f19ee27bbf30c667b642d5f4aa69fd169872f8fc3059c08ebae2eb19e7'],
  [firstSeed, "m/0'/1'/2'/2'/1000000000'", '8f94d394a8e8fd6b1bc2f3f49f5c47e385281d5c17e65324b0f62483e37e8793'],
  [secondSeed, "m/0'/2147483647'", 'ea4f5bfe8694d8bb74b7b59404632fd5968b774ed545e810de9c32a4fb4192f4'],
])('the key of seed %s at %s', (seed, path, key) => {
  expect(ed25519KeyOf(hexToBytes(seed), path)).toEqual(hexToBytes(key))
})

const junk = `${'test '.repeat(11)}junk`
test.each([
  [junk, 'oeYf6KAJkLYhBuR8CiGc6L4D4Xtfepr85fuDgA9kq96'],
  [`${'abandon '.repeat(11)}about`, 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'],
])('the phrase "%s" has the address %s, and its key text makes the same wallet again', async (phrase, address) => {
  const wallet = solanaWalletOf(solanaKeyOf(await seedOf(phrase)))
  expect(wallet.getAddress()).toBe(address)
  expect(solanaWalletOf(wallet.exportPrivateKey()).getAddress()).toBe(address)
})

test('signs the same message for the back end and for a dapp', async () => {
  const wallet = solanaWalletOf(solanaKeyOf(await seedOf(junk)))
  const message = utf8ToBytes('abc')
  const hex = await wallet.sign({ data: 'abc' })
  expect(ed25519.verify(hexToBytes(hex), message, hexToBytes(wallet.exportPublicKey()))).toBe(true)
  expect(await wallet.sign({ data: Object.fromEntries(message.entries()) })).toBe(hex)
  const forDapp = await wallet.sign({ data: { data: base58.encode(message), isWalletconnect: true } })
  expect(base58.decode(forDapp)).toEqual(hexToBytes(hex))
})

test('refuses a private key that does not match its public half', async () => {
  const secret = base58.decode(solanaKeyOf(await seedOf(junk)))
  secret[63]! ^= 1
  for (const key of [base58.encode(secret), base58.encode(secret.slice(0, 32)), 'no key', ''])
    expect(() => solanaWalletOf(key)).toThrow('Invalid private key')
})

test.each([
  ['oeYf6KAJkLYhBuR8CiGc6L4D4Xtfepr85fuDgA9kq96', true],
  ['BDzjzqA9nScKiTuw7K9FiyVgAimskXf7stYvQ9M9438Q', false], // a program's address, which is off the curve
  [base58.encode(new Uint8Array(31).fill(1)), false],
  ['0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266', false],
  ['', false],
])('%s is an address: %s', (address, isValid) => {
  expect(isSolanaAddress(address)).toBe(isValid)
})
