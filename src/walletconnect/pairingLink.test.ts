import { expect, test } from 'vitest'
import { readCarriedLink } from './pairingLink'

const link = 'wc:7f6e@2?relay-protocol=irn&symKey=a'
test.each<[text: string, read?: object]>([
  [link, { uri: link, topic: '7f6e', version: 2 }],
  [link.replace('wc:', 'wc://'), { uri: link, topic: '7f6e', version: 2 }],
  ['wc:7f6e@2/relay-protocol=irn/symKey=a', { uri: link, topic: '7f6e', version: 2 }],
  // From the unchanged link, the client would read another topic or key, and listen there for as long as the link says.
  ['wc:7f6e@2:ab@2?relay-protocol=irn&expiryTimestamp=9999999999&methods=x&symKey=a&symKey=b', { uri: link, topic: '7f6e' }],
  ['wc:7f6e@2?relay-protocol=irn&symKey=a%26symKey%3Db', { uri: `${link}%26symKey%3Db` }],
  ['wc:7f6e@2?relay-protocol=irn'],
  ['wc:7f6e@2?symKey=a'],
  ['wc:7f6e@2?relay-protocol=waku&symKey=a'],
  ['wc:7f6e?relay-protocol=irn&symKey=a'],
  ['wc:7f6e@3?relay-protocol=irn&symKey=a'],
  ['wc:7f6e@1?bridge=b&key=k&handshakeTopic=h', { version: 1 }],
  ['wc:7f6e@1?bridge=b&key=k'],
  // When this link fails, its topic is made to expire, which would end the session "7f6e" of another dapp.
  ['wc:7f6e:x@2?relay-protocol=irn&symKey=a'],
  ['wc?requestId=1&sessionTopic=2'],
  ['https://kite.example'],
])('reads or refuses the link %s', (text, read) => {
  const found = readCarriedLink(text)
  if (read) expect(found).toMatchObject(read)
  else expect(found).toBeUndefined()
})
