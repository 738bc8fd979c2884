import { generateMnemonic, validateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { EChainType } from '@/config/chainTypes'
import { nativeCrypto } from '@/platform/nativeCrypto'

/** The derivation path of each chain family's key. */
export const DERIVATION_PATH = {
  [EChainType.EVM]: "m/44'/60'/0'/0/0",
  [EChainType.SOLANA]: "m/44'/501'/0'/0'",
  [EChainType.NEAR]: "m/44'/397'/0'",
  [EChainType.SUI]: "m/44'/784'/0'/0'/0'",
  [EChainType.APTOS]: "m/44'/637'/0'/0'/0'",
}

/** Twelve new words. */
export const newPhrase = () => generateMnemonic(wordlist, 128)

/** Extracts the words of a phrase, which the user may have written with capitals, numbers or line breaks. */
export const readPhrase = (text: string) => (text.toLowerCase().match(/[a-z]+/g) ?? []).join(' ')

/** 12 to 24 English words whose checksum is right. */
export const isValidMnemonic = (text: string) => validateMnemonic(text, wordlist)

/** The BIP-39 seed, from which all keys of a phrase are derived. Native code computes it, since JavaScript would take seconds. */
export const seedOf = (phrase: string) =>
  nativeCrypto.deriveKey(phrase.normalize('NFKD'), new TextEncoder().encode('mnemonic'), 2048, 64)
