import { sha3_256 } from '@noble/hashes/sha3.js'
import { bytesToHex, concatBytes } from '@noble/hashes/utils.js'
import { EChainType } from '@/config/chainTypes'
import { ed25519KeyOf, hexWalletOf } from '@/wallet/chains/ed25519Key'
import { DERIVATION_PATH } from '@/wallet/phrase'

/** The byte that stands for Ed25519 before a public key or a signature. */
export const ED25519_FLAG = new Uint8Array([0])

/** The private key that is derived from a secret phrase on Sui. */
export const suiKeyOf = (seed: Uint8Array) => bytesToHex(ed25519KeyOf(seed, DERIVATION_PATH[EChainType.SUI]))

export const suiWalletOf = (key: string) =>
  hexWalletOf(key, EChainType.SUI, (publicKey) => `0x${bytesToHex(sha3_256(concatBytes(ED25519_FLAG, publicKey))).slice(0, 40)}`)

export const isSuiAddress = (address: string) => /^(0x)?[0-9a-f]{40}$/i.test(address)
