/*
 * Times two operations of the wallet in this process, without a page, and divides each by the bare
 * cryptographic work it is compared with. One keyring is created up front and shared by all rounds
 * of the unlocking.
 */
import '../tests/node.ts' // What the device services of a browser expect of a page.
import { HDKey } from '@scure/bip32'
import { generateMnemonic, mnemonicToSeedWebcrypto } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { bytesToHex } from 'viem'
import { privateKeyToAddress } from 'viem/accounts'
import { nativeCrypto } from '@/platform/nativeCrypto'
import { accountOpener, newRecord } from '@/wallet/account'
import { ROUNDS } from '@/wallet/encryptor'
import { evmKeyOf, evmWalletOf } from '@/wallet/evmWallet'
import { Keyring } from '@/wallet/keyring'

/**
 * The binding of a signer does nothing here, since no controller takes part in the measurement.
 */
const families = { 1: { keyOf: evmKeyOf, walletOf: evmWalletOf, controllerOf: () => ({ bindSigner: () => {} }) } }

async function timeOf(work: () => Promise<unknown>) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** The first round warms up and does not count. */
const ratio = (rounds: number, ours: () => Promise<unknown>, bare: () => Promise<unknown>) =>
  async function* () {
    // Runs one time more than `rounds`: 21 gives 22 runs and 21 figures, because round 0 is
    // dropped.
    for (let round = 0; round <= rounds; round++) {
      // The second operation starts only after the first has ended, so they never compete for the
      // processor.
      const share = (await timeOf(ours)) / (await timeOf(bare))
      if (round) yield share
    }
  }

const keyring = new Keyring(
  {},
  {},
  {
    families,
    serverTime: async () => Date.now() / 1000,
    linkChain: async () => true,
    linkedAccounts: async () => [],
    lastChainOf: () => undefined,
    hasAddress: () => false,
    saveAccounts: () => {},
    reportError: console.error,
  },
)
// The vault must exist before the first unlock, and its password must match the one used there.
await keyring.createNewVaultAndKeychain('123456')

async function unlock() {
  // Locks first, so that each run starts from a locked keyring.
  keyring.setLocked()
  await keyring.submitPassword('123456')
}

/**
 * Covers the same ground with the libraries alone: a new phrase, its seed, one derived key and the
 * address of that key.
 */
async function deriveBare() {
  const seed = await mnemonicToSeedWebcrypto(generateMnemonic(wordlist))
  privateKeyToAddress(bytesToHex(HDKey.fromMasterSeed(seed).derive("m/44'/60'/0'/0/0").privateKey!))
}

export const measurements = {
  'unlocking, against one key derivation': ratio(21, unlock, () =>
    nativeCrypto.deriveKey('123456', nativeCrypto.randomBytes(24), ROUNDS, 32),
  ),
  'a new account, against the bare library calls': ratio(
    201,
    async () => {
      // A new record for each run, so that no account is opened twice.
      const account = await accountOpener(families)(newRecord())
      account.walletOn(1).getAddress()
    },
    deriveBare,
  ),
}
