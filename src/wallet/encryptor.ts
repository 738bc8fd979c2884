import { base64 } from '@scure/base'
import { type EncryptedBlob, readBlob } from '@/data/saved/sealed'
import { nativeCrypto } from '@/platform/nativeCrypto'

// Six digits are guessed in no time unless each guess is slow.
const ROUNDS = 210_000

/** The text is damaged, or under another password. */
export class Unreadable extends Error {
  override name = 'Unreadable'
}

// The salt is the Base64 text itself.
const keyOf = (password: string, salt: string) => nativeCrypto.deriveKey(password, new TextEncoder().encode(salt), ROUNDS, 32)
const bytesOf = (text: string) => Uint8Array.from(base64.decode(text))

/** Any value as an encrypted text, which holds all that is needed to read it but the password. */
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

/** Fails as `Unreadable`; any other failure is the phone's, and says nothing of text or password. */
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
