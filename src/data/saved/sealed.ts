import { attempt, isPlainObject } from 'es-toolkit'

/** What is stored of something encrypted: all but `cipher` may be known to anybody. */
export type EncryptedBlob = { cipher: string; iv: string; salt: string; lib: 'original' }

const isBase64 = (text: unknown) => typeof text === 'string' && /^[a-z0-9+/]+=*$/i.test(text)

/** Nothing when no password can open the text, because it is damaged. */
export function readBlob(text: unknown): EncryptedBlob | undefined {
  const [, blob] = attempt(() => JSON.parse(text as string))
  return isPlainObject(blob) && [blob.cipher, blob.iv, blob.salt].every(isBase64) ? (blob as EncryptedBlob) : undefined
}
