import { expect, test } from 'vitest'
import { readCarriedLink } from './pairingLink'

const link = 'wc:7f6e@2?relay-protocol=irn&symKey=a'
test.each<[text: string, read?: object]>([
  [link, { uri: link, topic: '7f6e', version: 2 }],
  [link.replace('wc:', 'wc://'), { uri: link, topic: '7f6e', version: 2 }],
  ['wc:7f6e@2/relay-protocol=irn/symKey=a', { uri: link, topic: '7f6e', version: 2 }],
  // In this link the client would find another topic or key, and an expiry that the dapp has chosen. `uri` has none of that.
  ['wc:7f6e@2:ab@2?relay-protocol=irn&expiryTimestamp=9999999999&methods=x&symKey=a&symKey=b', { uri: link, topic: '7f6e' }],
  ['wc:7f6e@2?relay-protocol=irn&symKey=a%26symKey%3Db', { uri: `${link}%26symKey%3Db` }],
  ['wc:7f6e@2?relay-protocol=irn'],
  ['wc:7f6e@2?symKey=a'],
  ['wc:7f6e@2?relay-protocol=waku&symKey=a'],
  ['wc:7f6e?relay-protocol=irn&symKey=a'],
  ['wc:7f6e@3?relay-protocol=irn&symKey=a'],
  ['wc:7f6e@1?bridge=b&key=k&handshakeTopic=h', { version: 1 }],
  ['wc:7f6e@1?bridge=b&key=k'],
  // Refused, because the client reads the topic "7f6e:x" as "7f6e" when it expires. So if connecting failed, the session "7f6e"
  // of another dapp would end.
  ['wc:7f6e:x@2?relay-protocol=irn&symKey=a'],
  ['wc?requestId=1&sessionTopic=2'],
  ['https://kite.example'],
])('reads or refuses the link %s', (text, read) => {
  const found = readCarriedLink(text)
  if (read) expect(found).toMatchObject(read)
  else expect(found).toBeUndefined()
})
