import type { NativeCrypto } from './nativeCrypto.types'

/** Works on phones and in browsers, because both provide the Web Crypto API. */
export function cryptoOver(crypto: Pick<Crypto, 'getRandomValues' | 'subtle'>): NativeCrypto {
  const { subtle } = crypto
  const aesKey = (key: BufferSource, usage: KeyUsage) => subtle.importKey('raw', key, 'AES-GCM', false, [usage])
  return {
    randomBytes: (length) => crypto.getRandomValues(new Uint8Array(length)),
    async deriveKey(password, salt, iterations, length) {
      const key = await subtle.importKey('raw', new TextEncoder().encode(password), 'PBKDF2', false, ['deriveBits'])
      return new Uint8Array(await subtle.deriveBits({ name: 'PBKDF2', hash: 'SHA-512', salt, iterations }, key, length * 8))
    },
    async encrypt(key, iv, plain) {
      return new Uint8Array(await subtle.encrypt({ name: 'AES-GCM', iv }, await aesKey(key, 'encrypt'), plain))
    },
    async decrypt(key, iv, cipher) {
      return new Uint8Array(await subtle.decrypt({ name: 'AES-GCM', iv }, await aesKey(key, 'decrypt'), cipher))
    },
  }
}
