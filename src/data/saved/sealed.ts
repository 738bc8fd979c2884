import { attempt, isPlainObject } from 'es-toolkit'

/** An encrypted text as it is stored. `iv` and `salt` are not secret. */
export type EncryptedBlob = { cipher: string; iv: string; salt: string; lib: 'original' }

const isBase64 = (text: unknown) => typeof text === 'string' && /^[a-z0-9+/]+=*$/i.test(text)

/** Undefined when the text is damaged, so that no password can decrypt it. */
export function readBlob(text: unknown): EncryptedBlob | undefined {
  const [, blob] = attempt(() => JSON.parse(text as string))
  return isPlainObject(blob) && [blob.cipher, blob.iv, blob.salt].every(isBase64) ? (blob as EncryptedBlob) : undefined
}
