import { base58 } from '@scure/base'
import { uniq } from 'es-toolkit'
import { isZeroAddress, toLowerCaseEquals } from '@/lib/address'
import { asRead, isWrittenOut } from '@/lib/asRead'
import { toHex, toWhole } from '@/lib/exact'
import { withoutUnseen } from '@/lib/foreign'
import { addressesAmong } from '@/wallet/chains/evm/callData'
import type { Typed } from './typedData'

/** Without "0x", an address or what a contract is told: the name of a call, and words. */
const addressesAt = (digits: string) =>
  digits.length === 40 ? [`0x${digits.toLowerCase()}`] : addressesAmong(digits.slice(digits.length % 64 && 8))

/** Some contracts have addresses as numbers. Smaller ones are amounts, or good for once. */
const digitsOf = (number: string) => (toWhole(number) >= 2n ** 128n ? toHex(number).slice(2).padStart(40, '0') : '')

/** All fields that a contract could take for an address, also in the calls that a message carries. */
export function addressesIn(fields: unknown) {
  const values = JSON.stringify(fields).match(/(?<=")(0x[\da-f]+|\d{39,49})(?=")/gi) ?? []
  const found = values.flatMap((value) => addressesAt(/^0x/i.test(value) ? value.slice(2) : digitsOf(value)))
  return uniq(found).filter((address) => !isZeroAddress(address))
}

/** Addresses on chains of other kinds: with the name of their chain, or as bare keys. */
const WITH_CHAIN = /\b[a-z]{1,20}1[02-9ac-hj-np-z]{38,}\b/i
const KEY = /\b[1-9A-HJ-NP-Za-km-z]{32,44}\b/g
const KEY_BYTES = 32

/** Of what is good for once, and of votes. */
const HARMLESS = /(nonce|salt|challenge)$|^(id|proposal)$/i

/** Whether a value stands for anything, even a payment, and its name does not say what it is. Accounts with code of their own act on such. */
function hasCode(json: string) {
  const parts = json.split(/["[\]{},]+/)
  let name = ''
  return parts.some((part, place) => {
    if (/^\s*:/.test(parts[place + 1] ?? '')) name = part.trim()
    return isWrittenOut(part.replace(/^\s*:/, '')) && !HARMLESS.test(name)
  })
}

const AMOUNT = /(amount|value|funds|quantity|price)[\w ]{0,40}(" *:|=)/i

/** All that a log-in, a profile and a vote consist of. Any other field can be an order, in words that only its service knows. */
const KNOWN =
  /^(from|address|wallet|account|user|owner|signer|voter|did|nonce|id|salt|challenge|(time|date)(stamp)?|issued(at)?|expir(y|ation|ationtime|esat)|domain|ur[il]|host|site|origin|app|version|chain(id)?|network|statement|messages?|contents?|text|title|description|purpose|(user)?name|avatar|space|proposal|choice|support|reason|metadata)$/
/** What such a message is called. Any other name can be that of an order, also where nothing but a time goes with it. */
const CALM_KIND =
  /log_?in|sign_?(in|up|on)|auth(?!oriz)|verif|challenge|message|mail|session|terms|agree|consent|accept|vote|welcome|connect|nonce|proof|identity|owner|profile|ping|hello/i
const isKnown = (name: string) => /^[_\d]*$/.test(name) || KNOWN.test(name.replace(/[_\d]/g, '').toLowerCase())
const namesIn = (message: object) => {
  const names: string[] = []
  JSON.stringify(message, (name, value: unknown) => {
    names.push(name) // Those of lists are numbers.
    return value
  })
  return names
}

/** Whether a text is one for machines, and not only for a log-in: then it can be an order, whatever people read in it. */
export const isOrder = (text: string) =>
  /^\s*\[\s*["[{]/.test(text) ||
  Array.from(text.matchAll(/[{,]\s*"([^"]*)"\s*:/g), ([, name]) => name!).some((name) => !isKnown(name))

/** What is good for once has no more than 32 bytes. */
const LONG_KEY = /\b(0x)?[\da-f]{66,}\b/i
const keysIn = (text: string) => text.match(KEY)?.filter((word) => base58.decode(word).length === KEY_BYTES) ?? []
/** Whether a text names an account or a key that is not its signer's. Services have keys of their own so, which then act for him. */
export function namesOthers(text: string, signer?: string) {
  const named = [...(text.match(/\b0x[\da-f]{40}\b/gi) ?? []), ...(WITH_CHAIN.exec(text) ?? []), ...keysIn(text)]
  return LONG_KEY.test(text) || named.some((address) => !toLowerCaseEquals(address, signer))
}

/**
 * Whether a message does nothing but tell who has signed it: it names nobody else, and nothing that could be paid. Exchanges also pay
 * out, and hand over accounts, on signatures that no contract reads.
 */
export function isLogIn({ kind, isForOtherChain, domain, message }: Typed, signer: string) {
  // In the older form, which has no kind, names are only what people read.
  if (kind && !(CALM_KIND.test(kind) && namesIn(message).every(isKnown))) return false
  // JSON may stand in a text, too: there it has backslashes before its quotes.
  const text = withoutUnseen(asRead(JSON.stringify(message))).replace(/\\+([nrt]?)/g, (_, blank) => (blank ? '\n' : ''))
  const written = (text.match(/[\da-f]{40,}/gi) ?? []).flatMap(addressesAt)
  const areOwn = [...addressesIn([domain, message]), ...written].every((address) => toLowerCaseEquals(address, signer))
  const isElsewhere = WITH_CHAIN.test(text) || keysIn(text).length > 0
  const ofOthers = text.replace(new RegExp(`0x(0{24})?${signer.slice(2)}(?![\\da-f])`, 'gi'), '')
  return areOwn && !isForOtherChain && !isElsewhere && !AMOUNT.test(text) && !hasCode(ofOthers)
}
