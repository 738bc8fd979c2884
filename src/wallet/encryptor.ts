import { base64 } from '@scure/base'
import { type EncryptedBlob, readBlob } from '@/data/saved/sealed'
import { nativeCrypto } from '@/platform/nativeCrypto'

// PBKDF2 rounds. A passcode of six digits is easy to guess unless each guess is slow.
const ROUNDS = 210_000

/** The text is damaged, or was encrypted with another password. */
export class Unreadable extends Error {
  override name = 'Unreadable'
}

// PBKDF2 takes the salt's Base64 text, not the bytes that it encodes.
const keyOf = (password: string, salt: string) => nativeCrypto.deriveKey(password, new TextEncoder().encode(salt), ROUNDS, 32)
const bytesOf = (text: string) => Uint8Array.from(base64.decode(text))

/** Encrypts a value. The result contains everything that is needed to decrypt it, except the password. */
export async function encrypt(password: string, value: unknown) {
  const salt = base64.encode(nativeCrypto.randomBytes(16))
  const iv = nativeCrypto.randomBytes(16)
  const plain = new TextEncoder().encode(JSON.stringify(value))
  const cipher = await nativeCrypto.encrypt(await keyOf(password, salt), iv, plain)
  return JSON.stringify({
    cipher: base64.encode(cipher),
    iv: base64.encode(iv),
    salt,
    lib: 'original',
  } satisfies EncryptedBlob)
}

/**
 * Decrypts what `encrypt` has returned. Rejects with `Unreadable` if that is impossible. Any other error, such as too little
 * memory, says nothing about the text or the password.
 */
export async function decrypt<Value>(password: string, text: string) {
  const blob = readBlob(text)
  if (!blob) throw new Unreadable()
  const key = await keyOf(password, blob.salt)
  try {
    const plain = await nativeCrypto.decrypt(key, bytesOf(blob.iv), bytesOf(blob.cipher))
    return JSON.parse(new TextDecoder().decode(plain)) as Value
  } catch {
    throw new Unreadable()
  }
}
