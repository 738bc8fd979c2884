/** What a dapp's link says about the connection that it offers. `uri` is the link in its usual form. */
export type PairingLink = { uri: string; topic: string; version: number }

/**
 * Reads a dapp's link, of version 1 or 2 of the protocol. Undefined when a required part is missing. The client parses links
 * differently and might find another topic or key, so `uri` is rebuilt from the parts that were read here.
 */
export function readPairingLink(text: string): PairingLink | undefined {
  const uri = text.trim().replace(/^wc:\/\//i, 'wc:')
  const [, topic = '', version = '', query = ''] = /^[^:]*:([^@?]*)@(\d+)[^?]*\?(.*)$/s.exec(uri) ?? []
  const values = new URLSearchParams(query)
  if (version === '1') {
    const isComplete = ['handshakeTopic', 'bridge', 'key'].every((name) => values.get(name))
    return isComplete ? { uri, topic, version: 1 } : undefined
  }
  const key = values.get('symKey')
  // "irn" is the only relay protocol.
  const isComplete = version === '2' && /^[\da-f]+$/i.test(topic) && key && values.get('relay-protocol') === 'irn'
  return isComplete ? { uri: `wc:${topic}@2?relay-protocol=irn&symKey=${encodeURIComponent(key)}`, topic, version: 2 } : undefined
}

/** Older links to the app contain the dapp's link as a path, with "/" instead of "?" and "&". */
export const readCarriedLink = (text: string) =>
  readPairingLink(text) ?? readPairingLink(text.replace('/', '?').replace('/', '&'))
