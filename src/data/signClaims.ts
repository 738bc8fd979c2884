import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { base64urlnopad } from '@scure/base'
import { settings } from '@/config/settings'

const part = (record: object) => base64urlnopad.encode(utf8ToBytes(JSON.stringify(record)))

/** A JSON Web Token that proves to the back end that its claims come from the app. */
export function signClaims(claims: object) {
  const signed = `${part({ alg: 'HS256' })}.${part(claims)}`
  return `${signed}.${base64urlnopad.encode(hmac(sha256, utf8ToBytes(settings.ENCODE_KEY), utf8ToBytes(signed)))}`
}
