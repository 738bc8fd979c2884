type Bytes = Uint8Array<ArrayBuffer>

/** Cryptography that would take seconds in JavaScript. */
export type NativeCrypto = {
  randomBytes: (length: number) => Bytes
  /** PBKDF2 with HMAC-SHA-512. */
  deriveKey: (password: string, salt: Bytes, rounds: number, length: number) => Promise<Bytes>
  /** AES-256-GCM, with the tag at the end. */
  encrypt: (key: Bytes, iv: Bytes, plain: Bytes) => Promise<Bytes>
  /** Rejects when the key is wrong or the ciphertext was changed. */
  decrypt: (key: Bytes, iv: Bytes, cipher: Bytes) => Promise<Bytes>
}
