import { base64 } from '@scure/base'
import { nativeCrypto } from '@/platform/nativeCrypto'

// Six digits are guessed in no time unless each guess is slow.
const ROUNDS = 210_000

/** What is stored: all but `cipher` may be known to anybody. */
type EncryptedBlob = { cipher: string; iv: string; salt: string; lib: 'original' }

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

/** Fails when the password is another one, and when the text is damaged. */
export async function decrypt<Value>(password: string, text: string) {
  const { cipher, iv, salt }: EncryptedBlob = JSON.parse(text)
  const plain = await nativeCrypto.decrypt(await keyOf(password, salt), bytesOf(iv), bytesOf(cipher))
  return JSON.parse(new TextDecoder().decode(plain)) as Value
}
