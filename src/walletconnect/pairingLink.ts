/** What a link says about the connection that a dapp offers. `uri` is the link in its usual form. */
export type PairingLink = { uri: string; topic: string; version: number }

/**
 * Reads the link that a dapp shows, of the older protocol or the present one. Nothing when it lacks what its protocol needs. The client
 * reads it in another way: it gets a new one, which says the same to both, and nothing else.
 */
export function readPairingLink(text: string): PairingLink | undefined {
  const uri = text.trim().replace(/^wc:\/\//i, 'wc:')
  const [, topic = '', version = '', query = ''] = /^[^:]*:([^@?]*)@(\d+)[^?]*\?(.*)$/s.exec(uri) ?? []
  const values = new URLSearchParams(query)
  if (version === '1') {
    const isWhole = ['handshakeTopic', 'bridge', 'key'].every((name) => values.get(name))
    return isWhole ? { uri, topic, version: 1 } : undefined
  }
  const key = values.get('symKey')
  const isWhole = version === '2' && /^[\da-f]+$/i.test(topic) && key && values.get('relay-protocol') === 'irn' // There is no other.
  return isWhole ? { uri: `wc:${topic}@2?relay-protocol=irn&symKey=${encodeURIComponent(key)}`, topic, version: 2 } : undefined
}

/** Earlier links have carried the dapp's link as a path: with a "/" for its "?" and one for its "&". */
export const readCarriedLink = (text: string) =>
  readPairingLink(text) ?? readPairingLink(text.replace('/', '?').replace('/', '&'))
