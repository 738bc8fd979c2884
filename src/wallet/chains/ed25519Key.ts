import { hmac } from '@noble/hashes/hmac.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js'

/** The Ed25519 key at a path such as "m/44'/501'/0'/0'" (SLIP-0010). Every step is a hardened one: the curve knows no other. */
export function ed25519KeyOf(seed: Uint8Array, path: string) {
  let node = hmac(sha512, utf8ToBytes('ed25519 seed'), seed)
  for (const step of path.split('/').slice(1)) {
    const index = new Uint8Array(4)
    new DataView(index.buffer).setUint32(0, parseInt(step) + 2 ** 31)
    node = hmac(sha512, node.slice(32), concatBytes(new Uint8Array(1), node.slice(0, 32), index))
  }
  return node.slice(0, 32)
}
