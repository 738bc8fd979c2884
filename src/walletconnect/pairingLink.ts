/** What a link says about the connection that a dapp offers. `uri` is the link in its usual form. */
export type PairingLink = { uri: string; topic: string; version: number }

/** Reads the link that a dapp shows, of the older protocol or the present one. Nothing when it lacks what its protocol needs. */
export function readPairingLink(text: string): PairingLink | undefined {
  const uri = text.trim().replace(/^wc:\/\//i, 'wc:')
  const [, topic = '', version = '', query = ''] = /^[^:]*:([^@?]*)@(\d+)[^?]*\?(.*)$/s.exec(uri) ?? []
  const values = new URLSearchParams(query)
  const isWhole =
    version === '1'
      ? ['handshakeTopic', 'bridge', 'key'].every((name) => values.get(name))
      : version === '2' && /^[\da-f]+$/i.test(topic) && values.get('symKey') && values.get('relay-protocol') === 'irn' // There is no other.
  return isWhole ? { uri, topic, version: Number(version) } : undefined
}

/** Earlier links have carried the dapp's link as a path: with a "/" for its "?" and one for its "&". */
export const readCarriedLink = (text: string) =>
  readPairingLink(text) ?? readPairingLink(text.replace('/', '?').replace('/', '&'))
