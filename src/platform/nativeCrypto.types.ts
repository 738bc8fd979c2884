type Bytes = Uint8Array<ArrayBuffer>

/** What would take seconds in the app's own language. */
export type NativeCrypto = {
  randomBytes: (length: number) => Bytes
  /** PBKDF2 with HMAC-SHA-512. */
  deriveKey: (password: string, salt: Bytes, rounds: number, length: number) => Promise<Bytes>
  /** AES-256-GCM; the tag stands at the end. */
  encrypt: (key: Bytes, iv: Bytes, plain: Bytes) => Promise<Bytes>
  /** Fails when the key is another one or the text was changed. */
  decrypt: (key: Bytes, iv: Bytes, cipher: Bytes) => Promise<Bytes>
}
