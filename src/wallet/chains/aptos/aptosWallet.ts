import { sha3_256 } from '@noble/hashes/sha3.js'
import { bytesToHex, concatBytes } from '@noble/hashes/utils.js'
import { EChainType } from '@/config/chainTypes'
import { ed25519KeyOf, hexWalletOf } from '@/wallet/chains/ed25519Key'
import { DERIVATION_PATH } from '@/wallet/phrase'

/** Every address is a hash of a public key and its authentication scheme. This one means a single Ed25519 key. */
const SINGLE_KEY = new Uint8Array([0])

/** The private key that is derived from a secret phrase on Aptos. */
export const aptosKeyOf = (seed: Uint8Array) => bytesToHex(ed25519KeyOf(seed, DERIVATION_PATH[EChainType.APTOS]))

export const aptosWalletOf = (key: string) =>
  hexWalletOf(key, EChainType.APTOS, (publicKey) => bytesToHex(sha3_256(concatBytes(publicKey, SINGLE_KEY))))

export const isAptosAddress = (address: string) => address.replace(/^0x/, '').length === 64
