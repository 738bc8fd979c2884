import { base58 } from '@scure/base'
import { hexToBytes, isHex } from 'viem/utils'
import type { Whole } from '@/lib/exact'
import type { EEthSignVersion } from '@/wallet/contract'

/** A message that a dapp wants signed: whose signature it wants, what the wallet signs, and how people read it. */
export type Message = {
  from?: string
  signed: { data: unknown; version?: EEthSignVersion }
  text: string
  /** The one chain on which the signature counts, where the message names it. */
  chainId?: Whole
}

const TEXT = new TextDecoder('utf-8', { fatal: true })
/** Characters that a screen would hide, or that turn around what follows them. */
const UNSEEN = /(?![\t\n\r\u200d])\p{C}/gu

/** Bytes that are no text are shown as they are, and so are those that nobody would see. */
function readBytes(bytes: Uint8Array) {
  try {
    const text = TEXT.decode(bytes)
    if (text.search(UNSEEN) < 0) return text
  } catch {}
  return `0x${Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')}`
}

/** Whole bytes are signed as these bytes, any other text as it stands. */
const readPersonal = (data: string) =>
  readBytes(isHex(data) && data.length % 2 === 0 ? hexToBytes(data) : new TextEncoder().encode(data))

/** What cannot be read is shown as it came. */
function readTyped(data: any) {
  if (!data) throw missing()
  let typed = data
  try {
    if (typeof data === 'string') typed = JSON.parse(data)
  } catch {
    return { text: data as string }
  }
  const text = JSON.stringify(typed?.message ?? typed, null, 2)
  return { text: text.replace(UNSEEN, escapeCharacter), chainId: typed?.domain?.chainId ?? undefined }
}

const escapeCharacter = (character: string) => `\\u{${character.codePointAt(0)!.toString(16)}}`

const missing = () => new Error('The message is missing.')
function textOf(value: unknown) {
  if (typeof value !== 'string') throw missing()
  return value
}

/** The messages that the wallet signs, by the method that asks for it. `address` is the account's own. */
export const messageReaders: Record<string, (params: any, address: string) => Message | Promise<Message>> = {
  personal_sign: ([data, from]) => ({ from, signed: { data, version: 'PersonalSign' }, text: readPersonal(textOf(data)) }),
  eth_signTypedData: ([from, data]) => ({ from, signed: { data, version: 'V1' }, ...readTyped(data) }),
  eth_signTypedData_v4: ([from, data]) => ({ from, signed: { data, version: 'V4' }, ...readTyped(data) }),
  async solana_signMessage({ message, pubkey }, address) {
    const bytes = base58.decode(textOf(message))
    const { signersOf } = await import('@/wallet/chains/solana/signTransfer')
    if (signersOf(bytes).includes(address)) throw new Error('This is a transaction, not a message.') // Its signature would pay.
    return { from: pubkey, signed: { data: { data: message, isWalletconnect: true } }, text: readBytes(bytes) }
  },
}
