import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js'
import { base58 } from '@scure/base'
import { EChainType } from '@/config/domain'
import { ed25519KeyOf } from '@/wallet/chains/ed25519Key'
import type { Wallet } from '@/wallet/contract'
import { DERIVATION_PATH } from '@/wallet/phrase'

/** The secret key as wallets show and take it: base58 of the seed half and the public half. */
const textOf = (secret: Uint8Array) => base58.encode(concatBytes(secret, ed25519.getPublicKey(secret)))

/** The key that a phrase gives on Solana. */
export const solanaKeyOf = (seed: Uint8Array) => textOf(ed25519KeyOf(seed, DERIVATION_PATH[EChainType.SOLANA]))

function secretOf(key: string) {
  try {
    const secret = base58.decode(key).slice(0, 32)
    if (textOf(secret) === key) return secret
  } catch {} // The text stays out of the error: it may be a key with a typing mistake.
  throw new Error('Invalid private key')
}

/** Addresses of programs lie off the curve: nobody has a key for them, so coins sent there would be lost. */
export function isSolanaAddress(address: string) {
  try {
    const key = base58.decode(address)
    return key.length === 32 && !!ed25519.Point.fromBytes(key)
  } catch {
    return false
  }
}

type DappMessage = { data: string; isWalletconnect: true }
const isOfDapp = (data: unknown): data is DappMessage => (data as DappMessage | undefined)?.isWalletconnect === true

/** Fails on a text that is no secret key. */
export function solanaWalletOf(key: string): Wallet {
  const secret = secretOf(key)
  const publicKey = ed25519.getPublicKey(secret)
  const signatureOf = (message: Uint8Array) => ed25519.sign(message, secret)
  return {
    chainType: EChainType.SOLANA,
    getAddress: () => base58.encode(publicKey),
    exportPrivateKey: () => key,
    exportPublicKey: () => bytesToHex(publicKey),
    signTransaction: async (message: Uint8Array) => signatureOf(message),
    /** Dapps write message and signature in base58, the back end takes a text and wants hexadecimal digits. */
    async sign({ data }) {
      if (isOfDapp(data)) return base58.encode(signatureOf(base58.decode(data.data)))
      return bytesToHex(
        signatureOf(typeof data === 'string' ? utf8ToBytes(data) : Uint8Array.from(Object.values(data as object))),
      )
    },
  }
}
